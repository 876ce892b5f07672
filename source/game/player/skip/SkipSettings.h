/*  The kinds of rules for skipping. An owner makes its own once:

        repairSkip_ = std::make_shared<BalanceDataSkipSettingsForRepair>(balance.equipment.repairSkipSettings);  */
#pragma once

#include "game/core/config/SkipSettingsBalance.h"
#include "game/player/skip/ISkipSettings.h"
#include "game/services/ads/AdsConfig.h"

namespace Quillfen::Liftora {

/*  The price follows the curve of a balance record; no videos.  */
class BalanceDataSkipSettings : public ISkipSettings {
public:
    explicit BalanceDataSkipSettings(const SkipSettingsBalance& balance)
        : balance_(balance) {}

    float FreeSkipThreshold() const override { return balance_.freeSkipThreshold; }
    float SkipRatio() const override { return balance_.skipRatio; }
    float SkipCostPerMinute() const { return balance_.skipCostPerMinute; } /* Nothing shipped uses it yet. */
    std::optional<ItemPrice> CalculateCostForTime(float time) const override;

protected:
    virtual int CostAmount(float time) const;

    SkipSettingsBalance balance_;
};

/*  The price follows the same curve, or is a video, as one placement of the ads configuration allows it.  */
class BalanceDataSkipSettingsWithAds : public BalanceDataSkipSettings {
public:
    bool AllowSkipForAdvertisement() const override { return allowAds_ && !Placement().placementStr.empty(); }
    float AdvertisementSkipThreshold() const override {
        return static_cast<float>(Placement().skipThreshold.Seconds());
    }
    std::string AdvertisementPlacement() const override { return Placement().placementStr; }
    int MinLevelForAdSkip() const override { return Placement().minLevel; }

protected:
    using PlacementMember = RewardedVideosPlacements::Skip RewardedVideosPlacements::*;
    BalanceDataSkipSettingsWithAds(const SkipSettingsBalance& balance, PlacementMember placement, bool allowAds = true)
        : BalanceDataSkipSettings(balance)
        , placement_(placement)
        , allowAds_(allowAds) {}

private:
    const RewardedVideosPlacements::Skip& Placement() const;

    PlacementMember placement_;
    bool allowAds_;
};

class BalanceDataSkipSettingsForExercise : public BalanceDataSkipSettingsWithAds {
public:
    BalanceDataSkipSettingsForExercise(const SkipSettingsBalance& balance, bool allowSkipForAdvertisement)
        : BalanceDataSkipSettingsWithAds(balance, &RewardedVideosPlacements::exerciseSkip, allowSkipForAdvertisement) {}
};

class BalanceDataSkipSettingsForRepair : public BalanceDataSkipSettingsWithAds {
public:
    explicit BalanceDataSkipSettingsForRepair(const SkipSettingsBalance& balance)
        : BalanceDataSkipSettingsWithAds(balance, &RewardedVideosPlacements::repairSkip) {}
};

class BalanceDataSkipSettingsForAssembly : public BalanceDataSkipSettingsWithAds {
public:
    explicit BalanceDataSkipSettingsForAssembly(const SkipSettingsBalance& balance)
        : BalanceDataSkipSettingsWithAds(balance, &RewardedVideosPlacements::assemblySkip) {}
};

/*  Has a curve of its own, in which skipCostPerMinute is the exponent.  */
class BalanceDataSkipSettingsForCareerist : public BalanceDataSkipSettings {
public:
    using BalanceDataSkipSettings::BalanceDataSkipSettings;

private:
    int CostAmount(float time) const override;
};

/*  These rules are set by hand, mostly by tutorials. The price grows with the root of the time.  */
class CustomSkipSettings : public ISkipSettings {
public:
    float freeSkipThreshold = 0;
    float skipRatio = 1;
    float skipCostPerMinute = 0;
    bool allowSkipForAdvertisement = false;
    float advertisementSkipThreshold = 0;
    std::string advertisementPlacement;
    int minLevelForAdSkip = 0;

    float FreeSkipThreshold() const override { return freeSkipThreshold; }
    float SkipRatio() const override { return skipRatio; }
    std::optional<ItemPrice> CalculateCostForTime(float time) const override;
    bool AllowSkipForAdvertisement() const override { return allowSkipForAdvertisement; }
    float AdvertisementSkipThreshold() const override { return advertisementSkipThreshold; }
    std::string AdvertisementPlacement() const override { return advertisementPlacement; }
    int MinLevelForAdSkip() const override { return minLevelForAdSkip; }
};

struct DisabledSkipSettings {
    static SharedSkipSettings Instance();
};
struct FreeSkipSettings {
    static SharedSkipSettings Instance();
};

}
