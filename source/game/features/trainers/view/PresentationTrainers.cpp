/*
 * Keeps the trainers' list, the selected trainer's card and the icons over heads in step with the
 * logic. Subscribe wires it once; after that events, signals and button delegates call in, and
 * each update asks the logic afresh instead of keeping a copy. Only portraits are kept, by place
 * in the list. Icons are set through delayed calls, while the card is mostly refilled at once. A
 * tap on a refused trainer's icon goes through his clients until one of them leads to a machine or
 * to an offer to buy one.
 */
#include "game/features/trainers/view/PresentationTrainers.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/trainers/TrainerAppearance.h"
#include "game/features/trainers/TrainerInfoWindowOptions.h"
#include "game/features/trainers/TrainerSignals.h"
#include "game/features/trainers/view/TrainerParticlesXP.h"
#include "game/features/trainers/view/TrainersView.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/features/visitors/view/VisitorHud.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/persons/body/CharacterPortrait.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/overhead/OverheadUIData.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
TrainersView& TrainersList() { return GUIRoot::View<TrainersView>(); }
}

void PresentationTrainers::Subscribe(LogicTrainers&) {
    if (game->IsInDemoMode()) return; // a friend's trainers work, and take no orders
    WireInterface();
    trainerChangedNameSignal->AddListener(this, &PresentationTrainers::OnNameChanged);
    // The handle can be ignored, because the refill asks the logic who is selected. A deselection
    // changes nothing on the card.
    selectPersonSignal->AddListener(this, [this](Handle<Person>, bool selected, bool) {
        if (selected) UpdateTrainerPanelInfo();
    });
    CharacterLevelUpEvent::Event.Add(this, &PresentationTrainers::OnCharacterLevelUpEvent);
    CharacterStateChangedEvent::Event.Add(this, &PresentationTrainers::OnCharacterStateChangedEvent);
    // A trainer who already has a level due when he appears need not wait for new XP or a change
    // of state to get his icon.
    CharacterBirthEvent::Event.Add(this, [this](Person& person, bool, const Destination&) { UpdateIconSoon(person); });
}

void PresentationTrainers::WireInterface() {
    // The rows are filled through this callback, so the two places below that open the list pass
    // it no data.
    TrainersList().OnUpdateContentOnShow_Callback = {this, &PresentationTrainers::UpdateTrainersView};
    GUIRoot::View<HUDVisitorPanel>().onAssignTrainer = {this, [this] {
                                                            // The visitor must be noted before the list opens:
                                                            // the rows ask for him while they are filled, and
                                                            // Assign asks again at the tap.
                                                            logic->RememberSelectedVisitor();
                                                            TrainersList().Show(true);
                                                        }};

    HUDTrainerPanel& card = GUIRoot::View<HUDTrainerPanel>();
    card.onOpenTrainersView = {this, [] { TrainersList().Show(true); }};
    // The selected trainer is looked up at the click, so this one wiring serves whichever trainer
    // the card shows.
    card.onLevelUpClick = {this, [this] { logic->SelectedTrainer()->LevelUp(); }};
    card.onInfoClick = {this, [this] { UpdateTrainerInfoView(*logic->SelectedTrainer()); }};
}

void PresentationTrainers::UpdateTrainersView() {
    const std::vector<PersonTrainer*> trainers = logic->Trainers();
    TrainersViewList& list = TrainersList().List();
    list.UpdateItemsCount(logic->MaxTrainersCount());
    // With 2 trainers and room for 5, rows 0 and 1 show them, row 2 carries the price or the lock,
    // and rows 3 and 4 are hire rows without a price. Once all 5 are hired, no index equals the
    // number of trainers and no price appears.
    for (size_t idx = 0; idx < list.Count(); ++idx) {
        TrainersViewItem& row = list[idx];
        const bool isNext = idx == trainers.size();
        if (idx < trainers.size())
            FillTrainerRow(row, *trainers[idx], idx);
        else if (isNext && logic->IsLocked()) // the headquarters show the list at any level
            row.ShowLocked(logic->UnlockLevel());
        else
            row.ShowHire(isNext ? std::optional(logic->HireCost()) : std::nullopt);
        // Set on each row whatever it shows, because ShowHire decides whether there is a button.
        // Hire needs no index, as there is only one next trainer.
        row.actionHire = {this, &PresentationTrainers::Hire};
        // Detached, so that the rows below do not wait for a portrait that is still being made.
        ShowPortrait(row, static_cast<int>(idx)).Detach();
    }
}

void PresentationTrainers::FillTrainerRow(TrainersViewItem& row, PersonTrainer& trainer, size_t idx) {
    using enum TrainersViewItem::Offer;
    const PersonVisitor* const guest = logic->VisitorToAssign();
    // A trainer with a level due makes no offer, or his row would show the assign button beside
    // the level-up button. The guest's required level is passed on in any case, and is 0 without a
    // guest.
    const bool isAsked = guest && !trainer.CanLevelUp() && trainer.HasFreeSlot();
    row.ShowTrainer(trainer, trainer.Name(),
                    !isAsked                          ? None
                    : trainer.CanAssignVisitor(guest) ? CanAssign
                                                      : SkillTooLow,
                    guest ? guest->VisitorQuest()->TrainerLevel() : 0);
    // Assigning goes by place, because the logic takes an index; the two actions below hold the
    // trainer himself.
    row.actionAssign = {this, [this, idx] { Assign(idx); }};
    row.actionLevelUp = {&trainer, &PersonTrainer::LevelUp};
    row.actionShowInfo = {&trainer, [this, &trainer] { UpdateTrainerInfoView(trainer); }};
}

