/*  The family of type names for stored things of which there is only one. Nothing shipped uses it yet.  */
#pragma once

#include "game/core/saves/format/ModularSerializationBinder.h"

namespace Quillfen::Liftora {

class StorageUniqueItemsSaveResolver : public SaveDataTypesResolver {
public:
    StorageUniqueItemsSaveResolver()
        : SaveDataTypesResolver("StorageItem") {}
};

}
