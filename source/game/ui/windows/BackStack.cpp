#include "game/ui/windows/BackStack.h"

#include "engine/time/Waits.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowManager.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void BackStack::OnWindowChange(const UIBaseView* left, const UIBaseView& next) {
    const WindowType nextType = next.GetWindowType();
    if (nextType == WindowTypes::LevelUp() || nextType == WindowTypes::GymCustomize()) return Clear();
    std::erase_if(entries_, [&](const Entry& entry) { return entry.type == nextType; }); // he is there now
    const auto* const reopenable = dynamic_cast<const IReopenable*>(left);
    if (!reopenable || left->GetWindowType() == nextType) return;
    if (reopenable->LeadsTo(nextType)) {
        // A lesson that has begun meanwhile goes on in the gym.
        const auto hasNoLesson = [this] { return !tutorials->IsAnyBlockingTutorialRunning(); };
        return Push(left->GetWindowType(), reopenable->OptionsNow(), hasNoLesson);
    }
    if (!dynamic_cast<const IDetour*>(&next)) return;
    const bool isDetour = dynamic_cast<const IDetour*>(left),
               isOtherBank = isDetour && dynamic_cast<const IReopenable*>(&next);
    if (!isOtherBank) entries_.push_back({left->GetWindowType(), reopenable->OptionsNow(), isDetour});
}

void BackStack::Push(WindowType type, Options options, Condition isWanted) {
    entries_.push_back({.type = type, .options = std::move(options), .isWanted = std::move(isWanted)});
}

void BackStack::ForgetSeller() {
    if (!entries_.empty() && entries_.back().leadsToDetour) entries_.pop_back();
}

/*  A question has closed before what it leads to opens, so only the next frame tells whether the player is done.  */
Task<> BackStack::ComeBack() {
    if (entries_.empty()) co_return;
    isComingBack_ = true;
    co_await NextFrame();
    isComingBack_ = false;
    if (windows_->IsAnyUp()) co_return;
    if (windows_->states.inEditMode) co_return Clear(); // a piece is in his hand now
    while (!entries_.empty()) {
        const Entry next = entries_.back();
        entries_.pop_back();
        if (!next.isWanted || next.isWanted()) co_return windows_->ShowWindowById(next.type, next.options);
    }
}

}
