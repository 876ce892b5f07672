#include "game/player/rewards/Rewarder.h"

#include "engine/Log.h"
#include "engine/container/Context.h"
#include "engine/drawing/Camera.h"
#include "engine/pointer/PointerInput.h"
#include "engine/records/Cipher.h"
#include "engine/values/Codings.h"
#include "game/core/state/Game.h"
#include "game/player/rewards/IVisualRewarder.h"
#include "game/player/rewards/RewardData.h"

namespace Quillfen::Liftora {

namespace {
constexpr std::string_view showing = "[Rewards] showing a reward";

std::string NewPromiseId() {
    std::string id = ToHex(Cipher::RandomBytes(16));
    for (const size_t at : {8, 13, 18, 23}) id.insert(at, 1, '-');
    return id;
}
}

OptionalPosition OptionalPosition::MouseScreenPosition() {
    return AtPosition(Vector3(PointerInput::Current().Position(), 0));
}

OptionalPosition OptionalPosition::MouseWorldPosition() {
    const Camera* const camera = Camera::Main();
    if (!camera) return AtPosition(Vector3(0));
    const Plane kneeHeight = Plane::Through({0, 0.5f, 0}, {0, 1, 0});
    const Ray ray = camera->RayThrough(PointerInput::Current().Position());
    float distance = 0;
    return AtPosition(kneeHeight.Hit(ray, distance) ? ray.At(distance) : Vector3(0));
}

void RewarderSaveModel::Describe(RecordType& record) {
    record.Field("DelayRewards", &RewarderSaveModel::delayRewards);
    record.Keep(&RewarderSaveModel::unread);
}

void Rewarder::GiveRewards(const std::vector<RewardOptions>& options, float particlesForce) {
    for (const RewardOptions& each : options) Give(each, particlesForce);

    Rewards flying;
    Vector3 start(0);
    for (const RewardOptions& each : options) {
        if (!each.particles.activated) continue;
        if (flying.empty()) start = each.particles.position;
        flying.push_back(each.reward);
    }
    if (!flying.empty()) Guard(showing, [&] { visualRewarder->ShowRewardsPopup(start, flying); });
}

/*  What cannot be shown is paid all the same: a reward whose flight fails arrives at once.  */
void Rewarder::Give(const RewardOptions& options, float particlesForce) {
    const Shared<Reward> reward = options.reward;
    binder->Inject(*reward);
    if (options.explosion.activated)
        Guard(showing, [&] { visualRewarder->ShowParticlesExplosion(*reward, options.explosion.position); });
    if (!options.particles.activated) return reward->Give();

    const auto onLanded = [self = Handle(this), reward, id = SaveDelayReward(*reward)] {
        if (self && self->RemoveDelayReward(id)) reward->Give();
    };
    bool isFlying = false;
    Guard(showing, [&] {
        visualRewarder->GiveRewardWithParticles(options, onLanded, particlesForce);
        isFlying = true;
    });
    if (!isFlying) onLanded();
}

std::string Rewarder::SaveDelayReward(const Reward& reward) {
    std::string id = NewPromiseId();
    promised_.delayRewards.Set(id, reward.CreateData());
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    return id;
}

bool Rewarder::TryGiveDelayReward(const std::string& id, RewardOptions options) {
    const Shared<RewardData> data = promised_.delayRewards.Get(id, nullptr);
    if (!data) return false;
    options.reward = data->CreateReward();
    RemoveDelayReward(id);
    GiveReward(options);
    return true;
}

bool Rewarder::RemoveDelayReward(const std::string& id) {
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    return promised_.delayRewards.Remove(id);
}

bool Rewarder::Deserialize(RewarderSaveModel save) {
    promised_ = std::move(save);
    promised_.delayRewards.RemoveWhere([](const std::string&, const Shared<RewardData>& data) { return !data; });
    for (const auto& [id, data] : promised_.delayRewards) loadedIds_.push_back(id);
    return true;
}

// What has been promised since the load is left to whoever promised it: it may be in the air, or wait for a window.
void Rewarder::OnGameStarted(const GameStartedData&) {
    if (game->IsInDemoMode()) return;
    for (const std::string& id : std::exchange(loadedIds_, {}))
        Guard("[Rewards] paying what was promised", [&] { TryGiveDelayReward(id, /*immediately=*/true); });
}

}
