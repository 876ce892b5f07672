/*
 * Shows sport events as pins on a map, the details of the chosen one, and starts its mini-game.
 * Turning a pin's toggle on sends its event to the view model, which makes the details visible and
 * fills them. There the chosen careerist decides which buttons and which hint appear. Starting
 * first spends energy, then dispatches the mini-game and hides the window. Hiding the details
 * reloads the pins, which also unchooses them.
 */
#include "game/features/career/view/EventMapWindow.h"

#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/interface/widgets/ToggleGroup.h"
#include "game/core/localization/Loc.h"
#include "game/features/career/CareerCenter.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/persons/Selections.h"
#include "game/player/rewards/Lootbox.h"
#include "game/ui/effects/Punch.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void EventMapPin::OnWake() { GetObject().Get<Toggle>()->change.Add(this, &EventMapPin::OnToggled); }

void EventMapPin::OnEventsLoaded(const ICareerEventProvider& events) {
    careerEvent_ = events.FindEvent(id());
    GetObject().SetActive(careerEvent_ != nullptr);
    // A pin without an event is inactive and has no config to read for the lock text.
    if (!careerEvent_) return;
    const bool isOpen = careerEvent_->IsCurrenltyAvailable();
    stars()->SetActive(isOpen);
    locker()->SetActive(!isOpen);
    lockerText()->SetText(Loc::Get("lvlRequired", careerEvent_->config.minLevel));
    GetObject().Get<Toggle>()->SetOn(false);
}

// Goes through the toggle instead of raising the event itself, so that the bounce and the details
// follow as they do after a tap.
void EventMapPin::OnActivateRequested(std::string_view eventId) {
    if (careerEvent_ && eventId == id()) GetObject().Get<Toggle>()->SetOn(true);
}

void EventMapPin::OnToggled(bool isOn) {
    // Puts the pin back at its resting height before the next bounce measures from it. At a
    // resting y of 40 the pin swings between 40 and 50; measured in mid-swing at 47, it would rise
    // to 57 and drift upwards.
    bounce_.Rewind();
    if (!isOn) return;
    Punch(GetObject(), 1, 0.2f, 0.5f);
    bounce_ = MoveLocalAxisTo(GetObject(), 1, GetTransform().LocalPosition().y + 10, 0.3f)
                  .With(Ease::OutQuad)
                  .Repeat(-1, Repeats::ThereAndBack);
    eventChosen(careerEvent_);
}

void EventDetailsView::UpdateEvent(Shared<const CareerEvent> event) {
    event_ = std::move(event);
    const CareerEventConfig& config = event_->config;
    Punch(GetObject(), 1, 0.03f, 0.5f);
    // The text keys are built from the event's id: "sprint" would need "sprintEventTitle" and
    // "sprintEventDescription".
    title.Set(Loc::Get(config.id + "EventTitle"));
    description.Set(Loc::Get(config.id + "EventDescription"));
    energyCost.Set(config.energyCost);
    showLocker.Set(!event_->IsCurrenltyAvailable());
    PromiseExperience();
    // Prepares the box for first place with the maximum prize, just to read its coins.
    topPrizeCoins.Set(
        event_->PrepareLootboxForPlace(*lootboxGenerator, 1, /*withMaxPrize=*/true)->GetAmountOf(CurrencyType::Coins));
    requirements.Clear();
    for (const auto& [stat, level] : config.requirements)
        requirements.Add(MakeShared<StatsWithAmountProgressBarViewModel>(stat, level, requirementsColors()));

    // The team is filled once and kept for later events, so the indexes of the toggles stay valid
    // and the player's choice survives a change of event.
    if (team.IsEmpty())
        for (Careerist* careerist : personaManager->GetAll<Careerist>()) {
            const auto entry = MakeShared<CareeristViewModel>();
            entry->UpdateViewWith(*careerist, *personaManager);
            team.Add(entry);
        }
    if (team.Size() == 1) SelectFirstSportsman();
    // Called even if the choice is unchanged, since the same careerist may fit one event and not
    // another. It reads showLocker and the requirements, so both are set before it.
    OnSelectedChanged();
}

/*  Runs once the row has its cells.  */
void EventDetailsView::SelectFirstSportsman() {
    // An index of -1 stands for nobody, which is the choice when the team is empty.
    CallAfter(this, 0.05f, [this] { toggleGroup()->chosen.Set(team.IsEmpty() ? -1 : 0); }).InRealTime();
}

/*  A race that belongs to a lesson pays less.  */
void EventDetailsView::PromiseExperience() {
    topPrizeXp.Set(event_->GetXpRewardForPlace(1, logicTutorial->IsAnyBlockingTutorialRunning()));
}

/*  While the map is open, energy comes back, and exercises and lessons end.  */
void EventDetailsView::OnUpdate() {
    if (event_) PromiseExperience();
    for (const Shared<CareeristViewModel>& entry : team) {
        entry->RefreshEnergy();
        // Rebuilds an entry only when its shown availability differs from the model's. The
        // selection is then judged again, because being busy changes whether he may take part.
        if (entry->canStartTraining() == entry->model()->IsAvailable()) continue;
        entry->Refresh();
        OnSelectedChanged();
    }
}

