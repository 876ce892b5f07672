/*
 * Finds, adds and removes the club's sportsmen and sells longer benches. Lists and counts come
 * from GetSportsmen, which goes over the person manager's persons anew at each call, so the
 * bench's list and the free places follow what that manager holds at the moment. Newcomers are
 * either made from a fresh record or converted from a visitor, and both ways end with a redraw of
 * the bench's counter. The bench's level lives in the person manager too, and is clamped to the
 * table whenever it is read. Start has to run before a refused transfer can lead to a warning.
 */
#include "game/features/sport/LogicSportsmen.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/util/ClampedSum.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/SportShopOpener.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/economy/SpendingParameters.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
constexpr int sportsmanLevel = 100;
constexpr size_t bodyPartCount = 3;

// The bench's level is a row number in this table, so a row put in or taken out in the middle
// changes what a saved level means.
const std::vector<SportsmenStorageCapacity>& BenchLevels() { return DataTables::Instance().sportsmenStorageCapacity; }

PersonAppearance DrawSportsmanAppearance(SportsmanType type, PersonAppearance::Gender gender) {
    PersonAppearance appearance{.bodyParts = std::vector<PersonAppearance::BodyPart>(bodyPartCount),
                                .gender = gender,
                                .race = RandomEnumValue<PersonAppearance::Race>(),
                                .visibleMood = PersonAppearance::VisibleMood::Sad,
                                .viewType = PersonAppearance::ViewType::SportClub};
    // The random costume comes first, and the grade's dress and the strong body are laid over it.
    // In another order the draw could undo them.
    CostumeChanger::RandomizeCostume(appearance, PersonAppearance::ViewType::Gym, /*generateHead=*/true,
                                     /*strictViewType=*/false);
    LogicSportsmen::UpdateSportsmanAppearance(appearance, type);
    appearance.bodyType = PersonAppearance::BodyType::Strong;
    return appearance;
}
}

// State alone decides here. Entering is among the three because a walk in may be cut short for a
// training.
SportsmanFilter SportsmanFilter::Available(SportsmanType type) {
    return {type, {PersonState::Entering, PersonState::Idle, PersonState::ExerciseComplete}};
}

void LogicSportsmen::Start() {
    sportShopOpener->Init();
    CharacterCannotTransferEvent::Event.Add(this, &LogicSportsmen::OnCannotTransfer);
}

Room& LogicSportsmen::ClubRoom() const { return roomManager->Get(RoomType::SportClub); }

CanUseFeatureResult LogicSportsmen::GetCanUseMyFeature() const {
    using enum CanUseFeatureResult::ResultType;
    // The order matters: a club that has a hall is open whatever the player's level, and one whose
    // hall is being built is pending. Otherwise the room's next expand level doubles as the player
    // level that it needs. If that is 12, a player of level 11 gets LockedNeededLevel with 12, and
    // one of level 12 gets AvailableForUnlock.
    if (ClubRoom().ExpandLevel() > 0) return {CanUse};
    if (Unlocking()) return {Pending};
    const int needed = ClubRoom().GetNextExpandLevel();
    if (playerProfile->Level() < needed) return {LockedNeededLevel, needed};
    return {AvailableForUnlock};
}

const ITimedProcess* LogicSportsmen::Unlocking() const {
    // Above level 0 a process of the room can't be the building of the first hall, so it is not
    // reported.
    return ClubRoom().ExpandLevel() == 0 ? ClubRoom().Skippable() : nullptr;
}

// ------------------------------------------------------------------------------------------------------------- finding

std::vector<PersonSportsman*> LogicSportsmen::GetSportsmen(const SportsmanFilter& filter) const {
    std::vector<PersonSportsman*> found;
    for (const auto& [id, person] : personManager->Persons()) {
        auto* const sportsman = dynamic_cast<PersonSportsman*>(person.get());
        if (!sportsman || (filter.type && filter.type != sportsman->GetSportsmanType())) continue;
        // The order of the result is that of the person manager, and GetSportsman takes the first
        // match in it.
        if (filter.states.empty() || std::ranges::count(filter.states, sportsman->State())) found.push_back(sportsman);
    }
    return found;
}

PersonSportsman* LogicSportsmen::GetSportsman(const SportsmanFilter& filter) const {
    const std::vector<PersonSportsman*> found = GetSportsmen(filter);
    return found.empty() ? nullptr : found.front();
}

