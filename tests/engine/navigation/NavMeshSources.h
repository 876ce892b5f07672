/*  Ground to walk on and what stands in the way, for tests and benchmarks.  */
#pragma once

#include "engine/navigation/Ground.h"
#include "engine/navigation/Obstacle.h"
#include "engine/objects/World.h"

namespace engine {

/*  It has its setting before it wakes.  */
template <class Part, class Shape>
Part& AddNavMeshSource(const Vector3& at, Setting<Shape> Part::* setting, const Shape& shape) {
    SceneObject& object = World::Create("Part");
    object.SetActive(false);
    object.transform.SetPosition(at);
    Part& part = object.Add<Part>();
    (part.*setting).Set(shape);
    object.SetActive(true);
    return part;
}
inline Ground& AddGround(const Vector3& at, const Vector2& size, int area = 0) {
    return AddNavMeshSource<Ground, GroundShape>(at, &Ground::ground, {{size}, area});
}
inline Obstacle& AddObstacle(const Vector3& at, const Vector2& size) {
    return AddNavMeshSource<Obstacle, Footprint>(at, &Obstacle::obstacle, {size});
}

}
