/*  An animated, skinned figure at its object's place: a person whom the game knows by name, or a look of their own.
    With an Animator on the object it moves as that says, else as its clip says; without both it stands about, and
    walks when the object moves.

        person.machine = treadmill;         // moves with them from now on
        icon.icon.Set({{}, &person});       // their living portrait  */
#pragma once

#include "engine/drawing/people/Footing.h"
#include "engine/drawing/people/HumanoidFigure.h"
#include "engine/objects/Setting.h"

#include <optional>
#include <utility>

namespace engine {

class ModelInstance;

class Humanoid : public Component {
public:
    Setting<Json> person{this, "person"};
    Setting<std::string> clip{this, "clip"};
    Setting<float> phase{this, "phase"}; /* at which the clip is when they are first seen */
    /*  They take the working point of the thing above them, and its clip if they have none.  */
    Setting<bool> works{this, "works"};
    Setting<bool> indoors{this, "indoors"};
    /*  This one is only a model for portraits, which show how it moves; no camera sees it. Portraits of others show
        them at ease.  */
    Setting<bool> isPortrait{this, "isPortrait"};
    DrawnLook look; /* its layer is the object's */
    Handle<ModelInstance> machine;

    void SetLook(const HumanoidLook& look) { look_ = look; }

    /*  Sets the level of detail for the next pictures. Tells whether they need another body.  */
    bool SetDetail(People::Detail detail) { return std::exchange(detail_, detail) != detail; }
    /*  Call it before their machine is added.  */
    void AddTo(DrawList& list, People& people);
    void AddPortraitTo(DrawList& list, People& people, People::Detail detail);
    /*  The people who act.  */
    static const std::vector<Humanoid*>& Shown();

private:
    /*  A body, and for what it was made.  */
    struct Figure : HumanoidFigure {
        std::optional<std::pair<HumanoidLook, People::Detail>> made;
    };
    void OnEnabled() override;
    void OnDisabled() override;
    void Dress(Figure& figure, People& people, People::Detail detail);
    void TakeWorkingPoint();
    Pose Move(const People& people);
    Pose Stroll(const People& people, float seconds);

    std::optional<HumanoidLook> look_;
    People::Detail detail_ = People::Detail::Plain;
    Figure figure_, portrait_;
    Footing footing_;
    Vector3 place_{0};           /* in the last picture */
    std::optional<double> time_; /* of it */
    double loops_ = 0;           /* of what they do */
    float speed_ = 0;
};

}
