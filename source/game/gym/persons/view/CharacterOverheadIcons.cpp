/*  The part of PresentationCharacterManagerGame that decides which one icon hangs over a person.  */
#include "engine/time/Waits.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/gym/persons/view/PresentationCharacterManagerGame.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/ISkippable.h"
#include "game/services/ads/IAdsInteractionProvider.h"
#include "game/ui/overhead/ActionIcon.h"

namespace Quillfen::Liftora {

namespace {
// The check whether a video is available and the call that shows it both take their placement from
// here, so they cannot ask for different ones.
const std::string& DoubleCoinsPlacement() {
    return DataTables::Instance().rewardedAdsConfig.placementSettings.doubleCoins.placementStr;
}

// An objective that is neither an exercise nor a stat falls back to Angry. For a stat the icon
// counts what is still to do: a goal of 10 with 4 done shows 6.
OverheadUIDataCharacter WishOf(const VisitorQuestObjectiveData& objective) {
    using enum OverheadUIDataCharacter::State;
    if (objective.type == VisitorQuestType::Exercise)
        return {.state = Desire,
                .actionIcon = objective.exercise->icon,
                .level = objective.exercise->tier,
                .equipmentUpgradeRequired = objective.equipmentUpgradeLevel};
    if (objective.type != VisitorQuestType::Stats) return {Angry};
    // The order must follow the numeric values of exerciseType, which is used as the index.
    // Whatever lies past the end becomes Gold: 2 gives Arms, 7 is cut to 4 and gives Gold. A
    // negative value turns into a huge size_t in the cast and ends at Gold too.
    constexpr OverheadUIDataCharacter::State byExerciseType[] = {Cardio, Torso, Arms, Legs, Gold};
    return {.state =
                byExerciseType[std::min(static_cast<size_t>(objective.exerciseType), std::size(byExerciseType) - 1)],
            .statRemaining = objective.iterationsGoal - objective.iterationsDone};
}

/*  True where something else decides: a trainer's presenter, the juice bar's, a mood that still shows, a farewell.  */
bool KeepsItsIcon(const IPersonInfo& person) {
    switch (person.State()) {
    case PersonState::Entering: return dynamic_cast<const IPersonJuicerInfo*>(&person);
    case PersonState::Idle: return dynamic_cast<const IPersonTrainerInfo*>(&person);
    case PersonState::Leaving: return dynamic_cast<const IPersonVisitorInfo*>(&person);
    case PersonState::Sentenced:
    case PersonState::ExerciseComplete: return false;
    // A state without a case of its own leaves the present icon alone, so a new state gets no
    // decision from UpdateOverheadUi until it is listed above.
    default: return true;
    }
}
}

// The question whether he keeps his icon comes before the removal, or the icon of another
// presenter would be lost. After that the old one goes in any case, so a person for whom
// IconDataFor finds nothing is left with none.
void PresentationCharacterManagerGame::UpdateOverheadUi(ICharacterActor& actor) {
    if (KeepsItsIcon(actor.PersonInfo())) return;
    actor.RemoveOverheadUIIcon();
    const std::optional<OverheadUIDataCharacter> data = IconDataFor(actor);
    // SetRewardMultiplierOverhead returns true when it has already put up its own icon, and a
    // plain one must not follow. BecameSportsmen is not Gold, so such a visitor is not offered the
    // multiplier.
    if (!data || (data->state == IconState::Gold && SetRewardMultiplierOverhead(actor))) return;
    const SingleActionIcon::Holder holder(Is<IPersonTrainerClientInfo>(actor) ? charTrainClientOverheadIconPrefab()
                                                                              : characterOverheadIconPrefab());
    ShowClaimIcon(actor, holder, *holder.instance, *data);
}

// The first test that fits wins, so their order is the priority of the icons.
std::optional<OverheadUIDataCharacter>
PresentationCharacterManagerGame::IconDataFor(const ICharacterActor& actor) const {
    using Data = OverheadUIDataCharacter;
    const IPersonInfo& person = actor.PersonInfo();
    const bool hasFinishedOne = person.State() == PersonState::ExerciseComplete;
    if (hasFinishedOne && Is<IPersonSportsmanInfo>(actor)) return Data{IconState::Complete};
    const std::optional<QuestStage> stage = logic->GetQuestStage(actor.Id());
    // Without a quest the stage is empty, and an empty optional equals no stage, so this fails for
    // him and he leaves with none further down.
    if (hasFinishedOne && Is<IPersonJuicerInfo>(actor) && stage == QuestStage::Completed) return Data{IconState::Gold};

    const auto* const visitor = dynamic_cast<const IPersonVisitorInfo*>(&person);
    if (!visitor || !stage || !person.Data().IsPlayerControllable()) return std::nullopt;
    // Tested before the finished exercise: when that exercise also completes the quest, he shows
    // the reward and not Complete.
    if (stage == QuestStage::Completed)
        return Data{visitor->GetVisitorQuestData()->shouldBecomeSportsman ? IconState::BecameSportsmen
                                                                          : IconState::Gold};
    // A trainer's client thus gets an icon from here only while his quest is New and he has not
    // just finished an exercise; he then falls through to Question.
    if (Is<IPersonTrainerClientInfo>(actor) && (hasFinishedOne || stage == QuestStage::InProgress)) return std::nullopt;
    if (hasFinishedOne) return Data{IconState::Complete};
    if (stage == QuestStage::New) return Data{IconState::Question};
    const VisitorQuestObjectiveData* const objective = visitor->CurrentObjective();
    return objective ? WishOf(*objective) : Data{IconState::Gold};
}

void PresentationCharacterManagerGame::ShowClaimIcon(ICharacterActor& actor, const OverheadIconHolderBase& holder,
                                                     ActionIcon& icon, const OverheadUIDataCharacter& data) {
    data.ApplyData(icon);
    // The handler keeps the id and not the actor, so it holds no reference to someone who may be
    // gone when the icon is clicked.
    icon.OnClick().Add(this, [this, id = actor.Id()] { OnOverheadUIClickSelectCharacter(id); });
    ShowIcon(actor, holder);
}

// Returns false without showing anything when there is no multiplier to show, and the caller then
// puts up the plain Gold icon.
bool PresentationCharacterManagerGame::SetRewardMultiplierOverhead(ICharacterActor& actor) {
    const auto* const visitor = dynamic_cast<const IPersonVisitorInfo*>(&actor.PersonInfo());
    if (!visitor) return false;
    const auto ads = Neighbour<IAdsInteractionProvider>();
    // A multiplier already in force rules out a new offer. Active 2 shows as active; active 1 with
    // a possible 2 is offered if a video is available; active 1 with a possible 1 gives false.
    const bool isActive = visitor->GetVisitorQuestData()->activeCoinsMultiplier > 1;
    const bool isOffered = !isActive && visitor->GetPossibleCoinsMultiplier() > 1 && ads &&
                           ads->IsRewardedVideoAvailable(DoubleCoinsPlacement());
    if (!isActive && !isOffered) return false;

    const SingleActionIconWithRewardMultiplier::Holder holder(rewardMultiplierIconPrefab());
    holder->SetActiveMultiplier(isActive);
    holder->SetRewardMultiplier(isOffered);
    holder->SetSkipIt(playerProfile->HaveSkipIts());
    holder->OnRewardMultiplierClick().Add(this, [this, id = actor.Id()] { WatchForDoubleCoins(id); });
    ShowClaimIcon(actor, holder, *holder.instance, {IconState::Gold});
    return true;
}

/*  Selecting him makes him pay, so one whose video was closed early pays once.  */
void PresentationCharacterManagerGame::WatchForDoubleCoins(int id) {
    // The video ends long after this call, so the manager is held by a Handle and tested before
    // use, and the person is looked up again by id.
    const auto pay = [self = Handle(this), id](bool wasWatched) {
        if (!self) return;
        if (wasWatched) {
            auto* const visitor = dynamic_cast<IPersonVisitorInfo*>(self->logic->GetPersonById(id));
            if (visitor && visitor->ActivateCoinsMultiplier())
                self->ClaimQuest(id);
            else
                Debug::LogError("Failed to get Visitor quest for actor id '{0}' to activate coins multiplier.", id);
        }
        // Reached whether or not the video was watched. He is deselected first so that the
        // selection starts afresh even if he was selected already.
        self->DeselectCharacter(id);
        self->SelectCharacter(id);
    };
    Neighbour<IAdsInteractionProvider>()->ShowRewardedVideo(pay, DoubleCoinsPlacement());
}

// Availability of a video is asked only when an icon is decided, so the icons of completed quests
// are decided again here to let the offer appear or go.
void PresentationCharacterManagerGame::UpdateDoubleCoinsOverhead() {
    for (const auto& [id, actor] : actors)
        if (logic->GetQuestStage(id) == QuestStage::Completed) UpdateOverheadUi(*actor);
}

void PresentationCharacterManagerGame::ShowMood(ICharacterActor& actor, IconState mood, float seconds) {
    const AnimatedActionIcon::Holder holder(fadingIconPrefab());
    OverheadUIDataCharacter{mood}.ApplyData(*holder.instance);
    holder.icon->autoHideDelay.Set(seconds);
    ShowIcon(actor, holder);
    // The icon hides itself after the same time, and then the usual one is decided again. The
    // lambda holds a bare pointer, which is why the actor is named as the owner of the delayed
    // call.
    DelayedInvoke({&actor, [this, moody = &actor] { UpdateOverheadUi(*moody); }}, seconds);
}

void PresentationCharacterManagerGame::OnCharacterSchedulePendingExerciseEvent(int id, int, int, ExerciseInitiator,
                                                                               TimeSpan) {
    if (ICharacterActor* const actor = GetCharacterActorBy(id))
        ShowMood(*actor, IconState::Happy, exerciseStartHappyIconDisplayTime());
}

void PresentationCharacterManagerGame::OnCharacterRefusedExerciseEvent(int id, int, int) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    ShowMood(*actor, IconState::Angry, exerciseRefusedAngryIconDisplayTime());
    // Must come before the emote is queued. A stop counts as a new order, and jobs queued under an
    // earlier order are dropped, so the refusal would not play the other way round.
    actor->StopMovement();
    actor->QueuePlayEmoteAnimation(AnimationSocial::Refuse, 1, /*rotateTowardsCamera=*/true);
}

