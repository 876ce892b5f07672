/*  Owns everybody in the gym: makes them, loads and saves them, updates their tasks every frame, and passes their
    events on to the presenter. Killing only marks a person; he is removed after the frame's updates.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/gym/persons/CharactersSaveModel.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/IPresentationCharacterManager.h"
#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

// The base holds what every gym needs, and answers selection, kicking and quest claims with a
// refusal that changes nothing. A derived manager adjusts the records in PrepareLoaded and chooses
// in OnPostLoad how much time its people live through. Loading has to go in the order OnPreLoad,
// Deserialize, OnLoaded, OnPostLoad, since each step uses what the one before has left. The table
// owns the people, and everything else refers to them by pointer or id.
struct SkipSettingsBalance;

class LogicPersonManagerBase : public LogicComponentOf<IPresentationCharacterManager, ILogicPersonManager>,
                               public IPersonManager,
                               public ILogicPersonManager,
                               public IQueueManager,
                               public IPersistentOf<CharactersSaveModel> {
public:
    const PersonTable& Persons() const override { return persons_; }
    Person* GetPerson(int id) const override;
    bool IsSetAside(int id) const override;
    IPersonInfo* GetPersonById(int id) const override { return GetPerson(id); }
    // The span looks straight into the list, so it must not be kept across the making, conversion
    // or removal of a person.
    std::span<IQueueMember* const> AllMembers() const override { return queueMembers_; }
    int GetCharactersCount(const PersonFilter& filter) const override;
    std::optional<QuestStage> GetQuestStage(int id) const override;

    Task<Handle<Person>> Create(Shared<PersonData> personData, PersonMaker personCtor, std::string spawnZoneName,
                                EntranceMode entranceMode) override;
    Person& ConvertAndReplacePerson(Person& source, Shared<PersonData> newData, const PersonMaker& personCtor,
                                    RoomType roomType, EntranceMode entranceMode) override;
    void KillCharacterRequest(int id) override;
    std::string GenerateRandomName(PersonAppearance::Gender gender) const override;

    bool UseEquipmentRequest(Person& person, Equipment& equipment, const Exercise& exercise,
                             ExerciseInitiator initiator) override;
    bool MoveCharacterRequest(int id, RoomCoordinates coords) override;
    void SetPersonName(int id, std::string name) override;
    // Read when somebody with a finished exercise is selected, where it becomes the force flag of
    // the claim.
    void SetSkipAllMode(bool active) override { skipAllActive = active; }
    void OnCharacterPositionUpdated(int id, RoomCoordinates position, float heading) override;

    // Only the player's own gym has these.
    int SelectedCharacterId() const override { return Constants::InvalidId; }
    bool SelectCharacterRequest(int) override { return false; }
    // LateUpdate calls this for everybody it removes, so it must do nothing quietly where there is
    // no selection.
    void DeselectCharacterIfSelectedRequest(int) override {}
    void SetCharactersSelectionMode(bool, bool) override {}
    bool KickRequest(int) override { return false; }
    bool ClaimQuestRequest(int) override { return false; }

    // These three are empty until PreStart has built them from the balance data.
    SharedSkipSettings ExerciseSkipSettings() override { return exerciseSkip_; }
    SharedSkipSettings ExerciseSkipSettingsNoFree() override { return exerciseSkipNoFree_; }
    SharedSkipSettings SkipAllSkipSettings() override { return skipAll_; }
    int SportsmenCapacityLevel() const override { return saved_.sportsmenStorageLevel; }
    // Goes straight into the save model and schedules no save, so it is written with the next one.
    // Reinit sets it back.
    void SetSportsmenCapacityLevel(int level) override { saved_.sportsmenStorageLevel = level; }

    CharactersSaveModel Serialize() override;
    bool Deserialize(CharactersSaveModel save) override;
    void OnPreLoad() override { Reinit(); }
    void InitDefaultData() override { Reinit(); }
    void OnLoaded() override;

protected:
    void PreStart() override;
    void CleanUp() override;
    // An override has to call the base, which ends and clears the people.
    virtual void Reinit();
    /*  Called before the person is made of the record.  */
    virtual void PrepareLoaded(PersonData&) const {}
    /*  Gives everybody his actor.  */
    Task<> RestoreActors();
    void PostLoadAll(TimeSpan timePassedSinceSave, DateTime loadTimeUtc);

    // Reinit leaves this as it is, so it outlasts a load.
    bool skipAllActive = false;

private:
    void OnStateChanged(Person& person, PersonState oldState, PersonState newState);
    void OnSentenced(Person& person);
    void Update() override;
    void LateUpdate() override;
    bool IsRunning() const;
    // Does not enter a record in `saved_`: Create and the conversion do so themselves, and in
    // OnLoaded it is there already. Remove, however, takes the record out too.
    Person& Add(Owned<Person> person);
    void Remove(const Person& person);
    int ProposeId() const;
    SharedSkipSettings MakeSkipSettings(const SkipSettingsBalance& balance, bool allowAds);

    Inject<Game> game{this};
    Inject<IDateTime> dateTime{this};

    PersonTable persons_;
    std::vector<IQueueMember*> queueMembers_; /* the same people, in the same order */
    // Ids and not pointers, so one whose person has gone in the meantime is merely skipped. Each
    // id is in it once at most.
    List<int> sentencedIds_;
    // Also holds the records that were set aside, which have no entry in `persons_`.
    CharactersSaveModel saved_;
    // Stays below the number of turns, which is worked out afresh each frame.
    size_t turn_ = 0; /* of those who decide in this frame */
    Owned<Object> bridge_;
    SharedSkipSettings exerciseSkip_, exerciseSkipNoFree_, skipAll_;
};

/*  A friend's gym is a still life: exercises never end there.  */
class LogicPersonManagerDemo : public LogicPersonManagerBase {
    void PrepareLoaded(PersonData& data) const override;
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;
};

}
