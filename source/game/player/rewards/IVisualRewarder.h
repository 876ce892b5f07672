/*  Shows rewards as they are given.  */
#pragma once

#include "game/player/rewards/IRewarder.h"

#include <functional>

namespace Quillfen::Liftora {

struct RewardVisualOptions {
    float normalizedAmount = 0; /* how strong the burst is, up to 1 */
    int particlesCount = 0;     /* how many icons fly */
    std::string amountText;
    std::string icon;
    std::string particles; /* the icon of the sparks */
};

class IVisualRewarder {
public:
    virtual ~IVisualRewarder() = default;

    virtual void ShowParticlesExplosion(const Reward& reward, const Vector3& worldPosition) = 0;
    /*  Calls onCompleted once, when the reward has landed; never if the gym ends before.  */
    virtual void GiveRewardWithParticles(const RewardOptions& options, std::function<void()> onCompleted,
                                         float particlesForce) = 0;
    virtual void ShowRewardsPopup(const Vector3& screenPosition, const Rewards& rewards) = 0;
    virtual RewardVisualOptions PrepareVisualOptionsFor(const Reward& reward) const = 0;
};

}
