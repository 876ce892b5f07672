/*  All bodies that act, for rays and for the volumes that tell who enters and leaves them.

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

    /*  The nearest.  */
    std::optional<RaycastHit> Cast(const Ray& ray, LayerMask layers = {}, float farthest = endless) const;
    /*  All that a ray of some thickness meets, the nearest first.  */
    std::vector<RaycastHit> CastAll(const Ray& ray, float radius, LayerMask layers = {},
                                    float farthest = endless) const;

    /*  The step of the frame.  */
    void TellVolumes();

private:
    friend class Collider;
    struct Inside {
        Handle<Collider> volume, body;
        bool operator==(const Inside&) const = default;
    };

    void Add(Collider& body) { bodies_.push_back(&body); }
    void Remove(Collider& body);
    void Tell(Collider& volume, Collider& body);

    std::vector<Collider*> bodies_;
    std::vector<Inside> inside_;
};

}
