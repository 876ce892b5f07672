/*  A letter that every player finds in his mailbox.  */
#pragma once

#include "game/player/economy/Currency.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct NewsLocalization {
    std::string language; /* Loc's languageId */
    std::string message;
    bool operator==(const NewsLocalization&) const = default;
    static void Describe(RecordType& record);
};

struct PublicNewsConfig {
    std::string id;
    std::vector<NewsLocalization> message;
    bool showOnStartup = false;
    std::vector<Currency> currenciesReward;
    static void Describe(RecordType& record);
};

}
