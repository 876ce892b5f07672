/*  The orders of the bar's guests. It draws one for each who comes in, serves the selected guest out of the storage,
    pays when he has drunk, and saves them.  */
#pragma once

#include "game/core/saves/IPersistentOf.h"
#include "game/features/juicebar/IJuiceBarViews.h"
#include "game/features/juicebar/JuiceQuestLogic.h"
#include "game/features/quests/BaseQuestManager.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class ILogicTutorial;
class IPersonManager;
class LogicJuiceBar;
class Person;
class PersonJuicer;
namespace Signals {
class SelectPersonSignal;
}

/*  Buys what the storage lacks of some fruit or juice for RavUrora. False, and the
    player is told, if he has too few.  */
[[nodiscard]] bool BuyShortage(IPlayerProfileManager& playerProfile, const IStorage& storage, const Cost& needed,
                               const SpendingInfo& info);

class JuiceQuestManager : public BaseQuestManager<JuiceQuestLogic, JuiceQuestData>,
                          public IPersistentOf<JuiceQuestsSaveModel> {
public:
    void Start() override;

    /*  Draws the juices; their number grows with the player's level.  */
    Shared<JuiceQuestLogic> NewQuest(Shared<JuiceQuestData> juiceQuestData);
    Shared<JuiceQuestLogic> GetQuest(int juicerId) const;
    void RemoveQuest(const JuiceQuestLogic& quest);
    /*  Counts the orders that the player has seen and has not served yet.  */
    int CountJuiceInQuests(CommodityType juiceId) const;

    /*  Serves the guest who was selected last. Where juices are missing, the presenter offers them.  */
    bool TryCompleteSelectedQuest();
    [[nodiscard]] bool BuyShortageOfJuices(const JuiceQuestLogic& quest);

    Handle<IPresentationQuestsJuicer> presenter;
    Event<> onQuestClaimed; /* after it has been paid */

    Priority LoadPriority() const override { return Priority::High; }
    JuiceQuestsSaveModel Serialize() override;
    bool Deserialize(JuiceQuestsSaveModel save) override;
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

private:
    Shared<JuiceQuestLogic> InsertEmptyQuest(Shared<JuiceQuestData> data);
    PersonJuicer* JuicerOf(const JuiceQuestLogic& quest) const;
    bool Serve(JuiceQuestLogic& quest, bool isOnTheHouse);
    void OnSelectPerson(Handle<Person> person, bool selected, bool focus);
    void OnQuestClaimed(Handle<JuiceQuestLogic> quest) override;
    void Pay(const QuestRewards& promised, const PersonJuicer* juicer);

    Inject<Context> binder{this};
    Inject<RewardModifiersFactory<JuiceQuestLogic>> rewardModifiersFactory{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<LogicJuiceBar> logicJuiceBar{this};
    Inject<IPersonManager> personManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IAnalytics> analytics{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::SelectPersonSignal> selectPerson{this};

    Handle<JuiceQuestLogic> lastSelectedQuest_;
};

}