void EventDetailsView::OnSelectedChanged() {
    // The cast turns -1 into a huge number, so the single comparison with the team's size rules
    // out both no choice and an index past the end.
    const auto chosen = static_cast<size_t>(toggleGroup()->chosen());
    selected_ = event_ && chosen < team.Size() ? team[chosen]->model() : nullptr;
    // Stays empty when nobody is chosen. An empty optional equals none of the results below, so
    // canStartEvent and leadsToTalent both become false.
    const std::optional result = selected_ ? std::optional(event_->CanTakeParticipant(*selected_)) : std::nullopt;
    canStartEvent.Set(result == ParticipateResult::CanParticipate);
    leadsToTalent.Set(result == ParticipateResult::LowOnStats || result == ParticipateResult::Busy);
    // In an open event with nobody chosen, the start button is shown but cannot start, and the
    // hint asks for a choice. With LowOnStats or Busy the button gives way to the one that leads
    // to the talent.
    showStart.Set(!showLocker() && !leadsToTalent());
    showHint.Set(!canStartEvent());
    if (showHint())
        hintText.Set(
            Loc::Get(result ? Format("eventDetailsPerson{0}", NameOf(*result)) : "eventDetailsSelectCharacter"));
    if (!selected_) return;
    for (const auto& requirement : requirements) requirement->CompareWith(*selected_, requirementsColors());
}

/*  The hint sends the player to him, and in a full gym he would be hard to find.  */
void EventDetailsView::ShowTalent() {
    if (!selected_) return;
    const Vector3 place = personaManager->GetView(*selected_)->Position();
    windowHideRequest->Dispatch();
    selector->Select(selected_->Person());
    IGameCamera::Instance()->CenterCameraOn(place);
}

Task<> EventDetailsView::TryStartEvent() {
    if (!selected_) co_return;
    const CareerEventConfig& config = event_->config;
    // Everything the game needs is copied before the wait. If the player picks another event or
    // careerist meanwhile, the one paid for is still the one started.
    const MiniGameOptions options{.careerist = selected_,
                                  .event = event_,
                                  .scene = config.miniGame,
                                  .level = config.miniGameLevel,
                                  .autoPlay = autoPlay(),
                                  .showTutorial = logicTutorial->IsAnyBlockingTutorialRunning(),
                                  .suitabilities = event_->SuitabilitiesOf(*selected_)};
    // Checks the copied pair again, since the careerist may no longer qualify by the time the
    // energy is there, and answers false once the view is gone.
    const auto mayEnter = [window = Handle(this), options] {
        return window && options.event->CanTakeParticipant(*options.careerist) == ParticipateResult::CanParticipate;
    };
    if (!co_await selected_->TrySpendEnergy({config.energyCost, "SportEvent", mayEnter})) co_return;
    selector->Deselect<PersonaSelectionType>();
    startMiniGame->Dispatch(options);
    windowHideRequest->Dispatch();
}

EventDetailsView& EventMapWindowViewModel::Details() const {
    return *GetObject().GetBelow<EventDetailsView>(Among::All);
}

void EventMapWindowViewModel::InitWith(const EventMapWindowOptions& options) {
    // Loads the events into the pins first; a pin that has no event yet ignores the request to
    // activate below.
    HideDetails();
    for (const Handle<EventMapPin>& pin : pins()) pin->eventChosen.Add(this, &EventMapWindowViewModel::ShowDetails);
    if (options.eventToOpen.empty()) return;
    // The pins must have their places before one of them begins to bounce.
    CallAfter(this, 0.05f, [this, id = options.eventToOpen] {
        for (const Handle<EventMapPin>& pin : pins()) pin->OnActivateRequested(id);
        // Visible details mean that a pin accepted the id; an unknown one just leaves the map
        // open. Here the first careerist is chosen even in a larger team, whereas UpdateEvent does
        // so only for a team of one.
        if (detailsAreVisible()) Details().SelectFirstSportsman();
    }).InRealTime();
}

void EventMapWindowViewModel::ShowDetails(Shared<const CareerEvent> event) {
    detailsAreVisible.Set(true);
    Details().UpdateEvent(std::move(event));
}

void EventMapWindowViewModel::HideDetails() {
    detailsAreVisible.Set(false);
    // Besides unchoosing the pins, this looks up again which events are open.
    for (const Handle<EventMapPin>& pin : pins()) pin->OnEventsLoaded(*careerEventProvider);
}

std::string EventMapWindowViewModel::ShownEvent() const {
    // Event() dereferences a pointer that is null until an event has been shown, so visibility is
    // tested first.
    return detailsAreVisible() ? Details().Event().config.id : std::string();
}

std::shared_ptr<const IWindowOptions> EventMapWindow::OptionsNow() const {
    const auto options = std::make_shared<EventMapWindowOptions>();
    options->eventToOpen = viewModel->ShownEvent();
    return options;
}

bool EventMapHudButton::CanBeEnabled() { return careerCenter->IsCareerAvailable(); }

}
