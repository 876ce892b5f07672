/*  The letters in the gym's mailbox.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

struct PublicNewsConfig;

class INewsProvider {
public:
    virtual ~INewsProvider() = default;
    /*  Letters that have not been opened yet.  */
    virtual int UnacquiredCount() const = 0;
    /*  Puts a letter into the mailbox, unless one with its id is there.  */
    virtual void Register(const PublicNewsConfig& letter) = 0;
};

}
