/*
 * Writes amounts as text for price views, with PrintHelper shaping each number. ColorTriad
 * compares what is held with what is needed: GetFormattedString picks the separator, and Joined
 * picks the colours. The AmountFormatters factories wrap this in functions that a view can keep
 * and call later.
 */
#include "game/player/economy/view/AmountFormatters.h"

#include "engine/records/RecordType.h"
#include "game/core/localization/Loc.h"
#include "game/player/economy/IWallet.h"
#include "game/player/storage/IStorage.h"

namespace Quillfen::Liftora {

namespace {
std::string InColor(const Color& color, const std::string& text) {
    // Seven characters hold a "#" and six hex digits; what follows them is cut off.
    return Format("<color={0}>{1}</color>", color.Text().substr(0, 7), text);
}

// Negative amounts count as 0, and the 1 added inside keeps the logarithm defined there: 0 gives
// 1, 1500 gives 4.
int DigitsOf(int amount) { return static_cast<int>(std::log10(static_cast<float>(std::max(amount, 0)) + 1)) + 1; }
}

void ColorTriad::Describe(RecordType& record) {
    record.Field("NeutralColor", &ColorTriad::neutralColor);
    record.Field("EnoughColor", &ColorTriad::enoughColor);
    record.Field("NotEnoughColor", &ColorTriad::notEnoughColor);
}

std::string ColorTriad::GetFormattedString(int have, int need) const {
    constexpr int mostDigitsInALine = 6;
    // 150 of 200 makes 3 + 3 = 6 and stays in one line; 1500 of 200 makes 7 and breaks after the
    // slash.
    return Joined(have, DigitsOf(have) + DigitsOf(need) > mostDigitsInALine ? "/\r\n" : "/", need);
}

std::string ColorTriad::Joined(int have, const char* separator, int need) const {
    const std::string held = PrintHelper::FormatCurrencyAmount(have),
                      needed = separator + PrintHelper::FormatCurrencyAmount(need);
    // With 5 of 10 only the 5 gets the warning colour; with 10 of 10 the whole text gets the good
    // one.
    return have < need ? InColor(notEnoughColor, held) + InColor(neutralColor, needed)
                       : InColor(enoughColor, held + needed);
}

std::string AmountFormatters::Times(int amount) {
    return Loc::Get("Amount.Times", PrintHelper::FormatCurrencyAmount(amount));
}

AmountFormatters AmountFormatters::Counted() {
    // Currency is not named here, so it keeps its plain default.
    return {.resource = [](const Commodity& things) { return Times(things.amount); }};
}

AmountFormatters AmountFormatters::HaveAndNeed(const IWallet& wallet, const IStorage& storage,
                                               const ColorTriad& colors) {
    // The colours are copied, so the functions do not depend on the caller's ColorTriad staying
    // alive.
    return {[wallet = Handle(&wallet), colors](const Currency& money) {
                return colors.GetFormattedString(wallet->GetAmountOf(money.type), money.amount);
            },
            [storage = Handle(&storage), colors](const Commodity& things) {
                return colors.GetFormattedString(storage->GetCommodityCount(things.type), things.amount);
            }};
}

}
