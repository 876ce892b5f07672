/*  The "$type" names that older builds wrote into saves and configuration. They are read and never written.  */
#pragma once

namespace Quillfen::Liftora {

void RegisterLegacyTypeNames();

}
