/*
 * Adds up, prints and turns into payable rewards what quests promise. QuestRewards keeps items of
 * one class next to each other and merges those that combine as they are added, with clamped sums
 * instead of overflow. Bonuses stay ranges through all adding and printing, and become a fixed
 * amount only when player rewards are made.
 */
#include "game/features/quests/QuestRewards.h"

#include "engine/values/Random.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/util/ClampedSum.h"

namespace Quillfen::Liftora {

namespace {
std::string Plain(int number) { return std::to_string(number); }

// Picks one of three formats. A minimum below 1 means no bonus, whatever the maximum. The
// arguments are {0} base, {1} colour, {2} minimum and {3} maximum, so with the plain formats a
// base of 100 prints as "100 +5..10" for 5 to 10 and as "100 +5" for 5 to 5.
std::string WithBonus(const QuestRewardFormats& formats, int base, int bonusMin, int bonusMax,
                      std::string (&print)(int) = PrintHelper::FormatCurrencyAmount) {
    const std::string amount = print(base);
    if (bonusMin < 1) return Format(formats.noBonus, amount);
    return Format(bonusMax > bonusMin ? formats.rangeBonus : formats.singleBonus, amount, formats.bonusColorRgbHex,
                  print(bonusMin), print(bonusMax));
}

// Throws rather than adding unlike things; a caller that cannot be sure asks MayBeCombinedWith
// first, as QuestRewards::Add does.
template <class Item> void RequireCombinable(const Item& left, const Item& right) {
    if (!left.MayBeCombinedWith(right)) throw std::invalid_argument("Trying to combine different quest rewards");
}
}

CurrencyQuestRewardItem CurrencyQuestRewardItem::operator+(const CurrencyQuestRewardItem& other) const {
    // An item without a currency is the neutral element: the other side comes back whole, and any
    // bonus on the empty side is dropped.
    if (baseReward.type == CurrencyType::None) return other;
    if (other.baseReward.type == CurrencyType::None) return *this;
    RequireCombinable(*this, other);
    return {{baseReward.type, ClampedSum(baseReward.amount, other.baseReward.amount)},
            ClampedSum(bonusMinReward, other.bonusMinReward),
            ClampedSum(bonusMaxReward, other.bonusMaxReward)};
}

Currency CurrencyQuestRewardItem::CalculateTotalReward() const {
    // Drawn anew on every call, so two calls may give different totals. A maximum below the
    // minimum is raised to it: 5 and 0 become the range 5 to 5.
    const int bonus = Random::Shared().Whole(bonusMinReward, std::max(bonusMinReward, bonusMaxReward));
    return {baseReward.type, ClampedSum(baseReward.amount, bonus)};
}

Shared<Reward> CurrencyQuestRewardItem::PlayerReward(const char* source) const {
    return MakeShared<CurrencyReward>(CalculateTotalReward(),
                                      source ? std::optional(SpendingInfo{source, source}) : std::nullopt);
}

std::string CurrencyQuestRewardItem::ToString() const {
    return WithBonus({"{0}", "{0} +{3}", "{0} +{2}..{3}", ""}, baseReward.amount, bonusMinReward, bonusMaxReward,
                     Plain);
}

std::string CurrencyQuestRewardItem::ToString(const QuestRewardFormats& formats) const {
    return WithBonus(formats, baseReward.amount, bonusMinReward, bonusMaxReward);
}

ExpQuestRewardItem ExpQuestRewardItem::operator+(const ExpQuestRewardItem& other) const {
    return {ClampedSum(baseReward, other.baseReward), ClampedSum(bonusMinReward, other.bonusMinReward),
            ClampedSum(bonusMaxReward, other.bonusMaxReward)};
}

// Nothing is drawn for experience: it pays the base plus the highest bonus, so 20 with a bonus of
// 3 to 8 gives 28.
Shared<Reward> ExpQuestRewardItem::PlayerReward(const char*) const {
    return MakeShared<ExpReward>(ClampedSum(baseReward, bonusMaxReward));
}

std::string ExpQuestRewardItem::ToString(const QuestRewardFormats& formats) const {
    return WithBonus(formats, baseReward, bonusMinReward, bonusMaxReward);
}

ResourceQuestRewardItem ResourceQuestRewardItem::operator+(const ResourceQuestRewardItem& other) const {
    RequireCombinable(*this, other);
    return {commodity, ClampedSum(baseReward, other.baseReward)};
}

Shared<Reward> ResourceQuestRewardItem::PlayerReward(const char* source) const {
    std::optional<SpendingInfo> info;
    if (source) info = {source, std::string(commodity.Id())};
    return MakeShared<CommodityReward>(commodity, baseReward, std::move(info), /*force=*/true);
}

QuestRewards::QuestRewards(std::initializer_list<QuestRewardItem> items) {
    for (const QuestRewardItem& item : items) Add(item);
}

QuestRewards QuestRewards::operator+(const QuestRewardItem& item) const {
    QuestRewards sum = *this;
    sum.Add(item);
    return sum;
}

QuestRewards QuestRewards::operator+(const QuestRewards& other) const {
    QuestRewards sum = *this;
    for (const QuestRewardItem& item : other.items_) sum.Add(item);
    return sum;
}

// The item goes to the end of its class's group, and takes along the one with which it combines.
void QuestRewards::Add(QuestRewardItem item) {
    const auto isOfClass = [&](const QuestRewardItem& each) { return each.index() == item.index(); };
    // If the class is not there yet, both ends of the group are the list's end, and the item is
    // appended. Classes therefore stand in the order in which they first came.
    const auto groupBegin = std::ranges::find_if(items_, isOfClass);
    const auto groupEnd = std::find_if_not(groupBegin, items_.end(), isOfClass);
    for (auto known = groupBegin; known != groupEnd; ++known) {
        const auto tryCombine = [&]<class Item>(Item& into) {
            // The group holds only items of the new item's class, so this std::get cannot throw.
            if (!into.MayBeCombinedWith(std::get<Item>(item))) return false;
            into = std::get<Item>(item) + into;
            return true;
        };
        if (!std::visit(tryCombine, *known)) continue;
        // Moves the merged item to the end of its group and keeps the others in order: A B C, with
        // the new item merged into A, becomes B C A.
        std::rotate(known, known + 1, groupEnd);
        return;
    }
    items_.insert(groupEnd, std::move(item));
}

// Gives the item with its bonus range still open, not a drawn total.
std::optional<CurrencyQuestRewardItem> QuestRewards::GetCoins() const {
    for (const QuestRewardItem& item : items_) {
        const auto* const money = std::get_if<CurrencyQuestRewardItem>(&item);
        if (money && money->baseReward.type == CurrencyType::Coins) return *money;
    }
    return std::nullopt;
}

std::optional<ExpQuestRewardItem> QuestRewards::Experience() const {
    for (const QuestRewardItem& item : items_)
        if (const auto* const experience = std::get_if<ExpQuestRewardItem>(&item)) return *experience;
    return std::nullopt;
}

// Currency bonuses are drawn here, so the result should be kept and paid as it is: a second call
// may yield other amounts.
Rewards QuestRewards::ToPlayerRewards(const char* source) const {
    Rewards rewards;
    for (const QuestRewardItem& item : items_)
        rewards.push_back(std::visit([=](const auto& each) { return each.PlayerReward(source); }, item));
    return rewards;
}

}