// The appearance depends on the place alone, so the cache also serves rows that nobody has been
// hired for. The first call for a place waits for the portrait; later ones set it without waiting.
Task<> PresentationTrainers::ShowPortrait(TrainersViewItem& row, int idx) {
    if (!portraits_.Get(idx, nullptr))
        portraits_.Set(idx, co_await Neighbour<ICharacterInteractionProvider>()->GetPortrait(
                                TrainerAppearance::GetTrainerAppearance(idx), "IPersonTrainerInfo"));
    row.SetPortrait(portraits_[idx].Get());
}

void PresentationTrainers::Hire() {
    // Closing is left to the logic as a callback, so the list stays open until the logic calls it.
    logic->HireTrainer([] { GUIRoot::HideWindows(); }, {}); // nor does the list come back while he arrives
}

void PresentationTrainers::Assign(size_t trainerIdx) {
    // Filling the rows again takes back the old offers, since a row without a guest gets none.
    if (!logic->GoingToAssign()) return UpdateTrainersView(); // he has left while the list was open
    const PersonTrainerClient* const client = logic->AssignVisitorToTrainer(trainerIdx);
    // With no client made, the list stays open and the player can pick another row.
    if (!client) return;
    GUIRoot::HideWindows(); // for good, because his card comes now
    // He has the guest's id, so he counts as selected already; but the card must learn what he has become.
    Neighbour<ICharacterInteractionProvider>()->DeselectCharacter(client->Id());
    Neighbour<ICharacterInteractionProvider>()->SelectCharacter(client->Id());
}

void PresentationTrainers::UpdateTrainerInfoView(PersonTrainer& trainer) {
    windowWithOptionsRequest->Dispatch(WindowTypes::TrainerInfoWindowType(),
                                       std::make_shared<TrainerInfoWindowOptions>(&trainer));
}

void PresentationTrainers::UpdateTrainerPanelInfo() {
    const PersonTrainer* const trainer = logic->SelectedTrainer();
    // Callers need not check whom their event concerned. Without a selected trainer nothing
    // happens, and otherwise the card is just filled again with the selected one.
    if (!trainer) return;
    GUIRoot::View<HUDPersonPanel>().ShowTrainer();
    HUDTrainerPanel& card = GUIRoot::View<HUDTrainerPanel>();
    card.ShowTrainer(*trainer, trainer->Name());
    card.SetPortrait(trainer->GetActor() ? trainer->GetActor()->GetPortrait() : nullptr);
}

void PresentationTrainers::OnNameChanged(Handle<IPersonTrainerInfo> trainer, std::string newName) {
    // The name is kept by Person, so the interface is cast across to it; a null handle gives null
    // and renames nobody. This must precede the refill, which reads the name back.
    if (auto* const person = dynamic_cast<Person*>(trainer.Get())) person->SetName(std::move(newName));
    UpdateTrainerPanelInfo();
}

void PresentationTrainers::OnCharacterLevelUpEvent(Person& person, int) {
    ICharacterActor* const actor = person.GetActor();
    // The event comes for other persons too, and a trainer without an actor has no position to
    // show.
    if (!dynamic_cast<PersonTrainer*>(&person) || !actor) return;
    GUIRoot::Windows().OnShowDefault();
    // Selecting comes before the refill of the card, which shows whoever the logic holds as
    // selected.
    Neighbour<ICharacterInteractionProvider>()->SelectCharacter(person.Id());
    IGameCamera::Instance()->CenterCameraOn(actor->Position());
    UpdateTrainerPanelInfo();
    if (CharacterPortrait* const portrait = actor->GetPortrait()) HUDTrainerPanel::PlayLvlUpAnim(*portrait);
}

void PresentationTrainers::OnXpUpdate(PersonTrainer& trainer, int xp) {
    UpdateTrainerPanelInfo();
    // While a level is due, new XP brings no stars: their icon would take the place of the
    // level-up icon.
    if (trainer.CanLevelUp())
        UpdateIconSoon(trainer);
    else
        SetOverheadUIXP(trainer, xp);
}

void PresentationTrainers::OnCharacterStateChangedEvent(Person& person, PersonState, PersonState) {
    UpdateIconSoon(person);
    // A client's state shows in the slots on his trainer's card, so the card is refilled for
    // clients as well.
    if (dynamic_cast<PersonTrainerClient*>(&person))
        DelayedInvoke({this, &PresentationTrainers::UpdateTrainerPanelInfo}, 0);
}

