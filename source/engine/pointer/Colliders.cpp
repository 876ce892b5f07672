/*
 * Keeps the list of enabled colliders, casts rays against it and tells volumes who came or went.
 * The pairs in inside_ are the memory between frames: a notice goes out only when a pair's state
 * differs from what is noted there.
 */
#include "engine/pointer/Colliders.h"

#include "engine/Log.h"

#include <algorithm>
#include <stdexcept>

namespace engine {

void Colliders::Remove(Collider& body) {
    std::erase(colliders_, &body);
    // Forgotten without a notice; a collider that is enabled again inside a volume enters it anew.
    std::erase_if(inside_, [&body](const Inside& each) { return each.body == &body || each.volume == &body; });
}

std::optional<RaycastHit> Colliders::Cast(const Ray& ray, LayerMask layers, float farthest) const {
    const std::vector<RaycastHit> hits = CastAll(ray, 0, layers, farthest);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<RaycastHit> Colliders::CastAll(const Ray& ray, float radius, LayerMask layers, float farthest) const {
    std::vector<RaycastHit> hits;
    for (Collider* body : colliders_) {
        if (body->HasEnded() || body->body().isTrigger || !layers.Has(body->GetObject().layer)) continue;
        const auto distance = body->Meet(ray, radius);
        if (!distance || *distance > farthest) continue;
        const RaycastHit hit{body, ray.At(*distance), *distance};
        // Keeps the hits sorted as they come; of two at the same distance, the one added to the
        // list first stays in front.
        hits.insert(std::ranges::upper_bound(hits, *distance, {}, &RaycastHit::distance), hit);
    }
    return hits;
}

// ------------------------------------------------------------------------------------------------------------- volumes

void Colliders::TellVolumes() {
    // Whoever hears of it may add bodies and take some away.
    for (size_t at = 0; at < colliders_.size(); ++at) {
        if (!colliders_[at]->body().isTrigger) continue;
        // A listener may destroy or disable this volume, so the handle is asked again before each
        // other collider.
        const Handle<Collider> volume = colliders_[at];
        for (size_t other = 0; volume && volume->Acts() && other < colliders_.size(); ++other)
            if (colliders_[other]->body().enters && !colliders_[other]->HasEnded()) Tell(*volume, *colliders_[other]);
    }
}

void Colliders::Tell(Collider& volume, Collider& body) {
    const auto known = std::ranges::find(inside_, Inside{&volume, &body});
    const bool wasInside = known != inside_.end(), isInside = volume.IsEnteredBy(body);
    if (wasInside == isInside) return;
    // Noted before the listeners hear of it: they may disable colliders, which changes inside_ and
    // would leave `known` pointing nowhere.
    if (isInside)
        inside_.push_back({&volume, &body});
    else
        inside_.erase(known);
    volume.GetObject().Each<IVolumeListener>([&](IVolumeListener& listener) {
        Guard("[Volumes] a listener of " + volume.GetObject().Path(),
              [&] { isInside ? listener.OnTriggerEnter(body) : listener.OnTriggerExit(body); });
    });
}

}
