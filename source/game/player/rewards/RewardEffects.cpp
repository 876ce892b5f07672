/*
 * Animates rewards on the interface: icons that fly to a target, a burst of sparks, and a pop-up
 * with a row for each reward. Each Go sets up its tweens and returns at once; the object destroys
 * itself when they are over, so Go is meant for one use of an object. The burst and the pop-up
 * make their parts by copying a template that stands in the object.
 */
#include "game/player/rewards/RewardEffects.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "engine/objects/World.h"
#include "engine/values/Random.h"
#include "engine/values/Rounding.h"
#include "game/ui/windows/GUIRoot.h"

#include <numbers>

namespace Quillfen::Liftora {

namespace {
/*  Sets the place in every step, because the layout puts a new object where its template says.  */
Tween Travel(SceneObject& object, Vector2 from, Vector2 to, float seconds) {
    return Follow<Vector3>(&object, {from, 0}, {to, 0}, seconds,
                           [&object](Vector3 place) { object.transform.SetLocalPosition(place); });
}
}

void FlyingRewardItem::Go(const std::string& icon, int n, Vector2 start, Vector2 end, std::function<void()> onArrived) {
    SceneObject& object = GetObject();
    Random& random = Random::Shared();
    const Vector3 from(start, 0), to(end, 0);
    // A random offset from the start, so that icons with the same two ends take different ways.
    const Vector3 bend(random.InDisc() * random.Between(deviationRange().x, deviationRange().y), 0);
    const Spline way({from, from, from + bend, to, to});
    // Icons leave one after another: with a delay of 0.1, the one with n = 3 waits 0.3 seconds.
    const float wait = delay() * static_cast<float>(n);

    object.Get<Icon>()->SetIcon(icon);
    object.transform.SetLocalScale(scale());
    FadeTo(object, 1, time()).After(wait).With(alphaCurve());
    const auto move = [&object, way](float share) { object.transform.SetLocalPosition(way.At(share)); };
    Follow<float>(&object, 0, 1, time(), move).After(wait).With(moveCurve()).Then(this, [&object, onArrived] {
        object.Destroy();
        onArrived();
    });
}

void RewardBurst::Go(const RewardVisualOptions& look, Vector2 place) {
    Random& random = Random::Shared();
    // Rounded up: between 4 and 9 sparks, a strength of 0.5 gives 6.5 and so 7.
    const int count = RoundUp(Mix(sparks().x, sparks().y, look.normalizedAmount));
    // Set on the template before the loop, so that the copies already carry it.
    spark()->Get<Icon>()->SetIcon(look.particles);
    for (int at = 0; at < count; ++at) {
        SceneObject& each = World::Copy(*spark(), &GetObject());
        // Each spark gets its own slice of the circle and a random angle within it, which keeps
        // the burst even on all sides. Of 8 sparks, the one at 2 flies between 90 and 135 degrees.
        const float angle =
            2 * std::numbers::pi_v<float> * (static_cast<float>(at) + random.Share()) / static_cast<float>(count);
        const Vector2 way = Vector2(std::cos(angle), std::sin(angle)) * random.Between(reach().x, reach().y);
        each.SetActive(true);
        Travel(each, place, place + way, time()).With(Ease::OutCubic);
        FadeTo(each, 1, time()).With(Ease::OutExpo);
        ScaleTo(each, 0, time()).With(Ease::InQuad);
    }
    CallAfter(this, time(), [this] { GetObject().Destroy(); });
}

void RewardsPopUp::Go(const std::vector<RewardVisualOptions>& looks, Vector2 place) {
    SceneObject& object = GetObject();
    for (const RewardVisualOptions& look : looks) {
        // The first look uses the template row itself and the others get copies, so no empty row
        // is left over. The test compares addresses, which is why the loop must go by reference.
        SceneObject& row = &look == &looks.front() ? *element() : World::Copy(*element(), &object);
        row.GetBelow<Icon>(Among::All)->SetIcon(look.icon);
        row.GetBelow<Text>(Among::All)->SetText(look.amountText);
        // The shrinking ends together with the pop-up: of 2 seconds with 0.5 for the shrinking, it
        // starts at 1.5.
        ScaleTo(row, 0, scaleDownTime()).After(time() - scaleDownTime());
    }
    // The rows were just added and filled, so the layout is brought up to date before the pop-up
    // is placed and moves.
    object.GetRectangle()->LayOutNow();
    object.transform.SetLocalPosition({place, 0});
    FadeTo(object, 0, time()).With(alphaCurve());
    Travel(object, place, place + Vector2(0, offset()), time()).With(Ease::OutQuad).Then(this, [&object] {
        object.Destroy();
    });
    GUIRoot::Windows().onWindowOpened_Callback.Add(this, [&object](bool, bool hideOverhead) {
        if (hideOverhead) object.Destroy(); // it floats over the gym, like the icons that go then
    });
}

}
