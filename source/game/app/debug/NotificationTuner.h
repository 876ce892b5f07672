/*  Lets testers have one kind of notification sooner than what it is about.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "engine/objects/Component.h"
#include "engine/objects/Setting.h"
#include "game/core/state/DebugSettings.h"

namespace Quillfen::Liftora {

/* Exposes the denominator of one notification kind as a bindable property. The number lives in the
   shared DebugHacks table under the notification's name, so tuners with the same name read and
   change the same entry. */
class NotificationTuner : public Component {
public:
    Setting<std::string> notification{this, "notification"}; /* "DailyQuest" */

private:
    /* A kind without an entry reads as 1. */
    float Denominator() const { return DebugHacks::notificationDenominators.Get(notification(), 1); }
    void SetDenominator(float value) { DebugHacks::notificationDenominators.Set(notification(), value); }

    Computed<float> denominator_{this, "Denominator", &NotificationTuner::Denominator,
                                 &NotificationTuner::SetDenominator};
};

}
