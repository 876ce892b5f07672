/*  What the unlock window says about a room: what it costs to build, or how long the builders still need.

        windowWithOptionsRequest->Dispatch(WindowTypes::Unlock(), std::make_shared<UnlockWindowOptions>(
            GymUnlockViewData(room, title, message, cost), UnlockPressed(this, &RoomGrowth::Unlock)));  */
#pragma once

#include "engine/objects/Delegate.h"
#include "game/gym/rooms/RoomType.h"
#include "game/player/economy/Cost.h"
#include "game/player/skip/ISkippable.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;

enum class GymUnlockViewDataType { Timer, Resources };

struct GymUnlockViewData {
    /*  The texts are in the player's language already.  */
    GymUnlockViewData(RoomType roomName, std::string title, std::string message, Cost unlockCost);
    GymUnlockViewData(RoomType roomName, std::string title, std::string message, const ISkippable& skippable);
    /*  The gems for ending the wait now, or for what is missing; where no resources are asked for, for the whole price.
        None where it costs none.  */
    std::optional<int> PriceInRavUrora(const IPlayerProfileManager& profile) const;

    RoomType roomName;
    std::string title, messageText;
    GymUnlockViewDataType showType;
    Cost unlockCost;
    Handle<const ISkippable> skippable;
};

using UnlockPressed = Delegate<Task<bool>(RoomType)>;

struct UnlockWindowOptions : IWindowOptions {
    UnlockWindowOptions(GymUnlockViewData data, UnlockPressed onUnlockPressed)
        : data(std::move(data))
        , onUnlockPressed(std::move(onUnlockPressed)) {}

    GymUnlockViewData data;
    UnlockPressed onUnlockPressed;
};

}
