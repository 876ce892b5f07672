/*  Shows rewards as they are given.  */
#pragma once

#include "game/player/rewards/IRewarder.h"

#include <functional>

namespace Quillfen::Liftora {

class IVisualRewarder {
public:
    virtual ~IVisualRewarder() = default;

    virtual void ShowParticlesExplosion(const Reward& reward, const Vector3& worldPosition) = 0;
    /*  Calls onCompleted once, when the reward has landed; never if the gym ends before.  */
    virtual void GiveRewardWithParticles(const RewardOptions& options, std::function<void()> onCompleted,
                                         float particlesForce) = 0;
    virtual void ShowRewardsPopup(const Vector3& screenPosition, const Rewards& rewards) = 0;
};

}
