/*  Lets the player choose between the game that is saved on the server and the one on the device. Like the message box
    it needs no gym. Exactly one of the two actions runs.  */
#pragma once

#include "engine/objects/Delegate.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

/*  Describes both saves: the level, the experience as it is shown, the share of the level that is done, and the
    age.  */
struct ConflictViewData {
    int CloudLevel = 0;
    std::string CloudExp;
    float CloudExpRatio = 0;
    TimeSpan CloudDateAgo;
    int DeviceLevel = 0;
    std::string DeviceExp;
    float DeviceExpRatio = 0;
    TimeSpan DeviceDateAgo;
};

class IConflictView {
public:
    virtual ~IConflictView() = default;

    /*  Asks after the player has signed in to an account that has a game already.  */
    virtual void ShowSocialConflict(const ConflictViewData& data, Delegate<void()> onUseCloud,
                                    Delegate<void()> onUseDevice) = 0;
    /*  Header and description stay as they are.  */
    virtual void Show(const ConflictViewData& data, Delegate<void()> onUseCloud, Delegate<void()> onUseDevice) = 0;
};

}
