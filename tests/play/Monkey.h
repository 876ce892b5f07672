/*  A player who does anything: he taps, drags, pinches, turns the wheel and presses Back at random, in all parts of the
    estate and in other gyms; he pauses, lets days pass, quits and is killed. His seed replays him.

        Monkey(play, seed).Play(TimeSpan::FromMinutes(20));

    Throws, naming his last moves, at an error in the log, a screen without a way out, a guest who is stuck for good, a
    game that comes back with less than it had, or memory that grows.  */
#pragma once

#include "engine/values/Random.h"
#include "play/Playthrough.h"

#include <deque>
#include <map>

namespace Quillfen::Liftora {

class Monkey {
public:
    Monkey(Playthrough& play, uint64_t seed)
        : play_(play)
        , random_(seed) {}

    /*  The time in which the game is closed does not count.  */
    void Play(TimeSpan time);

    std::function<void()> beforeMeasuring; /* throws away what is kept outside of the game */

private:
    struct Holdings {
        size_t bytes = 0, objects = 0, coroutines = 0;
        void ExpectWithin(const Holdings& before, const Holdings& allowance, std::string_view when) const;
    };

    void Move();
    void TapOneOf(const std::vector<const SceneObject*>& objects);
    const SceneObject* AnyOf(const std::vector<const SceneObject*>& objects);
    /*  Mostly to where it belongs. False if none is in reach.  */
    template <class Thing, class Goal> bool Carry();
    void CarryAPiece();
    void TurnWheel();
    /*  Goes to another part of the estate, or to another gym.  */
    void WalkAway();
    void Leave(bool isKilled);
    void FindWayOut();
    void WatchGuests();
    Holdings Measure();
    void Restart(TimeSpan away);
    void CompareWithFreshStart();
    bool IsInGym() const;
    Vector2 AnyPixel();
    void Note(std::string move);

    Playthrough& play_;
    Random random_;
    TimeSpan away_;
    bool isStaying_ = false; /* in the second half of his time, so that a leak can add up */
    std::optional<Holdings> leftByFirstRun_;
    std::map<int, DateTime> walkingSince_; /* by the guest's id */
    std::deque<std::string> lastMoves_;
};

}