PersonSportsman* LogicSportsmen::GetMember(int id) const {
    // The cast gives null for a person of another kind as well as for a null pointer, so one test
    // covers both.
    return dynamic_cast<PersonSportsman*>(personManager->GetPerson(id));
}

std::vector<LogicSportsmen::SportsmenSelection> LogicSportsmen::GetSportsmenTypes(bool includeTraining) const {
    std::vector<SportsmenSelection> lines;
    for (const PersonSportsman* const sportsman : GetSportsmen()) {
        if (!sportsman->IsAvailable() && !(includeTraining && sportsman->IsTraining())) continue;
        const SportsmenSelection his{sportsman->IsTraining(), sportsman->CurrentOrNextSportsmanType()};
        const auto line =
            std::ranges::find_if(lines, [&](const SportsmenSelection& each) { return each.IsSameKindAs(his); });
        // A new line starts with a count of 0 and emplace_back returns it, so the increment makes
        // it 1. Three idle sportsmen of one grade give one line with a count of 3.
        ++(line != lines.end() ? *line : lines.emplace_back(his)).count;
    }
    // The kind that was found first goes on top, and within each kind the order stays. Training A,
    // idle B, training C becomes training A, training C, idle B.
    const bool trainingFirst = !lines.empty() && lines.front().isTraining;
    std::ranges::stable_partition(lines,
                                  [=](const SportsmenSelection& each) { return each.isTraining == trainingFirst; });
    return lines;
}

int LogicSportsmen::SelectNextSportsman(SportsmanType type, int index, bool isTraining) {
    std::vector<PersonSportsman*> line = GetSportsmen();
    std::erase_if(line, [&](const PersonSportsman* each) {
        return !each->IsNotLeavingOrDead() || each->CurrentOrNextSportsmanType() != type ||
               each->IsTraining() != isTraining;
    });
    if (line.empty()) return 0;
    // The caller hands the returned place back in to step through the line. With three in it,
    // index 2 selects the third and returns 3; that is out of range, so the next call selects the
    // first and returns 1. The same test catches a line that has become shorter in between.
    if (index < 0 || index >= std::ssize(line)) index = 0;
    personManager->SelectCharacterRequest(line[index]->Id());
    return index + 1;
}

// ---------------------------------------------------------------------------------------------------- coming and going

Task<int> LogicSportsmen::CreateSportsman(SportsmanType type, PersonAppearance::Gender gender, SpendingInfo info,
                                          std::string name, std::string spawnZoneName, std::string face) {
    userGainedSomething->Dispatch({"Sportsmen", 1, info});
    // The record starts with InvalidId. The id is read back after Create has ended, from this same
    // shared record, which the maker also hands to the sportsman.
    const auto data =
        std::make_shared<PersonSportsmanData>(Constants::InvalidId, sportsmanLevel, RoomType::SportClub, DateTime());
    data->sportsmanType = type;
    data->appearance = DrawSportsmanAppearance(type, gender);
    // This has to follow the draw, which replaces the whole appearance and would lose the face.
    if (!face.empty()) CostumeChanger::GiveFaceOf(data->appearance, face);
    data->name = name.empty() ? personManager->GenerateRandomName(gender) : name;

    const IPersonManager::PersonMaker make = [data] { return Make<PersonSportsman>(data); };
    co_await personManager->Create(data, make, spawnZoneName, EntranceMode::ImmediateEntranceFast);
    presenter->UpdateHUD();
    co_return data->id;
}

void LogicSportsmen::WelcomeBeginner() {
    // Nobody here waits for the id, so the task is left to run on by itself.
    CreateSportsman(SportsmanType::Sportsman_0, RandomEnumValue<PersonAppearance::Gender>(), {}).Detach();
}

void LogicSportsmen::TakeIn(Person& visitor) {
    const auto data = std::make_shared<PersonSportsmanData>();
    // The maker refers to locals of this call, so it may run only while the call lasts. The dress
    // is not touched here: he changes on arrival, in PersonSportsman::OnStateChanged.
    const auto make = [&] {
        data->appearance.bodyType = PersonAppearance::BodyType::Strong;
        return Make<PersonSportsman>(data, visitor);
    };
    personManager->ConvertAndReplacePerson(visitor, data, make, RoomType::SportClub,
                                           EntranceMode::ImmediateEntranceFast);
    presenter->UpdateHUD();
}

