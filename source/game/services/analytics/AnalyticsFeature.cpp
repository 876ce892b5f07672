/*
 * Registers the analytics classes in two scopes: the journal, the service adapters and the hub are
 * shared by the whole app, while the router of social events belongs to a gym.
 */
#include "game/core/framework/Feature.h"
#include "game/services/analytics/AnalyticEventsRouters.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/analytics/AndroidPerformanceTunerWrapper.h"
#include "platform/analytics/Journal.h"
#include "platform/analytics/JournalServices.h"

namespace Quillfen::Liftora {

namespace {
void BindApp(Context& app) {
    app.BindEachShared<Journal, AndroidPerformanceTunerWrapper>();
    app.Bind<IAnalyticsService>().To<JournalAnalytics>().Shared();
    app.Bind<IAttributionService>().To<JournalAttribution>().Shared();
    app.Bind<IAppEventService>().To<JournalAppEvents>().Shared();
    app.Bind<IPerformanceService>().To<JournalPerformance>().Shared();
    app.Bind<IAnalytics>().To<AnalyticsManager>().Shared();
}

// The mode is ignored, so the router is bound in every kind of gym.
void BindGym(Context& gym, GameMode) { gym.Bind<SocialEventsRouter>(); }
}

// A const object at namespace scope is private to its source file unless it is declared extern.
extern const Feature analyticsFeature{.bindApp = BindApp, .bindGym = BindGym};

}
