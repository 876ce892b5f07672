/*
 * Converts money between its saved forms, its type and its worth in RavUrora. Names that are read
 * go through MoneyNamed, which throws for whatever is not one of the four currencies. Exchange
 * rates are read from the loaded balance tables at each call, so the tables must be loaded before
 * anything is priced.
 */
#include "game/player/economy/Currency.h"

#include "engine/records/RecordType.h"
#include "engine/records/SavedTypes.h"
#include "engine/values/Rounding.h"
#include "game/core/config/DataTables.h"

#include <stdexcept>

namespace Quillfen::Liftora {

namespace {
constexpr std::string_view savedNames = "Quillfen.Liftora.Currencies.", savedModule = ", Liftora.Currencies";

CurrencyType TypeOfSaved(std::string_view written) {
    // The view points into this string, so the string has to outlive the call to MoneyNamed.
    const std::string current = SavedTypes::CurrentName(written);
    std::string_view name = current;
    // Both ends must match before either is cut: "Quillfen.Liftora.Currencies.Coins,
    // Liftora.Currencies" becomes "Coins". Any other text goes on whole, so a bare "Coins" is
    // accepted too.
    if (name.starts_with(savedNames) && name.ends_with(savedModule)) {
        name.remove_prefix(savedNames.size());
        name.remove_suffix(savedModule.size());
    }
    return MoneyNamed(name);
}
}

CurrencyType MoneyNamed(std::string_view name) {
    // A name that is not found becomes 0, which is None and fails the check below. "GameRes" is
    // found but fails it as well.
    const auto type = static_cast<CurrencyType>(EnumerationOf<CurrencyType>().Find(name).value_or(0));
    if (!IsMoney(type)) throw JsonError(Format("Bad currency type: \"{0}\"", name));
    return type;
}

float Currency::BucksExchangeRate() const {
    const auto& costs = DataTables::Instance().balanceData.costs;
    switch (type) {
    case CurrencyType::Coins: return costs.coinsToBucksRate;
    case CurrencyType::Platinum: return costs.platinumToBucksRate;
    case CurrencyType::SkipIts: return costs.skipItsToBucksRate;
    // RavUrora is the unit of worth, so its rate is 1.
    default: return 1;
    }
}

int Currency::ToRavUrora() const {
    // At a rate of 0.1, 25 coins are worth 2.5 and cost 3. In double precision a product could
    // fall on the other side of a whole number and change the price by one.
    const float worth = BucksExchangeRate() * static_cast<float>(amount); // prices hang on the single precision
    return RoundUp(worth);
}

std::string Currency::GetIcon() const { return Format("currency/{0}", NameOf(type)); }

Currency CurrencyFactory::Create(CurrencyType type, int amount) {
    // Currency itself is a plain struct that checks nothing, so these checks are what keeps bad
    // input out of the result.
    if (amount < 0)
        throw std::invalid_argument(Format("{0} {1} cannot be: an amount is not negative", amount, NameOf(type)));
    if (!IsMoney(type)) throw std::invalid_argument(Format("\"{0}\" is no money", NameOf(type)));
    return {type, amount};
}

void Currency::AsJson::Read(const Json& from, Currency& into, Reading& reading) {
    into = {TypeOfSaved(from["$type"].Text()), 0};
    reading.Member(from, "Amount", into.amount);
    if (into.amount < 0) Unexpected(from["Amount"], "an amount that is not negative");
}
Json Currency::AsJson::Write(const Currency& value, Writing&) {
    // Must stay the exact reverse of what TypeOfSaved strips, or saves could not be read back.
    std::string type = std::string(savedNames).append(NameOf(value.type)).append(savedModule);
    return Json::Map({{"$type", std::move(type)}, {"Amount", value.amount}});
}

void CurrenciesListJsonConverter::Read(const Json& from, std::vector<Currency>& into, Reading& reading) {
    if (!from.IsList()) Unexpected(from, "a list of currencies");
    into.clear();
    for (const Json& written : from.Elements()) {
        Currency& currency = into.emplace_back();
        // Both spellings of the key are read, "type" first; Write uses only the lower-case one.
        currency.type = MoneyNamed(written[written.Has("type") ? "type" : "Type"].Text());
        reading.Member(written, "amount", currency.amount);
    }
}
Json CurrenciesListJsonConverter::Write(const std::vector<Currency>& value, Writing&) {
    Json list = Json::List();
    for (const auto& [type, amount] : value) list.Add(Json::Map({{"type", NameOf(type)}, {"amount", amount}}));
    return list;
}

}
