/*  A player who does what a lesson shows him, and knows nothing else: he follows the arrow with his eyes and taps the
    first thing that it meets.

        play.LeaveOpen("Equip");
        play.Enter();
        Pupil(play).FinishLesson();

    Throws if an arrow points at nothing that he can tap or hides words, or if the hint hides what it points at.
    He takes a picture of each step.  */
#pragma once

#include "play/Playthrough.h"

namespace Quillfen::Liftora {

class Pupil {
public:
    explicit Pupil(Playthrough& play)
        : play_(play) {}

    /*  The lesson, by the beginning of its file's name, and its state: "Equip/Choose"; empty while none runs.  */
    static std::string Step();
    /*  What the mentor says; empty while she is silent. It tells apart the steps of a chain, which share one state.  */
    std::string Hint() const;

    /*  Makes one move. False if no lesson tells him anything to do, and none holds him back.  */
    bool Follow();
    /*  Waits for a lesson to begin, and follows it to its end.  */
    void FinishLesson(double seconds = 180);
    void FollowUpTo(const std::string& step, double seconds = 180);
    /*  Where the arrow leads; none without an arrow.  */
    std::optional<Vector2> Aim() const;
    /*  The way from what the arrow points at to the middle of the screen, if that lies beyond its edge: a player who
        does something else meanwhile may have looked away.  */
    static std::optional<Vector2> WayBackToAim();

    std::vector<std::string> seen; /* the steps that he has met, in their order */
    double secondsToReadHint = 0.9;

private:
    void FollowWhile(const std::function<bool()>& goesOn, double seconds);

    Playthrough& play_;
    std::string lastHint_;
    DateTime lastTap_;
};

}
