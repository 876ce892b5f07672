/*  The regular's moves with the mailbox and in a friend's gym. Each tells whether there was something to do.  */
#pragma once

#include "play/Playthrough.h"

namespace Quillfen::Liftora {

inline bool ReadLetters(Playthrough& play) {
    const SceneObject* const icon = play.Find("MailboxIcon(Clone)");
    if (!icon || !Spot(*icon).TryReach()) return false;
    play.Tap(*icon);
    play.Wait(0.6);
    for (size_t place = 1; play.Sees("Letters/List") && place < play.Get("Letters/List").Children().size(); ++place) {
        const SceneObject& letter = *play.Get("Letters/List").Children()[place];
        if (!Spot(letter).TryReach()) break;
        play.Tap(letter);
        for (const char* const answer : {"News.TakeGift", "News.Read"})
            if (play.Reads(answer)) play.Tap(answer);
    }
    return true;
}

inline bool IsAway(const Playthrough& play) { return play.IsLoadingScreenUp() || play.GetGame().IsInDemoMode(); }

/*  He has nothing to do in another gym but its lesson.  */
inline bool GoHome(Playthrough& play, bool isInLesson) {
    if (!IsAway(play)) return false;
    if (!play.IsLoadingScreenUp() && !isInLesson) play.PressBack();
    return true;
}

}