void PresentationTrainers::UpdateIconSoon(Person& person) {
    // Other persons drop out at the cast. No state is carried along: UpdateIcon reads it when it
    // runs, so it goes by the latest one.
    if (auto* const trainer = dynamic_cast<PersonTrainer*>(&person))
        DelayedInvoke({trainer, [this, trainer] { UpdateIcon(*trainer); }}, 0);
}

/*  A new level comes first: it may be just what lets him use a machine.  */
void PresentationTrainers::UpdateIcon(PersonTrainer& trainer) {
    ICharacterActor* const actor = trainer.GetActor();
    // If neither case holds, nothing is set and nothing removed here.
    if (actor && trainer.CanLevelUp()) {
        const SingleActionIcon::Holder icon(levelUpIconPrefab());
        icon->OnClick().Add(&trainer, &PersonTrainer::LevelUp);
        actor->SetOverheadUIIcon(icon);
    } else if (actor && trainer.State() == PersonState::Refused) {
        const SingleActionIcon::Holder icon(refusedIconPrefab());
        OverheadUIDataCharacter{OverheadUIDataCharacter::State::Bored}.ApplyData(*icon.instance);
        icon->OnClick().Add(&trainer, [this, &trainer] { TryResolveRefusedState(trainer); });
        actor->SetOverheadUIIcon(icon);
    }
}

void PresentationTrainers::SetOverheadUIXP(PersonTrainer& trainer, int xp) {
    ICharacterActor* const actor = trainer.GetActor();
    if (!actor) return;
    // Asked twice: first to see whether the present icon can already play stars and may stay, then
    // to find the stars on the icon that has just been put up.
    const auto particles = [actor] {
        const OverheadUIIcon* const icon = actor->GetOverheadUIIcon();
        return icon ? icon->GetObject().Get<TrainerParticlesXP>() : nullptr;
    };
    if (!particles()) actor->SetOverheadUIIcon(SingleActionIcon::Holder(experienceIconPrefab()));
    if (TrainerParticlesXP* const stars = particles()) DelayedInvoke({stars, [stars, xp] { stars->Play(xp); }}, 0.5f);
}

void PresentationTrainers::TryResolveRefusedState(const PersonTrainer& trainer) {
    // The first client who can be helped ends the search, so one tap leads to one machine or one
    // dialog. Buying is considered only if he has no piece to look at. If the first client yields
    // neither, the second is tried.
    for (const TrainingClientLogic& slot : trainer.Clients())
        if (slot.State() == TrainerClientType::InProgress &&
            (FocusOnPieceFor(*slot.Client()) || ProposePieceFor(*slot.Client())))
            return;
}

bool PresentationTrainers::FocusOnPieceFor(const PersonTrainerClient& client) {
    using enum EquipmentState;
    IEquipmentInteractionProvider& pieces = *Neighbour<IEquipmentInteractionProvider>();
    const Equipment* piece = nullptr;
    // The order is a ranking: with one piece Broken and another Assembling, the assembling one is
    // chosen. An upgrade is considered only when no suitable piece is in any of these four states.
    for (const EquipmentState state : {AssemblyComplete, Assembling, Repairing, Broken})
        if (!piece)
            piece = client.SelectSuitableEquipment(client.AllEquipment(),
                                                   [state](const Equipment& each) { return each.State() == state; });
    if (!piece) piece = client.SelectEquipmentToUpgrade();
    if (!piece) return false;
    IGameCamera::Instance()->CenterCameraOn(pieces.ActorOf(*piece)->Position());
    // Without the false, a tap that leads to a piece already selected could deselect it.
    pieces.SelectEquipmentRequest(piece->Id(), /*allowDeselectionIfSelected=*/false);
    return true;
}

bool PresentationTrainers::ProposePieceFor(const PersonTrainerClient& client) {
    std::vector<const EstateType*> known;
    // The limit is inclusive: a type that requires level 5 is known to a player at level 5, but
    // not at 4.
    for (const auto& [id, type] : DataTables::Instance().estateTypes)
        if (type->levelRequirement <= playerProfile->Level()) known.push_back(type.get());
    const std::vector<const EstateType*> needed = client.SelectSuitableEstateType(known);
    // The warning does not end the method; the search below finds nothing in an empty list and the
    // answer is false.
    if (needed.empty()) Debug::LogWarning("ACHTUNG: estateTypesNeeded.Count == 0");

    const auto forSale =
        std::ranges::find_if(needed, [this](const EstateType* type) { return logic->CanBuyEstateType(*type); });
    if (forSale == needed.end()) return false;
    // True means that the question has been put, not that the player agreed. A refusal therefore
    // does not bring up an offer for the next client.
    ConfirmBuyEquip(*forSale).Detach();
    return true;
}

Task<> PresentationTrainers::ConfirmBuyEquip(Handle<const EstateType> type) {
    // The handle is taken by value, so the coroutine still has it after the wait. A yes only opens
    // the shop at this machine; nothing is bought here.
    if (!co_await modalDialog->ProposeToBuyEquipForTrainer(*type)) co_return;
    windowWithOptionsRequest->Dispatch(WindowTypes::XShop(), ShopWindowOptions::AtMachine(type));
}

}
