/*  An amount of money, in one of four currencies. Coins come from playing; RavUrora, which the player reads as "gems",
    is worth every other one:

        wallet->Add(Coins(200));
        const int price = shortage.ToRavUrora();
        CurrencyFactory::Create(row.type, row.amount)      // for what a table or a person has written  */
#pragma once

#include "engine/records/Convert.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

/*  Only the first four are money. The others are names in reports and in older saves.  */
enum class CurrencyType {
    None,
    Coins,
    RavUrora,
    Platinum,
    SkipIts,
    Xmas18Candies,
    Xmas18Toys,
    Xmas18Snowflakes,
    GameRes,
    Resources,
};
inline void Describe(Enumeration& names, CurrencyType) { names.Otherwise(CurrencyType::None); }
constexpr bool IsMoney(CurrencyType type) { return type >= CurrencyType::Coins && type <= CurrencyType::SkipIts; }
/*  Throws JsonError for a name that is no money.  */
CurrencyType MoneyNamed(std::string_view name);

struct Currency {
    CurrencyType type = CurrencyType::None;
    int amount = 0;

    /*  What one is worth in RavUrora, by the balance that is loaded.  */
    float BucksExchangeRate() const;
    /*  The result is rounded up.  */
    int ToRavUrora() const;
    std::string GetIcon() const;
    bool operator==(const Currency&) const = default;

    /*  Saves name the currency as a class of its own: {"$type": "….Coins, …", "Amount": 5}.  */
    struct AsJson {
        static void Read(const Json& from, Currency& into, Reading& reading);
        static Json Write(const Currency& value, Writing&);
    };
};

template <CurrencyType kind> struct CurrencyOf : Currency {
    explicit constexpr CurrencyOf(int amount = 0)
        : Currency{kind, amount} {}
};
using Coins = CurrencyOf<CurrencyType::Coins>;
using RavUrora = CurrencyOf<CurrencyType::RavUrora>;
using Platinum = CurrencyOf<CurrencyType::Platinum>;
using SkipIts = CurrencyOf<CurrencyType::SkipIts>;

/*  Makes a currency of the kind that its type names. Nothing shipped uses it yet.  */
class CurrencyFactory {
public:
    /*  Throws for what is no money, and for less than nothing.  */
    static Currency Create(CurrencyType type, int amount);
};

/*  News and the game server write lists of {"type": "Coins", "amount": 5}.  */
struct CurrenciesListJsonConverter {
    static void Read(const Json& from, std::vector<Currency>& into, Reading& reading);
    static Json Write(const std::vector<Currency>& value, Writing&);
};

}
