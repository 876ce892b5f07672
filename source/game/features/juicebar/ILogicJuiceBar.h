/*  The juice bar as other features see it.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class Person;
enum class EntranceMode;

class ILogicJuiceBar {
public:
    virtual ~ILogicJuiceBar() = default;

    virtual CanUseFeatureResult GetCanUseMyFeature() const = 0;

    virtual int GetCurrentClientsCount() const = 0;
    virtual int GetMaxClientsCount() const = 0;
    /*  Converts a visitor who is leaving the club into a juicer with a quest record of his own, who walks over.  */
    virtual void TakeIn(Person& visitor, EntranceMode entranceMode) = 0;
};

}
