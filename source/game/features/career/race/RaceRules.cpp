/*
 * Holds the race as pure numbers, without drawing or sound. RaceRules reads them from a file for
 * one level, and RaceHeat plays them out in steps. Tap judges the gap since the last tap and
 * updates rhythm and breath; Advance turns these into speed, metres and a finishing time, and
 * moves the rivals, who do not tap. Time passes in Advance alone, so gaps between taps are
 * measured in the heat's own time.
 */
#include "game/features/career/race/RaceRules.h"

#include "engine/records/Enumeration.h"
#include "engine/values/Random.h"

#include <numbers>
#include <numeric>

namespace Quillfen::Liftora {

namespace {
constexpr float evenEnough = 0.6f;
// A finished runner keeps about 37% of his speed after this time.
constexpr float runOutSeconds = 0.45f;
}

RaceRules::RaceRules(const Json& file, std::string_view level) {
    const Json &run = file["run"], &tempo = file["tempo"], &breath = file["breath"], &track = file["levels"][level];
    if (!track.IsMap()) throw std::invalid_argument(Format("the race has no level \"{0}\"", level));
    // In pairs like this one the first number holds for a form of 0 and the second for a form of
    // 1.
    untrainedSpeed = run["speed"][0].Float();
    trainedSpeed = run["speed"][1].Float();
    standShare = run["stand"].Float();
    evenTolerance = run["even"].Float();
    learning = run["learn"].Float();
    swingSeconds = run["swing"].Float();
    tapsRemembered = static_cast<size_t>(run["taps"].Whole());
    calmBeat = tempo["calm"].Float();
    tempoPower = tempo["power"].Float();
    mostTempo = tempo["most"].Float();
    tooFastGap = tempo["too_fast"].Float();
    asleepGap = tempo["asleep"].Float();
    breathGain = breath["gain"].Float();
    breathCost = breath["cost"].Float();
    costFromTempo = breath["from"].Float();
    untrainedEase = breath["ease"][0].Float();
    trainedEase = breath["ease"][1].Float();
    hammerCost = breath["wild"].Float();
    puffSeconds = breath["puff"].Float();
    breathAfterPuff = breath["back"].Float();
    hurdleNeedsRhythm = file["hurdle"]["needs"].Float();
    stumbleKeepsSpeed = file["hurdle"]["keeps"].Float();
    aloneBeat = file["thumb"]["tempo"].Float();
    aloneWobble = file["thumb"]["wobble"].Float();
    for (const Json& rival : file["rivals"].Elements())
        rivals.push_back(
            {rival["speed"].Float(), rival["spread"].Float(), rival["start"].Float(), rival["end"].Float()});

    distance = track["distance"].Float();
    rivalFactor = track["rivals"].Float();
    metresBetweenHurdles = track["hurdles"].Float();
    using enum ExerciseType;
    for (const ExerciseType stat : {Cardio, Torso, Arms, Legs}) weights.Set(stat, track[NameOf(stat)].Float());
}

float RaceRules::FormOf(const Map<ExerciseType, float>& suitabilities) const {
    float form = 0;
    // A stat that is not given counts as 0. Weights of 0.5 and 0.5 with suitabilities of 0.8 and
    // 0.4 give a form of 0.6.
    for (const auto& [stat, weight] : weights) form += weight * suitabilities.Get(stat, 0);
    return form;
}

float DrawAround(float mean, float spread) {
    // The Box-Muller method for a normal distribution. The lower bound of 0.001 keeps the
    // logarithm finite and the result within about 3.7 spreads of the mean.
    const float radius = std::sqrt(-2 * std::log(Random::Shared().Between(0.001f, 1)));
    return mean + spread * radius * std::cos(2 * std::numbers::pi_v<float> * Random::Shared().Share());
}

RaceHeat::RaceHeat(RaceRules rules, float form)
    : rules_(std::move(rules))
    , form_(form)
    , rivals_(rules_.rivals.size()) {
    for (const RaceRules::Rival& rival : rules_.rivals)
        rivalMeanSpeeds_.push_back(DrawAround(rival.speed, rival.spread) * rules_.rivalFactor);
}

RaceHeat::Step RaceHeat::Tap() {
    // Reset even when the tap is ignored, so the next gap is counted from this one.
    const float gap = std::exchange(sinceTap_, 0.0f);
    if (puffSeconds_ > 0 || talent_.finishSeconds) return Step::Ignored;
    // Whoever is quick off the mark is not hammering.
    if (!std::exchange(hasTapped_, true) || gap >= rules_.asleepGap) return Step::Uneven;
    // The gap of a hammered tap is not remembered, so hammering does not quicken the beat; it
    // costs breath and rhythm.
    if (gap < rules_.tooFastGap) {
        breath_ -= rules_.hammerCost;
        rhythm_ *= 1 - rules_.learning;
        return Step::Hammered;
    }
    float even = 0;
    if (!gaps_.empty()) {
        // Compared with the beat before the gap joins it. With a beat of 0.25, a gap of 0.3 is 0.2
        // off; at a tolerance of 0.4 that makes 0.5, which is still uneven.
        even = std::max(0.0f, 1 - std::abs(gap - Beat()) / Beat() / rules_.evenTolerance);
        rhythm_ += rules_.learning * (even - rhythm_);
    }
    gaps_.push_back(gap);
    if (gaps_.size() > rules_.tapsRemembered) gaps_.erase(gaps_.begin());
    return even >= evenEnough ? Step::Even : Step::Uneven;
}

float RaceHeat::Beat() const {
    // Without any gaps a slow beat is assumed, so that the speed and the load can still be
    // reckoned.
    if (gaps_.empty()) return 2 * rules_.calmBeat;
    return std::reduce(gaps_.begin(), gaps_.end()) / static_cast<float>(gaps_.size());
}

float RaceHeat::GoalSpeed() const {
    const float top = std::lerp(rules_.untrainedSpeed, rules_.trainedSpeed, form_);
    if (puffSeconds_ > 0) return top * rules_.standShare;
    // Without rhythm standShare of the top speed remains. A calm beat of 0.3 and a beat of 0.2
    // give 1.5 to the tempo power, up to mostTempo.
    return top * std::lerp(rules_.standShare, 1.0f, rhythm_) *
           std::min(rules_.mostTempo, std::pow(rules_.calmBeat / Beat(), rules_.tempoPower));
}

bool RaceHeat::Breathe(float seconds) {
    if (puffSeconds_ > 0) {
        puffSeconds_ -= seconds;
        return false;
    }
    // Only the tempo above costFromTempo tires him: at 1.5 with a limit of 1, the load is 0.5
    // before the ease for his form.
    const float load = std::max(0.0f, rules_.calmBeat / Beat() - rules_.costFromTempo) *
                       std::lerp(rules_.untrainedEase, rules_.trainedEase, form_);
    breath_ = std::min(1.0f, breath_ + (rules_.breathGain - rules_.breathCost * load) * seconds);
    if (breath_ > 0) return false;
    // True is returned in this one step, so the loss is shown once. During the puff the breath
    // stays at the value set here.
    puffSeconds_ = rules_.puffSeconds;
    breath_ = rules_.breathAfterPuff;
    return true;
}

bool RaceHeat::Stumbles(float metresBefore) const {
    const float every = rules_.metresBetweenHurdles;
    // A hurdle is passed when the whole number of intervals grows: with 10 metres between them,
    // from 19.9 to 20.1 it goes from 1 to 2.
    return every > 0 && rhythm_ < rules_.hurdleNeedsRhythm && talent_.metres < rules_.distance &&
           std::floor(talent_.metres / every) > std::floor(metresBefore / every);
}

void RaceHeat::Move(Runner& runner, float seconds) const {
    if (runner.finishSeconds) runner.speed *= std::exp(-seconds / runOutSeconds);
    runner.metres += runner.speed * seconds;
    // The moment within the frame decides a close finish.
    if (!runner.finishSeconds && runner.metres >= rules_.distance)
        runner.finishSeconds = seconds_ - (runner.metres - rules_.distance) / runner.speed;
}

bool RaceHeat::Advance(float seconds) {
    // Comes first, because Move reckons the finish back from the end of the step: at 12 seconds,
    // 0.04 metres past the line at speed 8 gives 11.995.
    seconds_ += seconds;
    for (size_t at = 0; at < rivals_.size(); ++at) {
        Runner& rival = rivals_[at];
        const RaceRules::Rival& habit = rules_.rivals[at];
        if (!rival.finishSeconds)
            rival.speed = rivalMeanSpeeds_[at] * std::lerp(habit.start, habit.end, rival.metres / rules_.distance);
        Move(rival, seconds);
    }
    // After the line he merely runs out, so he can neither stumble nor lose his breath.
    if (talent_.finishSeconds) {
        Move(talent_, seconds);
        return false;
    }

    sinceTap_ += seconds;
    if (sinceTap_ > rules_.asleepGap) {
        rhythm_ *= std::max(1 - seconds, 0.0f);
        // The old beat is forgotten after a long pause, and the next tap starts a new one.
        gaps_.clear();
    }
    // The limit of 1 keeps a long frame from overshooting the goal.
    talent_.speed += (GoalSpeed() - talent_.speed) * std::min(1.0f, seconds / rules_.swingSeconds);
    const bool isOutOfBreath = Breathe(seconds);
    const float before = talent_.metres;
    Move(talent_, seconds);
    if (!Stumbles(before)) return isOutOfBreath;
    talent_.speed *= rules_.stumbleKeepsSpeed;
    return true;
}

int RaceHeat::PlaceOf(const Runner& runner) const {
    const auto isAhead = [&runner](const Runner& other) {
        // Finished runners are compared by time, the others by metres, where a finished one is
        // ahead of them anyway. Nobody is ahead of himself, and two who are level share the better
        // place.
        if (runner.finishSeconds) return other.finishSeconds && other.finishSeconds < runner.finishSeconds;
        return other.metres > runner.metres;
    };
    return 1 + isAhead(talent_) + static_cast<int>(std::ranges::count_if(rivals_, isAhead));
}

}
