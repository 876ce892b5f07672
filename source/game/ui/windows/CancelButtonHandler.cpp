/*
 * Turns the signal for a press into at most one action. The handler subscribes when it starts, and
 * each press then runs down a chain of early returns: the modal question, the states in which a
 * press is swallowed, the takers, the window on top, and at last the gym itself. Nothing is
 * remembered between presses, so windows and takers are looked up afresh each time.
 */
#include "game/ui/windows/CancelButtonHandler.h"

#include "engine/objects/World.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace Quillfen::Liftora {

namespace {
// Drops the takers that rank after lastRank and asks the others in the order of the enum until one
// returns true. With Panel, for instance, Selection and Room drop out and WholeScreen, Placement
// and Panel remain. Takers of equal rank keep the order in which FindAll gave them.
bool OfferBackKeyToTakers(IBackKeyTaker::Rank lastRank) {
    std::vector<IBackKeyTaker*> takers = World::FindAll<IBackKeyTaker>();
    std::erase_if(takers, [lastRank](const IBackKeyTaker* taker) { return taker->BackKeyRank() > lastRank; });
    std::ranges::stable_sort(takers, {}, &IBackKeyTaker::BackKeyRank);
    return std::ranges::any_of(takers, &IBackKeyTaker::OnBackKey);
}
}

void CancelButtonHandler::OnStart() {
    cancelButtonPressed->AddListener(this, &CancelButtonHandler::OnCancelButtonPressed);
}

void CancelButtonHandler::OnCancelButtonPressed() {
    if (modalConfirmWindow->TryDismiss()) return;
    const WindowManager& windows = GUIRoot::Windows();
    // TryDismiss has returned false by now, so a message that is still shown or queued swallows
    // the press before it can reach what lies beneath.
    const bool isMessageUp = modalConfirmWindow->IsShown() || !modalConfirmWindow->IsQueueEmpty();
    if (!game->HasStarted() || isMessageUp || windows.IsOpening()) return;
    if (tutorials->IsAnyBlockingTutorialRunning())
        return Debug::Log(
            "Trying to close window or Exit form App via 'Cancel' button in Tutorial, this is not allowed now!");

    UIBaseView* const window = windows.TopWindow();
    const bool coversPanels =
        window && (window->isModal() || window->GetObject().IsBelow(*GUIRoot::Instance()->popupsParent()));
    using enum IBackKeyTaker::Rank;
    if (OfferBackKeyToTakers(coversPanels ? WholeScreen : window ? Panel : Room)) return;
    if (window) {
        // A window whose flag is off still uses up the press: neither the quit question nor the
        // way home is tried behind it.
        if (window->enableProcessButtonHandles) window->OnCancelPressed();
    } else if (game->IsInMainMode()) {
        AskToQuit();
    } else {
        restoreLiftora->Dispatch();
    }
}

void CancelButtonHandler::AskToQuit() {
    modalConfirmWindow->QueueDismissibleQuestion(Loc::Get("QuitGameHeader"), Loc::Get("QuitGameMessage"),
                                                 {this, [this] { quitFromApp->Dispatch(/*isCriticalError=*/false); }},
                                                 Loc::Get("idYes"), Loc::Get("idNo"));
}

}
