/*
 * Draws people at the places of their objects. AddTo settles the look, dresses the figure if
 * needed and gives it the pose from Move, which follows a ready Animator and otherwise measures
 * how fast the object moves to choose between walking and standing. Place, time, phase and speed
 * carry over from frame to frame.
 */
#include "engine/drawing/people/Person.h"

#include "engine/motion/Animator.h"
#include "engine/objects/SceneObject.h"
#include "engine/records/RecordType.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {
constexpr float slowestWalk = 0.15f; /* metres a second */
std::vector<Person*> shownPeople;
}

const std::vector<Person*>& Person::Shown() { return shownPeople; }

void Person::OnEnabled() {
    shownPeople.push_back(this);
    // Starting from the present place and time keeps a move made while disabled from being taken
    // for speed.
    place_ = GetTransform().Position();
    time_ = Clock::Current().GameTime();
    phase_ = static_cast<float>(GetObject().Id() % 7) / 7; // not all in step
}
void Person::OnDisabled() { std::erase(shownPeople, this); }

void Person::SetLook(const PersonLook& look) {
    look_ = look;
    isDressed_ = false;
}

Pose Person::Move(const People& people) {
    const Posture& posture = people.PostureOf(*look_);
    const ClipLibrary& clips = people.Clips();
    const Animator* const animator = GetObject().Get<Animator>();
    if (animator && animator->IsReady()) {
        const Animator::Playing& playing = animator->Layers()[0];
        const Pose pose = clips.Find(playing.clip).Sample(playing.loops, posture);
        if (playing.share >= 1 || playing.before.empty()) return pose;
        return Blend(clips.Find(playing.before).Sample(playing.beforeLoops, posture), pose, playing.share);
    }
    const double now = Clock::Current().GameTime();
    const float seconds = static_cast<float>(now - time_);
    const Vector3 place = GetTransform().Position();
    // A second call at the same game time would divide by 0, so the speed then stays as it was.
    if (seconds > 0) {
        const float speed = glm::distance(place, place_) / seconds;
        // In 0.02 seconds the speed goes a fifth of the way: from 0 towards 1 metre a second it
        // reaches 0.2, already enough to walk.
        speed_ += (speed - speed_) * std::min(1.0f, seconds * 10);
    }
    place_ = place;
    time_ = now;
    if (speed_ > slowestWalk) {
        const Gait gait = clips.Walk(speed_);
        phase_ += seconds * gait.loopsPerSecond;
        return gait.Sample(phase_, posture);
    }
    const Clip& standing = clips.Find("idle_1");
    phase_ += seconds / standing.Length();
    return standing.Sample(phase_, posture);
}

void Person::AddTo(DrawList& list, People& people) {
    // Move reads the look without a test, so it must be filled by here; one from SetLook is kept.
    if (!look_) {
        look_ = person().IsText() ? people.Find(person().Text()) : PersonLook();
        if (person().IsMap()) ReadJson(person(), *look_);
    }
    // SetLook clears this flag, so the next picture dresses the figure again.
    if (!std::exchange(isDressed_, true)) figure_.Dress(people, *look_);
    figure_.Take(Move(people));
    figure_.AddTo(list, GetTransform().ToWorld(), look);
}

}
