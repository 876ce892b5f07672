/*  The lucky wheel, the piggy bank and the growth fund, as the player of a playthrough reaches them.  */
#pragma once

#include "game/features/wheeloffortune/LogicWheelOfFortune.h"
#include "game/gym/camera/CameraController.h"
#include "game/shop/proteinbank/LogicProteinBankOffer.h"
#include "play/Videos.h"

namespace Quillfen::Liftora {

inline void LookAtWheel(Playthrough& play) {
    CameraController::Instance()->CenterCameraOn(World::Find("City/Places/WheelOfFortune")->transform.Position());
    play.Wait(1);
}

/*  A player of that level whose piggy bank, one of the shipped ones, holds so many points and runs for another day.  */
inline Json SaveWithPiggy(int level, const std::string& id, int points) {
    const ProteinBankOfferSaveData bank{.currentCurrencyAmount = points,
                                        .offerEndTime = Playthrough::today + TimeSpan::FromDays(1),
                                        .offerState = ProteinBankOfferState::InProgress,
                                        .id = id};
    const Json config = Json::ReadFile("content/BalanceTables/ProteinBankOfferConfig.json");
    Json save = Playthrough::SaveOf({.level = level});
    save.Set("ProteinBankOffer",
             Json::Map({{"SaveData", Serializer(Rules::Save).Write(bank)}, {"Template", config["Templates"][id]}}));
    return save;
}

// What a good player does on the side. Each tells whether there was something to do.

inline bool CanTap(Playthrough& play, std::string_view path) {
    const SceneObject* const object = play.Find(path);
    return object && Spot(*object).TryReach();
}

inline bool SpinForFree(Playthrough& play) {
    const LogicWheelOfFortune& wheel = play.Gym().Get<LogicWheelOfFortune>();
    if (!wheel.IsAvailable() || !wheel.IsFreeTimerFinished()) return false;
    const Vector3 home = CameraController::Instance()->LookAtPoint();
    LookAtWheel(play);
    const bool canReach = CanTap(play, "WheelIcon(Clone)");
    if (canReach) {
        play.Tap(play.Get("WheelIcon(Clone)"));
        play.Tap("Buttons/Free");
        play.Wait(3.5);
        if (CanTap(play, "Won/Take")) play.Tap("Won/Take");
    }
    CameraController::Instance()->CenterCameraOn(home);
    return canReach;
}

/*  He looks at a new one, and breaks one for a video once it is full or its time is over.  */
inline bool TendPiggy(Playthrough& play) {
    const LogicProteinBankOffer& piggy = play.Gym().Get<LogicProteinBankOffer>();
    if (!CanTap(play, "RightRail/PiggyBank")) return false;
    const bool isFull = piggy.data.saveData.currentCurrencyAmount >= piggy.Template().rewardMilestones.back();
    const bool isByVideo = piggy.Template().claimButtonCondition == ClaimButtonConditions::Ad;
    if (piggy.State() == ProteinBankOfferState::InProgress && !(isFull && isByVideo)) return false;
    play.Tap("RightRail/PiggyBank");
    play.Wait(1);
    if (CanTap(play, "Claim/Ad/Video")) {
        play.Tap("Claim/Ad");
        WatchVideo(play);
    } else if (CanTap(play, "Claim/Ad/Ticket")) {
        play.Tap("Claim/Ad");
    }
    return true;
}

inline bool CollectGrowthFund(Playthrough& play) {
    if (!play.Sees("GrowthFund/Button/Badge") || !CanTap(play, "RightRail/GrowthFund/Button")) return false;
    play.Tap("RightRail/GrowthFund/Button");
    play.Wait(1);
    for (const SceneObject* const column : play.Get("Track/Columns").Children())
        for (const char* const gift : {"Regular/Available", "Premium/Available"})
            if (const SceneObject& button = *column->Child(gift); button.IsActive() && Spot(button).TryReach())
                play.Tap(button);
    return true;
}

}
