/*  What a quest promises, before it is paid: coins and experience, each with a bonus, and resources. Items of one kind
    are merged.

        QuestRewards rewards{CurrencyQuestRewardItem{Coins(100), 2, 5}, ExpQuestRewardItem{40}};
        rewards = rewards + ResourceQuestRewardItem{CommodityType::Brick, 1};
        rewarder->GiveRewards(rewards.ToPlayerRewards());  */
#pragma once

#include "game/player/rewards/Reward.h"

#include <variant>

namespace Quillfen::Liftora {

/*  How a view wants an amount with a bonus written. {0} is the amount, {1} the colour, {2} and {3} the bonus.  */
struct QuestRewardFormats {
    std::string noBonus, singleBonus, rangeBonus;
    std::string bonusColorRgbHex;
};

struct CurrencyQuestRewardItem {
    Currency baseReward;
    int bonusMinReward = 0, bonusMaxReward = 0; /* the bonus is drawn, and stays below the maximum */

    bool MayBeCombinedWith(const CurrencyQuestRewardItem& other) const {
        return baseReward.type == other.baseReward.type;
    }
    CurrencyQuestRewardItem operator+(const CurrencyQuestRewardItem& other) const;
    /*  Both draw the bonus anew.  */
    Currency CalculateTotalReward() const;
    Shared<Reward> PlayerReward(const char* source = nullptr) const;
    /*  Reports use this form, which is alike in every language.  */
    std::string ToString() const;
    std::string ToString(const QuestRewardFormats& formats) const;
};

struct ExpQuestRewardItem {
    int baseReward = 0;
    int bonusMinReward = 0, bonusMaxReward = 0; /* the maximum is paid */

    bool MayBeCombinedWith(const ExpQuestRewardItem&) const { return true; }
    ExpQuestRewardItem operator+(const ExpQuestRewardItem& other) const;
    Shared<Reward> PlayerReward(const char* source = nullptr) const;
    std::string ToString() const { return std::to_string(baseReward); }
    std::string ToString(const QuestRewardFormats& formats) const;
};

struct ResourceQuestRewardItem {
    CommodityType commodity;
    int baseReward = 0;

    bool MayBeCombinedWith(const ResourceQuestRewardItem& other) const { return commodity == other.commodity; }
    ResourceQuestRewardItem operator+(const ResourceQuestRewardItem& other) const;
    Shared<Reward> PlayerReward(const char* source = nullptr) const;
    std::string ToString() const { return std::to_string(baseReward); }
};

using QuestRewardItem = std::variant<CurrencyQuestRewardItem, ExpQuestRewardItem, ResourceQuestRewardItem>;

class QuestRewards {
public:
    QuestRewards() = default;
    QuestRewards(std::initializer_list<QuestRewardItem> items);
    QuestRewards operator+(const QuestRewardItem& item) const;
    QuestRewards operator+(const QuestRewards& other) const;

    /*  They are grouped by class, in the order in which the classes first came.  */
    const std::vector<QuestRewardItem>& RewardItems() const { return items_; }
    std::optional<CurrencyQuestRewardItem> GetCoins() const;
    std::optional<ExpQuestRewardItem> Experience() const;
    /*  Gains are reported if there is a source. Resources also go into a full storage.  */
    Rewards ToPlayerRewards(const char* source = nullptr) const;

private:
    void Add(QuestRewardItem item);

    std::vector<QuestRewardItem> items_;
};

/*  Changes what the quests of one kind pay. Nothing shipped uses it yet.  */
template <class TQuest> class IQuestRewardModifier {
public:
    virtual ~IQuestRewardModifier() = default;
    virtual QuestRewards ApplyChangeIfNecessaryTo(const TQuest& quest, QuestRewards accumulatedResult) const = 0;
};

template <class TQuest> class RewardModifiersFactory : public Object {
public:
    using Modifiers = std::vector<std::shared_ptr<const IQuestRewardModifier<TQuest>>>;

    void AddModifier(Modifiers::value_type modifier) { modifiers_.push_back(std::move(modifier)); }
    /*  The modifiers of a new quest: all that there are.  */
    Modifiers CreateList() const { return modifiers_; }

private:
    Modifiers modifiers_;
};

}
