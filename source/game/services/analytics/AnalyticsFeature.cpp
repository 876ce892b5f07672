#include "game/core/framework/Feature.h"
#include "game/services/analytics/AnalyticsStandIns.h"
#include "platform/PlatformStandIns.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/analytics/IAnalyticsService.h"
#include "platform/analytics/LoggedAnalytics.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) {
    app.Bind<IAnalyticsService>().To<LoggedAnalytics>().Shared();
    app.Bind<IAnalytics>().To<AnalyticsManager>().Shared();
    app.BindEachShared<AndroidPerformanceTunerWrapper, DeviceId>();
}

void BindGym(Context& gym, GameMode) { gym.BindEach<SpendingEventsRouter, SocialEventsRouter, LootboxEventsRouter>(); }
}

extern const Feature analyticsFeature{.bindApp = BindApp, .bindGym = BindGym};

}
