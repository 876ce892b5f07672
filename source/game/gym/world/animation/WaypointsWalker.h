/*  Scenery that follows fixed routes without the navigation mesh, such as the cars in the street. The walker keeps the
    routes and its place on them; it moves only while its animator is in a state that has a
    WaypointsWalkerStateBehaviour. When a waypoint moves, the walker takes a detour to the nearest point of the new
    line.  */
#pragma once

#include "engine/motion/Animator.h"
#include "engine/objects/SceneObject.h"
#include "game/Common.h"

#include <optional>

namespace Quillfen::Liftora {

/*  Whether a waypoint's speed factor holds for the whole way to it, or is reached on that way.  */
enum class MovementSwitchMode { Jump, Interpolate };
enum class RouteSwitchMode { Next, Random };

struct Waypoint {
    bool atWaypointSignal = false;
    float rotationSpeed = 90; /* degrees a second, on the way to it */
    float movementSpeedMultiplier = 1;
    MovementSwitchMode movementSwitchMode = MovementSwitchMode::Jump;
    static void Describe(RecordType& record);
};

/*  A route: the children of its object are the waypoints, at least two. The list has what is special about each.  */
class WaypointsRouteDefinition : public Component {
public:
    Setting<std::vector<Waypoint>> waypointsList{this, "waypointsList"};
};

struct MovementSpeeds {
    std::string name;
    float moveSpeed = 1; /* metres a second */
    float animMultiplier = 1;
    static void Describe(RecordType& record);
};

class WaypointsWalker : public Component {
public:
    struct PlacedWaypoint : Waypoint {
        Vector3 position{0};
        Turn rotation = noTurn;
    };
    struct Leg {
        PlacedWaypoint previous, target;
    };

    /*  What it walks along now; none without a route.  */
    std::optional<Leg> CurrentLeg() const;
    void SetNextTargetWaypoint();
    const MovementSpeeds* FindSpeeds(std::string_view name) const;

    float pace = 1; /* the share of its speed at which it goes now */
    Setting<std::vector<Handle<WaypointsRouteDefinition>>> routes{this, "routes"};
    Setting<float> waypointProximityDistance{this, "waypointProximityDistance", 0.1f};

private:
    void OnStart() override;
    void OnUpdate() override;
    void SwitchRoute();
    const WaypointsRouteDefinition* Route() const;
    PlacedWaypoint WaypointAt(size_t index) const;
    void SetDetour(std::optional<Leg> detour);
    void ForgetMoves() const;

    Setting<RouteSwitchMode> routeSwitchMode{this, "routeSwitchMode"};
    Setting<bool> setToStartWaypoint{this, "setToStartWaypoint", true};
    Setting<std::vector<MovementSpeeds>> movementSpeeds{this, "movementSpeeds"};
    Setting<std::string> fixupRouteParameterName{this, "fixupRouteParameterName"}; /* 1 during a detour */

    int currentRoute_ = -1;
    size_t previousWaypointIndex_ = 0, targetWaypointIndex_ = 1;
    std::optional<Leg> detour_;
};

class WaypointsWalkerStateBehaviour : public StateBehaviour {
    void OnEnter(Animator& animator, Moment) override;
    void OnStep(Animator& animator, Moment) override;
    void OnExit(Animator& animator, Moment) override { SetAtWaypoint(animator, false); }
    void Arrive(Animator& animator, const Waypoint& waypoint);
    void WriteSpeed(Animator& animator, float progress) const;
    void SetAtWaypoint(Animator& animator, bool isThere) const { animator.Set(HashOf(atWaypointParameter()), isThere); }

    Setting<std::string> speedsTag{this, "speedsTag"};
    Setting<std::string> atWaypointParameter{this, "atWaypointParameter"};
    Setting<std::string> speedMultiplierParameter{this, "speedMultiplierParameter"};

    Handle<WaypointsWalker> waypointsWalker_; /* none if it has nothing to walk with */
    MovementSpeeds speeds_;
};

}
