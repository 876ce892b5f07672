/*  Dresses the Humanoid on its object as a person's appearance says, and plays his animations by category and number.

        body.Customize(setup, person.Appearance());
        body.SetAnimation(CharacterBodyController::AnimCategorySocial, 2);  */
#pragma once

#include "engine/objects/Component.h"
#include "game/Common.h"

#include <memory>

namespace engine {
class Animator;
}

namespace Quillfen::Liftora {

struct PersonAppearance;
struct RuntimeCharacterSetupData;

class CharacterBodyController : public Component {
public:
    static constexpr std::string_view AnimCategorySocial = "Social", AnimCategoryIdleComplete = "IdleComplete",
                                      AnimCategoryIdlePassive = "IdlePassive", AnimCategoryEquipment = "Equipment",
                                      AnimCategoryWalking = "Walking";
    /*  Leaves the choice of a clip to the animator.  */
    static constexpr int anyAnimation = -1;

    /*  He can change his clothes in the middle of a movement.  */
    void Customize(std::shared_ptr<const RuntimeCharacterSetupData> setup, const PersonAppearance& appearance);

    /*  An animation that plays already only changes its speed; an unknown category changes nothing.  */
    void SetAnimation(std::string_view category, int animationIdx, float speed = 1);
    bool IsAnimation(std::string_view category) const;
    bool IsAnimation(std::string_view category, int animationIdx) const;
    /*  The last animation that was set has not taken over yet.  */
    bool IsInTransition() const;
    /*  Plays so many seconds at once.  */
    void FastForward(float seconds);

    /*  The velocity is in metres a second; the feet are matched to it.  */
    void SetVelocity(float velocity);
    /*  A factor on the speed of exercises.  */
    void SetExerciseSpeed(float speed);

private:
    std::shared_ptr<const RuntimeCharacterSetupData> setup_;
    Handle<Animator> animator_;
};

}
