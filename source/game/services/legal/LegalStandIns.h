/*  Stand-ins for terms and consent, see docs/stand-ins.md. The player is never asked, so he has agreed to nothing.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/services/legal/IUserLegal.h"

namespace Quillfen::Liftora {

class UserLegal : public LogicComponent, public IUserLegal {
public:
    bool HasGivenConsentToProcessPersonalData() const override { return false; }
};

class LegalDataProvider : public Object {};

}
