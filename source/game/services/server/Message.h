/*  A message from the mailbox on the game server. Each kind lies with the feature on which it acts, which registers it
    under the "type" that the server writes:
        MessageJsonConverter::Register<NewsMessage>("NewsMessage");  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/records/Convert.h"
#include "engine/time/Task.h"
#include "game/Common.h"

#include <map>

namespace Quillfen::Liftora {

class IServerApi;
class SaveReceipt;

class Message : public Object {
public:
    /*  Takes the members of its kind. Throws if they cannot be read.  */
    virtual void Read(const Json& written) = 0;
    /*  It has its services by now.  */
    virtual void OnMessageArrived() {}
    /*  Asked once, after it has arrived.  */
    virtual bool IsOutdated() const { return false; }
    /*  Deletes it on the server, once all that it has brought so far is saved.  */
    void Remove();

    std::string id;
    DateTime date;

protected:
    template <class T> static void ReadMember(const Json& written, std::string_view name, T& into) {
        if (!written[name].IsNull()) ReadJson(written[name], into);
    }

private:
    friend class MessageJsonConverter;

    Task<> RemoveOnceSaved();

    Inject<IServerApi> serverApi{this};
    Inject<SaveReceipt> saveReceipt{this};
    bool isBeingRemoved_ = false;
};

class MessageJsonConverter {
public:
    template <std::derived_from<Message> Kind> static void Register(const std::string& type) {
        Kinds()[type] = []() -> Owned<Message> { return Make<Kind>(); };
    }
    /*  A message of a type that nobody has registered removes itself once it has expired. Throws for one that cannot be
        read.  */
    static Owned<Message> ReadJson(const Json& written);

private:
    static std::map<std::string, Owned<Message> (*)()>& Kinds();
};

}
