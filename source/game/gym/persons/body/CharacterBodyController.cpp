/*
 * Turns a person's appearance into the look of a Humanoid and steers the Animator on the same
 * object through named parameters. Customize comes first: it stores the setup, from which
 * SetAnimation takes the number of a category, and the animator that the other methods use. The
 * queries and SetAnimation tolerate an earlier call; the remaining setters and FastForward do not
 * check for it.
 */
#include "game/gym/persons/body/CharacterBodyController.h"

#include "engine/drawing/people/Humanoid.h"
#include "engine/motion/Animator.h"
#include "engine/objects/SceneObject.h"
#include "game/core/framework/Debug.h"
#include "game/gym/persons/body/CharacterSetupData.h"

namespace Quillfen::Liftora {

namespace {
constexpr ParameterId categoryParameter = HashOf("Category"), selectorParameter = HashOf("Selector");
constexpr ParameterId velocityParameter = HashOf("Velocity"), exerciseSpeedParameter = HashOf("ExerciseSpeed");

/*  Appearances come from saves, also from other players', so no number in them is trusted.  */
template <class To, class From> To IndexUpTo(To last, From index) {
    // Both ends are allowed. With last at 255, an index of 255 passes, while 256 or -1 is logged
    // and becomes To(), which is zero, the first entry.
    if (int(index) >= 0 && int(index) <= int(last)) return static_cast<To>(index);
    Debug::LogError("Mesh idx {0} is out of range (size: {1}).", int(index), int(last) + 1);
    return To();
}

HumanoidLook LookOf(const PersonAppearance& appearance) {
    using Part = PersonAppearance::BodyPart;
    const auto part = [&](Part::PartType type) {
        // An appearance may list fewer parts than there are types; a missing one gets the defaults
        // of Part instead of a read past the end.
        return size_t(type) < appearance.bodyParts.size() ? appearance.bodyParts[size_t(type)] : Part();
    };
    constexpr uint8_t lastCostume = UINT8_MAX; // the wardrobe knows how many there really are
    // The enumerators named here are the upper limits, so a value added behind one of them is
    // refused until its limit is moved.
    return {.gender = IndexUpTo(HumanoidLook::Gender::Female, appearance.gender),
            .race = IndexUpTo(HumanoidLook::Race::Black, appearance.race),
            .mood = IndexUpTo(HumanoidLook::Mood::Sad, appearance.visibleMood),
            .bodyType = IndexUpTo(HumanoidLook::BodyType::Strong, appearance.bodyType),
            .head = IndexUpTo(lastCostume, part(Part::PartType::Head).meshIdx),
            .torso = IndexUpTo(lastCostume, part(Part::PartType::Torso).clothesIdx),
            .legs = IndexUpTo(lastCostume, part(Part::PartType::Legs).clothesIdx)};
}
}

void CharacterBodyController::Customize(std::shared_ptr<const RuntimeCharacterSetupData> setup,
                                        const PersonAppearance& appearance) {
    setup_ = std::move(setup);
    GetObject().GetOrAdd<Humanoid>().SetLook(LookOf(appearance));
    animator_ = &GetObject().GetOrAdd<Animator>();
    // The plan is set only once. A later call just changes the look, and the animation that is
    // playing goes on.
    if (!animator_->IsReady()) animator_->SetPlan(setup_->animationPlan);
}

void CharacterBodyController::SetAnimation(std::string_view category, int animationIdx, float speed) {
    // Before Customize there is no setup, so the method returns here and never reaches the empty
    // animator_.
    const int* const value = setup_ ? setup_->animationCategories.Find(std::string(category)) : nullptr;
    if (!value) return;
    animator_->SetPace(speed);
    animator_->Set(categoryParameter, float(*value));
    animator_->Set(selectorParameter, float(animationIdx));
    animator_->Advance(0); // whoever waits for the transition sees it begin
}

bool CharacterBodyController::IsAnimation(std::string_view category) const {
    // The animator's state is compared with the category by name, so a state has to be called
    // exactly like its category.
    return animator_ && animator_->StateName() == category;
}

bool CharacterBodyController::IsAnimation(std::string_view category, int animationIdx) const {
    // Comparing floats for equality works because SetAnimation stored the same conversion of the
    // same whole number.
    return IsAnimation(category) && animator_->Get(selectorParameter) == float(animationIdx);
}

bool CharacterBodyController::IsInTransition() const { return animator_ && animator_->IsBetweenStates(); }
void CharacterBodyController::FastForward(float seconds) { animator_->Advance(seconds); }
/*  The speed changes in steps too small to be seen: with each of them the animator chooses anew how he walks.  */
void CharacterBodyController::SetVelocity(float velocity) {
    constexpr float stepsInAMetre = 50;
    // Rounds to steps of 0.02 metres a second: 1.234 times 50 is 61.7, which rounds to 62 and
    // gives 1.24.
    animator_->Set(velocityParameter, std::round(velocity * stepsInAMetre) / stepsInAMetre);
}
void CharacterBodyController::SetExerciseSpeed(float speed) { animator_->Set(exerciseSpeedParameter, speed); }

}
