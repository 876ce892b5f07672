/*
 * Maps the dynamic bank's configuration between JSON and its records. Each Describe ties JSON keys
 * to members, and the nested records are reached through the fields that hold them, from
 * DynamicBankConfig down to the optional items of a purchase. Currencies of purchases and
 * conversions go through a stricter reader, and the four lists leave out rows that cannot be read.
 * Two helpers then answer questions about the loaded data: which currency an extra stands for, and
 * which extras a purchase has in all.
 */
#include "game/shop/bank/DynamicBankConfig.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {
namespace {

/*  Elsewhere an unknown currency is read as None. Here it costs its row, which would take money for nothing.  */
struct KnownBankCurrency {
    // Accepts a whole number, which is first turned into its name, or the name itself. Both forms
    // then pass the same test.
    static void Read(const Json& from, CurrencyType& into, Reading&) {
        const std::string_view name =
            from.IsWhole() ? EnumerationOf<CurrencyType>().NameOf(from.Whole()) : std::string_view(from.Text());
        // None is let through when it is written out, so a row can say on purpose that it has no
        // currency. Other names are left to MoneyNamed.
        into = name == NameOf(CurrencyType::None) ? CurrencyType::None : MoneyNamed(name);
    }
    // Writing uses the ordinary form of the enumeration; the special rule concerns reading alone.
    static Json Write(CurrencyType value, Writing& writing) { return writing.Write(value); }
};

}

void DynamicBankOptionalItem::Describe(RecordType& record) {
    // The key is a separate string: renaming the member leaves the JSON as it is, while changing
    // the key breaks existing configurations.
    record.Field("Amount", &DynamicBankOptionalItem::amount);
    record.Field("OptionalItemType", &DynamicBankOptionalItem::optionalItemType);
}

// The two enumerations are matched by name and not by number, so their spelling has to agree. A
// type called "Coins" gives CurrencyType::Coins; one that is no currency gives None, which callers
// must be ready for.
CurrencyType DynamicBankOptionalItem::GetCurrency() const {
    const auto type = EnumerationOf<CurrencyType>().Find(NameOf(optionalItemType));
    // Tests whether something was found, not whether the value is zero, as zero may be a valid
    // entry.
    return type ? static_cast<CurrencyType>(*type) : CurrencyType::None;
}

void DynamicBankInAppItem::Describe(RecordType& record) {
    record.Field("InAppId", &DynamicBankInAppItem::inAppId);
    record.Field("UniqueId", &DynamicBankInAppItem::uniqueId);
    record.Field("InAppIconId", &DynamicBankInAppItem::inAppIconId);
    // An unknown currency here fails the whole row that contains this purchase, not just the
    // field.
    record.Field("CurrencyType", &DynamicBankInAppItem::currencyType).As<KnownBankCurrency>();
    record.Field("Amount", &DynamicBankInAppItem::amount);
    record.Field("IsFree", &DynamicBankInAppItem::isFree);
    record.Field("IsOneTimeDeal", &DynamicBankInAppItem::isOneTimeDeal);
    // Three single places for extras exist beside the list below; Extras brings them together.
    record.Field("OptionalItemBigItemLeft", &DynamicBankInAppItem::optionalItemBigItemLeft);
    record.Field("OptionalItemBigItemRight", &DynamicBankInAppItem::optionalItemBigItemRight);
    record.Field("OptionalSmallItemRight", &DynamicBankInAppItem::optionalSmallItemRight);
    record.Field("OptionalItems", &DynamicBankInAppItem::optionalItems);
}

// Works on a copy, so the configuration stays as loaded. The list comes first, then left, right
// and small: two listed extras and a right one make three, with the right one last. An extra given
// in both ways appears twice.
std::vector<DynamicBankOptionalItem> DynamicBankInAppItem::Extras() const {
    std::vector<DynamicBankOptionalItem> extras = optionalItems;
    for (const auto& extra : {optionalItemBigItemLeft, optionalItemBigItemRight, optionalSmallItemRight})
        if (extra) extras.push_back(*extra);
    return extras;
}

