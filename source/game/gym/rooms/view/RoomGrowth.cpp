/*
 * Leads the player through the growth of rooms, between the room views, the room manager and the
 * windows. One path unlocks stages: a request from a view is checked, then offered, explained or
 * shown as work in progress, and the window's button comes back to OnGymUnlockPressed. The other
 * buys a block of a grid: the view's request opens an offer, and BuyExpand or the closing of the
 * window ends it. roomOnOffer_ links these last steps and is set only while an offer is open.
 */
#include "game/gym/rooms/view/RoomGrowth.h"

#include "game/core/audio/Sound.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/localization/Loc.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/gym/rooms/RoomSignals.h"
#include "game/gym/rooms/view/GymUnlockViewData.h"
#include "game/gym/rooms/view/RoomView.h"
#include "game/player/economy/view/BuyWithResourcesView.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
/*  The keys of a room's texts: "unlockJuiceBarHeader", and of a stage "unlockSportClubRoom2Header".  */
std::string RoomKey(const Room& room, std::string_view ending) { return Format("unlock{0}{1}", room.Name(), ending); }
std::string StageKey(const Room& room, int stage, std::string_view ending) {
    return Format("unlock{0}Room{1}{2}", room.Name(), stage, ending);
}

// Texts of the first stage carry no number, later ones name the stage to come. At level 0 the key
// is like "unlockSportClubHeader", at level 1 like "unlockSportClubRoom2Header".
std::string NextStageText(const Room& room, std::string_view ofFirstStage, std::string_view ofLaterStages) {
    const int level = room.ExpandLevel();
    return Loc::Get(level == 0 ? RoomKey(room, ofFirstStage) : StageKey(room, level + 1, ofLaterStages));
}

// A wait outranks everything else, so a room under construction is never reported as available.
// Time left decides between pending and complete; a complete one still has its wait until that is
// collected.
ExpandAvailabilityState AvailabilityOf(Room& room) {
    using enum ExpandAvailabilityState;
    if (room.Skippable()) return room.TimeLeft() > 0 ? ExpandPending : ExpandComplete;
    // A room that has not been opened yet also needs a next level of at least 1. Once it has
    // grown, having a cost is enough.
    const bool isForSale = room.ExpandLevel() != 0 || room.GetNextExpandLevel() >= 1;
    return isForSale && room.GetExpandCost() ? ExpandAvailable : None;
}
}

// The provider is kept by address and must outlive this object.
RoomGrowth::RoomGrowth(std::vector<Handle<RoomView>> views, IPlayerProfileInteractionProvider& profileProvider)
    : views_(std::move(views))
    , profileProvider_(&profileProvider) {}

// Subscribing waits for injection, since the room manager and the window signal are injected
// members.
void RoomGrowth::OnInjected() {
    for (const Handle<RoomView>& view : views_) {
        view->roomUnlockRequest.Add(this, &RoomGrowth::OnRoomUnlockRequest);
        view->prepareToExpandRequest.Add(this, &RoomGrowth::OnPrepareToExpandRequest);
        view->startExpandRequest.Add(this, &RoomGrowth::OnStartExpandRequest);
        view->onCannotExpand.Add(this, &RoomGrowth::OnCannotExpand);
    }
    roomManager->onRoomsExpandAvailabilityUpdatedEvent.Add(this, &RoomGrowth::OnRoomsExpandAvailabilityUpdatedEvent);
    roomManager->onRoomUnlockComplete.Add(this, &RoomGrowth::OnRoomUnlockCompleteEvent);
    windowClosed->AddListener(this, &RoomGrowth::OnWindowClosed);
}

RoomView& RoomGrowth::ViewOf(RoomType type) const { return *Found(FindRoomView(views_, type)); }

void RoomGrowth::OnRoomsExpandAvailabilityUpdatedEvent() {
    // Until the saves are loaded the rooms could not give a true answer, so the views keep what
    // they show.
    if (!logicGuard->arePersistentsLoaded) return;
    for (const Handle<RoomView>& view : views_) {
        Room& room = roomManager->Get(view->GetRoomType());
        view->SetExpandAvailableState(AvailabilityOf(room), room.Skippable());
    }
}

void RoomGrowth::OnRoomUnlockCompleteEvent(RoomType type) {
    RoomView& view = ViewOf(type);
    Room& room = roomManager->Get(type);
    // A wait that is still there means that building has only begun, and the sound is kept for a
    // finished stage.
    if (!room.Skippable()) Sound::Play("built");
    // If the camera already stands in a room that is not the active one, activating it is enough.
    // Otherwise, also when the room is active already, the view makes the transition.
    if (&room != roomManager->ActiveRoom() && view.IsCameraInside())
        roomManager->ActivateRoom(type);
    else
        view.TransitionToUnlockedRoom();
}

