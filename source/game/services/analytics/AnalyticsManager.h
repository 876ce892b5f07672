/*  The analytics hub: checks each event of the game and hands it to the adapters of the outside services, see
    AnalyticsPlatforms.h. An error in an adapter never reaches the code that reported the event.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/services/analytics/IAnalyticsPlatform.h"

namespace Quillfen::Liftora {

class Game;
class Session;
struct LoginData;

class AnalyticsManager : public Object, public IAnalytics, public IAnalyticsPlatformController {
public:
    Task<bool> InitAsync() override;
    void SetCustomerId(std::string_view id) override;
    void SetCurrentLevel(int level) override;
    void SetInAppsCount(int count) override;

    void GameEvent(std::string_view name, const GameEventParams& parameters) override;
    void DetailedGameEvent(std::string_view name, const GameEventParams& parameters) override;
    void ProgressionEvent(int newLevel, bool isFraud, const GameEventParams& parameters) override;
    void BusinessEvent(std::string_view currency, const Decimal& amount, const SpendingInfo& info,
                       std::string_view cartType, std::string_view receipt, std::string_view transactionId) override;
    void SpendMoneyEvent(std::string_view currency, int amountBefore, int amount, const SpendingInfo& info) override;
    void AddMoneyEvent(std::string_view currency, int amountBefore, int amount, const SpendingInfo& info,
                       bool isInApp) override;
    void TutorialStartEvent() override;
    void TutorialStepEvent(int step) override;
    void TutorialFinishEvent() override;
    void SportClubRoomUnlockedEvent(int roomNumber) override;

private:
    template <class Adapter> Task<> CreatePlatformObject();
    void OnLoginSuccess(const LoginData& login);
    bool IsDetailAnalyticsEnable() const;

    Inject<Game> game{this};
    Inject<Context> binder{this};
    Inject<Session> session{this};

    std::vector<Owned<IAnalyticsPlatform>> platforms_; /* also those that have declined: they may still listen */
    bool wasStarted_ = false, hasWorkingPlatform_ = false;
    int level_ = 0;
};

}
