/*
 * Three collections are kept in step here: the table that owns the people, the list of queue
 * members and the records that go into the save. A new, converted or loaded person goes through
 * Add, and one who ends in play goes through Remove. On loading, Deserialize only stores the
 * records, OnLoaded builds people from them, and actors and elapsed time follow in OnPostLoad.
 * During play Update runs the tasks, a sentence merely notes an id, and LateUpdate removes those
 * noted.
 */
#include "game/gym/persons/LogicPersonManager.h"

#include "engine/container/Context.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/core/util/RandomChoice.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/CharacterEventsBridge.h"
#include "game/gym/persons/PersonFactory.h"
#include "game/player/skip/SkipSettings.h"

#include <charconv>

namespace Quillfen::Liftora {

namespace {
// One key serves all the skip settings made here, so a skip recorded through one of them starts
// the delay for the others as well.
constexpr std::string_view adSkipTimeKey = "ad_skip_time";
constexpr int mostNameDraws = 100; /* after so many draws two people share a name */

// A missing entry reads as "0", and from_chars leaves `binary` at 0 if the text holds no number,
// so both cases give the same date.
DateTime LastSkipExerciseTime() {
    const std::string text = Preferences::Shared().Text(adSkipTimeKey, "0");
    int64_t binary = 0;
    std::from_chars(text.data(), text.data() + text.size(), binary);
    return DateTime::FromBinary(binary);
}

// Draws by place and not by key, so the keys may have gaps. The offset must stay below the size,
// or the end iterator would be dereferenced.
std::string DrawName(const Map<int, PersonName>& names) {
    if (names.IsEmpty()) return {};
    return std::next(names.begin(), Random::Shared().Whole(0, static_cast<int>(names.Size())))->second.name;
}
}

void LogicPersonManagerBase::PreStart() {
    const CharactersBalanceData& balance = DataTables::Instance().charactersBalanceData;
    exerciseSkip_ = MakeSkipSettings(balance.exerciseSkipSettings, /*allowAds=*/true);
    exerciseSkipNoFree_ = MakeSkipSettings(balance.exerciseSkipSettingsNoFree, /*allowAds=*/true);
    skipAll_ = MakeSkipSettings(balance.skipAllSkipSettings, /*allowAds=*/false);

    bridge_ = binder->Create<CharacterEventsBridge>(*presenter);
    // These events belong to their classes and not to this manager, so each Add needs its Remove
    // in CleanUp, or a later event would call a manager that is gone.
    CharacterStateChangedEvent::Event.Add(this, &LogicPersonManagerBase::OnStateChanged);
    CharacterSentencedEvent::Event.Add(this, &LogicPersonManagerBase::OnSentenced);
}

void LogicPersonManagerBase::CleanUp() {
    bridge_.reset();
    CharacterStateChangedEvent::Event.Remove(this, &LogicPersonManagerBase::OnStateChanged);
    CharacterSentencedEvent::Event.Remove(this, &LogicPersonManagerBase::OnSentenced);
}

void LogicPersonManagerBase::OnStateChanged(Person& person, PersonState oldState, PersonState newState) {
    characterStateChangedEvent(person.Id(), oldState, newState);
}

// Only notes the id, because a sentence can fall while Update is walking the table. LateUpdate
// does the removal.
void LogicPersonManagerBase::OnSentenced(Person& person) {
    if (!sentencedIds_.Has(person.Id())) sentencedIds_.Add(person.Id());
}

// The lambdas hold the clock and a copy of the delay, not `this` or `balance`. With a delay of 30
// minutes, 31 passed minutes allow an ad, exactly 30 do not, and -5 do.
SharedSkipSettings LogicPersonManagerBase::MakeSkipSettings(const SkipSettingsBalance& balance, bool allowAds) {
    const auto settings = std::make_shared<BalanceDataSkipSettingsForExercise>(balance, allowAds);
    const Handle<IDateTime> clock = dateTime.Get();
    settings->allowAdsPredicate = [clock, delayMinutes = balance.skipForAdDelayInMinutes] {
        const double passed = (clock->UtcNow() - LastSkipExerciseTime()).Minutes();
        return passed > delayMinutes || passed < 0; // the clock may have been ahead
    };
    settings->skipForAdCallback = [clock] {
        Preferences::Shared().Set(adSkipTimeKey, std::to_string(clock->UtcNow().Binary()));
    };
    return settings;
}

Person* LogicPersonManagerBase::GetPerson(int id) const {
    const Owned<Person>* const person = persons_.Find(id);
    return person ? person->get() : nullptr;
}

// A record without data is one that OnLoaded could not turn into a person, so its id has to be
// readable without the data.
bool LogicPersonManagerBase::IsSetAside(int id) const {
    return std::ranges::any_of(saved_.personsData,
                               [&](const SavedPerson& saved) { return !saved.data && saved.Id() == id; });
}

// An empty field of the filter lets everybody through. The fields that are set must all match,
// while one matching state out of the list is enough.
int LogicPersonManagerBase::GetCharactersCount(const PersonFilter& filter) const {
    return static_cast<int>(std::ranges::count_if(persons_, [&](const auto& entry) {
        const Person& person = *entry.second;
        return (filter.kindName.empty() || filter.kindName == person.KindName()) &&
               (filter.roomName.empty() || filter.roomName == person.RoomName()) &&
               (filter.states.empty() || std::ranges::count(filter.states, person.State()) > 0);
    }));
}

std::optional<QuestStage> LogicPersonManagerBase::GetQuestStage(int id) const {
    const Person* const person = GetPerson(id);
    return person ? person->GetQuestStage() : std::nullopt;
}

// The table knows nothing of the records set aside, so its proposal may be the id of one. If it
// proposes 7 while 7 and 8 are set aside, the result is 9.
int LogicPersonManagerBase::ProposeId() const {
    int id = persons_.ProposeKey();
    while (IsSetAside(id)) ++id;
    return id;
}

Person& LogicPersonManagerBase::Add(Owned<Person> person) {
    binder->Inject(*person);
    // Read before the move, since `person` is empty once it has been handed to the table.
    const int id = person->Id();
    Person& added = *persons_.Add(id, std::move(person));
    queueMembers_.push_back(&added);
    return added;
}

// Finds the record by its pointer, so another record with the same id stays. The table owns the
// person and comes last: after that line the reference is dead.
void LogicPersonManagerBase::Remove(const Person& person) {
    std::erase_if(saved_.personsData, [&](const SavedPerson& saved) { return saved.data == person.Record(); });
    std::erase(queueMembers_, &person);
    persons_.Remove(person.Id());
}

// The parameters are values because the coroutine still needs them after it has been suspended,
// when the caller's own may be gone.
Task<Handle<Person>> LogicPersonManagerBase::Create(Shared<PersonData> personData, PersonMaker personCtor,
                                                    std::string spawnZoneName, EntranceMode entranceMode) {
    // The id must be in the record before the maker runs, as Add files the person under the id he
    // reports.
    personData->id = ProposeId();
    const Handle<Person> person = &Add(personCtor());
    // Entered before the wait, so that a save made meanwhile already has his record.
    saved_.personsData.push_back({personData});
    co_await person->OnCreated(*presenter, spawnZoneName);
    person->OnPostCreate(entranceMode);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    co_return person;
}

Person& LogicPersonManagerBase::ConvertAndReplacePerson(Person& source, Shared<PersonData> newData,
                                                        const PersonMaker& personCtor, RoomType roomType,
                                                        EntranceMode entranceMode) {
    // The order matters: the maker needs the copied data, and the old person must leave the table
    // before the new one takes the same id. `source` may not be used after Remove.
    newData->CopyFrom(source.Data());
    Owned<Person> made = personCtor();
    Remove(source);
    Person& person = Add(std::move(made));
    saved_.personsData.push_back({std::move(newData)});
    CharacterTypeChangedEvent::Send(person);
    person.OnConverted(roomType, entranceMode);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    return person;
}

void LogicPersonManagerBase::KillCharacterRequest(int id) {
    if (Person* const person = GetPerson(id)) person->Kill();
}

// Compares full names with those of the people in the table. With 2 first and 3 last names there
// are 6 pairs, so a seventh person of that gender gets the hundredth draw although it is taken.
// Empty tables give a single space.
std::string LogicPersonManagerBase::GenerateRandomName(PersonAppearance::Gender gender) const {
    const DataTables& tables = DataTables::Instance();
    const bool isFemale = gender == PersonAppearance::Gender::Female;
    std::string name;
    for (int draw = 0; draw < mostNameDraws; ++draw) {
        name = DrawName(isFemale ? tables.personFirstNamesFemale : tables.personFirstNamesMale);
        name += ' ' + DrawName(isFemale ? tables.personLastNamesFemale : tables.personLastNamesMale);
        if (std::ranges::none_of(persons_, [&](const auto& entry) { return entry.second->Name() == name; })) break;
    }
    return name;
}

bool LogicPersonManagerBase::UseEquipmentRequest(Person& person, Equipment& equipment, const Exercise& exercise,
                                                 ExerciseInitiator initiator) {
    return person.TryToUseEquipment(equipment, exercise, initiator);
}

// False for an unknown id and for somebody the player may not steer; otherwise the person himself
// decides.
bool LogicPersonManagerBase::MoveCharacterRequest(int id, RoomCoordinates coords) {
    Person* const person = GetPerson(id);
    return person && person->IsPlayerControllable() &&
           person->MoveRequest(std::make_shared<CoordinatesDestination>(coords));
}

void LogicPersonManagerBase::SetPersonName(int id, std::string name) {
    if (Person* const person = GetPerson(id)) person->SetName(std::move(name));
}

void LogicPersonManagerBase::OnCharacterPositionUpdated(int id, RoomCoordinates position, float heading) {
    if (Person* const person = GetPerson(id)) person->UpdatePosition(position, heading);
}

bool LogicPersonManagerBase::IsRunning() const { return game->HasStarted() && !game->IsGamePaused(); }

/*  In a crowd people take turns at deciding what to do next, each for the time of all turns.  */
void LogicPersonManagerBase::Update() {
    constexpr size_t mostInAFrame = 100;
    if (!IsRunning()) return;
    // Up to 99 people give 1 turn, 100 give 2 and 250 give 3. With 3 turns somebody is updated
    // every third frame with three times the frame time, so his tasks keep their pace. Turns go by
    // id, so gaps in the ids make the shares uneven.
    const size_t turns = persons_.Size() / mostInAFrame + 1;
    const float dt = Clock::Current().FrameTime() * static_cast<float>(turns);
    turn_ = (turn_ + 1) % turns;
    for (const auto& [id, person] : persons_)
        if (static_cast<size_t>(id) % turns == turn_)
            Guard("[Persons] updating somebody", [&] { person->UpdateTask(dt); });
}

void LogicPersonManagerBase::LateUpdate() {
    if (sentencedIds_.IsEmpty() || !IsRunning()) return;
    // Asks the list anew each time, so somebody sentenced while another is being removed still
    // goes in this pass. While the game is paused the ids simply wait.
    while (!sentencedIds_.IsEmpty()) {
        Person* const person = GetPerson(sentencedIds_.RemoveAt(0));
        if (!person) continue;
        // Must come before Remove, because deselecting looks the person up by his id.
        DeselectCharacterIfSelectedRequest(person->Id());
        Guard("[Persons] removing somebody", [&] { person->Destroy(/*gameEnd=*/false); });
        Remove(*person);
    }
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

// The plain pointers in the queue list go before the people they point to. It empties the records
// too, so it has to run before Deserialize and not after.
void LogicPersonManagerBase::Reinit() {
    for (const auto& [id, person] : persons_) person->Destroy(/*gameEnd=*/false);
    queueMembers_.clear();
    persons_.Clear();
    sentencedIds_.Clear();
    saved_ = {};
}

CharactersSaveModel LogicPersonManagerBase::Serialize() {
    CharactersSaveModel save = saved_;
    // Works on a copy of the list, so passers-by stay in `saved_` while they are in the gym. The
    // typeid test matches PersonData itself and no derived kind; records without data are kept.
    std::erase_if(save.personsData, [](const SavedPerson& saved) {
        const PersonData* const data = saved.data.get();
        return data && typeid(*data) == typeid(PersonData); // a passer-by
    });
    return save;
}

bool LogicPersonManagerBase::Deserialize(CharactersSaveModel save) {
    saved_ = std::move(save);
    return true;
}

void LogicPersonManagerBase::OnLoaded() {
    // A save can be written between a sentence and the removal, and such a person must not come
    // back.
    std::erase_if(saved_.personsData,
                  [](const SavedPerson& saved) { return saved.data && saved.data->state == PersonState::Sentenced; });
    for (SavedPerson& saved : saved_.personsData) {
        if (!saved.data) continue;
        try {
            PrepareLoaded(*saved.data);
            // Of two records with id 4 the first becomes a person and the second is set aside. The
            // throw shares the handler with a failed build.
            if (saved.Id() < 0 || persons_.Has(saved.Id())) throw PersonInstantiateException("his id cannot be used");
            Add(PersonFactory::InstantiateFromData(saved.data));
            // Dropped only once the person stands. A record that fails keeps it, as its data is
            // about to be cleared.
            saved.asWritten = {};
        } catch (const PersonInstantiateException& error) {
            Debug::Log("[Persons] Person {0} of the save is kept as he is: {1}", saved.Id(), error.what());
            saved.data = nullptr;
        }
    }
    // A loop of its own, so that everybody is in the table before the first of them is told.
    for (const auto& [id, person] : persons_) person->OnLoaded();
}

Task<> LogicPersonManagerBase::RestoreActors() {
    std::vector<Task<>> actors;
    // All are started before any is waited for, so nobody's actor has to wait for another's to be
    // ready.
    for (const auto& [id, person] : persons_) actors.push_back(person->OnRestored(*presenter));
    return WhenAll(std::move(actors));
}

void LogicPersonManagerBase::PostLoadAll(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) {
    std::vector<Handle<Person>> loaded; // one of them may become another kind meanwhile
    // Handles in a separate list, because a conversion changes the table in the midst of the loop.
    // The handle of somebody who was replaced is empty and is passed over.
    for (const auto& [id, person] : persons_) loaded.emplace_back(person.get());
    for (const Handle<Person>& person : loaded)
        if (person) person->OnPostLoad(timePassedSinceSave, loadTimeUtc);
}

// Nobody can claim a finished exercise in this gym, so such a person is shown idle instead.
void LogicPersonManagerDemo::PrepareLoaded(PersonData& data) const {
    if (data.IsTraining()) data.MakeExerciseEndless();
    if (data.state == PersonState::ExerciseComplete) data.state = PersonState::Idle;
}

Task<> LogicPersonManagerDemo::OnPostLoad(TimeSpan, DateTime loadTimeUtc) {
    co_await RestoreActors();
    // Zero in place of the real time, so the people do not live through the time since the save.
    PostLoadAll(TimeSpan::zero, loadTimeUtc);
}

}
