/*  The mailbox's component of a save: the letters that the player has got.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/features/news/PublicNewsConfig.h"

#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct NewsEntrySaveModel {
    std::string id;
    std::vector<NewsLocalization> message;
    DateTime date;
    bool isAcquired = false;
    bool fullSerialization = false;
    bool showOnstartup = false;
    std::vector<Currency> currenciesReward;
    static void Describe(RecordType& record);
};

struct NewsSaveModel {
    static constexpr std::string_view SaveComponent = "InGameNews";
    std::vector<NewsEntrySaveModel> news;
    static void Describe(RecordType& record);
};

}
