#include "game/core/saves/SavesStandIns.h"

#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/time/Clock.h"
#include "game/services/network/NetworkCoreSettings.h"

namespace Quillfen::Liftora {

Task<std::optional<Bytes>> FriendSaveIoWorker::Read(std::string profileId) {
    if (profileId != SettingsOf<NetworkCoreSettings>().zidaProfileId) co_return std::nullopt;
    const Shared<Json> save = Resources::Load<Json>("Saves/savegame_demo");
    co_return save ? std::optional(ToUtf16(save->Write())) : std::nullopt;
}

SaveModel SaveParser::FromJson(Json document) const {
    if (!document.IsMap()) throw JsonError("this is no save");
    SaveModel model{{Clock::Current().Utc()}};
    if (const Json* const header = document.Find("header"))
        Serializer(Rules::Save).Read(*header, model.header, "header");
    document.Remove("header");
    model.components = std::move(document);
    return model;
}

Json SaveParser::ToJson(const SaveModel& model) const {
    Json document = model.components;
    document.Insert(0, "header", Serializer(Rules::Save).Write(model.header));
    return document;
}

}
