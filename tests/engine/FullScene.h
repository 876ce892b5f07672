/*  A scene as full as the game's: 2,000 objects with 5,000 components, of which 500 act each frame, 200 running
    tweens and 40 people who walk.  */
#pragma once

#include "engine/Engine.h"
#include "engine/navigation/Ground.h"
#include "engine/navigation/NavAgent.h"

namespace engine {

class Furniture : public Component {
    Setting<float> comfort{this, "comfort", 1};
};
class Flag : public Component {
    void OnUpdate() override { GetTransform().SetYaw(wind += 1); }
    float wind = 0;
};

class FullScene {
public:
    FullScene() {
        SceneObject& room = World::Create("Room");
        /* Off while the ground is added and gets its shape, so the ground is complete when the
           room is switched on. */
        room.SetActive(false);
        room.Add<Ground>().ground.Set({{Vector2(60)}});
        room.SetActive(true);
        /* With the room and 40 people these make 2,000 objects. Two components each are 3,918; the
           1,041 that get a third, 500 of them a Flag, make it 4,959; the ground and 40 agents
           complete the 5,000. */
        for (int number = 0; number < 1959; ++number) {
            SceneObject& object = World::Create("Object", &room);
            object.Add<Furniture>();
            object.Add<Furniture>();
            if (number < 500)
                object.Add<Flag>();
            else if (number < 1041)
                object.Add<Furniture>();
            /* Numbers 500 to 699 are the 200 tweens, on objects without a Flag. */
            if (number >= 500 && number < 700) MoveLocalTo(object, {1, 2, 3}, 1).Repeat(-1, Repeats::ThereAndBack);
        }
        for (int number = 0; number < 40; ++number) {
            SceneObject& object = World::Create("Person");
            object.transform.SetPosition(
                {static_cast<float>(number % 8) * 3 - 12, 0, static_cast<float>(number) / 8 * 3 - 12});
            people.push_back(&object.Add<NavAgent>());
        }
    }
    /* Across the middle and half as far again: from (-12, 0, -12) to (18, 0, 18). Until this is
       called nobody has a destination. */
    void SendPeople() {
        for (NavAgent* person : people) person->SetDestination(-person->GetTransform().Position() * 1.5f);
    }

    std::vector<NavAgent*> people;
};

}
