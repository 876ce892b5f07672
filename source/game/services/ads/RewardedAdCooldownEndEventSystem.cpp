/*
 * Keeps a list of callbacks for each placement and runs them when TryTriggerEvent finds an armed
 * placement available.
 */
#include "game/services/ads/RewardedAdCooldownEndEventSystem.h"

namespace Quillfen::Liftora {

// Arms a known placement again too, so its earlier callbacks can also run once more.
void RewardedAdCooldownEndEventSystem::Subscribe(const std::string& placement, Delegate<void()> callback) {
    auto found = std::ranges::find(placements_, placement, &Placement::name);
    if (found == placements_.end()) found = placements_.insert(found, {placement});
    found->callbacks.Add(std::move(callback));
    found->isArmed = true;
}

// Takes away one subscription; the placement stays listed and armed as it was.
void RewardedAdCooldownEndEventSystem::Unsubscribe(const std::string& placement, const Delegate<void()>& callback) {
    const auto found = std::ranges::find(placements_, placement, &Placement::name);
    if (found != placements_.end()) found->callbacks.RemoveLast(callback);
}

void RewardedAdCooldownEndEventSystem::RefreshEvent() {
    for (Placement& placement : placements_) placement.isArmed = true;
}

void RewardedAdCooldownEndEventSystem::TryTriggerEvent(const std::function<bool(const std::string&)>& isAvailable) {
    for (Placement& placement : placements_) {
        if (!placement.isArmed || !isAvailable(placement.name)) continue;
        // Disarmed before the callbacks run, so that one which subscribes again leaves the
        // placement armed for the next time.
        placement.isArmed = false;
        placement.callbacks.Run(
            [](const Delegate<void()>& callback) { Guard("[Ads] the end of a cooldown", callback); });
    }
}

}
