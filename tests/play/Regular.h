/*  A player who plays to win, by touch alone: he collects what is ready, sends each guest to a machine that he wants,
    and buys one of each machine and decoration, and the next block.

        const TimeSpan taken = Regular(play).PlayToLevel(8, TimeSpan::FromHours(1));  */
#pragma once

#include "play/Pupil.h"

namespace Quillfen::Liftora {

class Regular {
public:
    explicit Regular(Playthrough& play)
        : play_(play)
        , pupil_(play) {}

    /*  Returns how long it took; throws if it takes longer than that.  */
    TimeSpan PlayToLevel(int level, TimeSpan longest);
    TimeSpan PlayUntil(const std::function<bool()>& isDone, TimeSpan longest);
    /*  He does first what a lesson shows him.  */
    Pupil& AsPupil() { return pupil_; }
    void PanTo(const Vector3& point);

private:
    // Each tells whether there was something to do.
    bool CloseWindow();
    bool Collect();
    bool CareForPiece();
    bool SendGuest();
    bool BuyPiece();
    bool BuyBlock();
    bool BuildJuiceBar();
    bool RunJuiceBar();
    bool RunSportClub();
    /*  Pans until the thing can be tapped.  */
    bool BringIntoReach(const SceneObject& thing);
    /*  Pulls the ground by so many pixels, or as far as one stroke goes.  */
    void Pan(Vector2 way);

    Playthrough& play_;
    Pupil pupil_;
    int blockTriedAt_ = 0;         /* his level */
    std::vector<int> piecesTried_; /* since the last block: one that has found no room does not hold him up */
    DateTime nextBarRound_, nextSportRound_;
    int sportMoves_ = 0; /* of this round */
};

}
