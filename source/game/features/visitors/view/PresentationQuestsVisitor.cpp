/*
 * Joins the club's list of quests and the card of the selected visitor to the game. Attach ties
 * the callbacks of the views and the events of the game to it; the events end in
 * ScheduleUpdateView, and one UpdateView then answers them together. UpdateRows fills rowQuests_
 * in the order of the rows on screen, and UpdateTimers reads it again at each live update. Taps go
 * the other way, as requests to persons, machines and windows. The list is not filled before the
 * game has started.
 */
#include "game/features/visitors/view/PresentationQuestsVisitor.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/trainers/ITrainers.h"
#include "game/features/visitors/PersonVisitor.h"
#include "game/features/visitors/VisitorQuestsManager.h"
#include "game/features/visitors/view/VisitorQuestsView.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/gym/rooms/RoomSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
CharacterPortrait* PortraitOf(const IPersonInfo& person) {
    // A person without an actor is shown without a portrait.
    return person.GetActor() ? person.GetActor()->GetPortrait() : nullptr;
}
bool IsTrainerClient(const IPersonInfo& person) { return dynamic_cast<const IPersonTrainerClientInfo*>(&person); }
bool CanBeSentHome(const PersonVisitor& visitor) {
    return !visitor.isKickingForbidden && visitor.State() == PersonState::Idle;
}
}

void PresentationQuestsVisitor::Attach(IQuestsPresenter& parent) {
    parent_ = &parent;
    // From here on the manager's Redraw reaches this object; without a presenter it does nothing.
    logic->presenter = this;
    view_ = &GUIRoot::View<VisitorQuestsView>();
    view_->OnUpdateContentOnShow_Callback = {this, &PresentationQuestsVisitor::UpdateRows};
    view_->onItemSelected_Callback = {this, &PresentationQuestsVisitor::OnItemSelected};
    view_->OnLiveUpdate_Callback = {this, &PresentationQuestsVisitor::UpdateTimers};

    HUDVisitorPanel& panel = GUIRoot::View<HUDVisitorPanel>();
    panel.onKickRequest = {this, &PresentationQuestsVisitor::KickSelectedVisitor};
    panel.onTaskClick = {this, &PresentationQuestsVisitor::ShowMachineFor};
    panel.onClaimRequest = {this, [this] { persons->ClaimQuestRequest(persons->SelectedCharacterId()); }};

    persons->characterSelectionEvent.Add(this, [this](int, bool, bool) { OnSelectionChanged(); });
    EquipmentSelectionEvent::Event.Add(this, [this](Equipment&, bool) { ScheduleUpdateView(); });
    CharacterTypeChangedEvent::Event.Add(this, [this](Person&) { ScheduleUpdateView(); });
    styleUpdated->AddListener(this, &PresentationQuestsVisitor::ScheduleUpdateView);
    levelUp->AddListener(this, [this](int) { ScheduleUpdateView(); });
}

/*  The card answers the tap at once.  */
void PresentationQuestsVisitor::OnSelectionChanged() {
    if (view_) UpdateVisitorInfo();
    ScheduleUpdateView();
}

void PresentationQuestsVisitor::ScheduleUpdateView() {
    // Only the first call books an update, and the others find the flag set, so ten changes at
    // once make one redraw. UpdateView clears the flag before it draws, so a change during the
    // drawing books another.
    if (!std::exchange(isUpdatePending_, true))
        coroutiner->DelayedInvoke({this, &PresentationQuestsVisitor::UpdateView}, 0);
}

void PresentationQuestsVisitor::UpdateView() {
    isUpdatePending_ = false;
    if (!view_ || !game->HasStarted()) return;
    const int visitors = logic->ActualQuestsCount(), capacity = roomCapacity->GetStyleCapacity(RoomType::Club);
    view_->SetVisitorCount(PrintHelper::OutOf(visitors, capacity));
    // The numbers go out even while the list is hidden. Only its rows wait, and they are filled
    // when it is shown.
    visitorQuestsUpdated->Dispatch(visitors, capacity);
    if (view_->IsVisible()) UpdateRows();
    UpdateVisitorInfo();
}

/*  The style level that brings one more guest, which a row of its own tells; 0 if
    there is none, or no way to it yet.  */
int PresentationQuestsVisitor::NextVisitorStyle() const {
    // The later of the two levels decides: if decoration starts at 4 and the club can first expand
    // at 6, a player of level 5 still gets 0.
    const int firstLevel = std::max(DataTables::Instance().balanceData.startLevels.decor,
                                    roomCapacity->GetFirstExpandLevel(RoomType::Club));
    if (playerProfile->Level() < firstLevel) return 0;
    return roomCapacity->GetStyleLevelForNextVisitor(roomCapacity->GetTotalStylePoints(RoomType::Club));
}

