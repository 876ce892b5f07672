/*
 * Names the fields under which the mailbox is saved: a list of letters, each with its marks and,
 * for a personal one, its content.
 */
#include "game/features/news/NewsSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void NewsEntrySaveModel::Describe(RecordType& record) {
    record.Field("Id", &NewsEntrySaveModel::id);
    record.Field("Message", &NewsEntrySaveModel::message).OmitWhen();
    record.Field("Date", &NewsEntrySaveModel::date);
    record.Field("IsAcquired", &NewsEntrySaveModel::isAcquired);
    record.Field("FullSerialization", &NewsEntrySaveModel::fullSerialization);
    // The small s differs from the configuration's "ShowOnStartup"; saves are written and read
    // with this spelling.
    record.Field("ShowOnstartup", &NewsEntrySaveModel::showOnstartup);
    record.Field("CurrenciesReward", &NewsEntrySaveModel::currenciesReward)
        .As<CurrenciesListJsonConverter>()
        .OmitWhen();
}

void NewsSaveModel::Describe(RecordType& record) { record.Field("News", &NewsSaveModel::news); }

}
