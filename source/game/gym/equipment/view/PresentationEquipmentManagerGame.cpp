/*
 * Adds to the shared presenter what the player can do in his own gym: edit, assemble, repair,
 * exercise, upgrade and watch videos. A tap passes through SelectEquipmentRequest, which may give
 * it to edit mode, open a finished delivery or ask the logic for a selection; OnSelected then
 * opens the panel that suits the piece's state. State changes come back from the logic, refresh
 * the icon and may end the selection. Panels call back with a tier or an id, and the actor is
 * looked up again at that moment, because it may have gone.
 */
#include "game/gym/equipment/view/PresentationEquipmentManagerGame.h"

#include "game/core/audio/Sound.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/Game.h"
#include "game/gym/editmode/EquipmentEditMode.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/view/EquipmentInteractions.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/equipment/view/ExerciseSelectorPanel.h"
#include "game/gym/equipment/view/UpgradeEquipmentView.h"
#include "game/gym/exercises/ExerciseEquipSelector.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/WalletSignals.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/SkipPanel.h"
#include "game/player/storage/IStorage.h"
#include "game/services/ads/IAdsInteractionProvider.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/SmallIcons.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
using EquipmentIconState = OverheadUIDataEquipment::State;

const RewardedVideosPlacements& VideoPlacements() { return DataTables::Instance().rewardedAdsConfig.placementSettings; }

bool IsOfKind(const IEquipmentActor& actor, EstateType::Subtype kind) {
    return actor.EquipmentInfo()->GetEstateType().itemType == kind;
}
}

void PresentationEquipmentManagerGame::OnStart() {
    PresentationEquipmentManagerBase::OnStart();
    auto& selector = GUIRoot::View<ExerciseSelectorPanel>();
    // These handlers are assigned, not added: each button has one receiver, and a later assignment
    // would replace it.
    selector.exerciseSelectHandler = {this, &PresentationEquipmentManagerGame::OnExerciseSelectorClick};
    selector.upgradeButtonHandler = {this, &PresentationEquipmentManagerGame::OnExerciseSelectorUpgradeEquipmentClick};
    GUIRoot::View<UpgradeEquipmentView>().upgradeButtonHandler = {
        this, &PresentationEquipmentManagerGame::OnUpgradeEquipmentClick};

    Neighbour<IClubInteractionProvider>()->onFloorPointerClick.Add(
        this, [this](PointerData&, RoomType) { logic->DeselectEquipment(); });
    GUIRoot::Windows().onWindowOpened_Callback.Add(this, [this](bool isModal, bool hideOverheadUI) {
        // A window that is neither modal nor hides the overhead icons leaves the selection and its
        // panel alone.
        if (isModal || hideOverheadUI) logic->DeselectEquipment();
    });
    ListenToAds();
}

// Edit mode.

EquipmentEditMode& PresentationEquipmentManagerGame::EditMode() const { return *Neighbour<EquipmentEditMode>(); }

void PresentationEquipmentManagerGame::SetActorEventHandlers(EquipmentActor& actor) {
    PresentationEquipmentManagerBase::SetActorEventHandlers(actor);
    // Edit mode hears the press itself, while the base class handles the finished click.
    actor.pointerDownEvent.Add(&EditMode(), &EquipmentEditMode::OnEquipmentPointerDown);
}

int PresentationEquipmentManagerGame::EditingEquipmentId() const {
    const EquipmentActor* const edited = EditMode().EditedEquipment();
    return edited ? edited->Id() : -1;
}

bool PresentationEquipmentManagerGame::EquipmentStartPreviewModeRequest(IEquipmentInfo& equipmentInfo,
                                                                        OnPreviewComplete onPreviewComplete) {
    return EditMode().StartPreview(equipmentInfo, std::move(onPreviewComplete));
}

void PresentationEquipmentManagerGame::EquipmentEndPreviewModeRequest() { EditMode().EndPreview(); }

void PresentationEquipmentManagerGame::OnSetEditModeEvent(int id, bool canSellOrStore) {
    EditMode().SetEditMode(FindActor(id), canSellOrStore);
}

// Selection and panels.