void DynamicBankConfig::RegularItem::Describe(RecordType& record) {
    record.Field("UseCorrectionLine", &RegularItem::useCorrectionLine);
    record.Field("ItemSize", &RegularItem::itemSize);
    record.Field("TabName", &RegularItem::tabName);
    record.Field("ItemName", &RegularItem::itemName);
    record.Field("PackageMainIconId", &RegularItem::packageMainIconId);
    record.Field("MainIconId", &RegularItem::mainIconId);
    record.Field("TitleIconId", &RegularItem::titleIconId);
    record.Field("BonusValue", &RegularItem::bonusValue);
    record.Field("BonusPercent", &RegularItem::bonusPercent);
    record.Field("OriginalValue", &RegularItem::originalValue);
    // What is bought is a nested record with its own Describe; the fields above belong to the row
    // itself.
    record.Field("InAppItem", &RegularItem::inAppItem);
}

void DynamicBankConfig::ConvertableBankItem::Describe(RecordType& record) {
    record.Field("TabName", &ConvertableBankItem::tabName);
    record.Field("ConvertValueFrom", &ConvertableBankItem::convertValueFrom);
    record.Field("ConvertValueTo", &ConvertableBankItem::convertValueTo);
    record.Field("MainIconId", &ConvertableBankItem::mainIconId);
    record.Field("IconFrom", &ConvertableBankItem::iconFrom);
    record.Field("IconTo", &ConvertableBankItem::iconTo);
    // Either side of the conversion can cost the row if its currency is unknown.
    record.Field("ConvertFromType", &ConvertableBankItem::convertFromType).As<KnownBankCurrency>();
    record.Field("ConvertToType", &ConvertableBankItem::convertToType).As<KnownBankCurrency>();
}

void DynamicBankConfig::FreeDailyItem::Describe(RecordType& record) {
    record.Field("TabName", &FreeDailyItem::tabName);
    record.Field("MainIconId", &FreeDailyItem::mainIconId);
    record.Field("ButtonLabel", &FreeDailyItem::buttonLabel);
    record.Field("TitleIconId", &FreeDailyItem::titleIconId);
    // The two level bounds are read as they stand. Their order is not checked here, so whoever
    // uses them must cope with a start above the end.
    record.Field("LevelStartFrom", &FreeDailyItem::levelStartFrom);
    record.Field("LevelStartTo", &FreeDailyItem::levelStartTo);
    record.Field("IsTutorialItem", &FreeDailyItem::isTutorialItem);
    record.Field("InAppItem", &FreeDailyItem::inAppItem);
}

void DynamicBankConfig::AdItem::Describe(RecordType& record) {
    record.Field("TabName", &AdItem::tabName);
    record.Field("MainIconId", &AdItem::mainIconId);
    record.Field("TitleIconId", &AdItem::titleIconId);
    record.Field("LevelStartFrom", &AdItem::levelStartFrom);
    record.Field("LevelStartTo", &AdItem::levelStartTo);
    // Sets this row apart from a free daily one, which has a button label and a tutorial mark
    // instead.
    record.Field("PlacementId", &AdItem::placementId);
    record.Field("InAppItem", &AdItem::inAppItem);
}

void DynamicBankConfig::Describe(RecordType& record) {
    record.Field("ShouldUseDynamicBank", &DynamicBankConfig::shouldUseDynamicBank);
    // Each list skips its own broken rows: of ten regular items with one unknown currency, nine
    // remain, and the other lists are untouched.
    record.Field("RegularItems", &DynamicBankConfig::regularItems).SkipBroken();
    record.Field("ConvertableBankItems", &DynamicBankConfig::convertableBankItems).SkipBroken();
    record.Field("FreeDailyItems", &DynamicBankConfig::freeDailyItems).SkipBroken();
    record.Field("AdItems", &DynamicBankConfig::adItems).SkipBroken();
}

}
