/*
 * Answers taps on these buildings by dispatching a request for a window, which for two of them
 * depends on the tutorials that run.
 */
#include "game/gym/world/Openers.h"

#include "game/features/tutorials/ILogicTutorial.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void ComingSoonOpener::OnClick() {
    windowWithOptionsRequest->Dispatch(windowType(), FeatureLockedWindowOptions::ComingSoon(picture()));
}

void HqOpener::PrepareClickHandler() {
    // This sets the handler for taps on the building itself; without it only the icon would react.
    FeatureOpener::PrepareClickHandler();
    const SingleActionIcon::Holder holder = HangIcon(iconHolder(), "OverheadPos");
    if (holder) holder->SetIconSprite(icon());
    holder.SetActive(true);
}

void HqOpener::OnClick() {
    // Unlike the news below, this asks only about tutorials other than the trainers' one.
    if (!logicTutorial->IsOtherTutorialRunning<ITrainersTutorial>()) windowRequest->Dispatch(WindowTypes::HQ());
}

void NewsOpener::OnClick() {
    if (!logicTutorial->IsAnyBlockingTutorialRunning()) windowRequest->Dispatch(WindowTypes::NewsWindowType());
}

}
