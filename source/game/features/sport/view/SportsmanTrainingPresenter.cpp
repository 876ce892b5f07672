/*
 * Leads from the selection of an idle sport machine to a training on it. OnEquipmentSelected
 * remembers the machine and its exercises, OfferExercises asks for the window, and OnWindowOpened
 * binds to it once it is there. A chosen exercise either starts and closes the window, or goes to
 * OfferWhatIsMissing, a coroutine that can buy a sportsman, try again and offer the window once
 * more. The machine may be taken while a window or an answer is pending, so its state is checked
 * again along the way.
 */
#include "game/features/sport/view/SportsmanTrainingPresenter.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/view/SportsmanTrainingWindow.h"
#include "game/features/sport/view/SportsmenEvaluator.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// A machine listed in the sport equipment table is headed by the name of its room, one that is not
// by its own name.
std::string HallNameOf(const EstateType& machine) {
    const std::vector<SportEquipConfig>& rows = DataTables::Instance().sportEquipment;
    const auto row = std::ranges::find(rows, machine.id, &SportEquipConfig::id);
    return Loc::Get(row == rows.end() ? machine.locNameId : row->roomLocId);
}
}

void SportsmanTrainingPresenter::Subscribe(SportsmanTrainingLogic&) {
    Neighbour<IEquipmentInteractionProvider>()->onEquipmentSelected.Add(
        this, &SportsmanTrainingPresenter::OnEquipmentSelected);
    GUIRoot::Windows().onWindowOpenedEvent.Add(this, &SportsmanTrainingPresenter::OnWindowOpened);
    // The cards show how many sportsmen are available, which a change of state or a new person can
    // alter. Without an open window UpdateView returns at once.
    CharacterStateChangedEvent::Event.Add(this, [this](Person&, PersonState, PersonState) { UpdateView(); });
    CharacterBirthEvent::Event.Add(this, [this](Person&, bool, const Destination&) { UpdateView(); });
}

bool SportsmanTrainingPresenter::IsMachineFree() const {
    return selectedEquipment_ && selectedEquipment_->State() == EquipmentState::Idle;
}

void SportsmanTrainingPresenter::OnEquipmentSelected(int, IEquipmentInfo& piece) {
    // A busy machine or one of another kind changes nothing: the earlier machine and its exercises
    // stay remembered.
    if (piece.GetEstateType().itemType != EstateType::Subtype::Sport || piece.State() != EquipmentState::Idle) return;
    selectedEquipment_ = &piece;
    currentExercises_ = SportsmanTrainingLogic::GetExercisesForEquip(piece.GetEstateType().id);
    OfferExercises();
}

/*  The window opens as soon as no other one is open, because one may just be coming by itself.  */
void SportsmanTrainingPresenter::OfferExercises() {
    // The condition is a callback because the window may have to wait. It refuses if the presenter
    // has gone or the machine is no longer idle.
    GUIRoot::Windows().OpenAfterwards(WindowTypes::SportsmanTraining(), /*options=*/nullptr,
                                      [self = Handle(this)] { return self && self->IsMachineFree(); });
}

void SportsmanTrainingPresenter::OnWindowOpened(WindowType, UIBaseView& view) {
    auto* const window = dynamic_cast<SportsmanTrainingWindow*>(&view);
    if (!window) return;
    openedWindow_ = window;
    window->OnExerciseSelected().Add(this, &SportsmanTrainingPresenter::OnExerciseSelected);
    UpdateView();
}

void SportsmanTrainingPresenter::UpdateView() {
    if (!openedWindow_ || !selectedEquipment_) return;
    SportTrainingViewData data(currentExercises_, *storage, *logicSportsmen);
    data.headerText = HallNameOf(selectedEquipment_->GetEstateType());
    openedWindow_->FillExercisesFields(data);
}

void SportsmanTrainingPresenter::OnExerciseSelected(int index) {
    if (!IsMachineFree()) return;
    // The index is the place of the card, and the cards are filled in the order of
    // currentExercises_, so both must keep the same order. A place beyond the list makes at()
    // throw.
    const SportExercise exercise = currentExercises_.at(index);
    if (!logic->HasResourcesForExercise(exercise)) return OfferWhatIsMissing(exercise).Detach();
    if (TryTrain(exercise) && openedWindow_) openedWindow_->Hide();
}

bool SportsmanTrainingPresenter::TryTrain(const SportExercise& exercise) {
    if (!IsMachineFree() || !logic->HasResourcesForExercise(exercise)) return false;
    const int prefered = Neighbour<ICharacterInteractionProvider>()->SelectedCharacterId();
    return logic->Train(exercise, selectedEquipment_->Id(), prefered, /*noResourceSpending=*/false);
}

// Takes the exercise by value, since the coroutine goes on after its caller has returned and
// currentExercises_ may be replaced while it waits.
Task<> SportsmanTrainingPresenter::OfferWhatIsMissing(SportExercise exercise) {
    bool hasSportsman = logicSportsmen->CountAvailable(exercise.trainFrom) > 0;
    if (!hasSportsman) {
        const std::vector<SportsmanCostUnit> wanted{{exercise.trainFrom}};
        const std::optional<Cost> cost = co_await evaluator->EvaluateSportsmenPurchase(wanted);
        // A refused offer gives no cost, so nothing is bought and hasSportsman stays false, which
        // also skips the attempt below.
        hasSportsman = cost && co_await logic->QuickPurchaseSportsmen(*cost, exercise);
        co_await NextFrame();
    }
    // With a sportsman at hand and the machine still free, a failed attempt is put down to the
    // resource. If the machine was taken meanwhile, nothing is offered.
    if (hasSportsman && !TryTrain(exercise) && IsMachineFree()) OfferResource(exercise.needCommodity);
    // Reached on every path, even after a successful training; the condition in OfferExercises
    // keeps the window shut if the machine is then in use.
    OfferExercises();
}

void SportsmanTrainingPresenter::OfferResource(CommodityType resource) {
    ItemPrice missing;
    // Names a single unit as missing, the same need of one that the exercise cards show.
    missing.resources = {{resource, 1}};
    ConfirmWithBucks& offer = GUIRoot::View<ConfirmWithBucks>();
    offer.OnNeedResources(missing, /*shopOn=*/true, /*confirmOn=*/false);
    offer.onOpenShop = {this, [this, resource] {
                            const auto options = std::make_shared<ShopWindowOptions>();
                            options->showCommodity = resource;
                            windowWithOptionsRequest->Dispatch(WindowTypes::XShop(), options);
                        }};
}

}
