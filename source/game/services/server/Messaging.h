/*  Polls the mailbox on the game server while a gym runs: the player's own, or the public one of the friend whom he
    visits. Nothing of it is saved; the next gym is told all messages again that have not been removed.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/services/server/Message.h"

#include <set>

namespace Quillfen::Liftora {

class Game;
class GymOwner;
class SignalScheduler;
namespace Signals {
class RefreshMessages;
}

/*  Hands each message to its kind, once.  */
class MessageQueue : public Object {
public:
    void ProcessMessages(const std::vector<Json>& messages);
    /*  The earliest date of those that are kept, from which on the server is asked.  */
    DateTime LastMessageTime() const;

private:
    void Process(const Json& written);

    Inject<Context> binder{this};
    Inject<Game> game{this};
    std::vector<Owned<Message>> messages_;
    std::set<std::string> seenIds_;
};

class Messaging : public Object {
public:
    virtual void Init();
    virtual void RefreshMessages();

private:
    Task<> Poll();

    Inject<IServerApi> serverApi{this};
    Inject<Context> binder{this};
    Inject<Game> game{this};
    Inject<GymOwner> gymOwner{this};
    Inject<SignalScheduler> signalScheduler{this, "Game"};
    Inject<Signals::RefreshMessages> refreshMessagesRequest{this};
    Owned<MessageQueue> queue_; /* none while there is no mailbox */
};

}
