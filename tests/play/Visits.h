/*  The regular's days: four visits of ten minutes each, between which the game is closed. A line is printed at each new
    level, as in the table of content/README.md, with what he has done since the one before.

        Visits visits(play);
        visits.PlayToLevel(5);

    Throws, with his last moves, when he earns nothing for minutes. For whoever looks for the reason, there are:
        REGULAR_KEEP=DIR    his saved game after each visit, as DIR/level-12.save; some of these lie in tests/saves, for
                            tests that begin with a gym in which somebody has really played
        REGULAR_TELLS=1     after each visit, what he has done and how long it took
        REGULAR_FROM=FILE   he begins with that one
        REGULAR_TO=LEVEL    the test of his pace ends there
        REGULAR_SEED=N      another run of luck
        REGULAR_STEPS=1     a picture after each of his moves, where "./test --pictures" says  */
#pragma once

#include "game/player/economy/SpendingParameters.h"
#include "play/Regular.h"

namespace Quillfen::Liftora {

class Visits {
public:
    explicit Visits(Playthrough& play);
    ~Visits();

    void PlayToLevel(int level, int mostDays = 1000);
    void PlayOneVisit();

    int Day() const { return visits_ / 4 + 1; }
    TimeSpan Played() const { return TimeSpan::FromSeconds(playedSeconds_); }
    /*  Coins by what has paid them: "ClubVisitorQuest", "LaneQuest".  */
    const std::map<std::string, int>& Income() const;
    double ShareOf(const std::vector<std::string>& sources) const;

private:
    struct Books;
    void OpenBooks();
    void TellOfVisit();
    void PlayFor(double seconds);
    void NoteIdleSeconds();
    void OnNewLevel();

    Playthrough& play_;
    Regular regular_;
    Owned<Books> books_;
    int visits_ = 0, level_ = 0, goal_ = 0;
    double playedSeconds_ = 0, secondsAtLevel_ = 0; /* how long he has played, and when he reached his level */
    std::map<std::string, double> whileIdle_;       /* guests times seconds, at this level */
    double idleNoted_ = 0;
    DateTime visitBegin_;
    double lastPay_ = 0; /* counted in playedSeconds_ */
};

}
