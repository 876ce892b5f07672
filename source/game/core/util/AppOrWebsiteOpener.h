/*  Opens a page of a social network in the player's browser:

        AppOrWebsiteOpener::Facebook(SettingsOf<AppSettingsData>().facebookId).OpenWebsite();

    Where the networks have their pages is a setting. Without that address, or without an id, there is no page.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

struct AppOrWebsiteOpener {
    std::string webSitePrefix, idToOpen;

    static AppOrWebsiteOpener Facebook(std::string id);
    static AppOrWebsiteOpener Instagram(std::string id);

    bool Exists() const { return !webSitePrefix.empty() && !idToOpen.empty(); }
    std::string Address() const { return webSitePrefix + idToOpen; }
    /*  Tells whether the browser has got it.  */
    bool OpenWebsite() const;
};

}
