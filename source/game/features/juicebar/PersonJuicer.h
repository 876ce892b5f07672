/*  A guest of the juice bar. He finds a stool by himself, and all that he does on it are exercises:

        sitting, without end → drinking, once he is served → cheering, until his pay is collected → he leaves

    One whose pay nobody collects pays as he leaves.  */
#pragma once

#include "game/features/juicebar/JuiceQuestData.h"
#include "game/gym/persons/Person.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class ICoroutineProvider;
class JuiceQuestLogic;
class JuiceQuestManager;

class PersonJuicer : public Person, public IPersonJuicerInfo {
public:
    explicit PersonJuicer(Shared<PersonJuicerData> personData)
        : Person(std::move(personData)) {}
    PersonJuicer(Shared<PersonJuicerData> personData, Person& convertFrom)
        : Person(std::move(personData), convertFrom) {}

    std::string_view KindName() const override { return "PersonJuicer"; }
    PersonZones Zones() const override;
    bool CanPerformIdleRoutines() const override { return false; }
    bool CanUseEquipment(const Equipment& equipment, int) const override { return CanUseEquipment(equipment); }
    bool CanUseEquipment(const Equipment& equipment) const override;

    /*  None in the queue, and after he has paid or has been sent away.  */
    JuiceQuestLogic* JuiceQuest() const { return juiceQuest_.get(); }
    std::optional<QuestStage> GetQuestStage() const override;
    void RemoveQuest();

    /*  False unless he sits on his stool.  */
    bool Drink(const Exercise& exercise, TimeSpan duration);
    bool IsDrinking() const;
    bool HasDrunk() const;
    bool DrinkStarted() const { return IsDrinking() || HasDrunk(); }

    void OnPostCreate(EntranceMode entranceMode) override;
    void OnLoaded() override;
    void OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
    /*  A tap on one who is still on his way makes him run.  */
    bool SelectRequest() override;
    void OnSelected() override;
    bool ClaimQuestRequest(bool forceClaim) override;
    /*  He can be sent away only while he sits and waits.  */
    bool KickRequest() override;
    /*  Skipping the drink leaves the cheering.  */
    void DoSkipExercise() override;
    /*  He leaves in the next frame.  */
    void Quit() override;

private:
    PersonJuicerData& JuicerData() const { return static_cast<PersonJuicerData&>(*data); }
    void EnterRoomImpl(std::optional<EntranceMode> entranceMode,
                       std::optional<MovementSettings> movementSettings) override;
    void EnterRoomQueue(std::string_view queueZoneName, bool run) override;
    void OnStateChanged(PersonState oldState, PersonState newState, bool noSave) override;
    bool AboutToEndExercise(ExerciseFlags) override { return !IsDrinking() || !SwitchToDrinkCompleteExercise(); }

    void SetupJuiceQuest();
    void DropQuest();
    /*  What he does by himself in the state in which he is.  */
    void GoOn();
    void TryToSitOnStool();
    bool SitsAt(int exerciseId) const;
    bool SwitchToDrinkCompleteExercise();
    void PayAndLeave();

    Inject<ICoroutineProvider> coroutiner{this};
    Inject<JuiceQuestManager> juiceQuestManager{this};
    Inject<IAnalytics> analytics{this};

    Shared<JuiceQuestLogic> juiceQuest_;
};

struct JuicerFactory {
    /*  Somebody new from the street; none if the storage takes no juices. An empty zone is the usual one.  */
    static Task<Handle<PersonJuicer>> CreateJuicer(Handle<IPersonManager> personManager, DateTime now,
                                                   EntranceMode entranceMode, std::string spawnZoneName = {});
    /*  A visitor of the club walks over. He ends, and a juicer has his id.  */
    static void Convert(IPersonManager& personManager, Person& visitor, EntranceMode entranceMode);
};

}
