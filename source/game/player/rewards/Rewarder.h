/*  Pays rewards, and keeps every one that is promised in the save until it is paid. A promise is always struck out
    before its reward is given, so no save can hold both.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/player/rewards/IRewarder.h"

namespace Quillfen::Liftora {

class Game;
class IVisualRewarder;

struct RewarderSaveModel {
    static constexpr std::string_view SaveComponent = "Rewarder";
    Map<std::string, Shared<RewardData>> delayRewards;
    Unread unread; /* of kinds that this version does not know */
    static void Describe(RecordType& record);
};

class Rewarder : public LogicComponent, public IRewarder, public IPersistentOf<RewarderSaveModel> {
public:
    void GiveRewards(const std::vector<RewardOptions>& options, float particlesForce) override;
    std::string SaveDelayReward(const Reward& reward) override;
    using IRewarder::TryGiveDelayReward;
    bool TryGiveDelayReward(const std::string& id, RewardOptions options) override;
    bool RemoveDelayReward(const std::string& id) override;

    /*  Pays what was promised when the game last stopped.  */
    void OnGameStarted(const GameStartedData&) override;

    Priority LoadPriority() const override { return Priority::High; }
    RewarderSaveModel Serialize() override { return promised_; }
    bool Deserialize(RewarderSaveModel save) override;
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }

private:
    void Give(const RewardOptions& options, float particlesForce);

    Inject<Game> game{this};
    Inject<IVisualRewarder> visualRewarder{this};
    RewarderSaveModel promised_;
    std::vector<std::string> loadedIds_;
};

}
