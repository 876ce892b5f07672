/*
 * Sets the keys under which two configuration records are read; they are literals, so renaming a
 * member does not change the format.
 */
#include "game/application/FeatureConfigs.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void FeatureConfig::Describe(RecordType& record) {
    record.Field("type", &FeatureConfig::type);
    record.Field("window", &FeatureConfig::window);
    record.Field("key", &FeatureConfig::key);
}

void CheckConnectionConfig::Describe(RecordType& record) {
    record.Field("ShouldCheckConnection", &CheckConnectionConfig::shouldCheckConnection);
}

}
