/*  Where the game tells what the player does; which services hear of it, and how, is theirs.

        analytics->GameEvent("Kick Visitor", {{"Level", level}});  */
#pragma once

#include "engine/records/Json.h"
#include "engine/time/Task.h"
#include "engine/values/Decimal.h"
#include "platform/analytics/SpendingInfo.h"

#include <string>
#include <string_view>
#include <vector>

namespace platform {

struct GameEventParam {
    std::string name;
    Json value;
};
using GameEventParams = std::vector<GameEventParam>;

class IAnalytics {
public:
    virtual ~IAnalytics() = default;

    /*  True when at least one service takes part.  */
    virtual Task<bool> InitAsync() = 0;
    virtual void SetCustomerId(std::string_view id) = 0;
    virtual void SetCurrentLevel(int level) = 0;
    virtual void SetInAppsCount(int count) = 0;

    virtual void GameEvent(std::string_view name, const GameEventParams& parameters = {}) = 0;
    /*  Sent only for the first levels, and in the player's own gym.  */
    virtual void DetailedGameEvent(std::string_view name, const GameEventParams& parameters = {}) = 0;
    virtual void ProgressionEvent(int newLevel, bool isFraud, const GameEventParams& parameters) = 0;

    /*  Reports a purchase for real money.  */
    virtual void BusinessEvent(std::string_view currency, const Decimal& amount, const SpendingInfo& info,
                               std::string_view cartType, std::string_view receipt, std::string_view transactionId) = 0;
    /*  These two report the game's own money.  */
    virtual void SpendMoneyEvent(std::string_view currency, int amountBefore, int amount, const SpendingInfo& info) = 0;
    virtual void AddMoneyEvent(std::string_view currency, int amountBefore, int amount, const SpendingInfo& info,
                               bool isInApp) = 0;

    virtual void TutorialStartEvent() = 0;
    virtual void TutorialStepEvent(int step) = 0;
    virtual void TutorialFinishEvent() = 0;
    virtual void SportClubRoomUnlockedEvent(int roomNumber) = 0;
};

}