void PresentationEquipmentManagerGame::SelectEquipmentRequest(int id, bool allowDeselectionIfSelected) {
    // The order of the tests matters. An open popup swallows the request, then an edit in progress
    // takes it, whichever piece was hit, and a preview drops it. Only after that does the state of
    // the piece count.
    EquipmentActor* const actor = FindActor(id);
    if (!actor || GUIRoot::Windows().GetCurrentType() == WindowTypes::PopUp()) return;
    if (EditMode().EditedEquipment()) return EditMode().OnEquipmentClick(id);
    if (EditMode().IsPreviewing()) return;
    if (allowDeselectionIfSelected && actor->EquipmentInfo()->State() == EquipmentState::AssemblyComplete) {
        OpenBoxes(id); // a tap on them means the same as one on the tick above
    } else if (logic->IsSelected(id)) {
        // A click may close the selection only if the flag allows it and selectionGuard_ is not
        // resting; OnSelected starts that pause.
        if (allowDeselectionIfSelected && !selectionGuard_.IsResting()) logic->DeselectEquipment();
    } else if (actor->EquipmentInfo()->State() == EquipmentState::WorkPending) {
        // A piece about to be used is not selected; the player only gets a short sign that it is
        // busy.
        ShowBusyIcon(*actor);
    } else {
        PresentationEquipmentManagerBase::SelectEquipmentRequest(id, allowDeselectionIfSelected);
    }
}

void PresentationEquipmentManagerGame::OpenBoxes(int id) {
    // Deselected first, so that no panel of the delivery is left open when the confirmation
    // changes the state.
    DeselectEquipmentIfSelectedRequest(id);
    logic->ConfirmAssemblyCompleteRequest(id);
}

void PresentationEquipmentManagerGame::ShowBusyIcon(EquipmentActor& actor) const {
    const SingleActionIcon::Holder busy(equipmentOverheadIconPrefab());
    OverheadUIDataEquipment{EquipmentIconState::Busy}.ApplyData(*busy.instance);
    // The sign takes no clicks and goes by itself after one second. It covers no other icon, since
    // UpdateOverheadUI gives none to a piece whose work is pending, unless it is a TV.
    busy->SetInteractable(false);
    busy.icon->autoHideDelay.Set(1);
    actor.SetOverheadUIIcon(busy);
}

void PresentationEquipmentManagerGame::OnSelected(EquipmentActor& actor) {
    // A piece in edit mode is selected as well, but gets no panel and sends no selection signal.
    if (&actor == EditMode().EditedEquipment()) return;
    PresentationEquipmentManagerBase::OnSelected(actor);
    selectionGuard_.ButtonsChanged(); // the second half of a double tap would close its panel again
    IEquipmentInfo& piece = *actor.EquipmentInfo();
    // Waiting pieces get the skip panel, and an idle training piece the exercises. In other
    // states, such as Broken, no panel is opened here.
    if (piece.State() == EquipmentState::Assembling)
        ShowSkipPanel(piece, "idAssembling", /*animatedButton=*/false);
    else if (piece.IsRepairing())
        ShowSkipPanel(piece, "idRepair", /*animatedButton=*/false);
    else if (piece.State() == EquipmentState::Idle && IsOfKind(actor, EstateType::Subtype::Training))
        ShowExerciseSelector(piece);
    GUIRoot::Hud().RequestUpdateHUD();
}

void PresentationEquipmentManagerGame::OnDeselected(EquipmentActor& actor) {
    PresentationEquipmentManagerBase::OnDeselected(actor);
    // Both panels are hidden without asking which one was open, but only for a training piece.
    if (IsOfKind(actor, EstateType::Subtype::Training)) {
        GUIRoot::View<ExerciseSelectorPanel>().Hide();
        GUIRoot::View<SkipPanel>().Hide();
    }
    GUIRoot::Hud().RequestUpdateHUD();
}

void PresentationEquipmentManagerGame::HidePanels() {
    GUIRoot::View<ExerciseSelectorPanel>().Hide();
    GUIRoot::View<SkipPanel>().Hide();
    // Nothing is deselected in the logic here, so there is no actor to name; listeners of this
    // signal must be ready for null.
    equipmentDeselected->Dispatch(nullptr);
}

void PresentationEquipmentManagerGame::ShowSkipPanel(IEquipmentInfo& piece, std::string_view actionNameKey,
                                                     bool animatedButton) {
    ISkippable* const wait = piece.Skippable();
    // A piece without a wait has nothing to skip, so no panel appears.
    if (!wait) return;
    // Tells the panel when its wait no longer matters: the piece has lost the selection, or the
    // logic itself has gone. The handle and the id are copied because the panel asks later.
    const auto isOver = [logic = Handle(&*logic), id = piece.Id()] { return !logic || !logic->IsSelected(id); };
    GUIRoot::View<SkipPanel>().Display(*wait, animatedButton, isOver, {}, Loc::Get(actionNameKey));
}

