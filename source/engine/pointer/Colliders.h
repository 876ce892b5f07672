/*  All active colliders: raycasts against them, and the notices of trigger volumes.

        const auto hit = Colliders::Current().Cast(camera.RayThrough(pixel), floors);
        if (hit) marker.SetPosition(hit->point);  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/objects/LayerMask.h"
#include "engine/pointer/Collider.h"

#include <limits>
#include <optional>
#include <vector>

namespace engine {

struct RaycastHit {
    Collider* body = nullptr;
    Vector3 point{0};
    float distance = 0;
};

/*  A component on the object of a volume. Whoever is destroyed or switched off inside does not leave.  */
class IVolumeListener {
public:
    virtual ~IVolumeListener() = default;
    virtual void OnTriggerEnter(Collider& body) = 0;
    virtual void OnTriggerExit(Collider& body) = 0;
};

class Colliders : public EnginePart<Colliders> {
public:
    static constexpr float endless = std::numeric_limits<float>::infinity();

    /*  The nearest hit, if there is one.  */
    std::optional<RaycastHit> Cast(const Ray& ray, LayerMask layers = {}, float farthest = endless) const;
    /*  All that a ray of some thickness meets, the nearest first.  */
    std::vector<RaycastHit> CastAll(const Ray& ray, float radius, LayerMask layers = {},
                                    float farthest = endless) const;

    /*  Tells the trigger volumes who has entered and left them. The engine calls it once a frame.  */
    void TellVolumes();

private:
    friend class Collider;
    struct Inside {
        Handle<Collider> volume, body;
        bool operator==(const Inside&) const = default;
    };

    void Add(Collider& body) { colliders_.push_back(&body); }
    void Remove(Collider& body);
    void Tell(Collider& volume, Collider& body);

    std::vector<Collider*> colliders_;
    std::vector<Inside> inside_;
};

}
