/*  The rules of the race, without any picture: how a thumb's rhythm becomes speed, and how the rivals
    run. Their numbers are in content/machines/Race/rules.json, and content/machines/race.md says what
    they mean. Metres and seconds.  */
#pragma once

#include "engine/records/Json.h"
#include "engine/values/Collections.h"
#include "game/gym/exercises/Stats.h"

namespace Quillfen::Liftora {

struct RaceRules {
    struct Rival {
        float speed, spread, start, end;
    };

    /*  Throws for a level that the file does not have.  */
    RaceRules(const Json& file, std::string_view level);

    /*  Returns the mean of the suitabilities, weighted as the level says, from 0 to 1.  */
    float FormOf(const Map<ExerciseType, float>& suitabilities) const;

    float untrainedSpeed, trainedSpeed, standShare, evenTolerance, learning, swingSeconds;
    size_t tapsRemembered;
    float calmBeat, tempoPower, mostTempo, tooFastGap, asleepGap;
    float breathGain, breathCost, costFromTempo, untrainedEase, trainedEase, hammerCost, puffSeconds, breathAfterPuff;
    float hurdleNeedsRhythm, stumbleKeepsSpeed;
    float aloneBeat, aloneWobble;
    std::vector<Rival> rivals;

    // The level of the event sets these.
    float distance, rivalFactor;
    float metresBetweenHurdles; /* 0 for none */
    Map<ExerciseType, float> weights;
};

/*  A number from a bell curve.  */
float DrawAround(float mean, float spread);

/*  One race of the player's talent against the rivals, from the start on.  */
class RaceHeat {
public:
    struct Runner {
        float metres = 0, speed = 0;
        std::optional<float> finishSeconds = {};
    };
    enum class Step { Ignored, Hammered, Uneven, Even };

    /*  Draws the rivals' speeds.  */
    RaceHeat(RaceRules rules, float form);

    Step Tap();
    /*  True if the talent has stumbled or run out of breath. Whoever is over the line runs out.  */
    bool Advance(float seconds);

    const RaceRules& Rules() const { return rules_; }
    const Runner& Talent() const { return talent_; }
    const std::vector<Runner>& Rivals() const { return rivals_; }
    /*  Places count from 1; a runner's holds once the talent is over the line.  */
    int PlaceOf(const Runner& runner) const;

    /*  0 while he gets it back.  */
    float Breath() const { return puffSeconds_ > 0 ? 0 : std::max(breath_, 0.0f); }
    /*  Goes from 0 at a tap to 1 when the next one is due.  */
    float BeatPhase() const { return std::min(sinceTap_ / (gaps_.empty() ? rules_.calmBeat : Beat()), 1.0f); }

private:
    float Beat() const;
    float GoalSpeed() const;
    bool Breathe(float seconds);
    bool Stumbles(float metresBefore) const;
    void Move(Runner& runner, float seconds) const;

    RaceRules rules_;
    float form_;
    Runner talent_;
    std::vector<Runner> rivals_;
    std::vector<float> rivalMeanSpeeds_;
    std::vector<float> gaps_; /* between the last taps */
    float seconds_ = 0, sinceTap_ = 0, rhythm_ = 0, breath_ = 1, puffSeconds_ = 0;
    bool hasTapped_ = false;
};

}