void PresentationEquipmentManagerGame::ShowExerciseSelector(const IEquipmentInfo& piece) const {
    const int level = playerProfile->Level();
    const bool showStats = level >= DataTables::Instance().visitorQuestBalance.statsObjectiveFromLevel;
    const EquipmentUpgrades upgrades = logic->GetEquipmentUpgradeInfo(piece.Id());
    auto& selector = GUIRoot::View<ExerciseSelectorPanel>();
    selector.UpdateIcons(piece.GetEstateType(), ExerciseEquipSelector::MaxExerciseTierFor(level), showStats);
    // With no further upgrade the unlock level is passed as 0. Icons and upgrade state are set
    // before the panel shows, so it does not appear with those of the last piece.
    selector.SetUpgradeStates(upgrades.state, piece.UpgradeLevel(), upgrades.next ? upgrades.next->unlockLevel : 0);
    selector.Show();
}

void PresentationEquipmentManagerGame::OnExerciseSelectorClick(int tier) {
    // The panel passes only the tier, so the piece is whichever the logic has selected now;
    // without one the click is dropped.
    EquipmentActor* const actor = FindActor(logic->SelectedEquipmentId());
    if (!actor) return;
    // Without a character provider the piece is not used, but the interaction hub still hears of
    // the click.
    if (const auto characters = Neighbour<ICharacterInteractionProvider>())
        logic->UseEquipmentRequest(actor->Id(), characters->SelectedCharacterId(), tier);
    interactionHub->ReceiveEvent(ExerciseSelectorClickInteractionEvent(actor, tier));
}

void PresentationEquipmentManagerGame::OnExerciseSelectorUpgradeEquipmentClick() {
    const EquipmentActor* const actor = FindActor(logic->SelectedEquipmentId());
    if (!actor) return;
    // Filled before it is shown, so the window opens with the data of this piece.
    FillUpgradeView(*actor->EquipmentInfo());
    GUIRoot::View<UpgradeEquipmentView>().Show(true);
}

void PresentationEquipmentManagerGame::FillUpgradeView(const IEquipmentInfo& piece) const {
    GUIRoot::View<UpgradeEquipmentView>().Fill(piece, logic->GetEquipmentUpgradeInfo(piece.Id()),
                                               wallet->GetAmountOf(CurrencyType::Platinum));
}

void PresentationEquipmentManagerGame::OnUpgradeEquipmentClick(int id) {
    const EquipmentUpgrades upgrades = logic->GetEquipmentUpgradeInfo(id);
    // Asked again at the click, since the window may have been open for a while. Passing this test
    // is also what allows upgrades.next to be used below.
    if (upgrades.state != UpgradeAvailabilityState::EquipmentAvailable) return;
    // Shared by the direct way and the confirmed one. The sound plays only if the logic accepts
    // the upgrade.
    const auto upgrade = [this, id](bool canSpendRavUrora) {
        if (logic->UpgradeEquipment(id, canSpendRavUrora)) Sound::Play("built");
    };
    const ItemPrice price = upgrades.next->Price();
    const std::optional<ItemPrice> shortage = playerProfile->GetPriceShortage(price);
    // With no shortage the upgrade is made at once, and without leave to spend the other currency.
    if (!shortage) return upgrade(/*canSpendRavUrora=*/false);

    auto& confirm = GUIRoot::View<ConfirmWithBucks>();
    // Only the missing part is converted into a price, not the whole cost of the upgrade.
    confirm.OnNeedResources2(*shortage, storage->GetExtraBucksPrice(price, nullptr, /*includeCoins=*/true),
                             /*shopOn=*/false, /*confirmOn=*/true);
    confirm.onOpenShop = {this, [] { GUIRoot::Instance()->ShowBank(CurrencyType::RavUrora, "UpgradeEquipmentClick"); }};
    confirm.onConfirm = {this, [upgrade] { upgrade(/*canSpendRavUrora=*/true); }};
    // Decides whether the upgrade window comes back after the confirmation. The level is
    // remembered now: if it was 2 and the purchase made it 3, the window stays away; if the player
    // declined, it is still 2 and the window returns with fresh amounts.
    const auto isStillWanted = [self = Handle(this), id, level = FindActor(id)->EquipmentInfo()->UpgradeLevel()] {
        const EquipmentActor* const actor = self ? self->FindActor(id) : nullptr;
        if (!actor || actor->EquipmentInfo()->UpgradeLevel() != level) return false;
        self->FillUpgradeView(*actor->EquipmentInfo()); // he may have bought meanwhile
        return true;
    };
    GUIRoot::Windows().OpenAfterwards(WindowTypes::UpgradeEquipment(), /*options=*/nullptr, isStillWanted);
}

