#pragma once

namespace Quillfen::Liftora {

/*  What files may name of windows and their parts. Harmless twice.  */
void RegisterWindowClasses();

}
