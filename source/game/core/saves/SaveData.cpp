/*
 * Names the header's members for the document, and draws a short summary of a save from its header
 * and its profile alone.
 */
#include "game/core/saves/SaveData.h"

#include "engine/records/RecordType.h"
#include "game/player/profile/ProfileSaveModel.h"

namespace Quillfen::Liftora {

void SerializationHeader::Describe(RecordType& record) {
    record.Field("saveDate", &SerializationHeader::saveTimestamp);
    record.Field("serializationVersion", &SerializationHeader::version);
}

// A missing profile, or one that raises a JsonError, gives no summary instead of an error, so
// callers have to check the result.
std::optional<SaveMetaInfo> SaveModel::Meta() const {
    const Json* const written = components.Find(ProfileSaveModel::SaveComponent);
    if (!written) return std::nullopt;
    ProfileSaveModel profile;
    try {
        Serializer(Rules::Save).Read(*written, profile, ProfileSaveModel::SaveComponent);
    } catch (const JsonError&) { return std::nullopt; }
    const PlayerProfileData& player = profile.data;
    return SaveMetaInfo{player.level, player.experience, player.experienceFract, header.saveTimestamp};
}

}