void LogicSportsmen::OnCannotTransfer(Person& person, std::string_view roomName, std::string_view) {
    if (roomName == NameOf(RoomType::SportClub)) presenter->WarnSportRoomFull(person.Id());
}

void LogicSportsmen::RemoveSportsmen(SportsmanType type, int count, const SpendingInfo& info) {
    // The list is complete before the first one quits, so no Quit can disturb the search. A count
    // of 5 with three available sends three away, a negative count nobody, and the signal reports
    // the number that was sent.
    std::vector<PersonSportsman*> leaving = GetSportsmen(SportsmanFilter::Available(type));
    leaving.resize(std::clamp<ptrdiff_t>(count, 0, std::ssize(leaving)));
    for (PersonSportsman* const sportsman : leaving) sportsman->Quit();
    userSpentSomething->Dispatch({"Sportsmen", static_cast<int>(leaving.size()), info});
    presenter->UpdateHUD();
}

Cost LogicSportsmen::GetSportsmanCost(std::span<const SportsmanCostUnit> units) {
    Cost cost(Cost::BucksOnly);
    for (const auto& [type, count] : units) {
        // The sum is taken in double, so that a large count can't overflow an integer product
        // before HoldWhole gets it. Two at 30 and one at 50 make 110; an unknown type is logged
        // and adds nothing.
        if (const SportsmanData* const row = DataTables::Instance().sportsmen.Find(type))
            cost.value = HoldWhole(cost.value + static_cast<double>(row->bucks) * count);
        else
            Debug::LogError("IMPOSSIBRU: wrong sportsman type");
    }
    return cost;
}

void LogicSportsmen::UpdateSportsmanAppearance(PersonAppearance& appearance, SportsmanType type) {
    CostumeChanger::UpdateToClubCostume(appearance, type);
}

// ----------------------------------------------------------------------------------------------------------- the bench

int LogicSportsmen::ActualSportsmenCount() const {
    return static_cast<int>(std::ranges::count_if(GetSportsmen(), &PersonSportsman::IsNotLeavingOrDead));
}

int LogicSportsmen::Level() const {
    // The table needs at least one row, as clamp must not get an upper bound below the lower one.
    // With five rows a saved 7 counts as 4, and a negative level as 0.
    return std::clamp(personManager->SportsmenCapacityLevel(), 0, static_cast<int>(BenchLevels().size()) - 1);
}

int LogicSportsmen::GetSportsmenCapacity() const { return BenchLevels()[Level()].capacity; }

int LogicSportsmen::GetNextCapacity() const {
    return Level() + 1 < std::ssize(BenchLevels()) ? BenchLevels()[Level() + 1].capacity : -1;
}

std::string LogicSportsmen::CountRatio() const {
    return PrintHelper::OutOf(ActualSportsmenCount(), GetSportsmenCapacity());
}

bool LogicSportsmen::CanExpand() const { return ClubRoom().ExpandLevel() >= 1 && GetNextCapacity() >= 0; }
// At the last level at() throws, so BuyNextExpand asks CanExpand before it comes here.
Cost LogicSportsmen::GetExpandCost() const { return BenchLevels().at(Level() + 1).CreateCost(); }

void LogicSportsmen::BuyNextExpand() {
    // Taken before the level is raised, since Level() + 1 would afterwards mean the step after
    // this one.
    const int next = Level() + 1;
    int converted = 0;
    presenter->HideExpandWindow(); // first, or it would take the notice of a lack of gems along
    if (!CanExpand()) return Debug::LogError("LogicSportsmen::BuyNextExpand : can't expand");
    if (!playerProfile->SpendMoney(GetExpandCost().ToItemPrice(), {"Expand Bench", Format("expand_{0}", next)},
                                   converted, /*spendBucksIfNecessary=*/true, /*sendConversionEvent=*/false))
        return;
    personManager->SetSportsmenCapacityLevel(next);
    // Asked for once the new level is set, so that the save holds the longer bench along with the
    // payment.
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    analytics->GameEvent("SportBench Expand", {{"Level", playerProfile->Level()}, {"Expand level", next}});
    presenter->UpdateHUD();
}

}
