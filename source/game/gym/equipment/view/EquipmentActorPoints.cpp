/*  Where people stand to use a piece. Its working points lie inside its obstacle, so they walk to an approach point and
    glide on from there.  */
#include "engine/drawing/people/Humanoid.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Layers.h"
#include "game/gym/equipment/view/EquipmentActor.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/rooms/RoomConductor.h"

namespace Quillfen::Liftora {

namespace {
// Model points are sorted into kinds by how their names begin, so whatever follows the prefix
// serves only to order them.
constexpr std::string_view approachPointPrefix = "approach_point", workingPointPrefix = "working_point",
                           leavingPointPrefix = "leaving_point";
}

NavigationPoint EquipmentActor::PointAt(Vector3 position, Turn rotation) const {
    return {position, rotation, exerciseMovementTransitionTime(), exerciseRotationTransitionTime()};
}

// Sorted by name because GetWorkingPoint takes a place in this list as the exercise tier. Names
// compare as text, so a suffix of 10 would come before 2. The result is empty when no name has the
// prefix, and the callers fall back on something else.
EquipmentActor::Points EquipmentActor::PointsNamed(std::string_view prefix) const {
    std::vector<const ModelPoint*> named;
    for (const ModelPoint& point : GetModel().points)
        if (point.name.starts_with(prefix)) named.push_back(&point);
    std::ranges::sort(named, {}, &ModelPoint::name);

    Points points;
    for (const ModelPoint* point : named)
        points.push_back(PointAt(GetTransform().PointToWorld(point->at), Rotation() * TurnOf({0, point->yaw, 0})));
    return points;
}

// The search reaches as far as the diagonal of the footprint: 5 metres for a piece of 3 by 4.
// Without room floor in that reach there is no result.
std::optional<Vector3> EquipmentActor::SampleFloor(Vector3 position) const {
    // The room's ground alone, or people would mount a machine at the wall from the street.
    const uint32_t roomArea = 1u << Layers::FindArea("Room");
    const auto found = Navigation::Current().GetMesh().Nearest(position, glm::length(GetModel().Footprint()), roomArea);
    return found ? std::optional(found->at) : std::nullopt;
}

Vector3 EquipmentActor::OntoFloor(Vector3 position) const { return SampleFloor(position).value_or(position); }

// Takes the first good point in the given order, so the caller decides by sorting what is
// preferred. The first round accepts only points that the mesh joins to the start; the second
// drops that demand, so somebody who is shut in still gets a point.
std::optional<NavigationPoint> EquipmentActor::FirstUsable(const Points& points, const Vector3& fromPosition) const {
    NavMesh& mesh = Navigation::Current().GetMesh();
    for (const bool needsFreeWay : {true, false}) {
        std::optional<NavigationPoint> usable;
        for (const NavigationPoint& point : points) {
            const std::optional<Vector3> onFloor = SampleFloor(point.position);
            if (!onFloor || (needsFreeWay && !mesh.Joins(fromPosition, *onFloor))) continue;
            const bool isBesideIt =
                glm::distance(*onFloor, point.position) <= GetRoomConductor()->coordsMapper().cellSize;
            // Floor within one cell of the point ends the search. Floor farther off is kept only
            // if nothing was found before: with floor 2 cells from the first point and half a cell
            // from the second, the second wins; without the second, the first is used.
            if (isBesideIt || !usable) usable = PointAt(*onFloor, point.rotation);
            if (isBesideIt) break;
        }
        // Leaving after the first round means that a joined point with distant floor beats an
        // unjoined one with floor right beside it.
        if (usable) return usable;
    }
    return std::nullopt;
}

// The distance is a straight line, not the length of the walk. Equally distant points keep their
// order by name.
std::optional<NavigationPoint> EquipmentActor::ClosestUsable(Points points, Vector3 fromPosition) const {
    std::ranges::stable_sort(points, {},
                             [&](const NavigationPoint& point) { return glm::distance(point.position, fromPosition); });
    return FirstUsable(points, fromPosition);
}

// Clamping in the piece's own space takes its turn into account: with half sizes 1 and 2, a local
// start of (5, 0, 1) becomes (1, 0, 1). A start within the footprint keeps its x and z. The height
// is left out of the direction, so uneven floor does not tilt the person.
NavigationPoint EquipmentActor::ClosestPerimeterPoint(Vector3 fromPosition) const {
    const Vector2 half = GetModel().Footprint() * 0.5f;
    const Vector3 corner(half.x, 0, half.y);
    const Vector3 onEdge = glm::clamp(GetTransform().PointToLocal(fromPosition), -corner, corner);
    const Vector3 position = OntoFloor(GetTransform().PointToWorld(onEdge));
    return PointAt(position, LookAlong((position - Position()) * Vector3(1, 0, 1)));
}

// Tiers count from 1 here and are clamped to the points there are: with two points, tier 0 gives
// the first and tier 5 the second. A model without working points is used at its own position.
NavigationPoint EquipmentActor::GetWorkingPoint(int exerciseTier) const {
    const Points points = PointsNamed(workingPointPrefix);
    if (points.empty()) return PointAt(Position(), Rotation());
    return points[static_cast<size_t>(std::clamp(exerciseTier, 1, static_cast<int>(points.size())) - 1)];
}

// With two or more working points, the tier decides where to go and nearness does not matter; the
// target is the floor by that working point. Both ways store the result, which GetLeavingPoint
// later takes as the entrance.
NavigationPoint EquipmentActor::GetClosestApproachingPoint(Vector3 fromPosition, int exerciseTier) {
    if (exerciseTier >= 1 && PointsNamed(workingPointPrefix).size() >= 2) {
        const NavigationPoint working = GetWorkingPoint(exerciseTier);
        return lastApproachingPoint_.emplace(PointAt(OntoFloor(working.position), working.rotation));
    }
    const auto approach = ClosestUsable(PointsNamed(approachPointPrefix), fromPosition);
    return lastApproachingPoint_.emplace(approach ? *approach : ClosestPerimeterPoint(fromPosition));
}

// Only the fallback to an approach point is remembered as the entrance; a named point or a
// perimeter point leaves the remembered one as it was.
NavigationPoint EquipmentActor::GetClosestNavigationPoint(Vector3 fromPosition, std::string_view namePrefix) {
    if (const auto named = ClosestUsable(PointsNamed(namePrefix), fromPosition)) return *named;
    const auto approach = ClosestUsable(PointsNamed(approachPointPrefix), fromPosition);
    return approach ? lastApproachingPoint_.emplace(*approach) : ClosestPerimeterPoint(fromPosition);
}

// Ask for this before StopUsingEquipment, which forgets the entrance; afterwards the search starts
// from the piece's own position. Points are tried in order of name, and an approach point is
// turned by 180 degrees because it faces the way in.
NavigationPoint EquipmentActor::GetLeavingPoint() const {
    // Other pieces may have closed one side; he leaves to where he has come from.
    const Vector3 entrance = lastApproachingPoint_ ? lastApproachingPoint_->position : Position();
    if (const auto leaving = FirstUsable(PointsNamed(leavingPointPrefix), entrance)) return *leaving;
    if (const auto approach = FirstUsable(PointsNamed(approachPointPrefix), entrance))
        return PointAt(approach->position, approach->rotation * TurnOf({0, 180, 0}));
    return PointAt(OntoFloor(Position()), Rotation());
}

// The animation must have been selected before this call, since both the machine and its user take
// it from selectedEquipmentAnimation. Below 0 the user gets no machine to follow.
NavigationPoint EquipmentActor::StartUsingEquipment(SceneObject& character, int exerciseTier) {
    workingCharacter_ = &character;
    workingCharacterExerciseTier_ = exerciseTier;
    Look().SetAnimation(selectedEquipmentAnimation);
    if (Humanoid* const user = character.Get<Humanoid>())
        user->machine = selectedEquipmentAnimation >= 0 ? &Look().MainModel() : nullptr;
    return GetWorkingPoint(exerciseTier);
}

// The handle is emptied first and tested before use, so this also works when nobody is training or
// the character is no Humanoid.
void EquipmentActor::StopUsingEquipment() {
    const Handle character = std::exchange(workingCharacter_, nullptr);
    if (Humanoid* const user = character ? character->Get<Humanoid>() : nullptr) user->machine = nullptr;
    Look().SetAnimation(-1);
    lastApproachingPoint_.reset();
}

}
