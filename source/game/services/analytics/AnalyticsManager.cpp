/*
 * Creates the platform adapters and passes the game's events to them through the notifications of
 * IAnalyticsPlatformController. An adapter subscribes to what it needs, so the hub does not know
 * who listens. Events are not stored: what is reported before an adapter has subscribed does not
 * reach it. The last level set here is shared by the filter for detailed events and by the money
 * events.
 */
#include "game/services/analytics/AnalyticsManager.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/services/analytics/AnalyticsPlatforms.h"
#include "game/services/server/Session.h"

namespace Quillfen::Liftora {

namespace {
// Every notification goes through this guard, so an adapter may throw to reject an event without
// disturbing the game.
void SafeInvoke(auto& notification, const auto&... values) {
    Guard("[Analytics] reporting an event", [&] { notification(values...); });
}
}

// Errors end here, so that one failing adapter does not keep the next from starting.
template <class Adapter> Task<> AnalyticsManager::CreatePlatformObject() {
    const std::string name(ShortName(DottedName(typeid(Adapter))));
    try {
        // Stored before it is initialized, so the adapter outlives the wait below and stays even
        // when it declines.
        IAnalyticsPlatform& adapter = *platforms_.emplace_back(binder->Create<Adapter>(*this));
        Debug::Log("Analytics platform {0} instantiated.", name);
        if (co_await adapter.InitAsync())
            hasWorkingPlatform_ = true;
        else
            Debug::Log("Analytics platform {0} failed to initialize, ignoring it.", name);
    } catch (...) { Log::Exception(Format("[Analytics] starting {0}", name), std::current_exception()); }
}

// Starts the adapters one after another, once. A further call starts nothing and returns what is
// known so far, which may be false while the first call is still waiting.
Task<bool> AnalyticsManager::InitAsync() {
    if (std::exchange(wasStarted_, true)) co_return hasWorkingPlatform_;
    co_await CreatePlatformObject<FirebasePlatform>();
    co_await CreatePlatformObject<AppsFlyerPlatform>();
    co_await CreatePlatformObject<FacebookAnalyticsPlatform>();
    // Added after the adapters have started, so that those which subscribe during their start
    // receive the customer id.
    session->onLoginSuccess.Add(this, &AnalyticsManager::OnLoginSuccess);
    co_return hasWorkingPlatform_;
}

void AnalyticsManager::OnLoginSuccess(const LoginData& login) { SetCustomerId(login.profileId); }
void AnalyticsManager::SetCustomerId(std::string_view id) { SafeInvoke(onSetCustomerId, id); }
void AnalyticsManager::SetInAppsCount(int count) { SafeInvoke(onSetInAppsCountEvent, count); }

void AnalyticsManager::SetCurrentLevel(int level) {
    level_ = level;
    SafeInvoke(onSetCurrentLevel, level);
}

// An event without parameters goes out through a different notification, so an adapter that wants
// both forms must subscribe to both.
void AnalyticsManager::GameEvent(std::string_view name, const GameEventParams& parameters) {
    if (parameters.empty())
        SafeInvoke(onGameEvent, name);
    else
        SafeInvoke(onMultiParameterGameEvent, name, parameters);
}

void AnalyticsManager::DetailedGameEvent(std::string_view name, const GameEventParams& parameters) {
    if (IsDetailAnalyticsEnable()) GameEvent(name, parameters);
}

bool AnalyticsManager::IsDetailAnalyticsEnable() const {
    // The limit itself is included: with a limit of 5, level 5 still sends details and level 6
    // does not. The level is 0 until SetCurrentLevel is called.
    return level_ <= DataTables::Instance().balanceData.tutorial.levelForDetailAnalytics && game->IsInMainMode();
}

// Each new level is announced twice, once with the fraud mark and once with the parameters. An
// adapter that subscribes to both hears of the same level two times.
void AnalyticsManager::ProgressionEvent(int newLevel, bool isFraud, const GameEventParams& parameters) {
    SafeInvoke(onProgressionEvent, newLevel, isFraud);
    SafeInvoke(onProgressionDetailedEvent, newLevel, parameters);
}

void AnalyticsManager::BusinessEvent(std::string_view currency, const Decimal& amount, const SpendingInfo& info,
                                     std::string_view cartType, std::string_view receipt,
                                     std::string_view transactionId) {
    SafeInvoke(onBusinessEvent, BusinessEventData{currency, amount, info, cartType, receipt, transactionId});
}

void AnalyticsManager::SpendMoneyEvent(std::string_view currency, int amountBefore, int amount,
                                       const SpendingInfo& info) {
    // Spending without valid information is dropped silently. The level is the one last set, not
    // one given by the caller.
    if (info.IsValid()) SafeInvoke(onSpendMoneyEvent, MoneyEventData{currency, amountBefore, amount, info, level_});
}

void AnalyticsManager::AddMoneyEvent(std::string_view currency, int amountBefore, int amount, const SpendingInfo& info,
                                     bool isInApp) {
    if (info.IsValid())
        SafeInvoke(onAddMoneyEvent, MoneyEventData{currency, amountBefore, amount, info, level_, isInApp});
}

void AnalyticsManager::TutorialStartEvent() { SafeInvoke(onTutorialStartEvent); }
void AnalyticsManager::TutorialStepEvent(int step) { SafeInvoke(onTutorialStepEvent, step); }
void AnalyticsManager::TutorialFinishEvent() { SafeInvoke(onTutorialFinishEvent); }

void AnalyticsManager::SportClubRoomUnlockedEvent(int roomNumber) {
    SafeInvoke(onSportClubRoomUnlockedEvent, roomNumber);
}

}
