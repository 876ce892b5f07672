/*  What the player has agreed to.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IUserLegal {
public:
    virtual ~IUserLegal() = default;
    virtual bool HasGivenConsentToProcessPersonalData() const = 0;
};

/*  In a friend's gym: nothing.  */
class UserLegalStub : public Object, public IUserLegal {
public:
    bool HasGivenConsentToProcessPersonalData() const override { return false; }
};

}
