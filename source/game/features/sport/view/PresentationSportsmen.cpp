/*
 * Keeps the bench's counter and list in step with the logic, and runs the dialogs that enlarge the
 * bench. Subscribe wires the widgets; from then on the start of the game and the state changes of
 * sportsmen drive UpdateHUD and UpdateView, which read their numbers afresh from the logic. The
 * presenter itself remembers little more than the view and the last tapped line. An upgrade goes
 * from ShowExpandMembersLimit through the transition to the club's room to OfferLongerBench and
 * its buy callback. Time passes between those steps, so CanExpand or the level is checked again on
 * the way.
 */
#include "game/features/sport/view/PresentationSportsmen.h"

#include "engine/interface/widgets/Button.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/agency/LogicSportAgency.h"
#include "game/features/sport/view/SportsmanPanel.h"
#include "game/features/sport/view/SportsmenView.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/player/economy/view/BuyWithResourcesView.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void PresentationSportsmen::Subscribe(LogicSportsmen&) {
    GUIRoot::View<SportsmanPanel>().Init(*Neighbour<ICharacterInteractionProvider>());
    GUIRoot::View<SportClubHudButton>().clicked.Add(this, &PresentationSportsmen::OnButtonSportClubClick);

    // Has to be set before the character event is hooked up below, because OnStateChanged reaches
    // UpdateView, which uses view_ without a check.
    view_ = &GUIRoot::View<SportsmenView>();
    view_->OnUpdateContentOnShow_Callback = {this, &PresentationSportsmen::UpdateView};
    // ShowLines carries the ring over from the selected cell, so it is dropped here to let the
    // next opening start without one. The turn of the taps is not reset by this.
    view_->OnHide_Callback = {this, [this] { view_->SetSelectedItem(nullptr, /*needUpdate=*/false); }};
    view_->onItemSelected_Callback = {this, &PresentationSportsmen::OnItemSelected};
    view_->GenericView()->SetButtonCallback("btnIncCapacity", this, &PresentationSportsmen::ShowExpandMembersLimit);
    view_->GenericView()->SetButtonCallback("btnSell", this, [](PresentationSportsmen* self) {
        self->windowRequest->Dispatch(WindowTypes::SportsmenAgency());
    });

    gameStarted->AddListener(this, [this](bool) { UpdateHUD(); });
    CharacterStateChangedEvent::Event.Add(this, &PresentationSportsmen::OnStateChanged);
}

// The event also comes for people who are not on the bench, hence the filter by id. The two states
// are ignored, since both updates count anew.
void PresentationSportsmen::OnStateChanged(Person& person, PersonState, PersonState) {
    if (!logic->IsSportsmensId(person.Id())) return;
    UpdateHUD();
    UpdateView();
}

void PresentationSportsmen::UpdateHUD() { GUIRoot::Hud().SetSportsmenCount(logic->CountRatio()); }

// ------------------------------------------------------------------------------------------------------------ the list

void PresentationSportsmen::UpdateView() {
    // Nothing is lost by skipping a hidden list: the callback on show runs this method again.
    if (!view_->IsVisible()) return;
    view_->ShowLines(logic->GetSportsmenTypes(/*includeTraining=*/true));
    view_->SetSportsmenCount(logic->CountRatio());
    UIGenericView& widgets = *view_->GenericView();
    // Count is the number of cells, so it is right only after ShowLines has resized the list.
    widgets.SetActive("nobody", view_->Count() == 0);
    widgets.SetActive("btnIncCapacity", logic->CanExpand());
    widgets.GetComponent<Button>("btnSell")->button.Set(logicSportAgency->GetCanUseMyFeature().CanUse());
}

void PresentationSportsmen::OnItemSelected(SportsmenViewItem* item) {
    if (!item) return;
    const LogicSportsmen::SportsmenSelection line = item->Line();
    // The exchange stores this line and yields the previous one, so two successive taps are
    // compared. Another grade, or the training line of the same one, starts again at 0; the same
    // kind passes on what SelectNextSportsman returned last time. Taps on A, A and B pass 0, then
    // the returned value, then 0.
    if (!std::exchange(lastSelected_, line).IsSameKindAs(line)) selectionCounter_ = 0;
    selectionCounter_ = logic->SelectNextSportsman(line.sportsmanType, selectionCounter_, line.isTraining);

    const ICharacterInteractionProvider& people = *Neighbour<ICharacterInteractionProvider>();
    const ICharacterActor* const actor = people.GetCharacterActorBy(people.SelectedCharacterId());
    if (!actor) return;
    Neighbour<IClubInteractionProvider>()
        ->GetRoomOfType(RoomType::SportClub)
        ->ShowAt(actor->Position(), ScreenHalf::Right);
}