void PresentationCharacterManagerGame::OnCharacterLevelUpEvent(int id, int) {
    ICharacterActor* const actor = GetCharacterActorBy(id);
    if (!actor) return;
    // UpdateOverheadUi leaves the icon in place in states that keep theirs, so the old one is
    // taken away here whatever his state.
    actor->RemoveOverheadUIIcon();
    DelayedInvoke({actor, [this, actor] { UpdateOverheadUi(*actor); }}, 0);
}

void PresentationCharacterManagerGame::OnCharacterReadyToSkipExerciseEvent(int id, int, int) {
    const ICharacterActor* const actor = GetCharacterActorBy(id);
    // The event may come again for the same person; he is listed once, so his place in the line
    // stays the same.
    if (actor && actor->PersonInfo().GetRoomType() == RoomType::Club && !readyToSkipIds_.Has(id))
        readyToSkipIds_.Add(id);
}

// Gives the timer icon to one waiting person at a time. Both steps look up actors by the listed
// ids, so an id must leave readyToSkipIds_ before its actor leaves the map.
Routine PresentationCharacterManagerGame::ReadyToSkipProcessingJob() {
    const auto showsIcon = [this](int id) {
        const OverheadUIIcon* const icon = actors[id]->GetOverheadUIIcon();
        // An icon that has hidden itself still exists but is inactive, and counts as none.
        return icon && icon->GetObject().IsActive();
    };
    for (;;) {
        co_await GameSeconds(readyToSkipSwitchingLagTime());
        // Any visible icon over a listed person holds the timer back, a mood as well. Otherwise
        // the first in the list gets it.
        if (!readyToSkipIds_.IsEmpty() && !readyToSkipIds_.Find(showsIcon))
            SetReadyToSkipOverhead(*actors[readyToSkipIds_.First()]);
    }
}

void PresentationCharacterManagerGame::SetReadyToSkipOverhead(ICharacterActor& actor) {
    const AnimatedActionIcon::Holder holder(fadingIconPrefab());
    holder->animationType = AnimatedActionIcon::AnimationType::JumpingTimer;
    OverheadUIDataCharacter{IconState::Timer}.ApplyData(*holder.instance);
    holder->OnClick().Add(&actor, [&actor] {
        actor.RemoveOverheadUIIcon();
        // Asked at the time of the click, as the exercise may have ended while the icon hung
        // there; then the click only removes it.
        if (ISkippable* const exercise = actor.PersonInfo().Skippable()) exercise->TrySkipAsync().Detach();
    });
    ShowIcon(actor, holder);
    holder.icon->frontIcon = true;
}

}
