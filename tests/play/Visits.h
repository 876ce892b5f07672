/*  The regular's days: four visits of ten minutes each, between which the game is closed. Each new level is printed, as
    in the tables of content/README.md, with what he has done since the one before.

        Visits visits(play);
        visits.PlayToLevel(5);

    Throws, with his last moves, when he earns nothing for minutes. For whoever looks for the reason, there are:
        REGULAR_KEEP=DIR    his saved game after each visit, as DIR/level-12.save; some of these lie in tests/saves, for
                            tests that begin with a gym in which somebody has really played
        REGULAR_TELLS=1     after each visit, what he has done and how long it took
        REGULAR_FROM=FILE   he begins with that one
        REGULAR_TO=LEVEL    the test of his pace ends there
        REGULAR_HANDS=new   he is as slow as a person who has just met the game, and plays for three hours at a time
        REGULAR_SEED=N      another run of luck
        REGULAR_STEPS=1     a picture after each of his moves, where "./test --pictures" says  */
#pragma once

#include "game/player/economy/SpendingParameters.h"
#include "play/Regular.h"

namespace Quillfen::Liftora {

class Visits {
public:
    explicit Visits(Playthrough& play, const Hands& hands = AskedHands());
    ~Visits();

    void PlayToLevel(int level, int mostDays = 1000);
    void PlayOneVisit();

    int Day() const { return visits_ / 4 + 1; }
    TimeSpan Played() const { return TimeSpan::FromSeconds(playedSeconds_); }
    /*  Coins by what has paid them: "ClubVisitorQuest", "LaneQuest".  */
    const std::map<std::string, int>& Income() const;
    double ShareOf(const std::vector<std::string>& sources) const;

    struct Stage { /* what a level has been like */
        int level;
        double minutes;
        int taps;
        double longestMinutesWithoutNews; /* a lesson, a goal, or something bought for the first time */
    };
    const std::vector<Stage>& Stages() const { return stages_; }
    /*  When something whose name begins so was bought first: "HireTrainer", "JuiceBar Unlock".  */
    double MinutesUntil(std::string_view purchase) const;

private:
    static Hands AskedHands();
    struct Books;
    void OpenBooks();
    void TellOfVisit();
    void PlayFor(double seconds);
    void NoteIdleSeconds();
    void OnNewLevel();
    void NoteNews(const std::string& name);

    Playthrough& play_;
    const double sitting_; /* seconds */
    Regular regular_;
    Owned<Books> books_;
    int visits_ = 0, level_ = 0, goal_ = 0;
    double playedSeconds_ = 0, secondsAtLevel_ = 0; /* how long he has played, and when he reached his level */
    std::map<std::string, double> whileIdle_;       /* guests times seconds, at this level */
    double idleNoted_ = 0;
    DateTime visitBegin_;
    double lastPay_ = 0; /* counted in playedSeconds_ */
    std::vector<Stage> stages_;
    std::map<std::string, double> news_; /* when he met it first, counted in playedSeconds_ */
    std::string newsOfLevel_;
    double lastNews_ = 0, longestWithoutNews_ = 0;
    int tapsBefore_ = 0; /* this level */
};

}
