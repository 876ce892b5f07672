/*
 * Turns the stored bytes of one place into a `SaveParsingResult`, with each failure caught and
 * expressed as flags. The latest save is read first, within a time limit; `TakeBackup` steps in
 * only if it is damaged. Either way a place with backups is told which of its saves are damaged.
 */
#include "game/core/saves/SavePipeline.h"

#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/time/InTime.h"
#include "game/core/framework/Debug.h"
#include "game/services/network/NetworkCoreSettings.h"

namespace Quillfen::Liftora {

namespace {
// To be called inside a catch block, as it describes the exception being handled there.
SaveParsingResult CorruptedBy(std::string_view place) {
    Debug::LogError("Error while processing save by {0}: {1}", place, engine::Describe(std::current_exception()));
    return {.hasErrors = true};
}
}

Task<SaveParsingResult> SavePipeline::GetSaveModelAsync(Handle<ISaveIoReader> reader, std::string cid) {
    SaveParsingResult latest = co_await ReadLatest(reader, std::move(cid));
    auto* const place = dynamic_cast<ISaveBackup*>(reader.Get());
    if (!place) co_return latest;
    // A refused read also has `hasErrors` set and so counts as damaged; it has to be excluded by
    // name.
    if (latest.IsDamaged() && !latest.isRefused) co_return TakeBackup(*place, std::move(latest));
    place->MarkDamaged(ISaveBackup::Damaged::Nothing);
    co_return latest;
}

SaveParsingResult SavePipeline::TakeBackup(ISaveBackup& place, SaveParsingResult latest) const {
    using enum ISaveBackup::Damaged;
    SaveParsingResult backup = ReadBackup(place);
    // Both checks are needed: a missing backup has no model, yet is not damaged either.
    backup.isBackup = backup.saveModel && !backup.IsDamaged();
    place.MarkDamaged(backup.isBackup ? Latest : LatestAndBackup);
    return backup.isBackup ? backup : latest;
}

Task<SaveParsingResult> SavePipeline::ReadLatest(Handle<ISaveIoReader> reader, std::string cid) {
    const std::string place = ClassName(*reader);
    try {
        const auto reading = reader->Read(std::move(cid));
        // The first wait only tells whether the read ended in time; the second takes its bytes.
        if (co_await InTime(reading, SettingsOf<NetworkCoreSettings>().timeout)) co_return Parse(co_await reading);
        Debug::LogWarning("[Saves] {0} does not answer; that counts as having no save", place);
        co_return SaveParsingResult{.wasSilent = true};
    } catch (const FileError& error) {
        Debug::LogError("[Saves] {0} may not be read: {1}", place, error.what());
        co_return SaveParsingResult{.hasErrors = true, .isRefused = true};
    } catch (...) { co_return CorruptedBy(place); }
}

SaveParsingResult SavePipeline::ReadBackup(ISaveBackup& place) const {
    try {
        return Parse(place.ReadBackup());
    } catch (...) { return CorruptedBy("the backup"); }
}

SaveParsingResult SavePipeline::Parse(const std::optional<Bytes>& bytes) const {
    // No bytes means no save, which is not an error, so no backup is tried for it.
    if (!bytes) return {};
    return {saveParser->FromJson(saveConverter->ConvertToLatest(savePacker->Unpack(*bytes)))};
}

}