// Delivery and repair.

void PresentationEquipmentManagerGame::OnEquipmentAssemblyCompleteEvent(int id, bool skipped) {
    Tell(id, &IEquipmentActorEvents::OnAssemblyComplete);
    // A skipped wait needs no second tap: the boxes open at once.
    if (skipped) OpenBoxes(id);
}

void PresentationEquipmentManagerGame::OnEquipmentAssemblyCompleteConfirmedEvent(int id) {
    Tell(id, &IEquipmentActorEvents::OnAssemblyCompleteConfirmed);
}

void PresentationEquipmentManagerGame::OnEquipmentAssemblyStartEvent(int id) {
    PresentationEquipmentManagerBase::OnEquipmentAssemblyStartEvent(id);
    Sound::Play("bought");
}

void PresentationEquipmentManagerGame::OnEquipmentStateChangedEvent(int id, EquipmentState oldState,
                                                                    EquipmentState newState) {
    using enum EquipmentState;
    // The icon is refreshed even before the game has started; the sounds and deselections below
    // wait for the start.
    PresentationEquipmentManagerBase::OnEquipmentStateChangedEvent(id, oldState, newState);
    if (!game->HasStarted()) return;
    if (newState == Broken) Sound::Play("broken");
    if (oldState == AssemblyComplete) Sound::Play("built");
    // Somebody is about to use it, so its exercises cannot be chosen any more; or its use
    // is over, and the panel with it.
    const EquipmentActor* const actor = FindActor(id);
    // This applies to training pieces only, and only if this very piece is selected. Going from
    // Working to Idle ends the selection here and then returns below without a sound.
    if ((newState == WorkPending || oldState == Working) && actor && IsOfKind(*actor, EstateType::Subtype::Training))
        DeselectEquipmentIfSelectedRequest(id);
    // Only a finished repair goes on: Repairing to Idle or BrokenHelpReceived to Idle plays the
    // sound, while Broken to Idle does not.
    if (newState != Idle || (oldState != Repairing && oldState != BrokenHelpReceived)) return;
    Sound::Play("repaired");
    // Its panel has gone with the repair, and the next tap is meant to use it.
    DeselectEquipmentIfSelectedRequest(id);
}

void PresentationEquipmentManagerGame::OnEquipmentStartRepairEvent(int id) {
    // The button is animated when the repair has just begun; selecting the piece later opens the
    // same panel without that.
    if (const EquipmentActor* const actor = FindActor(id))
        ShowSkipPanel(*actor->EquipmentInfo(), "idRepair", /*animatedButton=*/true);
}

// Icons.

void PresentationEquipmentManagerGame::UpdateOverheadUI(EquipmentActor& actor) {
    if (&actor == EditMode().EditedEquipment()) return EditMode().UpdateSelling(); // it carries the placement buttons
    // Cleared first, so a state with no case below ends without an icon instead of keeping the
    // last one.
    actor.RemoveOverheadUIIcon();
    // For a TV the state does not matter: it has an icon just as long as a video can be watched.
    if (IsOfKind(actor, EstateType::Subtype::AdvertisingTV)) {
        if (HasVideoForTV()) ShowVideoIcon(actor);
        return;
    }

    const int id = actor.Id();
    // The click does what a tap on the piece does, so a second one can deselect it.
    const auto select = [this, id] { SelectEquipmentRequest(id, /*allowDeselectionIfSelected=*/true); };
    switch (actor.EquipmentInfo()->State()) {
    case EquipmentState::Assembling: return TryEnableOverheadForAssemblySkipForAd(actor);
    case EquipmentState::AssemblyComplete:
        return ShowActionIcon(actor, EquipmentIconState::Complete).OnClick().Add(this, [this, id] { OpenBoxes(id); });
    case EquipmentState::Broken: return ShowActionIcon(actor, EquipmentIconState::Broken).OnClick().Add(this, select);
    case EquipmentState::BrokenHelpRequested:
        return ShowActionIcon(actor, EquipmentIconState::HelpRequested).OnClick().Add(this, select);
    case EquipmentState::BrokenHelpReceived:
        // A tap on the friend's face confirms the repair without selecting the piece.
        return ShowFixedIcon(actor).OnClick().Add(this, [this, id] { logic->ConfirmEquipmentFixing(id); });
    default: return;
    }
}

// Videos.

