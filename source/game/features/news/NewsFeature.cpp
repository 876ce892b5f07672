/*
 * Joins the mailbox to the rest of the game: its save model, server message, scene object and
 * window are registered by name or type, the signal is bound for the app, and the provider for a
 * gym.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/news/MailboxCityObject.h"
#include "game/features/news/NewsMessage.h"
#include "game/features/news/NewsProvider.h"
#include "game/features/news/NewsSignals.h"
#include "game/features/news/NewsWindow.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    SaveInjector::Register<NewsSaveModel>();
    MessageJsonConverter::Register<NewsMessage>("NewsMessage");
    Register<MailboxCityObject>("Quillfen.Liftora.News.MailboxCityObject");
    Register<NewsWindow>("Quillfen.Liftora.News.NewsWindow");
    Register<NewsWindowViewModel>("Quillfen.Liftora.News.NewsWindowViewModel");
}

void BindApp(Context& app) { app.BindEachShared<Signals::NewsUpdated>(); }
// The mode is not looked at, so the same provider is bound whichever it is.
void BindGym(Context& gym, GameMode) { gym.Bind<INewsProvider>().To<NewsProvider>(); }
}

extern const Feature newsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
