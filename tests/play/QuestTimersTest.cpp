/*  The hub of quests ticks the timers of those that ask for it, and their manager hears when one has run out.  */
#include "game/features/quests/BaseQuestLogic.h"
#include "game/features/quests/BaseQuestManager.h"
#include "game/features/quests/BindQuestSignals.h"
#include "game/player/rewards/IRewarder.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

struct TimedQuest : BaseQuestLogic<TimedQuest, VisitorQuestData> {
    explicit TimedQuest(float seconds)
        : BaseQuestLogic(std::make_shared<VisitorQuestData>()) {
        Timer().emplace(seconds);
    }
    void Subscribe() override { SubscribeTimeUpdate::Send(this); }
    void Unsubscribe() override { UnSubscribeTimeUpdate::Send(this); }
};

/*  Drops a quest whose time is up, in the middle of the hub's tick.  */
struct TimedQuests : BaseQuestManager<TimedQuest, VisitorQuestData> {
    void OnQuestTimeRunOut(Handle<TimedQuest> quest) override { droppedAt.push_back(RemoveQuest(*quest)); }
    std::vector<int> droppedAt;
};

TEST(QuestTimersTest, EachRunsOutOnceAlsoWhileTheGameIsClosed) {
    Playthrough play;
    play.Enter();
    Context& gym = play.Gym();
    BindQuestSignals<TimedQuest, VisitorQuestData>(gym);
    const Owned<TimedQuests> manager = gym.Create<TimedQuests>();
    manager->Start();
    for (const float seconds : {100.f, 101.f, 100.f}) manager->AddQuest(gym.Create<TimedQuest>(seconds));
    for (const Handle<TimedQuest>& quest : manager->Quests()) quest->OnPostLoad(TimeSpan::FromSeconds(100), play.Now());

    play.Frames(1);
    EXPECT_THAT(manager->droppedAt, testing::ElementsAre(0, 1));
    play.Wait(2);
    EXPECT_THAT(manager->droppedAt, testing::ElementsAre(0, 1, 0));
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

}
}
