/*  The growth fund: gifts for reaching levels, in two lines. The regular one is free. One purchase opens the premium
    one, also for the levels that lie behind the player. It is among the offers from its first level on, until every
    reward of both lines has been claimed.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/shop/growthfund/GrowthFundData.h"
#include "game/shop/growthfund/GrowthFundSaveModel.h"
#include "game/shop/growthfund/GrowthFundSignals.h"

namespace Quillfen::Liftora {

class Game;
class IPlayerProfileManager;
class IRewarder;
namespace Signals {
class InjectShufflableSignal;
class LevelUpSignal;
class RemoveShufflableSignal;
}

/*  LockedPremium: the level is reached, and premium is not bought.  */
enum class RewardState { Locked, Unlocked, Collected, LockedPremium };

class GrowthFund : public LogicComponent, public IPersistentOf<GrowthFundSaveModel> {
public:
    static constexpr std::string_view ViewId = "GrowthFund";

    /*  The row with the lowest level comes first.  */
    const std::vector<GrowthFundData>& GetRegularData() const { return regularData_; }
    const std::vector<GrowthFundData>& GetPremiumData() const { return premiumData_; }
    RewardState StateOf(const GrowthFundData& data) const;
    bool AllRewardsReceived() const;
    /*  Pays it if it is unlocked.  */
    void Claim(const GrowthFundData& data);

    bool PremiumIsBought() const { return save_.growthFundSaveData.premiumIsBought; }
    void SetPremiumIsBought(bool isBought);
    /*  What the premium line is worth in RavUrora, and how many times its price that is.  */
    int GetTotalBucksProfit() const;
    int GetMultipliedProfit() const;

    void OnGameStarted(const GameStartedData&) override;
    Priority LoadPriority() const override { return Priority::Highest; }
    void InitDefaultData() override { save_ = {}; }
    GrowthFundSaveModel Serialize() override { return save_; }
    bool Deserialize(GrowthFundSaveModel save) override;
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }

private:
    void Start() override { PrepareDataBase(); }
    void PrepareDataBase();
    size_t CountRewards(RewardState state) const;
    /*  Tells the HUD and the window, and joins or leaves the offers.  */
    void SetupRewardsCollectionState();
    void PrepareShufflable();

    Inject<Game> game{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Inject<Signals::LevelUpSignal> levelUp{this};
    Inject<Signals::InjectShufflableSignal> injectShufflable{this};
    Inject<Signals::RemoveShufflableSignal> removeShufflable{this};
    Inject<Signals::RewardGainedSignal> rewardGained{this};
    Inject<Signals::OnCollectedRewardsSetup> onCollectedRewardsSetup{this};
    Inject<Signals::RewardAvailableAndNotCollectedSignal> thereAreRewardsForCollection{this};
    Inject<Signals::AllRewardsCollected> allRewardsCollected{this};

    GrowthFundSaveModel save_;
    std::vector<GrowthFundData> regularData_, premiumData_;
};

}
