/*  One letter of the mailbox, and those that ship with the game: SettingsOf<LocalNewsData>().  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/features/news/PublicNewsConfig.h"

namespace Quillfen::Liftora {

struct NewsEntry : PublicNewsConfig {
    DateTime date;            /* when it first lay in this player's mailbox */
    std::string picture = {}; /* the name of an icon; empty for the usual one */
    bool isAcquired = false;
    bool fullSerialization = false; /* a personal one, whose words and gifts only the save knows */

    /*  Returns the text in that language, or else in English; empty if it has neither.  */
    std::string TextIn(std::string_view languageId) const;
};

struct LocalNewsConfig {
    std::string id;
    std::vector<NewsLocalization> message;
    std::string picture;
    int coinsReward = 0, bucksReward = 0;
    bool showOnStartup = false;

    static void Describe(RecordType& record);
};

struct LocalNewsData {
    std::vector<LocalNewsConfig> news;

    static void Describe(RecordType& record);
};

}
