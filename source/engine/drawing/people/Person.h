/*  Shows somebody at the object's place: a person whom the game knows by name, or a look of their own. With an Animator on
    the object they move as that says; without one they stand about, and walk when the object moves.  */
#pragma once

#include "engine/drawing/people/PersonFigure.h"
#include "engine/objects/Setting.h"

#include <optional>

namespace engine {

class Person : public Component {
public:
    Setting<Json> person{this, "person"};
    DrawnLook look;

    void SetLook(const PersonLook& look);

    void AddTo(DrawList& list, People& people);
    /*  All that act.  */
    static const std::vector<Person*>& Shown();

private:
    void OnEnabled() override;
    void OnDisabled() override;
    Pose Move(const People& people);

    std::optional<PersonLook> look_;
    bool isDressed_ = false;
    PersonFigure figure_;
    Vector3 place_{0}; /* in the last frame */
    double time_ = 0;
    float phase_ = 0;
    float speed_ = 0;
};

}
