/*
 * Keeps the mailbox's flag and icon in step with the unread letters. The news signal and both
 * tutorial signals lead to SetUnreadNews, which works the state out afresh each time, so it does
 * not matter which of them came. From there the icon is made when first needed, and TurnFlag is
 * started when the state has changed.
 */
#include "game/features/news/MailboxCityObject.h"

#include "engine/drawing/ModelInstance.h"
#include "game/core/state/Game.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/NewsSignals.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/gym/world/FeatureOpener.h"
#include "game/ui/overhead/IWorldPositionProvider.h"

namespace Quillfen::Liftora {

void MailboxCityObject::OnStart() {
    newsUpdated->AddListener(this, &MailboxCityObject::SetUnreadNews);
    onTutorialStarted->AddListener(this, &MailboxCityObject::SetUnreadNews);
    onTutorialFinished->AddListener(this, &MailboxCityObject::SetUnreadNews);
}

void MailboxCityObject::SetUnreadNews() {
    const bool isUnread =
        game->IsInMainMode() && !logicTutorial->IsAnyBlockingTutorialRunning() && newsProvider->HasUnreadMessages();
    if (isUnread && !iconHolder_) HangIcon();
    iconHolder_.SetActive(isUnread);
    // The new state is stored before the routine starts, because TurnFlag takes its direction from
    // it. As the field begins as true, a first call without unread letters lowers the flag.
    if (std::exchange(hasUnreadMessages_, isUnread) != isUnread && Acts()) StartRoutine(TurnFlag());
}

void MailboxCityObject::HangIcon() {
    const auto anchor = GetObject().Child("OverheadPos");
    iconHolder_.Instantiate(iconPrefab(), this, /*isPersistent=*/true);
    if (!iconHolder_) return;
    // The position is read once, here; without the child the icon hangs at the mailbox's own.
    iconHolder_.icon->SetWorldPositionProvider(
        Make<FixedWorldPositionProvider>((anchor ? *anchor : GetObject()).transform.Position()));
    if (FeatureOpener* const opener = GetObject().Get<FeatureOpener>())
        iconHolder_->SetOnClick(opener, &FeatureOpener::TryClick);
}

Routine MailboxCityObject::TurnFlag() {
    const Handle model = GetObject().Get<ModelInstance>();
    const bool rises = hasUnreadMessages_;
    // If the state flips during a turn, this loop ends and leaves the flag to the routine of the
    // other direction.
    for (float done = 0; model && rises == hasUnreadMessages_ && done < 1;) {
        done = std::min(1.0f, done + Clock::Current().FrameTime() / flagSeconds());
        // Phase 0 is the flag up, 1 is down. At half a second a turn, a frame of 0.1 seconds adds
        // 0.2, so a rising flag passes 0.8, 0.6 and so on to 0.
        model->moment = {.motion = "read", .phase = rises ? 1 - done : done};
        co_await NextFrame();
    }
}

}
