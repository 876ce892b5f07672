/*
 * Starts a training on a sport machine. Train finds a sportsman, turns the table's row into the
 * machine type's own exercise, checks the chosen machine and then the supply, and only then sends
 * him there. The supply is spent after he has accepted, so a refusal up to that point costs the
 * player nothing. QuickPurchaseSportsmen buys a sportsman of the grade that an exercise takes, but
 * starts no training.
 */
#include "game/features/sport/SportsmanTrainingLogic.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/player/economy/SpendingParameters.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/storage/IStorage.h"

namespace Quillfen::Liftora {

std::vector<SportExercise> SportsmanTrainingLogic::GetExercisesForEquip(int estateTypeId) {
    // A copy, because erase_if below would otherwise strip the shared table of all other machines'
    // exercises.
    std::vector<SportExercise> exercises = DataTables::Instance().sportExercises;
    std::erase_if(exercises, [=](const SportExercise& each) { return each.equipmentId != estateTypeId; });
    return exercises;
}

bool SportsmanTrainingLogic::HasResourcesForExercise(const SportExercise& exercise) const {
    return storage->GetCommodityCount(exercise.needCommodity) > 0 &&
           logicSportsmen->CountAvailable(exercise.trainFrom) > 0;
}

PersonSportsman* SportsmanTrainingLogic::ChooseSportsman(SportsmanType type, int preferedCharacterId) const {
    PersonSportsman* const prefered = logicSportsmen->GetMember(preferedCharacterId);
    // A preferred sportsman who is missing, busy, not plainly idle or of another grade is passed
    // over for an available one of the grade. That search may find nobody, which Train tests for.
    const bool fits = prefered && prefered->IsAvailable() && prefered->idleType == IdleType::Idle &&
                      prefered->GetSportsmanType() == type;
    return fits ? prefered : logicSportsmen->GetSportsman(SportsmanFilter::Available(type));
}

const Exercise* SportsmanTrainingLogic::GymExerciseOf(const SportExercise& sportExercise) {
    const Shared<EstateType>* const machine = DataTables::Instance().estateTypes.Find(sportExercise.equipmentId);
    if (!machine) {
        Debug::LogError("No suitable Estate Type found! Sport Exercise id: {0}, Estate Type ID: {1}.", sportExercise.id,
                        sportExercise.equipmentId);
        return nullptr;
    }
    // A negative tier turns into a huge size_t, so one comparison rejects both ends. With three
    // exercises, tier 2 is the last, while 3 and -1 both give null.
    const auto tier = static_cast<size_t>(sportExercise.exerciseTier);
    const Exercise* const exercise = tier < (*machine)->exercises.size() ? (*machine)->exercises[tier].Get() : nullptr;
    if (!exercise)
        Debug::LogError("Wrong exercise tier! Sport Exercise id: {0}, Exercise Tier: {1}.", sportExercise.id,
                        sportExercise.exerciseTier);
    return exercise;
}

Equipment* SportsmanTrainingLogic::FreeMachineFor(const SportExercise& sportExercise, int equipmentId) const {
    Equipment* const machine = equipmentManager->FindEquipmentById(equipmentId);
    // The id must lead to an idle machine of the very type that the exercise names, so an id from
    // another kind of machine is refused.
    if (machine && machine->State() == EquipmentState::Idle && machine->GetEstateType().id == sportExercise.equipmentId)
        return machine;
    Debug::LogError("Cannot find suitable equipment! Estate Type ID: {0}, Room: {1}.", sportExercise.equipmentId,
                    NameOf(RoomType::SportClub));
    return nullptr;
}

bool SportsmanTrainingLogic::Train(const SportExercise& sportExercise, int equipmentId, int preferedCharacterId,
                                   bool noResourceSpending) {
    const auto refuse = [](const auto&... message) {
        Debug::LogError(message...);
        return false;
    };
    PersonSportsman* const sportsman = ChooseSportsman(sportExercise.trainFrom, preferedCharacterId);
    if (!sportsman)
        return refuse("No suitable sportman found! SportType: {0}, Room: {1}, State(s): {2}.",
                      NameOf(sportExercise.trainFrom), NameOf(RoomType::SportClub), "Entering, Idle, ExerciseComplete");
    const Exercise* const exercise = GymExerciseOf(sportExercise);
    // The machine isn't looked for without an exercise. Either helper has already logged its
    // reason, so the return below adds no message.
    Equipment* const machine = exercise ? FreeMachineFor(sportExercise, equipmentId) : nullptr;
    if (!machine) return false;
    // A free training skips this check, but it still needs the sportsman and the machine found
    // above.
    if (!noResourceSpending && !HasResourcesForExercise(sportExercise))
        return refuse("Haven't resources but try to train exercise {0}.", sportExercise.id);

    // Asked last, once the checks have passed, since his consent starts the training.
    if (!sportsman->TryToUseEquipment(*machine, *exercise, sportExercise))
        return refuse("Sportsman refused to use equipment!");
    // A free training neither takes the supply nor reports any spending.
    if (noResourceSpending) return true;
    if (!storage->SpendCommodities(sportExercise.needCommodity, {}, 1))
        return refuse("Failed to spend resource for training sportsmen: {0}", sportExercise.needCommodity.Id());
    userSpentSomething->Dispatch({"SportResource", 1, {"Training", sportExercise.sportLocNameId}});
    return true;
}

// Both parameters are taken by value: the coroutine reads the exercise again after it has been
// suspended, when a caller's own object may be gone.
Task<bool> SportsmanTrainingLogic::QuickPurchaseSportsmen(Cost sportsmenCost, SportExercise exercise) {
    // Paid before he is created, so a refused payment brings nobody into the hall.
    if (!playerProfile->SpendMoney(sportsmenCost.ToItemPrice(), {"Sportsmen", "exercise purchase"})) co_return false;
    const SpendingInfo source{"BuyWithBucks", std::string(NameOf(exercise.trainFrom))};
    const int id = co_await logicSportsmen->CreateSportsman(exercise.trainFrom, PersonAppearance::Gender::Female,
                                                            source, /*name=*/{}, "sportsman_spawn_quick");
    co_return id != Constants::InvalidId;
}

}
