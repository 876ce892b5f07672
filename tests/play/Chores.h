/*  What a good player does on the side. Each tells whether there was something to do.  */
#pragma once

#include "engine/interface/Alias.h"
#include "engine/interface/binding/Cell.h"
#include "game/gym/camera/CameraController.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/StorageWindow.h"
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
    const Vector3 home = CameraController::Instance()->LookAtPoint();
    const auto lookAt = [&play](const Vector3& point) {
        CameraController::Instance()->CenterCameraOn(point);
        play.Wait(1);
    };
    const SceneObject& house = *Handle(World::Find("City/Places/Storage"));
    lookAt(house.transform.Position());
    if (!TapIfInReach(play, &house)) return lookAt(home), false;
    if (storage.CanUpgrade() &&
        play.Gym().Get<IPlayerProfileManager>().CanSpend(storage.GetNextExpansionPrice().first)) {
        play.Tap("idUpgrade");
        play.Tap("BuyWithResourcesView/btnBuy");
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
    lookAt(home);
    return true;
}

}