void PresentationEquipmentManagerGame::ListenToAds() {
    ads_ = Neighbour<IAdsInteractionProvider>();
    // Without an ads provider nothing is connected, and HasVideoForTV stays false.
    if (!ads_) return;
    ads_->onRewardedVideosChanged.Add(this, &PresentationEquipmentManagerGame::UpdateOverheadUIForTV);
    ads_->onRewardedVideosChanged.Add(this, &PresentationEquipmentManagerGame::UpdateOverheadForEquipSkipAssembly);
    accountValueChanged->AddListener(this, [this](const AccountChangedArgs& change) {
        // Icons here depend on the number of skip tickets, so changes of other currencies are
        // passed over.
        if (change.type != CurrencyType::SkipIts) return;
        UpdateOverheadUIForTV();
        UpdateOverheadForEquipSkipAssembly();
    });
    Neighbour<IPlayerProfileInteractionProvider>()->onLevelUp.Add(this, [this](int) { UpdateOverheadUIForTV(); });
}

bool PresentationEquipmentManagerGame::HasVideoForTV() const {
    return ads_ && ads_->IsRewardedVideoAvailable(VideoPlacements().tvBox.placementStr);
}

int PresentationEquipmentManagerGame::SkipTickets() const { return wallet->GetAmountOf(CurrencyType::SkipIts); }

void PresentationEquipmentManagerGame::UpdateOverheadUIForTV() {
    for (const auto& [id, actor] : ActorsById())
        if (IsOfKind(*actor, EstateType::Subtype::AdvertisingTV)) UpdateOverheadUI(*actor);
}

void PresentationEquipmentManagerGame::ShowVideoIcon(EquipmentActor& tv) {
    // One ticket is enough to change the icon; the click is handled in the same way for both.
    ShowActionIcon(tv, SkipTickets() > 0 ? EquipmentIconState::SkipItsWithRavurora : EquipmentIconState::VideoAd)
        .OnClick()
        .Add(this, &PresentationEquipmentManagerGame::OnOverheadUIClickWatchVideoAd);
}

void PresentationEquipmentManagerGame::OnOverheadUIClickWatchVideoAd() {
    // The video may have run out since the icon was drawn. Refreshing the TVs then takes the icon
    // away.
    if (!HasVideoForTV()) return UpdateOverheadUIForTV();
    const auto& tv = VideoPlacements().tvBox;
    // Runs when the video ends, perhaps after this presenter has gone, hence the handle and the
    // copied reward. The reward needs a video watched to the end, but the icons are refreshed
    // either way.
    const auto onEnd = [self = Handle(this), reward = tv.reward](bool wasWatched) {
        if (!self) return;
        if (wasWatched) self->ads_->ConfirmAdReward(Cost(Cost::BucksOnly, reward));
        self->UpdateOverheadUIForTV();
    };
    ads_->ShowRewardedVideo(onEnd, tv.placementStr);
}

void PresentationEquipmentManagerGame::UpdateOverheadForEquipSkipAssembly() {
    for (const auto& [id, actor] : ActorsById())
        if (actor->EquipmentInfo()->State() == EquipmentState::Assembling) UpdateOverheadUI(*actor);
}

void PresentationEquipmentManagerGame::TryEnableOverheadForAssemblySkipForAd(EquipmentActor& actor) {
    // Other skip modes get no icon during assembly; those waits are skipped from the panel.
    if (actor.EquipmentInfo()->Skippable()->GetSkipMode() != SkipMode::Advertisement) return;
    const SingleActionIcon::Holder holder(equipmentOverheadSkipForAdPrefab());
    const int tickets = SkipTickets();
    // With 3 tickets the icon reads "3"; with 0 it shows the video sign and no text.
    OverheadUIDataEquipment{tickets > 0 ? EquipmentIconState::SkipIts : EquipmentIconState::VideoAd}.ApplyData(
        *holder.instance, tickets > 0 ? std::to_string(tickets) : "");
    holder->OnClick().Add(this, [this, id = actor.Id()] { SkipAssembly(id).Detach(); });
    actor.SetOverheadUIIcon(holder);
}

Task<> PresentationEquipmentManagerGame::SkipAssembly(int id) {
    ISkippable* const wait = FindActor(id)->EquipmentInfo()->Skippable();
    // One skip runs at a time for the whole gym. A tap on any piece is ignored until the last
    // operation is done, so a double tap cannot start two.
    if (!wait || (assemblySkip_ && !assemblySkip_->IsDone())) co_return;
    // The operation is kept in the member, where the next tap can see whether it is still running.
    // Only a successful skip refreshes the icons, as the number of tickets may have changed.
    if (co_await assemblySkip_.emplace(wait->TrySkipAsync()) == SkipResult::Skipped)
        UpdateOverheadForEquipSkipAssembly();
}

}
