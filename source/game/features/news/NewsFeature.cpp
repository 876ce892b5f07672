#include "game/core/framework/Feature.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/NewsSignals.h"
#include "game/features/news/NewsStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) { app.BindEachShared<LocalNewsProvider, NewsUpdated>(); }

void BindGym(Context& gym, GameMode) { gym.Bind<INewsProvider>().To<NewsProvider>(); }
}

extern const Feature newsFeature{.bindApp = BindApp, .bindGym = BindGym};

}
