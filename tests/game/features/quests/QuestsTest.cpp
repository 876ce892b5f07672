/*
 * Checks how quest rewards merge and how a quest moves through its objectives to being claimed.
 * The quest and its objectives are small types built on the real base classes, and completion is
 * observed through a signal in the context that creates the quest.
 */
#include "engine/Play.h"
#include "game/features/quests/BaseQuestLogic.h"
#include "game/features/quests/BindQuestSignals.h"

namespace Quillfen::Liftora {
namespace {

std::string Listed(const QuestRewards& rewards) {
    std::string text;
    for (const QuestRewardItem& item : rewards.RewardItems())
        text += std::visit([](const auto& each) { return each.ToString(); }, item) + ";";
    return text;
}

TEST(QuestRewardsTest, ItemsOfOneKindMerge) {
    const ResourceQuestRewardItem brick{CommodityType::Brick, 1}, ink{CommodityType::Ink, 7};
    const QuestRewards some{CurrencyQuestRewardItem{Coins(1010)}, brick, ExpQuestRewardItem{40, 2, 6}, ink};
    // Coins add up to 1010 + 20 and bricks to 2, and the bonus range comes along from the only
    // item that has one. The list has an order of its own, with ink before brick.
    const QuestRewards all = some + QuestRewards{brick, CurrencyQuestRewardItem{Coins(20), 1, 3}};
    EXPECT_EQ(Listed(all), "1030 +1..3;7;2;40;");
    EXPECT_EQ(all.ToPlayerRewards().back()->Amount(), 46);
    // The bonus is drawn anew on each call and leaves out its upper end: 1030 plus 1 or 2.
    for (int draw = 0; draw < 20; ++draw)
        EXPECT_THAT(all.ToPlayerRewards().front()->Amount(), testing::AnyOf(1031, 1032));
}

struct Laps : BaseQuestObjectiveLogic<BaseQuestObjectiveData> {
    Laps()
        : BaseQuestObjectiveLogic({.iterationsGoal = 5}) {}
    int CoinsReward() const override { return 4; }
};
struct LapsQuest : BaseQuestLogicWithObjectives<LapsQuest, VisitorQuestData, Laps> {
    LapsQuest()
        : BaseQuestLogicWithObjectives(std::make_shared<VisitorQuestData>()) {}
};

using QuestsTest = PlayTest;

TEST_F(QuestsTest, AQuestIsCompletedWithItsLastObjectiveAndNotClaimedBefore) {
    Context gym;
    // The signals are bound before the listener and the quest use them.
    BindQuestSignals<LapsQuest, VisitorQuestData>(gym);
    int completions = 0;
    gym.Get<Signals::QuestCompleted<LapsQuest, VisitorQuestData>>().AddListener(
        &gym, [&](Handle<LapsQuest>) { ++completions; });
    const Owned<LapsQuest> quest = gym.Create<LapsQuest>();
    for (int count = 0; count < 3; ++count) quest->AddObjective(MakeShared<Laps>());

    // Nine steps exceed the goal of 5 but finish just this one objective.
    quest->CurrentObjective()->CompleteSteps(9);
    EXPECT_EQ(quest->CurrentObjective(), quest->Objectives()[1].get());
    EXPECT_FALSE(quest->Claim());
    quest->CompleteAllObjectives();
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(quest->LastCompletedObjective(), quest->Objectives().Last().get());
    // Three objectives at 4 coins each.
    EXPECT_EQ(quest->Reward().GetCoins()->baseReward, Coins(12));
    EXPECT_TRUE(quest->Claim() && quest->Claimed());
}

}
}