// ----------------------------------------------------------------------------------------------------------- unlocking

void RoomGrowth::OnRoomUnlockRequest(RoomType type, int desiredExpandStage) {
    if (logicTutorial->IsAnyBlockingTutorialRunning()) return;
    Room& room = roomManager->Get(type);
    // A negative desired stage means the next one: at level 1 a request of -1 becomes stage 2. A
    // negative needed level is handled first, because the player's level would pass any comparison
    // with it.
    const int nextStage = room.ExpandLevel() + 1, neededLevel = room.GetNextExpandLevel();
    const int stage = desiredExpandStage < 0 ? nextStage : desiredExpandStage;
    if (neededLevel < 0)
        GUIRoot::View<ConfirmWnd>().OnCustom(
            {.header = Loc::Get(StageKey(room, stage, "Header")),
             .text = Loc::Get(StageKey(room, stage, "InavailableMessage"), room.GetExpandUnlockLevel(stage))});
    else if (stage <= nextStage && playerProfile->Level() >= neededLevel)
        OfferNextStage(room);
    else
        ExplainLockedStage(room, stage);
}

// The order of the checks matters. A wait that has run out is collected first, even in edit mode;
// after that edit mode stops everything, a running wait shows the builders, and only a room
// without a wait gets an offer to buy.
void RoomGrowth::OfferNextStage(Room& room) {
    const std::optional<Cost> cost = room.GetExpandCost();
    if (!cost) return;
    if (room.Skippable() && room.TimeLeft() <= 0) {
        // The task is detached, so the windows are asked to hide without waiting for its result.
        room.TrySkipAsync().Detach();
        return windowHideRequest->Dispatch();
    }
    if (equipmentManager->IsInEditMode()) return;
    if (room.Skippable()) return ShowBuildersAtWork(room, "WaitMessage");
    ShowGymUnlockMessage({room.Type(), NextStageText(room, "Header", "Header"),
                          NextStageText(room, "AvailableMessage", "Message"), *cost});
}

// The ending passed in applies from the second stage on; the first stage uses "Waiting" in either
// case. Passing the room as the wait selects the timer form of the window data.
void RoomGrowth::ShowBuildersAtWork(Room& room, std::string_view ofLaterStages) {
    ShowGymUnlockMessage(
        {room.Type(), NextStageText(room, "Header", "Header"), NextStageText(room, "Waiting", ofLaterStages), room});
}

void RoomGrowth::ExplainLockedStage(const Room& room, int stage) {
    if (equipmentManager->IsInEditMode()) return;
    // An unopened room explains itself in its own view and not in a dialog. The player's level can
    // be high enough here when a later stage was asked for: at level 0 a request for stage 3 lands
    // here, and the text then says that the room is available.
    if (room.ExpandLevel() == 0) {
        const int needed = room.GetNextExpandLevel();
        const std::string key = RoomKey(room, playerProfile->Level() >= needed ? "AvailableMessage" : "Message");
        return ViewOf(room.Type()).ShowLockedView(Loc::Get(key, needed));
    }
    // This is the level of the stage that was asked for, which may lie beyond the next one.
    const int needed = room.GetExpandUnlockLevel(stage);
    const std::string key =
        needed < 1 ? "unlockSportClubRoom4InavailableMessage" : RoomKey(room, "RoomInavailableMessage");
    GUIRoot::View<ConfirmWnd>().OnCustom(
        {.header = Loc::Get(StageKey(room, stage, "Header")), .text = Loc::Get(key), .level = needed});
}

// The answer of the delegate goes back to the window, so the same handler serves both the button
// that builds and the one that ends a wait.
void RoomGrowth::ShowGymUnlockMessage(GymUnlockViewData data) {
    windowWithOptionsRequest->Dispatch(
        WindowTypes::Unlock(),
        std::make_shared<UnlockWindowOptions>(std::move(data), UnlockPressed(this, &RoomGrowth::OnGymUnlockPressed)));
}

/*  Answers whether the stage is open now. The camera goes there when the logic announces it.  */
Task<bool> RoomGrowth::OnGymUnlockPressed(RoomType type) {
    Room& room = roomManager->Get(type);
    // Whether the press buys or skips is read from the room at this moment and not from the data
    // of the window, which may have been opened before the wait began or ended.
    if (room.Skippable()) {
        // Any result but Skipped leaves the window open and the stage closed.
        if (co_await room.TrySkipAsync() != SkipResult::Skipped) co_return false;
    } else {
        if (!room.TryUnlockRequest()) co_return false;
        // A successful request may start a wait instead of opening the stage. The window is then
        // shown again with the timer, the views are told of the new state, and the answer is false
        // because nothing is open yet.
        if (room.Skippable()) {
            ShowBuildersAtWork(room, "Message");
            OnRoomsExpandAvailabilityUpdatedEvent();
            co_return false;
        }
    }
    windowHideRequest->Dispatch();
    co_return true;
}

