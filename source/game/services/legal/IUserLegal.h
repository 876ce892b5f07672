/*  What the player has agreed to: the terms of use, and that his personal data are processed.  */
#pragma once

#include "engine/time/Task.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IUserLegal {
public:
    virtual ~IUserLegal() = default;

    /*  Asks the player, unless he has consented before.  */
    virtual Task<bool> TryGetConsentToProcessPersonalDataAsync() = 0;
    /*  Has him accept the terms if they are new to him. False if he has withdrawn, or does not consent.  */
    virtual Task<bool> PerformStartupCheck() = 0;
    virtual bool HasGivenConsentToProcessPersonalData() const = 0;
    virtual bool IsAgeRestricted() const = 0; /* Nothing shipped uses it yet. */
    /*  Forgets his consent and his acceptance, and saves.  */
    virtual void RevokeConsent() = 0;
};

/*  A friend's gym asks for nothing.  */
class UserLegalStub : public Object, public IUserLegal {
public:
    Task<bool> TryGetConsentToProcessPersonalDataAsync() override { co_return false; }
    Task<bool> PerformStartupCheck() override { co_return false; }
    bool HasGivenConsentToProcessPersonalData() const override { return false; }
    bool IsAgeRestricted() const override { return false; }
    void RevokeConsent() override {}
};

}
