#include "game/core/saves/SavePipeline.h"

#include "engine/Log.h"
#include "engine/files/Settings.h"
#include "engine/time/InTime.h"
#include "game/core/framework/Debug.h"
#include "game/services/network/NetworkCoreSettings.h"

namespace Quillfen::Liftora {

Task<SaveParsingResult> SavePipeline::GetSaveModelAsync(Handle<ISaveIoWorker> reader, std::string cid) {
    const std::string place = ClassName(*ObjectOf(&*reader));
    try {
        const auto reading = reader->Read(std::move(cid));
        if (!co_await InTime(reading, SettingsOf<NetworkCoreSettings>().timeout)) {
            Debug::LogWarning("[Saves] {0} does not answer; that counts as having no save", place);
            co_return SaveParsingResult{.wasSilent = true};
        }
        const std::optional<Bytes> bytes = co_await reading;
        if (!bytes) co_return SaveParsingResult();
        co_return SaveParsingResult{saveParser->FromJson(saveConverter->ConvertToLatest(savePacker->Unpack(*bytes)))};
    } catch (...) {
        Debug::LogError("Error while processing save by {0}: {1}", place, engine::Describe(std::current_exception()));
        co_return SaveParsingResult{.hasErrors = true};
    }
}

}
