#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

/*  An emote: its index in the animation category "Social". A round hundred picks one of its family by chance.  */
enum class AnimationSocial {
    Victory,
    VictoryJump,
    Greeting,
    Support,
    Refuse,
    Expect,
    Facepalm,
    Dialog_Random = 100,
    Dialog_1,
    Dialog_2,
    Dialog_3,
    Dialog_4,
    Dialog_5,
    Applaud_Random = 200,
    Applaud_1,
    Applaud_2,
    Applaud_3,
    Gesture_Random = 300,
    Gesture_1,
    Gesture_2,
    Gesture_3,
};

/*  As a loop count this means that the emote goes on until the person is stopped.  */
inline constexpr int endlessEmote = -1;

}
