/*  The quests of the club: one for each visitor in the room, and one for each place that regenerates. Their number is
    what the club compares with its capacity. It draws them, advances them with every finished exercise, pays and saves
    them.  */
#pragma once

#include "game/core/saves/IPersistentOf.h"
#include "game/features/quests/BaseQuestManager.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/features/visitors/VisitorQuestsSaveModel.h"
#include "game/gym/persons/ExerciseFlags.h"

namespace Quillfen::Liftora {

class Equipment;
class Game;
class IPersonManager;
class IQuestSounds;
class IUpdatableView;
class Person;
class RoomCapacity;
class VisitorQuestGenerator;
enum class ExerciseInitiator;
namespace Signals {
class GameStarted;
}

class VisitorQuestsManager : public BaseQuestManager<VisitorQuestLogic, VisitorQuestData>,
                             public IPersistentOf<VisitorQuestsSaveModel> {
public:
    void Start() override;
    void OnDestroy() override;

    /*  These two put the new quest into the list.  */
    Shared<VisitorQuestLogic> NewVisitorQuest(Shared<VisitorQuestData> data);
    Shared<VisitorQuestLogic> GeneratePredefinedQuest(Shared<VisitorQuestData> data,
                                                      const std::vector<VisitorQuestObjectiveData>& objectives);
    /*  Its row stays free until the next quest takes it.  */
    void RemoveQuest(const VisitorQuestLogic& quest);
    /*  Saves and redraws.  */
    void OnQuestsChanged();

    Shared<VisitorQuestLogic> GetVisitorQuest(int characterId) const;
    int QuestsCount() const { return static_cast<int>(quests.Size()); }
    /*  The quests as the player's list shows them, with none in the rows that have become free, as far as the club has
        room for another guest.  */
    std::vector<Handle<VisitorQuestLogic>> Rows() const;
    SharedSkipSettings RegenQuestSkipSettings() const { return regenQuestSkipSettings_; }

    Handle<IUpdatableView> presenter;

    Priority LoadPriority() const override { return Priority::High; }
    VisitorQuestsSaveModel Serialize() override;
    bool Deserialize(VisitorQuestsSaveModel save) override;
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    void OnLoadSkipped() override { Redraw(); }

private:
    /*  Puts the quest into the first free row, or else at the top.  */
    void InsertQuest(Shared<VisitorQuestLogic> quest, int index = 0) override;
    void OnQuestCompleted(Handle<VisitorQuestLogic> quest) override;
    void OnQuestClaimed(Handle<VisitorQuestLogic> quest) override;
    void OnQuestTimeRunOut(Handle<VisitorQuestLogic> quest) override { RemoveQuest(*quest); }
    void OnCharacterFinishingExerciseEvent(Person& person, Equipment& equipment, const Exercise& exercise,
                                           ExerciseInitiator, ExerciseFlags);
    void Redraw();

    Inject<Context> binder{this};
    Inject<Game> game{this};
    Inject<VisitorQuestGenerator> generator{this};
    Inject<RewardModifiersFactory<VisitorQuestLogic>> rewardModifierFactory{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IPersonManager> personManager{this};
    Inject<RoomCapacity> roomCapacity{this};
    Inject<IAnalytics> analytics{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::GameStarted> gameStarted{this};
    InjectLate<IQuestSounds> sounds{this};

    std::vector<int> freeRows_; /* ascending; not saved */
    SharedSkipSettings regenQuestSkipSettings_;
    VisitorQuestsSaveModel setAside_; /* what was loaded and is not played; it is saved again as it was */
};

}
