/*  The quests of the day: one for each place that the player's level opens, and the backpack. It pays them, replaces
    them when their rest is over, and begins anew at midnight. A friend's gym has none.  */
#pragma once

#include "game/core/saves/IPersistentOf.h"
#include "game/features/dailyquests/DailyQuest.h"
#include "game/features/dailyquests/DailyQuestsSaveModel.h"
#include "game/features/dailyquests/IDailyQuestManager.h"
#include "game/features/quests/BaseQuestManager.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class IDailyBonus;
class IDailyQuestGenerator;
class IPlayerProfileManager;
class IQuestSounds;
namespace Signals {
class DailyQuestReplaced;
class DailyQuestsCountUpdated;
class NewDayStarted;
}

class DailyQuestManager : public BaseQuestManager<DailyQuest, DailyQuestData>,
                          public IDailyQuestManager,
                          public IPersistentOf<DailyQuestsSaveModel> {
public:
    void Start() override;
    void OnDestroy() override;

    std::vector<std::shared_ptr<const DailyQuestData>> QuestsData() const override;
    void UpdateItemsCount() override;
    /*  None below the level of the first quests.  */
    Found<DailyQuest> BackPack() const;
    /*  Only a backpack needs room in the storage.  */
    bool CanClaimQuest(const DailyQuest& quest) const;
    bool IsAvailableDailyBonus() const; /* Nothing shipped uses it yet. */
    /*  None for a kind that was never claimed.  */
    std::optional<double> SecondsSinceClaim(DailyQuestType type) const;
    SharedSkipSettings QuestSkipSettings() const { return questSkipSettings_; }

    Priority LoadPriority() const override { return Priority::High; }
    DailyQuestsSaveModel Serialize() override;
    bool Deserialize(DailyQuestsSaveModel save) override;
    void InitDefaultData() override {}
    void OnLoaded() override { UpdateItemsCount(); }
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    void OnLoadSkipped() override { UpdateItemsCount(); }

private:
    void OnQuestCompleted(Handle<DailyQuest>) override { OnChanged(); }
    void OnQuestClaimed(Handle<DailyQuest> quest) override;
    void OnQuestTimeRunOut(Handle<DailyQuest> quest) override { ReplaceQuest(*quest); }
    void OnQuestSeen(Handle<DailyQuest>) { CountUpdatedQuests(); }
    void OnNewDay(int days);

    void Add(Shared<DailyQuest> quest);
    void ReplaceQuest(DailyQuest& old);
    void Pay(const QuestRewards& rewards);
    /*  Tells the HUD how many want the player's attention.  */
    void CountUpdatedQuests();
    void OnChanged();
    double NowInSeconds() const;

    Inject<RewardModifiersFactory<DailyQuest>> rewardModifierFactory{this};
    Inject<IDailyQuestGenerator> dailyQuestGenerator{this};
    Inject<IDailyBonus> dailyBonusLogic{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IAnalytics> analytics{this};
    Inject<IDateTime> dateTime{this};
    Inject<Game> game{this};
    Inject<Context> binder{this};
    InjectLate<IQuestSounds> sounds{this};
    Inject<Signals::QuestSeen<DailyQuest, DailyQuestData>> questSeen{this};
    Inject<Signals::DailyQuestReplaced> dailyQuestReplaced{this};
    Inject<Signals::DailyQuestsCountUpdated> dailyQuestsCountUpdated{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::NewDayStarted> newDayStarted{this};

    Map<DailyQuestType, double> lastClaimed_;
    SharedSkipSettings questSkipSettings_;
};

}
