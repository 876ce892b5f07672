/*
 * Runs a load as a series of passes over the persistent components, each pass ending before the
 * next begins, and builds a save from the same components in the same order. Entries of a loaded
 * save that no running component claims wait in `kept_`, and `CreateSave` weaves them back in.
 */
#include "game/core/saves/Saver.h"

#include "game/core/framework/Debug.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/saves/SaveHolder.h"
#include "game/core/saves/SaveInjector.h"
#include "game/core/saves/format/ISavePacker.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"

namespace Quillfen::Liftora {

Task<> Saver::LoadFromSave(SaveData saveData) {
    const std::vector<Handle<IPersistent>> persistents = logicGuard->Persistents();
    for (const auto& each : persistents) each->OnPreLoad();
    if (saveData.IsInitial()) {
        for (const auto& each : persistents) each->InitDefaultData();
        for (const auto& each : persistents) each->OnLoadSkipped();
        co_return OnLoaded();
    }

    // Throws if there is no model, so an empty save must come as an initial one. The reference
    // stays good across the waits below, as `saveData` lives in the coroutine.
    const SaveModel& save = saveData.Result().value();
    InjectComponents(save.components);
    Debug::Log("Before OnLoaded persistants");
    for (const auto& each : persistents) each->OnLoaded();
    Debug::Log("After OnLoaded persistants");
    OnLoaded();

    // With the clock set back no time has passed: what was finished stays so.
    const TimeSpan timeSinceSave = std::max(dateTime->UtcNow() - save.header.saveTimestamp, TimeSpan());
    for (const auto& each : persistents) co_await each->OnPostLoad(timeSinceSave, dateTime->UtcNow());
}

void Saver::OnLoaded() {
    logicGuard->arePersistentsLoaded = true;
    // Only the main mode registers itself, so a friend's gym never passes for the player's own
    // game.
    if (game->IsInMainMode()) saveHolder->SetRunningGame(this);
}

void Saver::InjectComponents(const Json& components) {
    ComponentSaves saves;
    saveParser->CreateSerializer().Read(components, saves, "savegame");
    std::vector<std::string_view> running;
    for (const Handle<IPersistent>& persistent : logicGuard->Persistents()) {
        running.push_back(saveInjector->ComponentName(*persistent));
        if (saveInjector->TryInjectSaves(saves, *persistent)) continue;
        // A component that the save lacks is newer than the save, and nothing is wrong.
        Log::Write(saves.Find(running.back()) ? Log::Level::Warning : Log::Level::Info,
                   Format("Could not insert into {0}", running.back()));
        persistent->InitDefaultData();
    }

    // Starts afresh, so that nothing of an earlier load gets into the next save.
    kept_.clear();
    for (ComponentSave& save : saves.all) {
        if (std::ranges::count(running, save.name) > 0) {
            // A running component follows every entry kept so far. With A, X, B, Y in the save and
            // only A and B running, X gets the follower B and Y gets none.
            for (KeptComponent& kept : kept_) kept.followers.push_back(save.name);
        } else {
            save.model = nullptr;
            kept_.push_back({std::move(save), {}});
        }
    }
}

/*  A record must be written before what refers to it, so kept components stay ahead of those that followed them.  */
SaveData Saver::CreateSave() {
    ComponentSaves saves;
    auto kept = kept_.begin();
    for (const Handle<IPersistent>& persistent : logicGuard->Persistents()) {
        ComponentSave save = saveInjector->GetSave(*persistent);
        // An entry never has a follower that those kept before it lack, so the search may stop at
        // the first one without this name. If B now runs before A, the example above is written as
        // X, B, A, Y.
        for (; kept != kept_.end() && std::ranges::count(kept->followers, save.name) > 0; ++kept)
            saves.all.push_back(kept->save);
        saves.all.push_back(std::move(save));
    }
    // What is left stood ahead of no component that was written, so the end is early enough.
    for (; kept != kept_.end(); ++kept) saves.all.push_back(kept->save);
    // Only the time is given; the version takes its default, `CurrentVersion`.
    return SaveData::Local({SaveModel{{dateTime->UtcNow()}, saveParser->CreateSerializer().Write(saves)}});
}

}
