/*
 * Sends copies of the star up from the icon one after another, each on its own random way, fading
 * as it flies and destroyed once it has faded.
 */
#include "game/features/trainers/view/TrainerParticlesXP.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "engine/values/Random.h"

namespace Quillfen::Liftora {

void TrainerParticlesXP::Play(int count) {
    Random& random = Random::Shared();
    // With the default limit, a count of 40 makes 25 stars; zero or less makes none. Star 0 starts
    // without delay, star 3 after three intervals.
    for (int made = 0; made < std::min(count, maxParticles()); ++made) {
        const Vector2 way = reach() * Vector2(random.Between(-1, 1), random.Between(0.5f, 1));
        CallAfter(this, static_cast<float>(made) * interval(), [this, way] {
            SceneObject& copy = World::Copy(*star(), &GetObject());
            Rectangle& place = *copy.GetRectangle();
            copy.SetActive(true);
            Follow<float>(&copy, 0, 1, lifetime(), [&place, way](float share) {
                place.SetPosition(way * share);
            }).With(Ease::OutQuad);
            FadeTo(copy, 0, lifetime()).With(Ease::InCubic).Then(&copy, [&copy] { copy.Destroy(); });
        });
    }
}

}
