/*
 * Tells listeners about the news, then decides whether to interrupt the player: only in main mode,
 * with no blocking tutorial, and for an unacquired letter marked for startup. The waits run in
 * strict order: a free player, the flight, the window. The flight may be skipped or cut short, and
 * the window follows all the same.
 */
#include "game/features/news/ShowNewsCommand.h"

#include "engine/time/InTime.h"
#include "game/core/state/Game.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/MailboxCityObject.h"
#include "game/features/news/NewsEntry.h"
#include "game/features/news/NewsSignals.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

Task<> ShowNewsCommand::ExecuteAsync() {
    // Sent before the checks, so listeners hear it even when no window opens.
    newsUpdated->Dispatch();
    if (!game->IsInMainMode() || logicTutorial->IsAnyBlockingTutorialRunning()) co_return;
    const auto wantsToBeSeen = [](const auto& entry) { return entry->showOnStartup && !entry->isAcquired; };
    if (std::ranges::none_of(newsProvider->GetNews(), wantsToBeSeen)) co_return;

    co_await PlayerToBeFree(); // nor may the camera leave him alone with what he is doing
    co_await FlyToMailbox();
    co_await Show(WindowTypes::NewsWindowType());
}

Task<> ShowNewsCommand::FlyToMailbox() {
    constexpr float zoom = 0.75f;
    constexpr double longestFlight = 5; // seconds; a move that is replaced may never call back
    const auto mailbox = World::FindFirst<MailboxCityObject>();
    const Handle<IGameCamera> camera = IGameCamera::Instance();
    if (!mailbox || !camera) co_return;

    Completion<> arrived;
    // The callback holds its own copy, because it may run after the time limit, when this
    // coroutine's locals are gone.
    const bool flies = camera
                           ->Animate({.position = mailbox->GetTransform().Position(),
                                      .zoom = zoom,
                                      .onComplete = [arrived](bool) mutable { arrived.TryComplete(); },
                                      .returns = true})
                           .has_value();
    if (flies) co_await InTime(arrived.GetTask(), longestFlight);
}

}