// ------------------------------------------------------------------------------------------------------ a longer bench

void PresentationSportsmen::ShowExpandMembersLimit() {
    if (!logic->CanExpand()) return Debug::LogError("PresentationSportsmen : upgrade not available");
    // The answer comes when the transition has ended, and the presenter may be gone by then, so
    // the callback holds a handle and not a bare this. A transition that did not arrive drops the
    // offer.
    const auto offer = [self = Handle(this)](bool hasArrived) {
        if (self && hasArrived) self->OfferLongerBench();
    };
    Neighbour<IClubInteractionProvider>()->TransitionToRoomRequest(NameOf(RoomType::SportClub), offer);
}

void PresentationSportsmen::OfferLongerBench() {
    if (!logic->CanExpand()) return;
    // The level at the time of the offer is the ticket for one purchase. Offered at level 2, a
    // purchase that brings level 3 plays the sound, and a further call sees 3 instead of 2 and
    // returns. A purchase that leaves the level at 2 stays silent.
    const auto buy = [this, offeredAt = logic->Level()] {
        if (logic->Level() != offeredAt) return; // the second half of a double tap
        logic->BuyNextExpand();
        if (logic->Level() != offeredAt) Sound::Play("built");
    };
    BuyWithResourcesView* const offer = PresentationBuyHelper::BuyWithResources(
        *Neighbour<IPlayerProfileInteractionProvider>(), logic->GetExpandCost(), {this, buy});
    if (!offer) return;
    offer->SetHeader(Loc::Get("benchExpandHeader"));
    offer->SetActionButtonPrefixText(Loc::Get("idUpgrade"));
    const Handle<UIGenericView> gains = offer->IsolateHeader("expandSportsmenLimit");
    gains->SetText("newSize", Words::Number(logic->GetNextCapacity()));
    gains->SetText("sportsmansDescription", Words::Key("benchExpandIncreaseCap"));
}

void PresentationSportsmen::HideExpandWindow() {
    if (auto& offer = GUIRoot::View<BuyWithResourcesView>(); offer.IsVisible()) offer.Hide();
}

// The dialog is filled first and adjusted afterwards. If a longer bench exists, confirming leads
// to its offer; otherwise only the description and the button's text are replaced.
void PresentationSportsmen::SayBenchIsFull(std::string_view cancelTextKey) {
    ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
    confirm.OnCannotAddSportsmen(cancelTextKey);
    if (logic->CanExpand()) {
        confirm.onConfirm = {this, &PresentationSportsmen::ShowExpandMembersLimit};
        return;
    }
    confirm.GenericView()->SetText("description", Words::Key("SportsmansList.LongestIsFull"));
    confirm.GenericView()->SetText("btnConfirmText", Words::Key("idOk"));
}

void PresentationSportsmen::WarnSportRoomFull(int visitorId) {
    SayBenchIsFull("idKick");
    // Here cancelling is an action of its own: it sends the visitor away. It is set after
    // SayBenchIsFull has prepared the dialog, and carries the id because the answer comes later.
    GUIRoot::View<ConfirmWnd>().onCancel = {this, [this, visitorId] {
                                                GUIRoot::View<ConfirmWnd>().Hide();
                                                Neighbour<ICharacterInteractionProvider>()->KickVisitor(visitorId);
                                            }};
}

void PresentationSportsmen::OnButtonSportClubClick() {
    const Handle<IRoomView> room = Neighbour<IClubInteractionProvider>()->GetRoomOfType(RoomType::SportClub);
    if (!room) return;
    // The handle is copied into the callback and tested again there, as the room may have gone
    // while the camera was moving.
    CameraController::Instance()->CenterCameraOn(room->HomeFocusPosition(), [room](bool) {
        if (room) room->StartTransitionToRoom();
    });
}

}
