/*  The bank whose packs come and go: what it sells, changes, and gives away.  */
#pragma once

#include "game/player/economy/CommodityType.h"
#include "game/player/economy/Currency.h"

#include <optional>
#include <string>
#include <vector>

namespace Quillfen::Liftora {

/*  The types are named like the currencies and the resources. Documents may give the numbers, so the order stays.  */
enum class OptionalItemType {
    /* The zero value, so an extra whose type is left at its default counts as this currency. */
    RavUrora,
    Coins,
    SkipIts,
    Platinum,
    /* The resources start here. The installer's check walks from this value to JugglingClub, so
       the values above it are money and are not looked up as resources. */
    Wrench,
    Brick,
    Cement,
    Ruler,
    Drill,
    Saw,
    ProductionHelmet,
    Ink,
    Hammer,
    Apple,
    Banana,
    Orange,
    Coconut,
    Grapefruit,
    Pineapple,
    AppleJuice,
    BananaJuice,
    OrangeJuice,
    SkinnyBlast,
    BeautyBlast,
    SleepySeeds,
    FoundationOfYouth,
    HormoneHelper,
    BottleOfWater,
    CyclingHelmet,
    ProtectiveJacket,
    BoxingGloves,
    Kimono,
    FightingHelmet,
    PingPongRocket,
    TennisRocket,
    Pelota,
    GymnasticsBall,
    Hulahoop,
    /* The last value the installer checks. A resource added below it goes unchecked until that
       bound is moved too. */
    JugglingClub,
};

/*  What comes with a pack: money or a resource.  */
struct DynamicBankOptionalItem {
    int amount = 0;
    OptionalItemType optionalItemType{};
    static void Describe(RecordType& record);
    bool operator==(const DynamicBankOptionalItem&) const = default;

    /*  None for a resource.  */
    CurrencyType GetCurrency() const;
    /*  Unknown for money.  */
    CommodityType GetCommodity() const { return CommodityType::GetUsingName(NameOf(optionalItemType)); }
};

/* What one purchase or gift hands over: an amount of one currency, with extras on top. The shop
   item pays from it and the cells draw from it. */
struct DynamicBankInAppItem {
    std::string inAppId, uniqueId;
    int inAppIconId = 0;
    CurrencyType currencyType = CurrencyType::None;
    int amount = 0;
    bool isFree = false, isOneTimeDeal = false;
    /* Each has its own place: the big cell draws the first two, the small cell the third. The list
       below is drawn by the big cell. */
    std::optional<DynamicBankOptionalItem> optionalItemBigItemLeft, optionalItemBigItemRight, optionalSmallItemRight;
    std::vector<DynamicBankOptionalItem> optionalItems;
    static void Describe(RecordType& record);
    bool operator==(const DynamicBankInAppItem&) const = default;

    /*  All four kinds of them.  */
    std::vector<DynamicBankOptionalItem> Extras() const;
    /*  It gives something, and no currency that there is not.  */
    bool IsValid() const { return amount > 0 ? IsMoney(currencyType) : !isFree && !Extras().empty(); }
};

struct DynamicBankConfig {
    /* Other has no currency of its own, so its tab shows no balance. A tab left at its default is
       RavUrora. */
    enum class TabName { RavUrora, Coins, SkipIts, Other };
    enum class ItemSize { Big, Small };
    struct RegularItem {
        bool useCorrectionLine = false;
        ItemSize itemSize{};
        TabName tabName{};
        std::string itemName;
        int packageMainIconId = 0, mainIconId = 0, titleIconId = 0;
        /* The original value is shown only while the pack is not doubled; otherwise the pack's own
           amount takes its place. A percent of 0 hides the bonus label of the small cell. */
        int bonusValue = 0, bonusPercent = 0, originalValue = 0;
        DynamicBankInAppItem inAppItem;
        static void Describe(RecordType& record);
    };
    struct ConvertableBankItem {
        TabName tabName{};
        /* One press takes the first and gives the second. Both must be above 0, or the exchange is
           not shown. */
        int convertValueFrom = 0, convertValueTo = 0;
        int mainIconId = 0, iconFrom = 0, iconTo = 0;
        CurrencyType convertFromType = CurrencyType::None, convertToType = CurrencyType::None;
        static void Describe(RecordType& record);
    };
    struct FreeDailyItem {
        TabName tabName{};
        int mainIconId = 0;
        std::string buttonLabel;
        int titleIconId = 0;
        int levelStartFrom = 0, levelStartTo = 0;
        bool isTutorialItem = false;
        DynamicBankInAppItem inAppItem;
        static void Describe(RecordType& record);
    };
    struct AdItem {
        TabName tabName{};
        int mainIconId = 0, titleIconId = 0;
        int levelStartFrom = 0, levelStartTo = 0;
        std::string placementId;
        DynamicBankInAppItem inAppItem;
        static void Describe(RecordType& record);
    };

    /* The installer clears it when a resource cannot be found by its name. While it is false the
       badge stays hidden. */
    bool shouldUseDynamicBank = false;
    std::vector<RegularItem> regularItems;
    std::vector<ConvertableBankItem> convertableBankItems;
    std::vector<FreeDailyItem> freeDailyItems;
    std::vector<AdItem> adItems;
    static void Describe(RecordType& record);
};

}
