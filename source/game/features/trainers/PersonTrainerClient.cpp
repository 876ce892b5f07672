/*
 * Decides for a guest in a trainer's care which machine and exercise come next, and passes on what
 * the trainer gains when the quest is claimed. The Select methods go through the open wishes from
 * ObjectivesToServe in the quest's order, so an early wish beats a later one whatever the machines
 * offer. TrainerKnows limits these choices and depends on Trainer(), which searches the persons
 * and caches a hit. The cache lasts until OnStateChanged sees the client leave and Unassign clears
 * it. Without a trainer no machine suits him.
 */
#include "game/features/trainers/PersonTrainerClient.h"

#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"

namespace Quillfen::Liftora {

namespace {
// Empty handles are skipped, and the strict comparison keeps the earlier of two equals: with 4, 6,
// 6 the second exercise wins. Returns null if the type has no exercise, so the caller must check.
const Exercise* StrongestExercise(const EstateType& type, ExerciseType stat) {
    const Exercise* best = nullptr;
    for (const Handle<const Exercise>& exercise : type.exercises)
        if (exercise && (!best || exercise->stats.Get(stat) > best->stats.Get(stat))) best = exercise.Get();
    return best;
}
}

bool PersonTrainerClient::CanPerformIdleRoutines() const {
    if (game->IsInDemoMode()) return PersonVisitor::CanPerformIdleRoutines();
    if (State() != PersonState::Idle && !IsInQueue()) return false;
    // An unfinished quest keeps him from idling, and so does a claimed one; a finished quest that
    // still waits to be claimed lets him.
    return !VisitorQuest() || (VisitorQuest()->Completed() && !VisitorQuest()->Claimed());
}

bool PersonTrainerClient::CanPerformFullIdle() const { return game->IsInDemoMode(); }

bool PersonTrainerClient::CanUseEquipment(const Equipment& equipment, int tier) const {
    return TrainerKnows(equipment.GetEstateType()) && PersonVisitor::CanUseEquipment(equipment, tier);
}

bool PersonTrainerClient::CanUseEquipment(const Equipment& equipment) const {
    return TrainerKnows(equipment.GetEstateType()) && PersonVisitor::CanUseEquipment(equipment);
}

void PersonTrainerClient::OnConverted(RoomType newRoomName, EntranceMode entranceMode) {
    PersonVisitor::OnConverted(newRoomName, entranceMode);
    // Needed here as well as in SetupVisitorQuest, because a converted guest may bring a quest
    // that was set up before he became a client.
    OfferCoinsBonus();
}

void PersonTrainerClient::SetupVisitorQuest() {
    PersonVisitor::SetupVisitorQuest();
    OfferCoinsBonus();
}

void PersonTrainerClient::OfferCoinsBonus() {
    // The quest gets a delegate rather than a number, so each call reads the trainer's bonus as it
    // stands then. Setting it twice does no harm.
    if (VisitorQuest()) VisitorQuest()->getCoinsBonusDelegate = {this, &PersonTrainerClient::GetTrainerCoinsBonus};
}

void PersonTrainerClient::OnStateChanged(PersonState oldState, PersonState newState, bool noSave) {
    PersonVisitor::OnStateChanged(oldState, newState, noSave);
    if (!IsNotLeavingOrDead()) Unassign();
}

bool PersonTrainerClient::ClaimQuestRequest(bool forceClaim) {
    if (!VisitorQuest()) return false;
    const Handle<PersonTrainer> trainer = Trainer(); // the client lets go of him while he pays
    if (!trainer) Debug::LogWarning("Trainer is unassigned while trying to claim quest!");

    // Read before the base call, like the trainer, so that nothing the claim does can change the
    // figure. A refused claim gives no experience.
    const int experience = VisitorQuest()->TrainerExp();
    if (!PersonVisitor::ClaimQuestRequest(forceClaim)) return false;
    if (trainer) trainer->AddExp(experience);
    return true;
}

PersonTrainer* PersonTrainerClient::Trainer() const {
    if (cachedTrainer_) return cachedTrainer_.Get();
    // A miss is not cached, so a client without a trainer repeats this search on each call. A
    // cached trainer is returned without asking him again, which is why Unassign must clear him.
    for (const auto& [id, person] : personManager->Persons())
        if (auto* const trainer = dynamic_cast<PersonTrainer*>(person.get());
            trainer && trainer->IsTrainingClient(Id())) {
            cachedTrainer_ = trainer;
            return trainer;
        }
    return nullptr;
}

void PersonTrainerClient::Unassign() {
    if (PersonTrainer* const trainer = Trainer()) trainer->UnassignClient(*this);
    cachedTrainer_ = nullptr;
}

float PersonTrainerClient::GetTrainerCoinsBonus() const {
    return Trainer() ? static_cast<float>(Trainer()->CoinsBonus()) * 0.01f : 0;
}

std::vector<const VisitorQuestObjectiveLogic*> PersonTrainerClient::ObjectivesToServe() const {
    std::vector<const VisitorQuestObjectiveLogic*> open;
    // A claimed quest has nothing left to serve. The pointers in the list still belong to the
    // quest, so use them at once and do not keep them.
    if (!VisitorQuest() || VisitorQuest()->Claimed()) return open;
    for (const auto& objective : VisitorQuest()->Objectives())
        if (!objective->Completed()) open.push_back(objective.get());
    return open;
}

std::vector<Equipment*> PersonTrainerClient::AllEquipment() const {
    std::vector<Equipment*> pieces;
    for (const auto& [id, piece] : equipmentManager->Equipments()) pieces.push_back(piece.get());
    return pieces;
}

bool PersonTrainerClient::TrainerKnows(const EstateType& type) const {
    // The exact level is enough: a trainer of level 3 knows a type that requires 3, but not one
    // that requires 4.
    return Trainer() && Trainer()->Level() >= type.trainerLevelRequirement;
}

bool PersonTrainerClient::Serves(const Equipment& piece, const VisitorQuestObjectiveLogic& objective) const {
    // Does not ask whether the piece is free or usable; callers who care must test that
    // themselves.
    return piece.RoomName() == GetRoomType() && TrainerKnows(piece.GetEstateType()) && objective.CanUseEquipment(piece);
}

std::vector<const EstateType*>
PersonTrainerClient::SelectSuitableEstateType(std::span<const EstateType* const> types) const {
    std::vector<const EstateType*> suitable;
    for (const VisitorQuestObjectiveLogic* const objective : ObjectivesToServe()) {
        // Two wishes served by the same type put it in the list twice, and a wish that no type
        // serves adds nothing, so positions in the result do not match those of the wishes.
        const auto found = std::ranges::find_if(
            types, [&](const EstateType* type) { return TrainerKnows(*type) && objective->CanUseEstateType(*type); });
        if (found != types.end()) suitable.push_back(*found);
    }
    return suitable;
}

Equipment*
PersonTrainerClient::SelectSuitableEquipment(Pieces pieces,
                                             const std::function<bool(const Equipment&)>& conformityCheck) const {
    // The check runs before Serves and must hold a callable, since an empty std::function throws
    // when called.
    for (const VisitorQuestObjectiveLogic* const objective : ObjectivesToServe())
        for (Equipment* const piece : pieces)
            if (conformityCheck(*piece) && Serves(*piece, *objective)) return piece;
    return nullptr;
}

const Equipment* PersonTrainerClient::SelectEquipmentToUpgrade() const {
    for (const VisitorQuestObjectiveLogic* const objective : ObjectivesToServe())
        for (const Equipment* const piece : AllEquipment())
            if (piece->RoomName() == GetRoomType() && TrainerKnows(piece->GetEstateType()) &&
                objective->CanUseEstateType(piece->GetEstateType()) && !objective->CanUseEquipment(*piece))
                return piece;
    return nullptr;
}

std::optional<PersonTrainerClient::Training>
PersonTrainerClient::SelectTrainingEquipmentCandidateAndExercise(Pieces pieces) const {
    for (const VisitorQuestObjectiveLogic* const objective : ObjectivesToServe()) {
        const ExerciseType stat = objective->GetExerciseType();
        // Pairs compare by their first member, then by the second: a piece of upgrade level 3 with
        // a stat of 5 beats one of level 2 with a stat of 9. The stat decides only between equal
        // levels.
        const auto worth = [&](const Equipment& piece) {
            return std::pair(piece.UpgradeLevel(), piece.GetEstateType().stats.Get(stat));
        };
        Equipment* best = nullptr;
        for (Equipment* const piece : pieces)
            if (piece->IsUsable() && piece->MeetsLevelRequirement() && Serves(*piece, *objective) &&
                (!best || worth(*piece) > worth(*best)))
                best = piece;
        if (!best) continue;

        // A stats wish names no exercise, so the machine's strongest for that stat is taken; other
        // wishes bring their own. If neither gives one, the loop tries the next wish.
        const Exercise* const exercise = objective->Type() == VisitorQuestType::Stats
                                             ? StrongestExercise(best->GetEstateType(), stat)
                                             : objective->GetExercise();
        if (exercise) return Training{best, exercise};
    }
    return std::nullopt;
}

}
