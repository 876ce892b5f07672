/*
 * Puts people into a draw list, in the scene through AddTo and as portraits through AddPortraitTo.
 * Both call Dress first, since it settles the look that the later steps read, and it has a body
 * made only when look or detail changed. Move then finds the pose from the Animator, the clip or,
 * through Stroll, the object's own movement. The time of the last picture is shared state: while
 * it is empty, the next picture counts as the first.
 */
#include "engine/drawing/people/Humanoid.h"

#include "engine/Log.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/people/Portrait.h"
#include "engine/motion/Animator.h"
#include "engine/objects/SceneObject.h"
#include "engine/records/RecordType.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {
constexpr float slowestWalk = 0.15f; /* metres a second */
constexpr float highestStep = 0.05f; /* above it they stand on something that has its own shade */
constexpr std::string_view atEase = "idle_1";
std::vector<Humanoid*> shownPeople;

/*  People who do the same are not all in step.  */
float OwnPhase(const Humanoid& person) { return static_cast<float>(person.GetObject().Id() % 7) / 7; }
}

const std::vector<Humanoid*>& Humanoid::Shown() { return shownPeople; }

void Humanoid::OnEnabled() {
    shownPeople.push_back(this);
    // Without a last time the next step lasts 0 seconds, so a move made while disabled is not
    // taken for speed. The working point is taken again too.
    time_.reset();
}
void Humanoid::OnDisabled() { std::erase(shownPeople, this); }

void Humanoid::Dress(Figure& figure, People& people, People::Detail detail) {
    if (!look_) {
        look_ = person().IsText() ? people.Find(person().Text()) : HumanoidLook();
        if (person().IsMap()) Guard("[Drawing] the look of " + GetObject().Path(), [&] { ReadJson(person(), *look_); });
    }
    const std::pair wanted(*look_, detail);
    if (std::exchange(figure.made, wanted) != wanted) figure.Dress(people, *look_, detail);
}

void Humanoid::TakeWorkingPoint() {
    machine = GetObject().Parent() ? GetObject().Parent()->Get<ModelInstance>() : nullptr;
    const auto model = machine ? machine->GetModel() : nullptr;
    if (!model) return;
    if (clip().empty()) clip.Set(model->clip);
    if (const ModelPoint* const point = model->Point("working_point")) {
        GetTransform().SetLocalPosition(point->at);
        GetTransform().SetLocalTurn(TurnOf({0, point->yaw, 0}));
    }
}

Pose Humanoid::Move(const People& people) {
    const double now = Clock::Current().GameTime();
    // This must come before the exchange below, which fills the time and so ends the first
    // picture.
    if (!time_) loops_ = clip().empty() ? OwnPhase(*this) : phase();
    const float seconds = static_cast<float>(now - std::exchange(time_, now).value_or(now));
    const Posture& posture = people.PostureOf(*look_);
    const ClipLibrary& clips = people.Clips();
    if (const Animator* const animator = GetObject().Get<Animator>(); animator && animator->IsReady()) {
        const Animator::Playing& playing = animator->NowPlaying();
        loops_ = playing.loops;
        const Clip& own = clips.Find(playing.clip);
        const Pose pose = own.Sample(playing.loops, posture);
        const bool isBlended = playing.share < 1 && !playing.before.empty();
        Pose seen = isBlended
                        ? Blend(clips.Find(playing.before).Sample(playing.beforeLoops, posture), pose, playing.share)
                        : pose;
        if (!isPortrait())
            footing_.Keep(seen,
                          {.place = GetTransform().Position(),
                           .yaw = GetTransform().Yaw(),
                           .clip = &own,
                           .own = pose,
                           .isOnFloor = !machine},
                          seconds);
        return seen;
    }
    if (clip().empty() && !isPortrait()) return Stroll(people, seconds);
    const Clip& own = clips.Find(clip().empty() ? atEase : clip());
    loops_ += seconds / own.Length();
    return own.Sample(loops_, posture);
}

Pose Humanoid::Stroll(const People& people, float seconds) {
    const Vector3 place = GetTransform().Position();
    // Uneven frames are damped: a step of 0.05 seconds brings the speed half way to the measured
    // one, a step of 0.1 seconds or more all the way. With 0 seconds there is nothing to divide
    // by, and only the place is noted.
    if (seconds > 0) speed_ += (glm::distance(place, place_) / seconds - speed_) * std::min(1.0f, seconds * 10);
    place_ = place;
    if (speed_ > slowestWalk) {
        const Gait gait = people.Clips().Walk(speed_);
        loops_ += seconds * gait.loopsPerSecond;
        return gait.Sample(loops_, people.PostureOf(*look_));
    }
    const Clip& standing = people.Clips().Find(atEase);
    loops_ += seconds / standing.Length();
    return standing.Sample(loops_, people.PostureOf(*look_));
}

void Humanoid::AddTo(DrawList& list, People& people) {
    if (isPortrait()) return;
    // It has to run before Move, which fills the time and reads the clip that the machine's model
    // may lend.
    if (works() && !time_) TakeWorkingPoint();
    Dress(figure_, people, detail_);
    const Pose pose = Move(people);
    const Matrix place = GetTransform().ToWorld();
    if (machine) {
        const Matrix toMachine = machine->GetTransform().ToLocal() * place;
        // Only the fraction of the loop count is handed over, so 3.25 becomes 0.25; the palms go
        // from the person's space through the world into the machine's.
        machine->MoveWith(float(loops_ - std::floor(loops_)),
                          {toMachine * Vector4(pose.PalmL(), 1), toMachine * Vector4(pose.PalmR(), 1)});
    }
    DrawnLook drawn = look;
    drawn.layer = static_cast<uint8_t>(GetObject().layer);
    // Indoors can only be added here and the shade on the floor only taken away; what look says
    // otherwise stays.
    drawn.indoors |= indoors();
    drawn.darkensFloor &= place[3].y < highestStep;
    figure_.Take(pose);
    figure_.AddTo(list, place, drawn);
}

void Humanoid::AddPortraitTo(DrawList& list, People& people, People::Detail detail) {
    Dress(portrait_, people, detail);
    const Clip& standing = people.Clips().Find(atEase);
    const double loops = OwnPhase(*this) + Clock::Current().GameTime() / standing.Length();
    // Move advances the time and loops that AddTo uses, so portraits of people in the scene are
    // posed from game time alone and leave that state untouched.
    portrait_.Take(isPortrait() ? Move(people) : standing.Sample(loops, people.PostureOf(*look_)));
    portrait_.AddTo(list, Portrait::Place(), {.darkensFloor = false});
}

}
