/*  All bodies that act, for rays and for the volumes that tell who enters and leaves them.

        const auto hit = Bodies::Current().Cast(camera.RayThrough(pixel), floors);
        if (hit) marker.SetPosition(hit->point);  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/objects/LayerMask.h"
#include "engine/pointer/Body.h"

#include <limits>
#include <optional>
#include <vector>

namespace engine {

struct BodyHit {
    Body* body = nullptr;
    Vector3 point{0};
    float distance = 0;
};

/*  A component on the object of a volume. Whoever is destroyed or switched off inside does not leave.  */
class IVolumeListener {
public:
    virtual ~IVolumeListener() = default;
    virtual void OnBodyEntered(Body& body) = 0;
    virtual void OnBodyLeft(Body& body) = 0;
};

class Bodies : public EnginePart<Bodies> {
public:
    static constexpr float endless = std::numeric_limits<float>::infinity();

    /*  The nearest.  */
    std::optional<BodyHit> Cast(const Ray& ray, LayerMask layers = {}, float farthest = endless) const;
    /*  All that a ray of some thickness meets, the nearest first.  */
    std::vector<BodyHit> CastAll(const Ray& ray, float radius, LayerMask layers = {}, float farthest = endless) const;

    /*  The step of the frame.  */
    void TellVolumes();

private:
    friend class Body;
    struct Inside {
        Handle<Body> volume, body;
        bool operator==(const Inside&) const = default;
    };

    void Add(Body& body) { bodies_.push_back(&body); }
    void Remove(Body& body);
    void Tell(Body& volume, Body& body);

    std::vector<Body*> bodies_;
    std::vector<Inside> inside_;
};

}
