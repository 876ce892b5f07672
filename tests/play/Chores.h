/*  What a good player does on the side. Each tells whether there was something to do.  */
#pragma once

#include "engine/interface/Alias.h"
#include "engine/interface/binding/Cell.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/StorageWindow.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

/*  False if there is no such thing, or something covers it.  */
inline bool TapIfInReach(Playthrough& play, const SceneObject* thing, double secondsAfter = 0.6) {
    if (!thing || !thing->IsActiveInScene() || !Spot(*thing).TryReach()) return false;
    play.Tap(*thing);
    play.Wait(secondsAfter);
    return true;
}

/*  The first with that alias below the other object that a finger can reach; null if there is none.  */
inline const SceneObject* FindInReach(const SceneObject& below, std::string_view alias) {
    for (const Alias* const each : below.GetAllBelow<Alias>())
        if (each->alias() == alias && Spot(*each).TryReach()) return &each->GetObject();
    return nullptr;
}

/*  Each press closes a window, or ends a choice.  */
inline void PressBackWhile(Playthrough& play, const std::function<bool()>& isBusy) {
    for (int presses = 0; presses < 5 && isBusy(); ++presses) {
        play.PressBack();
        play.Wait(0.5);
    }
}

/*  Also puts away what is selected, whose card stands where the shop's button was.  */
inline void CloseAll(Playthrough& play) {
    PressBackWhile(play, [&play] { return GUIRoot::Windows().TopWindow() || !play.Reads("Hud.Shop"); });
}

/*  Returns what he looks at, for GoBackTo.  */
inline CameraMovement ViewNow() {
    const CameraController& camera = *CameraController::Instance();
    return {.position = camera.LookAtPoint(), .zoom = camera.CurrentZoomValue()};
}

/*  Closes the windows first, under which the camera stands still.  */
inline void GoBackTo(Playthrough& play, const CameraMovement& view) {
    PressBackWhile(play, [] { return GUIRoot::Windows().TopWindow() != nullptr; });
    const CameraMovement now = ViewNow();
    if (glm::distance(*now.position, *view.position) < 1 && now.zoom == view.zoom) return;
    CameraController::Instance()->Animate(view);
    play.Wait(1);
}

/*  Zooms out to the map, and taps that zone's sign. False if it is covered.  */
inline bool GoByMap(Playthrough& play, std::string_view zone) {
    for (int pinch = 0; pinch < 5 && !play.Gym().Get<GlobalViewData>().IsGlobalViewEnabled(); ++pinch)
        play.Pinch(0.3f, 0, 0.2);
    play.Wait(1);
    return TapIfInReach(play, play.Find(Format("Global View [{0}]", zone)), 2);
}

inline bool CollectDailyBonus(Playthrough& play) {
    const SceneObject* const tile = play.Find("LeftRail/DailyBonus");
    if (!tile || !Spot(*tile).TryReach() || play.Gym().Get<IStorage>().CapacityRatio() > 0.9f) return false;
    play.Tap(*tile);
    play.Tap("DailyBonus/Collect");
    return true;
}

/*  When the storage is nearly full, he has it enlarged; if he lacks the parts for that, he sells one after the other of
    what he has most of, until a fifth is free.  */
inline bool TendStorage(Playthrough& play) {
    const IStorage& storage = play.Gym().Get<IStorage>();
    if (storage.CapacityRatio() <= 0.9f) return false;
    const CameraMovement home = ViewNow();
    if (!GoByMap(play, "Storage")) return GoBackTo(play, home), false;
    if (storage.CanUpgrade() &&
        play.Gym().Get<IPlayerProfileManager>().CanSpend(storage.GetNextExpansionPrice().first)) {
        play.Tap("idUpgrade");
        play.Tap("BuyWithResourcesView/btnBuy");
        GoBackTo(play, home);
        return true;
    }
    play.Tap("Storage.Sell");
    while (storage.CapacityRatio() > 0.8f) {
        play.Wait(0.5);
        const SceneObject* best = nullptr;
        for (int most = 0; const Cell* const cell : World::FindAll<Cell>()) {
            const auto* const thing = dynamic_cast<const StorageItemViewModel*>(cell->entry.GetObject());
            const SceneObject* const button = thing ? cell->GetObject().DeepChild("Sell") : nullptr;
            if (!button || thing->GetCommodity().amount <= most || !Spot(*button).TryReach()) continue;
            most = thing->GetCommodity().amount;
            best = button;
        }
        if (!best) break;
        play.Tap(*best);
    }
    play.PressBack();
    GoBackTo(play, home);
    return true;
}

}
