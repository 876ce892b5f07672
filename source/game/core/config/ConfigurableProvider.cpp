/*
 * Starts the list of configurable objects with two shared instances, ahead of whatever is added
 * later.
 */
#include "game/core/config/ConfigurableProvider.h"

#include "game/core/config/DataTables.h"
#include "game/player/storage/StorageDataConfig.h"

namespace Quillfen::Liftora {

ConfigurableProvider::ConfigurableProvider()
    : configurables_{&DataTables::Instance(), &StorageDataConfig::Instance()} {}

}
