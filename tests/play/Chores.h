/*  What a good player does on the side. Each tells whether there was something to do.  */
#pragma once

#include "engine/interface/Alias.h"
#include "game/gym/camera/CameraController.h"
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

/*  When the storage is nearly full, he sells things until a fifth of it is free.  */
inline bool SellSurplus(Playthrough& play) {
    const IStorage& storage = play.Gym().Get<IStorage>();
    if (storage.CapacityRatio() <= 0.9f) return false;
    const Vector3 home = CameraController::Instance()->LookAtPoint();
    const auto lookAt = [&play](const Vector3& point) {
        CameraController::Instance()->CenterCameraOn(point);
        play.Wait(1);
    };
    const SceneObject& house = *Handle(World::Find("City/Places/Storage"));
    lookAt(house.transform.Position());
    if (!Spot(house).TryReach()) return lookAt(home), false;
    play.Tap(house);
    play.Tap("Storage.Sell");
    while (storage.CapacityRatio() > 0.8f) {
        play.Wait(0.5);
        const auto isForSale = [](const SceneObject* cell) { return bool(Spot(*cell->DeepChild("Sell")).TryReach()); };
        const auto cells = play.Get("StorageWt/Things").Children();
        const auto cell = std::ranges::find_if(cells, isForSale);
        if (cell == cells.end()) break;
        play.Tap(*(*cell)->DeepChild("Sell"));
    }
    play.PressBack();
    lookAt(home);
    return true;
}

}
