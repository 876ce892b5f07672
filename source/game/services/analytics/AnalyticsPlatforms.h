/*  The adapters that turn the game's events into the names and values of each outside service. Reports are built on
    those names, so they must not change.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/services/analytics/IAnalyticsPlatform.h"
#include "platform/analytics/IAnalyticsService.h"
#include "platform/system/ResettableDeviceId.h"

namespace Quillfen::Liftora {

/*  The adapter to the analytics service, which hears of everything.  */
class FirebasePlatform : public IAnalyticsPlatform {
public:
    explicit FirebasePlatform(IAnalyticsPlatformController& controller)
        : controller_(controller) {}
    Task<bool> InitAsync() override;

private:
    void Subscribe();
    void OnProgression(int level, const GameEventParams& parameters);
    void OnGameEvent(std::string_view name, const GameEventParams& parameters);
    void OnSpendMoney(const MoneyEventData& spent);
    void OnAddMoney(const MoneyEventData& gained);

    Inject<IAnalyticsService> service{this};
    Inject<ResettableDeviceId> resettableDeviceId{this};
    IAnalyticsPlatformController& controller_;
};

/*  The adapter to the attribution service, which hears of purchases and milestones.  */
class AppsFlyerPlatform : public IAnalyticsPlatform {
public:
    explicit AppsFlyerPlatform(IAnalyticsPlatformController& controller)
        : controller_(controller) {}
    Task<bool> InitAsync() override;

private:
    void Subscribe();
    void OnPurchase(const BusinessEventData& purchase);
    void OnProgression(int level, bool isFraud);
    void OnGameEvent(std::string_view name, const GameEventParams& parameters);

    Inject<IAttributionService> service{this};
    Inject<ResettableDeviceId> resettableDeviceId{this};
    IAnalyticsPlatformController& controller_;
};

/*  The adapter to the social network. It is not ours to start that, so this one declines, and sends whenever the
    network runs.  */
class FacebookAnalyticsPlatform : public IAnalyticsPlatform {
public:
    explicit FacebookAnalyticsPlatform(IAnalyticsPlatformController& controller);
    Task<bool> InitAsync() override { co_return false; }

private:
    void OnGameEvent(std::string_view name, const GameEventParams& parameters);
    void Send(std::string name, std::optional<float> valueToSum, GameEventParams parameters = {});

    Inject<IAppEventService> service{this};
};

}