void PresentationQuestsVisitor::UpdateRows() {
    if (!view_ || !game->HasStarted()) return;
    const int nextVisitorStyle = NextVisitorStyle();
    rowQuests_ = logic->Rows();
    // An entry without a quest stands for the row of the next visitor, so that an index means the
    // same here and in the view. Free rows are without a quest too; the loop tells this one by its
    // place at the top.
    if (nextVisitorStyle > 0) rowQuests_.emplace(rowQuests_.begin());
    // The view must have its rows before the loop asks for them by index.
    view_->UpdateItemsCount(rowQuests_.size());

    for (size_t at = 0; at < rowQuests_.size(); ++at) {
        VisitorQuestsViewItem& row = (*view_)[at];
        const Handle<VisitorQuestLogic>& quest = rowQuests_[at];
        row.idx = quest ? quest->VisitorId() : Constants::InvalidId;
        if (nextVisitorStyle > 0 && at == 0)
            row.SetNextVisitorMode(nextVisitorStyle);
        else if (!quest)
            row.SetEmptyMode();
        else if (!quest->Timer())
            ShowVisitor(row, *quest);
        else
            row.skipHandler = {quest.Get(), [waiting = quest.Get()] {
                                   // The time is asked again at the tap, as the wait may have
                                   // ended since the row was drawn.
                                   if (waiting->TimeLeft() > 0) waiting->TrySkipAsync().Detach();
                               }};
    }
    // The loop gives a waiting row only its handler; this fills in the time and the price, so they
    // are there before the first live update.
    UpdateTimers();
}

void PresentationQuestsVisitor::ShowVisitor(VisitorQuestsViewItem& row, const VisitorQuestLogic& quest) {
    const int id = quest.VisitorId();
    // The quest may be there without its visitor. The row then has no name and no portrait, and he
    // cannot be sent home from it.
    const auto* const person = dynamic_cast<const PersonVisitor*>(persons->GetPersonById(id));
    row.SetNormalMode(quest.ObjectivesCount(), quest.ObjectivesCompleted(), ShownReward(quest),
                      quest.ShouldBecomeSportsman());
    row.SetVisitor(person ? person->Name() : "", person ? PortraitOf(*person) : nullptr,
                   person && IsTrainerClient(*person));
    row.SetSelected(id == persons->SelectedCharacterId());
    row.SetKickOn(person && CanBeSentHome(*person));
    // The handler keeps the id and not the person, who may have left before the tap.
    row.kickHandler = {this, [this, id] { persons->KickRequest(id); }};
}

void PresentationQuestsVisitor::UpdateTimers() {
    for (size_t at = 0; at < rowQuests_.size(); ++at) {
        const Handle<VisitorQuestLogic>& quest = rowQuests_[at];
        if (!quest || !quest->Timer()) continue;
        const std::optional<ItemPrice> price = quest->SkipCost();
        (*view_)[at].SetTimerMode(PrintHelper::GetTimeString(quest->TimeLeft()),
                                  price ? price->AmountOf(CurrencyType::RavUrora) : 0);
    }
}

void PresentationQuestsVisitor::OnItemSelected(VisitorQuestsViewItem* row) {
    if (!row) return;
    ScheduleUpdateView(); // the list has marked the row, but the visitor may refuse
    switch (row->GetItemType()) {
    case VisitorQuestsViewItem::ItemType::Normal: return parent_->SelectVisitorById(row->idx);
    case VisitorQuestsViewItem::ItemType::NextVisitor: return windowRequest->Dispatch(WindowTypes::Style());
    // Free and waiting rows have no visitor to select, so a tap on one ends the selection.
    default: return persons->DeselectCharacterIfSelectedRequest();
    }
}

QuestRewards PresentationQuestsVisitor::ShownReward(const VisitorQuestLogic& quest) const {
    const Equipment* const piece = equipmentManager->FindEquipmentById(equipmentManager->SelectedEquipmentId());
    // An estimate needs a machine and this very visitor selected together. The other rows go on
    // showing the reward as it stands.
    const bool areBothSelected = piece && quest.VisitorId() == persons->SelectedCharacterId();
    return areBothSelected ? quest.CalculateEstimatedRewardsForEquipment(*piece) : quest.Reward();
}

const PersonVisitor* PresentationQuestsVisitor::SelectedVisitor() const {
    return dynamic_cast<const PersonVisitor*>(persons->GetPersonById(persons->SelectedCharacterId()));
}

void PresentationQuestsVisitor::UpdateVisitorInfo() {
    const PersonVisitor* const visitor = SelectedVisitor();
    // With nobody selected, or a person of another kind, the card is left as it was.
    if (!visitor) return;
    HUDVisitorPanel& panel = GUIRoot::View<HUDVisitorPanel>();
    const VisitorQuestLogic* const quest = visitor->VisitorQuest();
    if (!quest) {
        Debug::LogError("Visitor id{0} {1} has no quest", visitor->Id(), visitor->Name());
        return panel.OnCharacterDeselected();
    }
    if (visitor->haveVisitorCard) GUIRoot::View<HUDPersonPanel>().ShowVisitor();
    panel.SetPersonName(visitor->Name());
    panel.SetPortrait(PortraitOf(*visitor));
    panel.SetTasks(*quest);
    panel.SetQuestReward(ShownReward(*quest), quest->ShouldBecomeSportsman());
    panel.SetButtons(ButtonsFor(*visitor));
}

