/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/features/news/INewsProvider.h"

namespace Quillfen::Liftora {

/* Acts as a mailbox without content: nothing is ever unread, and a letter given to Register is
   dropped. */
class NewsProvider : public LogicComponent, public INewsProvider {
    int UnacquiredCount() const override { return 0; }
    void Register(const PublicNewsConfig&) override {}
};
class LocalNewsProvider : public Object {};

}
