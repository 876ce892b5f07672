/*
 * Connects the quest logic to the board in the street and to its window. Changes of quests,
 * sportsmen or rooms go to ScheduleUpdateQuestView, which gathers them into one UpdateQuestView
 * for planks, icon and open window. A tap requests the window, and once that opens, its claim and
 * skip buttons are bound to this presenter. A claim goes to the logic at once, or after a purchase
 * if sportsmen are missing, and the logic's exceptions end here as a warning or a log entry.
 */
#include "game/features/sport/lanequests/SportLaneQuestPresenter.h"

#include "engine/objects/World.h"
#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/features/sport/ISportClubTutorial.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/SportEvents.h"
#include "game/features/sport/lanequests/SportLaneQuestWindow.h"
#include "game/features/sport/view/SportsmenEvaluator.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/rooms/RoomEvents.h"
#include "game/gym/world/SceneTools.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/effects/TweenTransform.h"
#include "game/ui/overhead/OverheadUIData.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/PlayerActivity.h"

namespace Quillfen::Liftora {

void SportLaneQuestPresenter::Subscribe(SportLaneQuestLogic& quests) {
    quests.onQuestsUpdated.Add(this, &SportLaneQuestPresenter::ScheduleUpdateQuestView);
    GUIRoot::Windows().onWindowOpenedEvent.Add(this, &SportLaneQuestPresenter::OnWindowOpened);
    gameStarted->AddOnce(this, [this](bool) {
        logic->SetAutoFinishCooldownCondition({this, &SportLaneQuestPresenter::WindowIsOpened});
        FindBoard();
        UpdateQuestView();
    });

    // The trailing pack swallows whatever else an event passes, so one handler serves both events;
    // persons who are not sportsmen cause no refresh.
    const auto refreshFor = [this](Person& person, auto&&...) {
        if (dynamic_cast<PersonSportsman*>(&person)) ScheduleUpdateQuestView();
    };
    CharacterStateChangedEvent::Event.Add(this, refreshFor);
    CharacterBirthEvent::Event.Add(this, refreshFor);
    RoomSizeUpdatedEvent::Event.Add(this, [this](Room&) { ScheduleUpdateQuestView(); });
    CompleteLaneQuest::Event.Add(this, [] { Sound::Play("claim"); });
}

// ----------------------------------------------------------------------------------------------------------- the board

void SportLaneQuestPresenter::FindBoard() {
    const std::vector<SceneObject*> boards = World::FindWithTag(SportLaneQuestBoardTag);
    if (boards.empty()) return;
    // A missing plank still gets an entry, because a plank's place in the list is the index of its
    // quest; leaving it out would shift the later ones.
    if (const auto planks = boards.front()->Get<GameObjectsArray>())
        for (const Handle<SceneObject>& plank : planks->array())
            questPlanksOnBoard_.push_back({plank ? plank->Get<TweenTransform>() : nullptr});

    icon_ = HangIconOver(*boards.front(), "icon_attachment", overheadIcon(), this);
    if (icon_) icon_->OnClick().Add(this, &SportLaneQuestPresenter::OnShowByCityClick);
}

SportLaneQuestPresenter::PlankLook SportLaneQuestPresenter::LookOfPlank(int index) const {
    const LaneQuestLogic& quests = logic->CurrentLaneQuest();
    const Handle<SingleSportLaneQuest> quest = quests.GetQuest(index);
    if (!logic->CanUseMyFeature() || quests.IsCooldown() || !quest || quest->Claimed()) return PlankLook::Bare;
    return quest->GetSporsmenShortage().empty() ? PlankLook::Ready : PlankLook::Wanting;
}

void SportLaneQuestPresenter::UpdateBoardPlanks() {
    for (int index = 0; Plank & plank : questPlanksOnBoard_) {
        const PlankLook look = LookOfPlank(index++);
        // The stored look is empty at first, so the first refresh runs a tween whatever the look
        // is; after that only a change does. The number passed is the place in the table: 0 for
        // Bare, 1 for Ready, 2 for Wanting.
        if (plank.tweens && std::exchange(plank.look, look) != look) plank.tweens->RunTween(static_cast<int>(look));
    }
}

void SportLaneQuestPresenter::UpdateOverheadUI() {
    using enum OverheadUIDataBuildings::State;
    if (!icon_) return;
    // A cooldown that is over only waits for the player to look.
    const ISkippable* const cooldown = logic->CurrentStateSkippable();
    const bool isWaiting = cooldown && cooldown->TimeLeft() > 0;
    OverheadUIDataBuildings{isWaiting ? SportLaneQuestBoardCooldown : SportLaneQuestBoard}.ApplyData(*icon_.instance);
    icon_.SetActive(logic->CanUseMyFeature());
}

void SportLaneQuestPresenter::ScheduleUpdateQuestView() {
    if (!std::exchange(isUpdateScheduled_, true)) DelayedInvoke({this, &SportLaneQuestPresenter::UpdateQuestView}, 0);
}

void SportLaneQuestPresenter::UpdateQuestView() {
    // Cleared first, so that a change raised during this refresh, such as the end of the cooldown
    // below, can schedule another one.
    isUpdateScheduled_ = false;
    if (openedWindow_) {
        // Comes before the window's refresh, so that a cooldown which ends here is no longer
        // drawn.
        logic->FinishCooldownStateIfCan();
        openedWindow_->ViewModel().UpdateQuestView();
    }
    UpdateBoardPlanks();
    UpdateOverheadUI();
}

void SportLaneQuestPresenter::OnShowByCityClick() {
    if (playerActivity->HasHandsFull() || logicTutorial->IsOtherTutorialRunning<ISportClubTutorial>()) return;
    if (logic->CanUseMyFeature()) return windowRequest->Dispatch(WindowTypes::SportLaneQuest());
    GUIRoot::View<ConfirmWnd>().OnCustom(
        {.header = Loc::Get("laneQuestLockedHeader"), .text = Loc::Get("laneQuestLockedMessage")});
}

void SportLaneQuestWindowOpener::OnClick() { World::FindFirst<SportLaneQuestPresenter>()->OnShowByCityClick(); }

// ---------------------------------------------------------------------------------------------------------- the window

void SportLaneQuestPresenter::OnWindowOpened(WindowType, UIBaseView& view) {
    auto* const window = dynamic_cast<SportLaneQuestWindow*>(&view);
    // Other windows are reported here too and are passed over. Binding the same window twice would
    // make one press claim twice.
    if (!window || window == openedWindow_.Get()) return;
    openedWindow_ = window;
    window->ViewModel().onClaimButtonPressed.Add(this, &SportLaneQuestPresenter::Claim);
    window->ViewModel().onSkipCooldown.Add(this, &SportLaneQuestPresenter::TrySkipCooldown);
    UpdateQuestView();
}

void SportLaneQuestPresenter::Claim() {
    const int index = openedWindow_->ViewModel().SelectedQuestIndex();
    const LaneQuestLogic& quests = logic->CurrentLaneQuest();
    const Handle<SingleSportLaneQuest> quest = quests.GetQuest(index);
    // The logic tests the same again, but here it keeps a purchase from being offered for a quest
    // that cannot be claimed.
    if (!quest || quest->Claimed() || quests.IsCooldown()) return;
    std::vector<SportsmanCostUnit> shortage = quest->GetSporsmenShortage();
    shortage.empty() ? PerformClaim(index, {}) : ClaimWithPurchase(index, std::move(shortage)).Detach();
}

// Takes the list by value: the routine outlives its caller while it waits for the answer, and
// PerformClaim gets a view into this copy.
Task<> SportLaneQuestPresenter::ClaimWithPurchase(int index, std::vector<SportsmanCostUnit> shortage) {
    // The quest may have changed during the wait, so the logic checks it again. A false answer
    // ends the claim without reaching the logic.
    if (co_await evaluator->EvaluateSportsmenPurchase(shortage)) PerformClaim(index, shortage);
}

// Both exceptions are thrown before the logic has changed anything, so there is nothing to undo. A
// full storage is for the player to solve; missing sportsmen are only logged, since the list
// passed in should have covered them.
void SportLaneQuestPresenter::PerformClaim(int index, std::span<const SportsmanCostUnit> bought) {
    try {
        logic->Claim(index, bought);
    } catch (const NeedMoreStorageException&) {
        Neighbour<IPlayerProfileInteractionProvider>()->WarnStorageIsFull(/*showWarningFirst=*/true);
    } catch (const NeedMoreSportsmensException&) {
        Debug::LogError("Something wrong with claiming of lane quest: sportsmen are missing");
    }
}

void SportLaneQuestPresenter::TrySkipCooldown() {
    if (ISkippable* const cooldown = logic->CurrentStateSkippable()) cooldown->TrySkipAsync().Detach();
}

}
