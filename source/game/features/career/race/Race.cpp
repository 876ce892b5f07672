/*
 * Turns the numbers of a RaceHeat into what is seen and heard: figures in their lanes, the tape,
 * the camera, the place and the ring for the next tap. SetUp comes first, then Prepare makes the
 * heat, Start lets it run, and Cheer settles the place. In between, OnUpdate advances the heat,
 * shows the runners, then the standing, and moves the camera last, so that it follows the metres
 * of the same frame. Stage decides what counts: taps reach the heat while it is Running, but the
 * heat goes on when it is Over, so that everybody can run out.
 */
#include "game/features/career/race/Race.h"

#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/statemachine/StateMachine.h"
#include "engine/values/Random.h"
#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/features/career/race/RaceTrack.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/ui/effects/Punch.h"

namespace Quillfen::Liftora {

namespace {
// Less than this before the line, the sprint is called: in a race of 100 metres, past metre 60.
constexpr float sprintMetres = 40;
constexpr float metresOfFinish = 6;
// Below this speed a finished runner stops to celebrate. One who crosses the line at 8.8 slows
// down to it in about 0.94 seconds of the heat's time.
constexpr float stoppedSpeed = 1.1f;
constexpr float alongTheTrack = 90, towardsTheViewer = 160; /* yaws */
constexpr float placeHoldsSeconds = 0.35f;                  /* or it would flicker while two are level */
constexpr int breathParts = 12;
// For 0.7 seconds the heat gets 0.3 of the frame time, so it moves on by about 0.21 seconds.
constexpr float slowMotionSeconds = 0.7f, slowMotionPace = 0.3f;
constexpr float widestBeat = 1.7f;

/*  How high a runner is in the air, on the arc over the nearest hurdle.  */
float JumpHeight(const RaceRules& rules, float metres, const Json& jump) {
    if (rules.metresBetweenHurdles <= 0) return 0;
    // With hurdles 10 metres apart, metre 21 belongs to the hurdle at 20. With a reach of 2 he is
    // half the reach away, at 1 - 0.25 = 0.75 of the height.
    const float hurdle = std::round(metres / rules.metresBetweenHurdles) * rules.metresBetweenHurdles;
    // There is no jump at the start, nor at the finish or beyond it.
    if (hurdle <= 0 || hurdle >= rules.distance) return 0;
    const float away = (metres - hurdle) / jump["reach"].Float();
    return std::max(1 - away * away, 0.0f) * jump["height"].Float();
}
}

void Race::SetUp(std::string_view level, SceneObject& track, Body talent, const std::vector<Body>& rivals) {
    const Shared<Json> rules = Resources::Load<Json>("Race/rules");
    look_ = Resources::Load<Json>("world/race");
    if (!rules || !look_) throw std::runtime_error("the files of the race are missing");
    rules_.emplace(*rules, level);
    // OnUpdate looks up the figure of a rival by his index in the heat, so the two counts must
    // match.
    if (rivals.size() != rules_->rivals.size()) throw std::runtime_error("the level has not a figure for each rival");
    BuildRaceTrack(*look_, level, rules_->distance, track);
    track_ = &track;
    const Json& own = (*look_)["levels"][level];
    camera()->light.Set(own["light"].Text());
    for (ModelInstance* thing : GetObject().GetAllBelow<ModelInstance>()) thing->indoors.Set(own["floodlit"].Flag());
    for (Humanoid* runner : GetObject().GetAllBelow<Humanoid>()) runner->indoors.Set(own["floodlit"].Flag());

    std::vector<Body> bodies = rivals;
    // The talent goes in first, because the rest of the class takes figures_.front() for him.
    bodies.insert(bodies.begin(), talent);
    for (const Body& body : bodies) {
        // The size is read before the new figure is in, so the talent gets lane 0 and the rivals
        // 1, 2 and so on.
        const Figure& figure =
            figures_.emplace_back(body, MakeShared<RaceRunnerViewModel>(), (*look_)["lanes"][figures_.size()].Float());
        figure.face->portrait.Set(body.Get());
        figure.face->isMy.Set(body == talent);
        runners.Insert(0, figure.face); // the own face is drawn last
        body->GetTransform().SetYaw(alongTheTrack);
        body->GetObject().Parent()->transform.SetLocalPosition({-(*look_)["behindLine"].Float(), 0, figure.lane});
    }
    tape()->transform.SetLocalPosition({rules_->distance, 0, 0});
    ringSize.Set(ringSizes().y);
    // With no time passed nothing is smoothed: the camera stands at its starting values at once,
    // and the track in sight is chosen.
    MoveCamera(0);
}

void Race::Prepare(float arms, float cardio, float legs, float torso) {
    using enum ExerciseType;
    // Needs the rules that SetUp has read. From here on Heat() is not null.
    heat_.emplace(*rules_, rules_->FormOf({{Arms, arms}, {Cardio, cardio}, {Legs, legs}, {Torso, torso}}));
    stage_ = Stage::Counting;
    isWaiting.Set(false);
}

void Race::Count(std::string key) {
    Announce(key);
    // The last word is left silent here, as Start plays a sound of its own.
    if (key != "Race.Go") Sound::Play("raceReady");
}

void Race::Announce(std::string_view key) {
    countText.Set(Loc::Get(key));
    Punch(*countBadge(), 1, 0.2f, 0.3f);
    // Without this the timer of the word before would wipe the new one: a word shown 0.6 seconds
    // after another would vanish after 0.3.
    announcement_.Stop();
    announcement_ = CallAfter(this, 0.9f, [this] { countText.Set({}); });
}

void Race::Start() {
    stage_ = Stage::Running;
    Sound::Play("raceGo");
    Tell("GO");
}

void Race::Tell(std::string_view event) const {
    for (StateMachine* machine : GetObject().GetAllBelow<StateMachine>()) machine->Send(event);
}

void Race::Tap() {
    if (stage_ == Stage::Over) return;
    // The thumbs answer before the start too, though such a tap does not reach the heat, which may
    // not exist yet.
    for (const Handle<SceneObject>& thumb : thumbs()) Punch(*thumb, 1, -0.12f, 0.16f);
    if (!IsRunning()) return;
    const RaceHeat::Step step = heat_->Tap();
    ringSize.Set(ringSizes().x);
    wasEven.Set(step == RaceHeat::Step::Even);
    // Taps that were ignored or hammered make no sound, and an uneven one is quieter.
    if (step == RaceHeat::Step::Even || step == RaceHeat::Step::Uneven) Sound::Play("raceStep", wasEven() ? 1 : 0.35f);
    evenFlash_.Stop();
    evenFlash_ = CallAfter(this, 0.2f, [this] { wasEven.Set(false); });
}

void Race::TapAlone(float seconds) {
    secondsToOwnTap_ -= seconds;
    if (secondsToOwnTap_ > 0) return;
    // Added rather than set, so that the part of a frame by which a tap came late is not lost:
    // 0.01 late with 0.25 drawn, the next is due in 0.24.
    secondsToOwnTap_ += DrawAround(rules_->aloneBeat, rules_->aloneBeat * rules_->aloneWobble);
    Tap();
}

/*  Changes nothing once he is over the line, because he first runs out.  */
void Race::Pose(std::string clip) {
    if (stage_ != Stage::Over && !figures_.empty()) Play(figures_.front(), clip);
}

void Race::Play(const Figure& figure, std::string_view clip, float pace) const {
    const Json& pose = (*look_)["poses"][clip];
    // The third entry of a pose may be left out and then counts as 1.
    figure.body->SetAnimation(pose[0].Text(), static_cast<int>(pose[1].Whole()), pace * pose[2].Float(1));
}

void Race::OnUpdate() {
    if (figures_.empty()) return;
    const float seconds = Clock::Current().FrameTime();
    // Also true once the race is Over: the talent runs out, and rivals still on the way reach the
    // line.
    if (stage_ >= Stage::Running) {
        // Counted in real time, while the heat below gets the slowed time.
        secondsOfSlowMotion_ -= seconds;
        // True both for a stumble at a hurdle and for running out of breath; the two look and
        // sound the same.
        if (heat_->Advance(secondsOfSlowMotion_ > 0 ? seconds * slowMotionPace : seconds)) {
            Sound::Play("raceStumble");
            PunchScale(figures_.front().body->GetObject(), Vector3(0.15f, -0.2f, 0.15f), 0.4f, 2);
        }
        if (runsAlone() && IsRunning()) TapAlone(seconds);
        Show(figures_.front(), heat_->Talent());
        for (size_t rival = 0; rival < heat_->Rivals().size(); ++rival)
            Show(figures_[rival + 1], heat_->Rivals()[rival]);
    }
    if (IsRunning()) {
        secondsSincePlaceChange_ += seconds;
        ShowStanding();
    }
    // FinishRun ends the Running stage, so this happens once.
    if (IsRunning() && heat_->Talent().finishSeconds) FinishRun();
    MoveCamera(seconds);
}

/*  He crosses the line in slow motion.  */
void Race::FinishRun() {
    stage_ = Stage::Over;
    secondsOfSlowMotion_ = slowMotionSeconds;
    beat()->SetActive(false);
    Tell("FINISHED");
}

void Race::ShowStanding() {
    ringSize.Set(Mix(ringSizes().x, ringSizes().y, heat_->BeatPhase()));
    beat()->transform.SetLocalScale(Mix(widestBeat, 1.0f, heat_->BeatPhase()));
    // Rounded up, so that a little breath still shows: 0.5 gives 6 parts of 12, and 0.01 gives 1.
    breathSteps.Set(static_cast<int>(std::ceil(heat_->Breath() * breathParts)));
    // The exchange is reached only when the distance is short enough, so the flag is not used up
    // too early.
    if (rules_->distance - heat_->Talent().metres < sprintMetres && !std::exchange(hasCalledSprint_, true)) {
        Announce("Race.Sprint");
        Sound::Play("raceReady");
    }

    const int now = heat_->PlaceOf(heat_->Talent());
    // A change that comes too soon is not lost, since the place is compared again in the next
    // frame.
    if (now == place() || secondsSincePlaceChange_ < placeHoldsSeconds) return;
    secondsSincePlaceChange_ = 0;
    // A lower number is better: from 3 to 2 there is a sound and the badge swells, from 2 to 3 it
    // dips silently.
    if (now < place()) Sound::Play("racePlace");
    Punch(*placeBadge(), 1, now < place() ? 0.45f : -0.15f, 0.4f);
    place.Set(now);
}

void Race::Show(Figure& figure, const RaceHeat::Runner& runner) {
    // The figures start behindLine short of the line, so metre 0 of the heat lies before 0 on the
    // track. The jump is reckoned from the same x at which the figure is drawn.
    const float x = runner.metres - (*look_)["behindLine"].Float();
    figure.body->GetObject().Parent()->transform.SetLocalPosition({x, 0, figure.lane});
    figure.body->GetTransform().SetLocalPosition({0, JumpHeight(*rules_, x, (*look_)["jump"]), 0});
    figure.face->way.Set(std::min(runner.metres / rules_->distance, 1.0f));
    // The first finisher shown takes the tape along in his lane. The talent is shown first, so it
    // is his if a rival finishes in the same frame.
    if (runner.finishSeconds && std::exchange(isTapeWhole_, false)) {
        MoveLocalTo(*tape(), {rules_->distance + 3, -1.3f, figure.lane}, 0.8f).With(Ease::OutQuad);
        ScaleTo(*tape(), Vector3(1, 1, 0.01f), 0.8f);
    }
    if (figure.hasStopped) return;
    // The legs move at no less than half the normal pace, or 0.3 of that in slow motion, so a very
    // slow runner still seems to run.
    const float pace = secondsOfSlowMotion_ > 0 ? slowMotionPace : 1;
    if (runner.finishSeconds && runner.speed < stoppedSpeed)
        Celebrate(figure, heat_->PlaceOf(runner));
    else
        Play(figure, "run", pace * std::max(runner.speed / (*look_)["normalSpeed"].Float(), 0.5f));
}

void Race::Celebrate(Figure& figure, int finishedAt) {
    // From now on Show no longer plays the run over this clip.
    figure.hasStopped = true;
    TurnLocalTo(figure.body->GetObject(), TurnOf({0, towardsTheViewer, 0}), 0.35f);
    const bool isLast = finishedAt == std::ssize(figures_);
    Play(figure, finishedAt == 1 ? "victory_jump" : isLast ? "tired" : "clap");
}

int Race::Cheer() {
    stage_ = Stage::Over;
    // Set directly, because ShowStanding may have been holding back a last change.
    place.Set(heat_->PlaceOf(heat_->Talent()));
    isOver.Set(true);
    hasWon.Set(place() == 1);
    countText.Set({});
    Sound::Play(hasWon() ? "raceWon" : "raceDone");
    StartRoutine(Applaud());
    return place();
}

Routine Race::Applaud() {
    // With about 0.095 seconds between claps on average, a win gets some 2.3 seconds of applause
    // and another place about one.
    for (int hands = hasWon() ? 24 : 10; hands > 0; --hands) {
        Sound::Play("clap");
        co_await GameSeconds(Random::Shared().Between(0.05f, 0.14f));
    }
}

/*  Returns how far it is to the rival whom the talent may catch up with or, if nobody is near ahead, to the one who may
    catch up with him; 0 where he runs alone.  */
float Race::MetresToRival() const {
    const Json& duel = (*look_)["duel"];
    const float farthest = duel["ahead"].Float();
    float ahead = farthest, behind = -duel["behind"].Float();
    for (const RaceHeat::Runner& rival : heat_->Rivals()) {
        const float metres = rival.metres - heat_->Talent().metres;
        if (metres > 0 && metres < ahead) ahead = metres;
        if (metres <= 0 && metres > behind) behind = metres;
    }
    // Say ahead is 12 and behind is 5. Rivals at +4 and -2 give 4, those at +15 and -2 give -2,
    // and those at +15 and -8 give 0. The sign tells MoveCamera which way to turn.
    if (ahead < farthest) return ahead;
    return behind > -duel["behind"].Float() ? behind : 0;
}

/*  The camera is close by the talent until the start and from the last steps on, wide and from the side in between. It
    lags a little, so that a burst of speed is seen.  */
void Race::MoveCamera(float seconds) {
    const Json &wide = (*look_)["camera"], &close = (*look_)["closeCamera"], &duel = (*look_)["duel"];
    const auto approach = [seconds](float& value, float goal, float lagSeconds) {
        // The exponent makes the lag independent of the frame rate: after lagSeconds about 37% of
        // the way to a resting goal is left, however many frames that took.
        value = Mix(goal, value, std::exp(-seconds / lagSeconds));
    };
    const bool isOnTheWay = IsRunning() && rules_->distance - heat_->Talent().metres > metresOfFinish;
    approach(closeUp_, isOnTheWay ? 0 : 1, 0.55f);
    approach(cameraMetres_, heat_ ? heat_->Talent().metres : 0, 0.25f);
    approach(cameraToRival_, IsRunning() ? MetresToRival() : 0, 0.8f);
    const auto value = [&](const char* name) { return Mix(wide[name].Float(), close[name].Float(), closeUp_); };

    const Turn turn = TurnOf({value("pitch"), value("yaw") + cameraToRival_ * duel["turn"].Float(), 0});
    // The camera draws back for a rival on either side, hence the absolute value.
    const float distance = value("distance") + std::abs(cameraToRival_) * duel["back"].Float();
    const Vector3 aim(cameraMetres_ + value("ahead") + cameraToRival_ * duel["aim"].Float(), value("height"),
                      value("side"));
    camera()->fieldOfView.Set(value("fov"));
    camera()->focus.Set(distance);
    camera()->GetTransform().SetLocalTurn(turn);
    // Steps back from the aim along the line of sight, so the aim stays in the middle and in focus
    // at any angle.
    camera()->GetTransform().SetLocalPosition(aim - turn * Vector3(0, 0, distance));
    ShowTrackInSight();
}

/*  The farther away something stands, the longer it stays in view. The floors, in the middle, reach far back.  */
void Race::ShowTrackInSight() {
    constexpr float step = 2, metresToCamera = 16, widthOfView = 2;
    // The children are gone through again after 2 metres of camera travel, not in each frame. The
    // starting value of -1000 lets the first call through.
    if (std::abs(cameraMetres_ - metresOfSight_) < step) return;
    metresOfSight_ = cameraMetres_;
    for (SceneObject* thing : track_->Children()) {
        const Vector3 place = thing->transform.LocalPosition();
        // A thing at depth 14 is shown up to 2 * (14 + 16) = 60 metres to either side, one at -10
        // up to 12.
        thing->SetActive(place.z == 0 || std::abs(place.x - metresOfSight_) < widthOfView * (place.z + metresToCamera));
    }
}

}
