/*
 * Builds messages from the server's Json and removes them there again. The "type" picks a maker
 * from the registered kinds, with a fallback for unknown types; the common members are read before
 * the kind reads its own. Removal waits for the save and then sends one request.
 */
#include "game/services/server/Message.h"

#include "game/core/framework/Debug.h"
#include "game/core/saves/SaveReceipt.h"
#include "game/core/state/IDateTime.h"
#include "game/services/server/IServerApi.h"

namespace Quillfen::Liftora {

namespace {
/*  It may be meant for a later version of the game.  */
class UnknownMessage : public Message {
    void Read(const Json& written) override {
        typeString_ = CleanName(written["type"].Text());
        ReadMember(written, "expirationDate", expirationDate_);
    }

    // Without an expiration date the message is removed at once. At the very moment of expiry it
    // is still kept.
    void OnMessageArrived() override {
        if (expirationDate_ && dateTime->UtcNow() <= *expirationDate_)
            return Debug::LogWarning(
                "Unknown message arrived of type  \"{0}\". Will not remove it, because it hasn't yet expired",
                typeString_);
        Debug::LogWarning("Unknown message arrived of type \"{0}\". Will remove it.", typeString_);
        Remove();
    }

    Inject<IDateTime> dateTime{this};
    std::string typeString_;
    std::optional<DateTime> expirationDate_;
};
}

// The flag is never reset, so further calls do nothing, even if the request has failed.
void Message::Remove() {
    if (!std::exchange(isBeingRemoved_, true)) RemoveOnceSaved().Detach();
}

/*  If the gym ends before, the next one is told it again.  */
Task<> Message::RemoveOnceSaved() {
    co_await saveReceipt->Written();
    Debug::Log("Removing message");
    co_await serverApi->RemoveMessageAsync(id);
}

// Made on first use, so kinds can be registered while other statics are still being initialised.
std::map<std::string, Owned<Message> (*)()>& MessageJsonConverter::Kinds() {
    static std::map<std::string, Owned<Message> (*)()> kinds;
    return kinds;
}

Owned<Message> MessageJsonConverter::ReadJson(const Json& written) {
    const auto kind = Kinds().find(written["type"].Text());
    Owned<Message> message = kind == Kinds().end() ? Owned<Message>(Make<UnknownMessage>()) : kind->second();
    Message::ReadMember(written, "id", message->id);
    Message::ReadMember(written, "date", message->date);
    // Removal goes by the id, so a message without one is refused before its kind reads anything.
    if (message->id.empty()) throw JsonError("a message needs an id");
    message->Read(written);
    return message;
}

}