// ------------------------------------------------------------------------------------------------------ buying a block

bool RoomGrowth::OnPrepareToExpandRequest(RoomType) { return !equipmentManager->IsInEditMode(); }

void RoomGrowth::OnStartExpandRequest(RoomType type, int blockIndex) {
    if (equipmentManager->IsInEditMode()) return;
    const Room& room = roomManager->Get(type);
    // AvailableAtLevel is only a first guess; OnCannotExpand turns it into the reason for the
    // highest level if no further level exists.
    if (!room.GetExpandCost()) return OnCannotExpand(type, CannotExpandReason::AvailableAtLevel);
    // The view has the last word on whether this block can be started, and it is asked only in a
    // block grid.
    if (room.SetupData().IsBlockGrid() && ViewOf(type).CheckForExpandStart(blockIndex))
        ShowExpandConfirm(room, blockIndex);
}

void RoomGrowth::ShowExpandConfirm(const Room& room, int blockIndex) {
    const RoomType type = room.Type();
    roomOnOffer_ = nullptr; // an offer for another block makes way, and must not take the new preview along
    // The callback keeps the type and the block index, not the room or the price, so BuyExpand
    // looks the room up afresh when the button is pressed.
    BuyWithResourcesView* const offer = PresentationBuyHelper::BuyWithResources(
        *profileProvider_, *room.GetExpandCost(), {this, [this, type, blockIndex] { BuyExpand(type, blockIndex); }});
    // No window means that no closing event will come to end the expansion, so the view has to be
    // told here.
    if (!offer) return ViewOf(type).ExpandEnded();
    // From here on, closing the window counts as turning the offer down.
    roomOnOffer_ = &ViewOf(type);

    offer->SetHeader(Loc::Get("expandHeader"));
    offer->SetActionButtonPrefixText(Loc::Get("idExpand"));
    const Handle<UIGenericView> gains = offer->IsolateHeader("expandGym");
    gains->SetText("newSize", Words::Number(room.GetSizeInCellsAtExpandLevel(room.ExpandLevel())));
    gains->SetText("newStyle", Format("+{0}", roomCapacity->GetStylePointsNextExpandLevel(type)));
    gains->SetText("expandNewGymSize", Loc::Get("expandNewGymSize"));
    gains->SetText("expandStyleReward", Loc::Get("expandStyleReward"));
}

void RoomGrowth::BuyExpand(RoomType type, int blockIndex) {
    if (!roomOnOffer_) return; // the second half of a double tap
    // If the room refuses, the view ends its expansion, and neither the HUD nor the style is
    // touched.
    if (!roomManager->Get(type).TryExpandRequest(blockIndex)) return ViewOf(type).ExpandEnded();
    // Cleared before the windows are hidden, otherwise OnWindowClosed would take the purchase for
    // a refusal and end the expansion in the view.
    roomOnOffer_ = nullptr;
    GUIRoot::Hud().ModeSelectStrategy().TryToBlatanlySetHudModeTo(HUDMode::Club);
    styleUpdated->Dispatch();
    windowHideRequest->Dispatch(); // a list that came back would lie over the new block
}

void RoomGrowth::OnWindowClosed(WindowType window) {
    // The member is emptied before ExpandEnded runs, so a second closing event finds no offer and
    // does nothing. Other windows leave an offer alone.
    if (window == WindowTypes::BuyWithResources() && roomOnOffer_) std::exchange(roomOnOffer_, nullptr)->ExpandEnded();
}

// Only the level reason needs a number; the others are shown with 0. A next level below 1 means
// that there is none to wait for, so the reason changes: 7 is shown as the level to reach, -1 as
// the largest size.
void RoomGrowth::OnCannotExpand(RoomType type, CannotExpandReason reason) {
    if (equipmentManager->IsInEditMode()) return;
    int needLevel = 0;
    if (reason == CannotExpandReason::AvailableAtLevel) {
        needLevel = roomManager->Get(type).GetNextExpandLevel();
        if (needLevel < 1) reason = CannotExpandReason::AtMaxExpandLevel;
    }
    GUIRoot::View<ConfirmWnd>().OnCannotExpandConfirm(reason, needLevel);
}

}
