/*
 * Finds the trainers among all persons, prices the next hire from the unlock table and passes a
 * selected guest on to a trainer. No list of trainers is kept: it is gathered anew from the person
 * manager at each call, so it follows every hire and load by itself. Assigning takes two steps,
 * first RememberSelectedVisitor and later AssignVisitorToTrainer, and the remembered guest is
 * tested again in between. Experience events of trainers are handed on to the presenter.
 */
#include "game/features/trainers/LogicTrainers.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/trainers/TrainerHiring.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"

namespace Quillfen::Liftora {

namespace {
// One row for each trainer that can be hired; the number already hired is the index of the next
// row.
const std::vector<TrainerUnlock>& Unlocks() { return DataTables::Instance().trainerUnlocks; }
}

void LogicTrainers::PreStart() {
    CharacterExperienceUpdatedEvent::Event.Add(this, &LogicTrainers::OnCharacterExperienceUpdated);
}
void LogicTrainers::CleanUp() {
    CharacterExperienceUpdatedEvent::Event.Remove(this, &LogicTrainers::OnCharacterExperienceUpdated);
}

// The event comes for persons of other kinds too, so the cast picks out the trainers.
void LogicTrainers::OnCharacterExperienceUpdated(Person& person, int xp) {
    if (auto* const trainer = dynamic_cast<PersonTrainer*>(&person)) presenter->OnXpUpdate(*trainer, xp);
}

// Reads the first row, so the table must have at least one.
int LogicTrainers::UnlockLevel() const { return Unlocks().front().level; }
int LogicTrainers::MaxTrainersCount() const { return static_cast<int>(Unlocks().size()); }

CanUseFeatureResult LogicTrainers::GetCanUseMyFeature() const {
    using enum CanUseFeatureResult::ResultType;
    return {playerProfile->Level() < UnlockLevel() ? LockedNeededLevel : CanUse, UnlockLevel()};
}

std::vector<PersonTrainer*> LogicTrainers::Trainers() const {
    std::vector<PersonTrainer*> trainers;
    for (const auto& [id, person] : personManager->Persons())
        if (auto* const trainer = dynamic_cast<PersonTrainer*>(person.get())) trainers.push_back(trainer);
    // Persons come in the order of their ids, so they are sorted by spawn time; equal times keep
    // the order they had. AssignVisitorToTrainer counts places in this same order.
    std::ranges::stable_sort(trainers, std::less(), &Person::SpawnTime);
    return trainers;
}

Found<PersonTrainer> LogicTrainers::SelectedTrainer() const {
    return Found(dynamic_cast<PersonTrainer*>(personManager->GetPerson(personManager->SelectedCharacterId())));
}

// Takes the first row above the player's level, which is the nearest one only if the rows rise.
// With rows at 5, 9 and 14, a player at level 9 gets 14.
int LogicTrainers::NextLevelHire() const {
    for (const TrainerUnlock& row : Unlocks())
        if (row.level > playerProfile->Level()) return row.level;
    return -1;
}

Cost LogicTrainers::HireCost() const {
    // With two trainers hired, row 2 holds the price of the third. Once the table is used up, an
    // error is logged and a stand-by price of 100 coins is returned.
    if (TrainersCount() < MaxTrainersCount()) return Unlocks()[TrainersCount()].Price();
    Debug::LogError("LogicTrainers::HirePrice unlock == NULL");
    return Cost(Cost::CoinsOnly, 100);
}

// Returns at once; the outcome comes later through one of the two actions.
void LogicTrainers::HireTrainer(Action success, Action fail) {
    hiring->Hire(std::move(success), std::move(fail)).Detach();
}

bool LogicTrainers::IsAvailableWithSkill(int trainerLevel) const {
    // Level and free place must be found in the same trainer; a skilled one who is full and a free
    // beginner do not add up.
    return std::ranges::any_of(Trainers(), [&](const PersonTrainer* trainer) {
        return trainer->Level() >= trainerLevel && trainer->HasFreeSlot();
    });
}

void LogicTrainers::RememberSelectedVisitor() {
    // If the selected person is no visitor, the cast gives null and a guest remembered earlier is
    // forgotten.
    if (!DebugHacks::disableTrainers)
        visitorToAssign_ = dynamic_cast<PersonVisitor*>(personManager->GetPerson(personManager->SelectedCharacterId()));
}

PersonVisitor* LogicTrainers::VisitorToAssign() const {
    // Tested at each call, because the guest may be deselected or become busy after he was
    // remembered.
    const bool isWaiting =
        visitorToAssign_ && visitorToAssign_->IsSelected() && visitorToAssign_->GetCanAssignTrainer();
    return isWaiting ? visitorToAssign_.Get() : nullptr;
}

PersonTrainerClient* LogicTrainers::AssignVisitorToTrainer(size_t trainerIdx) {
    if (DebugHacks::disableTrainers) return nullptr;
    if (!GoingToAssign()) {
        Debug::LogError("AssignVisitorToTrainer : visitorToAssign == null");
        return nullptr;
    }
    const std::vector<PersonTrainer*> trainers = Trainers();
    if (trainerIdx >= trainers.size()) {
        Debug::LogError("AssignVisitorToTrainer wrong idx {0}", static_cast<int>(trainerIdx));
        return nullptr;
    }
    // On success the guest has been replaced by a client, so he is forgotten. On refusal he stays
    // remembered, and another trainer can be tried.
    PersonTrainerClient* const client = trainers[trainerIdx]->AssignClient(*visitorToAssign_);
    if (client)
        visitorToAssign_ = nullptr;
    else
        Debug::LogWarning("AssignVisitorToTrainer : can't assign visitor ");
    return client;
}

bool LogicTrainers::IsTrainerClient(int id) const {
    return std::ranges::any_of(Trainers(),
                               [id](const PersonTrainer* trainer) { return trainer->IsTrainingClient(id); });
}

const EstateType& LogicTrainers::GetBestEquipmentForTrainerLevel(int level) const {
    const std::vector<EquipShopItem*> machines = shoppingProvider->GetDefaultShop().GetItems<EquipShopItem>();
    // Searches from the end, so the shop must list its machines by rising trainer level. With
    // levels 1, 2, 2 and 4, a trainer of level 3 gets the third. If none fits, the first machine
    // stands in, and at(0) throws if there are no machines.
    const auto best = std::find_if(machines.rbegin(), machines.rend(),
                                   [level](const EquipShopItem* item) { return item->TrainerLevel() <= level; });
    return (best == machines.rend() ? machines.at(0) : *best)->Estate();
}

EquipShopItem* LogicTrainers::GetEquipShopItem(const EstateType& type) const {
    for (EquipShopItem* const item : shoppingProvider->GetDefaultShop().GetItems<EquipShopItem>())
        if (item->Estate().id == type.id) return item;
    return nullptr;
}

bool LogicTrainers::CanBuyEstateType(const EstateType& type) const {
    const EquipShopItem* const item = GetEquipShopItem(type);
    return item && !item->GetLock().IsLocked();
}

}
