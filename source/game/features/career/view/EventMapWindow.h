/*  The map of the sport events. A pin opens the details of its event, where the player
    chooses a talent and enters him.  */
#pragma once

#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/ToggleGroup.h"
#include "game/features/career/view/CareeristViewModel.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* Declares the event map, with its pins, the details of one event, the window around them and the
   HUD button that opens it. Pins report their event to the window's view model, which passes it to
   the details view; that view keeps the chosen careerist and starts the game. The id of the shown
   event is all that is saved for reopening, and it comes back through the window's options. */
class ICareerEventProvider;
class ILogicTutorial;
class ILootboxGenerator;
namespace Signals {
class WindowHideRequest;
}

struct EventMapWindowOptions : IWindowOptions {
    std::string eventToOpen; /* empty for none */
};

/* One event on the map, chosen through the toggle on the same object. */
class EventMapPin : public Component {
public:
    /* Raised when the toggle turns on, not when it turns off. */
    Event<Shared<const CareerEvent>> eventChosen;

    /*  Shows the pin unchosen, or hides it if the table does not have its event.  */
    void OnEventsLoaded(const ICareerEventProvider& events);
    void OnActivateRequested(std::string_view eventId);

private:
    void OnWake() override;
    void OnToggled(bool isOn);

    Setting<std::string> id{this, "id"};
    /* One of the two is active at a time: the stars for an open event, the locker for one that is
       not available yet. */
    Setting<Handle<SceneObject>> stars{this, "stars"}, locker{this, "locker"};
    Setting<Handle<Text>> lockerText{this, "lockerText"};
    /* Null until the events are loaded, and also when the provider has none with this id; the pin
       is then inactive. */
    Shared<const CareerEvent> careerEvent_;
    Tween bounce_;
};

class EventDetailsView : public MediatedView {
public:
    /*  A talent who was chosen stays so, and an only one is chosen at once.  */
    void UpdateEvent(Shared<const CareerEvent> event);
    /* Acts after a short delay, not at once, so the choice is not yet made when the call returns. */
    void SelectFirstSportsman();
    /* Valid only after UpdateEvent has run; before that there is no event to refer to. */
    const CareerEvent& Event() const { return *event_; }

private:
    void OnUpdate() override;
    void PromiseExperience();
    void OnSelectedChanged();
    void ShowTalent();
    Task<> TryStartEvent();

    Property<std::string> title{this, "Title"}, description{this, "Description"}, hintText{this, "HintText"};
    Property<int> energyCost{this, "EnergyCost"}, topPrizeXp{this, "TopPrizeXp"}, topPrizeCoins{this, "TopPrizeCoins"};
    /* showLocker depends on the event alone and is set in UpdateEvent; the other two also follow
       the choice and are set in OnSelectedChanged. */
    Property<bool> canStartEvent{this, "CanStartEvent"}, showHint{this, "ShowHint"}, showLocker{this, "ShowLocker"};
    Property<bool> leadsToTalent{this, "LeadsToTalent"}, showStart{this, "ShowStart"};
    Property<bool> autoPlay{this, "AutoPlay"};
    ListProperty<Shared<StatsWithAmountProgressBarViewModel>> requirements{this, "Requirements"};
    /* Its order must match the toggles of the row, because the chosen index is used to look up the
       careerist here. */
    ListProperty<Shared<CareeristViewModel>> team{this, "Team"};
    Operation onSelectedChanged_{this, "OnSelectedChanged", &EventDetailsView::OnSelectedChanged};
    Operation showTalent_{this, "ShowTalent", &EventDetailsView::ShowTalent};
    Operation tryStartEvent_{this, "TryStartEvent", &EventDetailsView::TryStartEvent};

    Setting<ColorTriad> requirementsColors{this, "requirementsColors"};
    Setting<Handle<ToggleGroup>> toggleGroup{this, "toggleGroup"};
    Inject<IPersonaManager> personaManager{this};
    Inject<ILootboxGenerator> lootboxGenerator{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<Selector> selector{this};
    Inject<Signals::StartMiniGame> startMiniGame{this};
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    Shared<const CareerEvent> event_;
    /* Derived from the toggle group by OnSelectedChanged, and null while nobody is chosen.
       ShowTalent and TryStartEvent do nothing then. */
    Handle<Careerist> selected_;
};

class EventMapWindowViewModel : public WindowViewModel {
public:
    /* Also tells whether the details hold an event that ShownEvent may read. */
    Property<bool> detailsAreVisible{this, "DetailsAreVisible"};

    void InitWith(const EventMapWindowOptions& options);
    /* Runs on opening too, as the step that first loads the events into the pins. */
    void HideDetails();
    /*  Empty while no event is shown.  */
    std::string ShownEvent() const;

private:
    void ShowDetails(Shared<const CareerEvent> event);
    EventDetailsView& Details() const;

    Setting<std::vector<Handle<EventMapPin>>> pins{this, "pins"};
    Operation hideDetails_{this, "HideDetails", &EventMapWindowViewModel::HideDetails};
    Inject<ICareerEventProvider> careerEventProvider{this};
};

class EventMapWindow : public WindowOf<EventMapWindowViewModel, EventMapWindowOptions>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::EventMapWindowType(); }
    void ParseOptions(const EventMapWindowOptions& options) override { viewModel->InitWith(options); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override;
    /* Goes back one step at a time: from the details to the map, and from the map it acts like a
       click on the background. */
    void OnCancelPressed() override { viewModel->detailsAreVisible() ? viewModel->HideDetails() : OnBackgroundClick(); }
};

class EventMapHudButton : public HudWindowOpener {
    WindowType GetWindowType() const override { return WindowTypes::EventMapWindowType(); }
    bool CanBeEnabled() override;

    Inject<ICareerCenter> careerCenter{this};
};

}
