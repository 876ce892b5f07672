/*  The letters in the gym's mailbox. Whatever changes what is unread is announced by NewsUpdated.  */
#pragma once

#include "game/Common.h"

#include <memory>
#include <vector>

namespace Quillfen::Liftora {

struct NewsEntry;
struct PublicNewsConfig;

class INewsProvider {
public:
    using Entries = std::vector<std::shared_ptr<const NewsEntry>>;

    virtual ~INewsProvider() = default;

    /*  Returns the newest entry first.  */
    virtual Entries GetNews() const = 0;
    /*  A letter to this player alone. One whose id is there already is ignored.  */
    virtual void Register(const PublicNewsConfig& personalMessage) = 0;
    /*  True if the entry's gifts have been taken, and it has gone since.  */
    virtual bool WasCollected(const std::string& id) const = 0;
    /*  False if it has been so before, and its gifts must not be paid again.  */
    [[nodiscard]] virtual bool MarkAsAcquired(const NewsEntry& entry) = 0;

    /*  Letters that have not been opened yet.  */
    virtual int UnacquiredCount() const = 0;
    bool HasUnreadMessages() const { return UnacquiredCount() > 0; }
};

}
