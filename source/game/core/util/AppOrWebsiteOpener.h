/*  Opens a page of a social network in the player's browser:

        AppOrWebsiteOpener::Facebook(SettingsOf<AppSettingsData>().facebookId).OpenWebsite();

    Where the networks have their pages is a setting. Without that address, or without an id, there is no page.  */
#pragma once

#include "engine/time/Task.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

struct AppOrWebsiteOpener {
    std::string webSitePrefix, idToOpen;
    std::string appPrefix = {};
    bool tryToOpenApp = false;

    static AppOrWebsiteOpener Facebook(std::string id);
    static AppOrWebsiteOpener Instagram(std::string id);

    bool Exists() const { return !webSitePrefix.empty() && !idToOpen.empty(); }
    std::string Address() const { return webSitePrefix + idToOpen; }
    /*  Tells whether the browser has got it.  */
    bool OpenWebsite() const;
    bool OpenApp() const;
    /*  With tryToOpenApp the browser gets it only if no app has taken over within a second. Tells whether one has.  */
    Task<bool> OpenAsync() const; /* Nothing shipped uses it yet. */
};

}
