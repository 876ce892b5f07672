/*
 * Turns each currency into a row of icon name and formatted amount, in the order given and without
 * leaving out zero amounts; an empty price gives an empty list.
 */
#include "game/ui/widgets/CurrenciesListView.h"

#include "game/core/localization/PrintHelper.h"

namespace Quillfen::Liftora {

void CurrencyViewModel::Describe(RecordType& record) {
    record.Field("Icon", &CurrencyViewModel::icon);
    record.Field("Amount", &CurrencyViewModel::amount);
}

std::vector<CurrencyViewModel> CurrencyViewModel::OfAll(const std::vector<Currency>& currencies) {
    std::vector<CurrencyViewModel> shown;
    for (const Currency& each : currencies)
        shown.push_back({each.GetIcon(), PrintHelper::FormatCurrencyAmount(each.amount)});
    return shown;
}

}
