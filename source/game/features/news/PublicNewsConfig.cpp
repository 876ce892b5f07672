/*
 * Names the fields from which a letter and its texts in several languages are read.
 */
#include "game/features/news/PublicNewsConfig.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void NewsLocalization::Describe(RecordType& record) {
    record.Field("Language", &NewsLocalization::language);
    // Written as "Text", though the member is called message; "Message" is the letter's whole list
    // of these.
    record.Field("Text", &NewsLocalization::message);
}

void PublicNewsConfig::Describe(RecordType& record) {
    record.Field("Id", &PublicNewsConfig::id);
    record.Field("Message", &PublicNewsConfig::message);
    record.Field("ShowOnStartup", &PublicNewsConfig::showOnStartup);
    record.Field("CurrenciesReward", &PublicNewsConfig::currenciesReward).As<CurrenciesListJsonConverter>();
}

}
