/*
 * Chooses the text of a letter for a language, and names the fields of the letters that ship with
 * the game.
 */
#include "game/features/news/NewsEntry.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

std::string NewsEntry::TextIn(std::string_view languageId) const {
    // English is tried second, both when the language is missing and when its text is empty.
    // Asking for English merely searches twice.
    for (const std::string_view language : {languageId, std::string_view("English")}) {
        const auto found = std::ranges::find(message, language, &NewsLocalization::language);
        if (found != message.end() && !found->message.empty()) return found->message;
    }
    return {};
}

void LocalNewsConfig::Describe(RecordType& record) {
    record.Field("Id", &LocalNewsConfig::id);
    record.Field("Message", &LocalNewsConfig::message);
    record.Field("Picture", &LocalNewsConfig::picture);
    record.Field("CoinsReward", &LocalNewsConfig::coinsReward);
    record.Field("BucksReward", &LocalNewsConfig::bucksReward);
    record.Field("ShowOnStartup", &LocalNewsConfig::showOnStartup);
}

void LocalNewsData::Describe(RecordType& record) { record.Field("News", &LocalNewsData::news); }

}
