/*  The currencies of a price, for a list that a template binds to "Currencies".  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "game/player/economy/Currency.h"

namespace Quillfen::Liftora {

struct CurrencyViewModel {
    std::string icon, amount;
    static void Describe(RecordType& record);
    bool operator==(const CurrencyViewModel&) const = default;

    static std::vector<CurrencyViewModel> OfAll(const std::vector<Currency>& currencies);
};

class CurrenciesListView : public Component {
public:
    ListProperty<CurrencyViewModel> currencies{this, "Currencies"};

    void Show(const std::vector<Currency>& shown) { currencies.Set(CurrencyViewModel::OfAll(shown)); }
    void Clear() { currencies.Clear(); }
};

}