// The visitor must have a quest, as it is not checked here. The two hints exclude each other: one
// needs all trainers to be busy, the other a free one while none has the skill. If the quest asks
// for level 3 and only a trainer of level 2 is free, the second is shown. A trainer's client gets
// neither of them, nor the button to claim.
HUDVisitorPanel::Buttons PresentationQuestsVisitor::ButtonsFor(const PersonVisitor& visitor) const {
    const VisitorQuestLogic& quest = *visitor.VisitorQuest();
    const bool areTrainersOn = logicTrainers->GetCanUseMyFeature().CanUse() && !DebugHacks::disableTrainers;
    const bool isClient = IsTrainerClient(visitor);
    const bool couldUseOne = areTrainersOn && !isClient && !quest.Completed();
    const bool isOneFree = logicTrainers->CanAssignSomeone();
    const bool hasSkill = logicTrainers->IsAvailableWithSkill(quest.TrainerLevel());
    return {.btnKickOn = CanBeSentHome(visitor),
            .btnClaimOn = !isClient && quest.Completed(),
            .btnAssignTrainerOn = areTrainersOn && isOneFree && hasSkill && visitor.GetCanAssignTrainer(),
            .btnTrainerNotAvailable = couldUseOne && !isOneFree && logicTrainers->HasTrainers(),
            .btnNotTrainerWithSkill = couldUseOne && isOneFree && !hasSkill,
            .workingWithTrainerOn = areTrainersOn && isClient};
}

void PresentationQuestsVisitor::ShowMachineFor(size_t wish) {
    const PersonVisitor* const visitor = SelectedVisitor();
    if (!visitor || !visitor->VisitorQuest()) return;
    // The index must be that of an objective of this quest; it is not checked.
    const VisitorQuestObjectiveLogic& wanted = *visitor->VisitorQuest()->Objectives()[wish];
    constexpr int takenRank = 1;
    // The machine that he is using comes first with 4, then a ready one with 3, one that needs
    // work with 2 and one taken by somebody else with 1. A machine in another room, or of no use
    // for the wish, has 0 and is passed over.
    const auto rankOf = [&](const Equipment& piece) {
        if (!wanted.CanUseEstateType(piece.GetEstateType()) || piece.RoomName() != visitor->GetRoomType()) return 0;
        if (piece.IsOccupied()) return piece.OccupantCharacterId() == visitor->Id() ? 4 : takenRank;
        return piece.IsUsable() && wanted.CanUseEquipment(piece) ? 3 : 2; // or it must be repaired or upgraded first
    };
    Handle<IEquipmentActor> best;
    std::pair<int, float> bestRank{0, 0}; // of equal ones the nearest
    for (const auto& [id, piece] : equipmentManager->Equipments()) {
        const Handle<IEquipmentActor> actor = equipment->GetEquipmentActor(id);
        const int rank = actor ? rankOf(*piece) : 0;
        if (rank == 0) continue;
        // Pairs compare the rank first and the distance only between equal ranks. It is negated so
        // that the nearer one is greater: 3 at 7 away beats 3 at 9, but 4 at 50 beats both.
        const std::pair found{rank, -glm::distance(actor->Position(), visitor->GetActor()->Position())};
        if (best && found <= bestRank) continue;
        best = actor;
        bestRank = found;
    }
    if (best) {
        // With a machine that somebody else uses the player would select him, and lose his guest.
        if (bestRank.first != takenRank)
            equipment->SelectEquipmentRequest(best->Id(), /*allowDeselectionIfSelected=*/false);
        return IGameCamera::Instance()->FitToViewport(best->Position());
    }
    // No machine in the room will do, so the shop opens at the one for the exercise. An objective
    // of points names no exercise, and so no machine.
    const Exercise* const exercise = wanted.GetExercise();
    windowWithOptionsRequest->Dispatch(WindowTypes::XShop(),
                                       ShopWindowOptions::AtMachine(exercise ? exercise->equipment : nullptr));
}

void PresentationQuestsVisitor::KickSelectedVisitor() {
    ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
    const int id = persons->SelectedCharacterId(); // the selection may be gone by the time of the answer
    const PersonVisitor* const visitor = SelectedVisitor();
    // Taken from the quest's own constant, 1800 seconds or 30 minutes, so that the message follows
    // the real wait. A part of a minute would be cut off.
    constexpr int minutes = static_cast<int>(VisitorQuestLogic::regenerationSeconds) / 60;
    confirm.OnCustom({.header = Loc::Get("confirmSkipVisitorHeader"),
                      .text = Loc::Get("confirmSkipVisitorMessage", minutes),
                      .cancelOn = true,
                      .person = visitor ? dynamic_cast<Object*>(visitor->GetActor()) : nullptr});
    // The answer sends home the visitor who was selected when the question was asked, even if
    // another is selected by then.
    confirm.onConfirm = {this, [this, id] { persons->KickRequest(id); }};
}

}
