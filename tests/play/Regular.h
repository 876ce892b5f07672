/*  A player who plays to win, by touch alone: he collects what is ready, sends each guest to a machine that he wants,
    and buys one of each machine and decoration, and the next block.

        const TimeSpan taken = Regular(play).PlayToLevel(8, TimeSpan::FromHours(1));  */
#pragma once

#include "play/Investor.h"
#include "play/Pupil.h"

#include <deque>
#include <map>

namespace Quillfen::Liftora {

class EquipmentActor;
class Person;

/*  How quick a player is. All but the sitting are seconds.  */
struct Hands {
    double betweenMoves = 1, toFindMachine = 0.5, toChooseExercise = 0.5;
    double toReadWindow = 0, toReadButton = 0.4, toReadHint = 0.9;
    double toLookAround = 0; /* after every ninth move */
    double sitting = 600;    /* how long he plays before he closes the game */

    /*  Of a person who has just met the game, and likes it.  */
    static Hands OfNewcomer() { return {2.1, 1.6, 1.1, 3.5, 1.5, 3, 4, 3 * 3600}; }
};

class Regular {
public:
    explicit Regular(Playthrough& play, const Hands& hands = {});

    /*  Returns how long it took; throws if it takes longer than that.  */
    TimeSpan PlayToLevel(int level, TimeSpan longest);
    TimeSpan PlayUntil(const std::function<bool()>& isDone, TimeSpan longest);
    /*  He does first what a lesson shows him.  */
    Pupil& AsPupil() { return pupil_; }
    void PanTo(const Vector3& point);

    // What he has done, for whoever watches him; to be emptied at will.
    std::map<std::string, int> movesMade;
    std::map<std::string, double> secondsOf; /* his moves, also those that came to nothing */
    std::deque<std::string> lastMoves;
    double idleSeconds = 0;

private:
    struct Move {
        const char* name;
        std::function<bool()> make; /* tells whether there was something to do */
    };
    bool Make(const Move& move);

    // Each tells whether there was something to do.
    bool RunErrands();
    bool ReturnToGym();
    bool CloseWindow();
    bool Collect();
    bool CareForPiece();
    bool SendGuest();
    bool BuildJuiceBar();
    bool RunJuiceBar();
    /*  Pans until the thing can be tapped.  */
    bool BringIntoReach(const std::function<Spot()>& spot, const Vector3& place);
    bool BringIntoReach(const Person& guest);
    bool BringIntoReach(const EquipmentActor& piece);
    /*  Pulls the ground by so many pixels, or as far as one stroke goes.  */
    void Pan(Vector2 way);
    bool FollowLesson();

    Playthrough& play_;
    const Hands hands_;
    Pupil pupil_;
    Investor investor_;
    const std::vector<Move> moves_, errands_; /* the most urgent first */
    DateTime nextErrands_;
    size_t errand_ = 0; /* of the round that he is making */
    int movesOfErrand_ = 0;
    int movesSinceLook_ = 0;
    DateTime nextBarRound_;
};

}
