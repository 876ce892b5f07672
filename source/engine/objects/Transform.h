/*  The transform of a scene object: position, rotation ("turn") and scale relative to its parent, and the world matrix
    that follows from them. Getters without "Local" are in world space.  */
#pragma once

#include "engine/values/Maths.h"

#include <cstdint>

namespace engine {

class SceneObject;

class Transform {
public:
    explicit Transform(SceneObject& object)
        : object_(object) {}
    Transform(const Transform&) = delete;

    const Vector3& LocalPosition() const { return position_; }
    void SetLocalPosition(const Vector3& position);
    const Turn& LocalTurn() const { return turn_; }
    void SetLocalTurn(const Turn& turn);
    const Vector3& LocalScale() const { return scale_; }
    void SetLocalScale(const Vector3& scale);
    void SetLocalScale(float scale) { SetLocalScale(Vector3(scale)); }
    /*  Euler angles in degrees, each in [0, 360). Angles that were set are returned exactly.  */
    Vector3 LocalAngles() const;
    void SetLocalAngles(const Vector3& angles);

    Vector3 Position() const { return Vector3(ToWorld()[3]); }
    void SetPosition(const Vector3& position);
    Turn GetTurn() const;
    void SetTurn(const Turn& turn);
    Vector3 Angles() const;
    void SetAngles(const Vector3& angles);
    float Yaw() const { return Angles().y; }
    void SetYaw(float yaw);
    /*  Its own scale times those of all parents.  */
    Vector3 Scale() const;

    const Matrix& ToWorld() const;
    Matrix ToLocal() const;
    Vector3 PointToWorld(const Vector3& point) const { return Vector3(ToWorld() * Vector4(point, 1)); }
    Vector3 PointToLocal(const Vector3& point) const { return Vector3(ToLocal() * Vector4(point, 1)); }
    Vector3 DirectionToWorld(const Vector3& direction) const { return GetTurn() * direction; }
    Vector3 Forward() const { return DirectionToWorld({0, 0, 1}); }

    /*  Whether the world transform has changed since the code that watches it called ForgetChange.  */
    bool HasChanged() const { return hasChanged_; }
    void ForgetChange() {
        ToWorld();
        hasChanged_ = false;
    }
    /*  A number that changes whenever the world transform does; caches compare it to see whether they are stale.  */
    uint32_t Version() const {
        ToWorld();
        return version_;
    }

private:
    friend class SceneObject;
    friend class World;
    friend class Rectangle;
    const Transform* Above() const;
    /*  Marks what lies below, too, unless nobody has looked at any of it since it was marked the last time.  */
    void Moved();
    void Changed();
    /*  Sets the local position without telling the object's rectangle, which is the caller.  */
    void Place(const Vector3& position);
    void TakeFrom(const Transform& other);
    /*  Lets an object that is about to lose its parent stay where it is in the world.  */
    void MakeWorldPlaceLocal();

    SceneObject& object_;
    Vector3 position_{0};
    Vector3 scale_{1};
    Turn turn_ = noTurn;
    Vector3 angles_{0}; /* the Euler angles of turn_, valid while hasAngles_ */
    bool hasAngles_ = true;
    bool hasChanged_ = true;
    mutable bool isStale_ = true; /* then all that lies below is stale, too */
    uint32_t version_ = 0;
    mutable Matrix world_{1};
};

}
