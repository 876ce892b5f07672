/*
 * Fills the window of idle earnings and settles how they are paid. OnWake copies amounts and
 * trainers into the bound properties, and a routine keeps the offers up to date. A multiplied
 * reward is given by WatchAd or MultiplierRewardWithRavUrora, the plain one when the window is
 * destroyed. The flags isWatching_ and lacksRavUrora_ tell OnDestroyed when it must leave the
 * payment to the video's callback or to a later window.
 */
#include "game/features/trainers/view/IdleTrainerWindow.h"

#include "engine/time/Waits.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/trainers/LogicIdleTrainer.h"
#include "game/features/trainers/LogicTrainers.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

IdleTrainerItemViewModel::IdleTrainerItemViewModel(PersonTrainer* personTrainer) {
    // For a free place the properties keep their defaults, so IsExist is not set.
    if (!personTrainer) return;
    isExist.Set(true);
    level.Set(Format("{0} {1}", Loc::Get("idLevel"), personTrainer->Level()));
    person.Set(personTrainer);
}

void IdleTrainerItem3dViewModel::SetPerson(const Handle<Object>& person) {
    const auto* const info = dynamic_cast<const IPersonInfo*>(person.Get());
    ICharacterActor* const actor = info ? info->GetActor() : nullptr;
    if (portraitTransform()) portrait_.Show(actor ? actor->GetPortrait() : nullptr, *portraitTransform());
}

void IdleTrainerWindowViewModel::OnWake() {
    std::vector<PersonTrainer*> places = logicTrainers->Trainers();
    // Fills up with null pointers for free places: two trainers and a maximum of five give five
    // entries, the last three null. Taking the larger number keeps trainers beyond the maximum
    // from being cut off.
    places.resize(std::max<size_t>(places.size(), logicTrainers->MaxTrainersCount()));
    for (PersonTrainer* const trainer : places) itemViewModels.Add(MakeShared<IdleTrainerItemViewModel>(trainer));

    rewardCoins.Set(logic->RewardCoins().value_or(0));
    ravUroraCost.Set(LogicIdleTrainer::Configs().ravUroraCost);
    offlineDurationTime.Set(Loc::Get("idIdleDuration") + " : " + PrintHelper::GetTimeString(logic->OfflineDuration()));
}

void IdleTrainerWindowViewModel::OnDestroyed() {
    const bool comesBack = lacksRavUrora_ && !isClosed(); // if not, the promise is kept at the next start
    if (logic && !comesBack && !isWatching_) logic->GiveReward(/*immediately=*/!isClosed());
}

/*  Videos come and go while it is open.  */
Routine IdleTrainerWindowViewModel::UpdateOverheadUI() {
    // The first pass comes before any wait, so both values are set as soon as the routine runs.
    for (;; co_await GameSeconds(0.5f)) {
        isRewardedVideoAvailable.Set(logic->IsRewardedVideoAvailable());
        haveSkipIts.Set(playerProfileManager->HaveSkipIts());
    }
}

bool IdleTrainerWindowViewModel::HasReward() const { return logic->HasReward(); }

void IdleTrainerWindowViewModel::WatchAd() {
    // A video that was watched counts even if the window has gone meanwhile.
    const auto onEnd = [self = Handle(this), earnings = Handle(&*logic)](bool watched) {
        if (self) self->isWatching_ = false;
        if (watched && earnings) earnings->GiveMultiplierReward();
        // The window went during the video and OnDestroyed paid nothing, so the plain reward is
        // due here. If the window is still open, nothing is paid and the player may choose again.
        if (!watched && !self && earnings) earnings->GiveReward(/*immediately=*/true);
        if (watched && self) self->ReadyToClose();
    };
    // Set before the call, so that an onEnd that comes during it is not overwritten.
    isWatching_ = true;
    if (!logic->ShowRewardedVideo(onEnd)) isWatching_ = false;
}

void IdleTrainerWindowViewModel::MultiplierRewardWithRavUrora() {
    // Remembered for OnDestroyed, which then holds the plain reward back unless the window has
    // been closed.
    lacksRavUrora_ = !logic->MultiplierRewardWithRavUrora();
    if (!lacksRavUrora_) ReadyToClose();
}

}
