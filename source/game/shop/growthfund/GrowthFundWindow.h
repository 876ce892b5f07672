/*  The growth fund's page in the window of offers: a column for each level of the track, with the premium reward above
    the level and the regular one below it, and beside them what premium is worth and costs.  */
#pragma once

#include "game/shop/growthfund/GrowthFund.h"
#include "game/shop/offers/IShufflableOffer.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

#include <span>

namespace Quillfen::Liftora {

class GrowthFundWindowViewModel;
class InAppItem;
class ShoppingProvider;
namespace Signals {
class TryToBuyInAppItem;
}

class GrowthFundEntryViewModel : public Object {
public:
    GrowthFundEntryViewModel(GrowthFundWindowViewModel& window, const GrowthFundData& data);

    const GrowthFundData data;
    Property<RewardState> state{this, "State"};

private:
    void GetReward();

    Property<std::string> icon_{this, "Icon"};
    Property<int> amount_{this, "Amount"};
    Operation getReward_{this, "GetReward", &GrowthFundEntryViewModel::GetReward};
    const Handle<GrowthFundWindowViewModel> window_;
};

class GrowthFundColumnViewModel : public Object {
public:
    Property<Shared<GrowthFundEntryViewModel>> regular{this, "Regular"}, premium{this, "Premium"};
    Property<int> level{this, "Level"};
    /*  Its marker has the state of the regular reward as the window opens, until both are claimed.  */
    Property<RewardState> state{this, "State"};
};

class GrowthFundWindowViewModel : public WindowViewModel, public IShufflableOffer {
public:
    std::string ViewId() const override { return std::string(GrowthFund::ViewId); }
    SceneObject& OpenWindow(SceneObject& parent) const override;
    bool IsUsingTimer() const override { return false; }
    TimeSpan TimeLeft() const override { return {}; }

    /*  Claims it, or says that it takes premium.  */
    void OnEntryPressed(const GrowthFundData& data);

    /*  How far the bar of levels reaches, in columns: to the middle of the player's, or in between two middles.  */
    static float CalculateXPSliderValue(std::span<const int> levels, int playerLevel);
    /*  How many columns lie ahead of him.  */
    static int CalculateShadowSliderPosition(std::span<const int> levels, int playerLevel);

private:
    void OnStart() override;
    void SetupData();
    void ShowStates();
    /*  Scrolls to the first reward that waits, else to the first that lies ahead.  */
    void SetScrollViewActualPosition();
    InAppItem* PremiumItem() const;
    void OnBuyPressed();
    void HidePremiumRequiredPopUp() { isPremiumRequired_.Set(false); }

    ListProperty<Shared<GrowthFundColumnViewModel>> columns_{this, "Columns"};
    Property<float> levelShare_{this, "LevelShare"}, shadowShare_{this, "ShadowShare"}, scrolled_{this, "Scrolled"};
    Property<bool> premiumIsBought_{this, "PremiumIsBought"}, isPremiumRequired_{this, "IsPremiumRequired"};
    Property<int> totalBucksProfit_{this, "TotalBucksProfit"};
    Property<std::string> benefitValueText_{this, "benefitValueText"}, priceMoneyText_{this, "PriceMoneyText"};
    Operation onBuyPressed_{this, "OnBuyPressed", &GrowthFundWindowViewModel::OnBuyPressed};
    Operation closeButton_{this, "CloseButton", &GrowthFundWindowViewModel::HidePremiumRequiredPopUp};

    Inject<GrowthFund> growthFund{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<Signals::TryToBuyInAppItem> tryToBuyInAppItem{this};
    Inject<Signals::OnCollectedRewardsSetup> onCollectedRewardsSetup{this};
    Inject<Signals::OnGrowthFundWindowOpened> onGrowthFundWindowOpened{this};
};

class GrowthFundWindow : public WindowOf<GrowthFundWindowViewModel> {
    WindowType GetWindowType() const override { return WindowTypes::GrowthFundWindow(); }
};

}
