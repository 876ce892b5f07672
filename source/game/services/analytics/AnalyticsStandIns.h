/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/values/Decimal.h"
#include "game/Common.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/analytics/IAnalyticsService.h"
#include "platform/analytics/SpendingInfo.h"

namespace Quillfen::Liftora {

/* Passes two kinds of call to the service: GameEvent under the name it is given, and
   ProgressionEvent under a name built from the level. The setters and the other events have empty
   bodies, so what they are given is dropped. */
class AnalyticsManager : public Object, public IAnalytics {
public:
    /* Answers true as soon as Initialize has completed, and passes on no result of it. */
    Task<bool> InitAsync() override {
        co_await service->Initialize();
        co_return true;
    }
    void SetCustomerId(std::string_view) override {}
    void SetCurrentLevel(int) override {}
    void SetInAppsCount(int) override {}

    void GameEvent(std::string_view name, const GameEventParams& parameters) override {
        service->LogEvent(name, parameters);
    }
    void DetailedGameEvent(std::string_view, const GameEventParams&) override {}
    /* Goes through GameEvent with the parameters unchanged: newLevel 7 is logged as "Level 7". The
       flag is ignored, so it does not keep a level from being logged. */
    void ProgressionEvent(int newLevel, bool, const GameEventParams& parameters) override {
        GameEvent("Level " + std::to_string(newLevel), parameters);
    }
    void BusinessEvent(std::string_view, const Decimal&, const SpendingInfo&, std::string_view, std::string_view,
                       std::string_view) override {}
    void SpendMoneyEvent(std::string_view, int, int, const SpendingInfo&) override {}
    void AddMoneyEvent(std::string_view, int, int, const SpendingInfo&, bool) override {}
    void TutorialStartEvent() override {}
    void TutorialStepEvent(int) override {}
    void TutorialFinishEvent() override {}
    void SportClubRoomUnlockedEvent(int) override {}

private:
    Inject<IAnalyticsService> service{this};
};

/* These three add nothing to Object. */
class SocialEventsRouter : public Object {};
class LootboxEventsRouter : public Object {};
class SpendingEventsRouter : public Object {};

}
