/*
 * Fetches messages from the server on a refresh signal and passes the new ones to their kinds.
 * Init makes the queue, polls once and then listens for the signal, which it also schedules every
 * 40 seconds. The queue remembers the ids it has seen, because successive answers may repeat
 * messages.
 */
#include "game/services/server/Messaging.h"

#include "engine/files/Settings.h"
#include "game/core/framework/SignalScheduler.h"
#include "game/core/state/GymOwner.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/network/Player.h"
#include "game/services/server/IServerApi.h"
#include "game/services/server/ServerSignals.h"

namespace Quillfen::Liftora {

void MessageQueue::ProcessMessages(const std::vector<Json>& messages) {
    // The id is noted before the message is processed, so one that throws is not tried again by
    // this queue.
    for (const Json& written : messages)
        if (seenIds_.insert(written["id"].Write()).second) Guard("[Mailbox] a message", [&] { Process(written); });
}

void MessageQueue::Process(const Json& written) {
    Owned<Message> message = MessageJsonConverter::ReadJson(written);
    // The services have to be injected first, since OnMessageArrived and Remove use them.
    binder->Inject(*message);
    message->OnMessageArrived();
    if (message->IsOutdated() && game->IsInMainMode()) message->Remove();
    messages_.push_back(std::move(message)); // it has to live until it is removed
}

// If messages of the 3rd and the 5th are kept, it asks from the 3rd. What comes back again is
// dropped by its id.
DateTime MessageQueue::LastMessageTime() const {
    if (messages_.empty()) return DateTime::least;
    return (*std::ranges::min_element(messages_, {}, &Message::date))->date;
}

void Messaging::Init() {
    constexpr double pollSeconds = 40;
    // Without a queue RefreshMessages does nothing, so leaving here turns the mailbox off.
    if (!SettingsOf<NetworkCoreSettings>().HasServer() || (game->IsInDemoMode() && gymOwner->Owner()->IsZida())) return;
    queue_ = binder->Create<MessageQueue>();
    RefreshMessages();
    refreshMessagesRequest->AddListener(this, &Messaging::RefreshMessages);
    signalScheduler->SchedulePeriodicly<Signals::RefreshMessages>(TimeSpan::FromSeconds(pollSeconds), /*unique=*/true);
}

void Messaging::RefreshMessages() {
    if (queue_ && game->HasStarted()) Poll().Detach();
}

Task<> Messaging::Poll() {
    const DateTime from = queue_->LastMessageTime();
    const auto asked = game->IsInMainMode() ? serverApi->GetAllMessages(from)
                                            : serverApi->GetPublicMessages(from, gymOwner->Owner()->profileId);
    const auto answer = co_await asked;
    // A gym that is being left saves no more, so what it took from the mailbox now would be lost.
    if (answer.IsOk() && game->HasStarted()) queue_->ProcessMessages(answer.result->messages);
}

}
