/*
 * Binds the keys of the switches to their members. An entry may lack type or window, which then
 * become empty, but key has no such fallback.
 */
#include "game/core/config/FeatureConfigs.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void FeatureConfig::Describe(RecordType& record) {
    record.Field("type", &FeatureConfig::type).Otherwise("");
    record.Field("window", &FeatureConfig::window).Otherwise("");
    record.Field("key", &FeatureConfig::key);
}

void CheckConnectionConfig::Describe(RecordType& record) {
    record.Field("ShouldCheckConnection", &CheckConnectionConfig::shouldCheckConnection);
}

}
