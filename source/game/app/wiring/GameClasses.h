/*  All that files, saves and contexts may name, from the lists of the features. Harmless twice.  */
#pragma once

namespace Quillfen::Liftora {

void RegisterGameClasses();

}
