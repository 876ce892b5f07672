/*  Pays rewards, at once or after their flight to the HUD. Whatever is promised and not yet paid stands in the save,
    and is paid at the next start if the game stops before.

        rewarder->GiveReward(MakeShared<ExpReward>(10));                    // flies from the finger
        rewarder->GiveReward(RewardOptions::AtOnce(reward));
        rewarder->GiveReward({reward, OptionalPosition::AtPosition(onScreen), OptionalPosition::AtPosition(inWorld)});  */
#pragma once

#include "engine/values/Maths.h"
#include "game/player/rewards/Reward.h"

namespace Quillfen::Liftora {

struct OptionalPosition {
    bool activated = false;
    Vector3 position{0};

    static OptionalPosition Empty() { return {}; }
    static OptionalPosition AtPosition(const Vector3& position) { return {true, position}; }
    /*  Where the finger is, in pixels; and the point of the gym under it.  */
    static OptionalPosition MouseScreenPosition();
    static OptionalPosition MouseWorldPosition();
};

struct RewardOptions {
    Shared<Reward> reward;
    OptionalPosition particles =
        OptionalPosition::MouseScreenPosition(); /* where its flight starts; empty: paid at once */
    OptionalPosition explosion = OptionalPosition::MouseWorldPosition(); /* where it bursts in the gym */

    static RewardOptions AtOnce(Shared<Reward> reward) {
        return {std::move(reward), OptionalPosition::Empty(), OptionalPosition::Empty()};
    }
};

class IRewarder {
public:
    virtual ~IRewarder() = default;

    /*  The force scales how far the flying icons scatter.  */
    virtual void GiveRewards(const std::vector<RewardOptions>& options, float particlesForce) = 0;
    void GiveRewards(const Rewards& rewards) {
        std::vector<RewardOptions> options;
        for (const Shared<Reward>& reward : rewards) options.push_back({reward});
        GiveRewards(options, 1);
    }
    void GiveReward(const RewardOptions& options) { GiveRewards({options}, 1); }
    void GiveReward(Shared<Reward> reward) { GiveReward(RewardOptions{std::move(reward)}); }
    void GiveRewardWithReducedParticlesForce(Shared<Reward> reward, float particlesForce) {
        GiveRewards({RewardOptions{std::move(reward)}}, particlesForce);
    }

    /*  Promises a reward and returns the id of the promise. The others answer false for an id that is not stored.  */
    virtual std::string SaveDelayReward(const Reward& reward) = 0;
    /*  The reward is that of the promise, and is given in the way that the options say.  */
    virtual bool TryGiveDelayReward(const std::string& id, RewardOptions options) = 0;
    bool TryGiveDelayReward(const std::string& id, bool immediately) {
        return TryGiveDelayReward(id, immediately ? RewardOptions::AtOnce(nullptr) : RewardOptions());
    }
    virtual bool RemoveDelayReward(const std::string& id) = 0;
};

}
