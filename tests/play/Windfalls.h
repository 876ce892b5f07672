/*  The lucky wheel, the piggy bank and the growth fund, as the player of a playthrough reaches them.  */
#pragma once

#include "game/features/wheeloffortune/LogicWheelOfFortune.h"
#include "game/gym/camera/CameraController.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "game/shop/proteinbank/LogicProteinBankOffer.h"
#include "play/Chores.h"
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

inline bool SpinForFree(Playthrough& play) {
    const LogicWheelOfFortune& wheel = play.Gym().Get<LogicWheelOfFortune>();
    if (!wheel.IsAvailable() || !wheel.IsFreeTimerFinished()) return false;
    const Vector3 home = CameraController::Instance()->LookAtPoint();
    LookAtWheel(play);
    const bool canReach = TapIfInReach(play, play.Find("WheelIcon(Clone)"));
    if (canReach) {
        play.Tap("Buttons/Free");
        play.Wait(3.5);
        TapIfInReach(play, play.Find("Won/Take"));
    }
    CameraController::Instance()->CenterCameraOn(home);
    return canReach;
}

/*  He looks at a new one, and breaks one for a video once it is full or its time is over.  */
inline bool TendPiggy(Playthrough& play) {
    const LogicProteinBankOffer& piggy = play.Gym().Get<LogicProteinBankOffer>();
    const SceneObject* const button = play.Find("RightRail/PiggyBank");
    if (!button || !button->IsActiveInScene()) return false;
    const bool isFull = piggy.data.saveData.currentCurrencyAmount >= piggy.Template().rewardMilestones.back();
    const bool isByVideo = piggy.Template().claimButtonCondition == ClaimButtonConditions::Ad;
    if (piggy.State() == ProteinBankOfferState::InProgress && !(isFull && isByVideo)) return false;
    const bool hasVideo = play.Gym().Get<LogicAdvertisements>().IsRewardedVideoAvailable("InteractableOfferClaim",
                                                                                         /*noLimits=*/false);
    if (piggy.State() != ProteinBankOfferState::New && isByVideo && !hasVideo) return false; // he tries again later
    if (!TapIfInReach(play, button, 1)) return false;
    const bool isVideo = play.Sees("Claim/Ad/Video");
    if (TapIfInReach(play, play.Find("Claim/Ad")) && isVideo) WatchVideo(play);
    return true;
}

inline bool CollectGrowthFund(Playthrough& play) {
    if (!play.Sees("GrowthFund/Button/Badge") || !TapIfInReach(play, play.Find("RightRail/GrowthFund/Button"), 1))
        return false;
    for (const SceneObject* const column : play.Get("Track/Columns").Children())
        for (const char* const gift : {"Regular/Available", "Premium/Available"})
            if (const SceneObject& button = *column->Child(gift); button.IsActive() && Spot(button).TryReach())
                play.Tap(button);
    return true;
}

}
