/*  How the amounts of a price are written: plain, as "×5", or as what the player has against what he needs.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Color.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/economy/ItemPrice.h"

#include <functional>

namespace Quillfen::Liftora {

class IStorage;
class IWallet;

struct ColorTriad {
    Color neutralColor, enoughColor, notEnoughColor;
    static void Describe(RecordType& record);

    /*  "5/10" with colour marks. In the first form, long numbers break into two lines.  */
    std::string GetFormattedString(int have, int need) const;
    std::string InOneLine(int have, int need) const { return Joined(have, "/", need); }

private:
    std::string Joined(int have, const char* separator, int need) const;
};

struct AmountFormatters {
    std::function<std::string(const Currency&)> currency = [](const Currency& money) {
        return PrintHelper::FormatCurrencyAmount(money.amount);
    };
    std::function<std::string(const Commodity&)> resource = [](const Commodity& things) {
        return PrintHelper::FormatCurrencyAmount(things.amount);
    };

    static std::string Times(int amount);
    /*  Resources as "×5".  */
    static AmountFormatters Counted();
    /*  Reads wallet and storage whenever it formats.  */
    static AmountFormatters HaveAndNeed(const IWallet& wallet, const IStorage& storage, const ColorTriad& colors);
};

}
