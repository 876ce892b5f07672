#include "game/features/trainers/LogicTrainers.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/IDateTime.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/trainers/TrainerAppearance.h"
#include "game/features/tutorials/ICutScenesDirector.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
const std::vector<TrainerUnlock>& Unlocks() { return DataTables::Instance().trainerUnlocks; }
}

void LogicTrainers::PreStart() {
    CharacterExperienceUpdatedEvent::Event.Add(this, &LogicTrainers::OnCharacterExperienceUpdated);
}
void LogicTrainers::CleanUp() {
    CharacterExperienceUpdatedEvent::Event.Remove(this, &LogicTrainers::OnCharacterExperienceUpdated);
}

void LogicTrainers::OnCharacterExperienceUpdated(Person& person, int xp) {
    if (auto* const trainer = dynamic_cast<PersonTrainer*>(&person)) presenter->OnXpUpdate(*trainer, xp);
}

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
    std::ranges::stable_sort(trainers, std::less(), &Person::SpawnTime);
    return trainers;
}

PersonTrainer* LogicTrainers::SelectedTrainer() const {
    return dynamic_cast<PersonTrainer*>(personManager->GetPerson(personManager->SelectedCharacterId()));
}

int LogicTrainers::NextLevelHire() const {
    for (const TrainerUnlock& row : Unlocks())
        if (row.level > playerProfile->Level()) return row.level;
    return -1;
}

Cost LogicTrainers::HireCost() const {
    if (TrainersCount() < MaxTrainersCount()) return Unlocks()[TrainersCount()].Price();
    Debug::LogError("LogicTrainers::HirePrice unlock == NULL");
    return Cost(Cost::CoinsOnly, 100);
}

void LogicTrainers::HireTrainer(Action success, Action fail) {
    const bool isLessonOn = logicTutorial->IsAnyBlockingTutorialRunning() || logicTutorial->ForceBlockTutorialsStart();
    if (isHiring_ || isLessonOn || DebugHacks::disableTrainers) return;
    SetHiring(true);
    const ItemPrice price = HireCost().ToItemPrice();
    if (price.IsCoinsOnly() && !playerProfile->CanSpend(price))
        return OfferMissingCoins(std::move(success), std::move(fail));
    if (TryBuyTrainer() && success) success();
}

void LogicTrainers::OfferMissingCoins(Action success, Action fail) {
    const auto answer = [self = Handle(this), success, fail](bool hasBought) {
        if (!self) return;
        if (!hasBought) self->SetHiring(false);
        if (const Action& then = hasBought && self->TryBuyTrainer() ? success : fail) then();
    };
    const int shortage = HireCost().value - wallet->GetAmountOf(CurrencyType::Coins);
    playerProfile->BuyCurrenciesForBucks(
        {Coins(shortage)}, HireInfo(), [answer] { answer(/*hasBought=*/true); },
        [answer] { answer(/*hasBought=*/false); });
}

SpendingInfo LogicTrainers::HireInfo() const { return {"HireTrainer", Format("idx {0}", TrainersCount() + 1)}; }

bool LogicTrainers::TryBuyTrainer() {
    if (!playerProfile->SpendMoney(HireCost().ToItemPrice(), HireInfo())) {
        SetHiring(false);
        return false;
    }
    analytics->GameEvent("Hire Trainer",
                         {{"Player Level", playerProfile->Level()}, {"Trainer id", TrainersCount() + 1}});
    try {
        cutScenesDirector->Run(ICutScenesDirector::NewTrainer);
    } catch (const std::exception& error) {
        Debug::LogError("[Trainers] The arrival cannot be played, so the trainer just comes: {0}", error.what());
        FinishHiring().Detach();
    }
    return true;
}

Task<> LogicTrainers::FinishHiring() {
    if (isHiring_) CreateTrainer().Detach();
    if (!hired_) co_return;
    const Handle<Person> trainer = co_await *hired_;
    if (trainer && trainer->State() == PersonState::Entering && !trainer->FindTask<TaskGoto>())
        trainer->EnterRoom(EntranceMode::ImmediateEntranceFast);
}

Task<Handle<Person>> LogicTrainers::CreateTrainer() {
    const std::vector<PersonTrainer*> others = Trainers();
    const int index = static_cast<int>(others.size());
    // Their order is that of these dates, also after a clock was set back.
    const DateTime hiredAt =
        std::max(dateTime->UtcNow(), others.empty() ? DateTime::least : others.back()->SpawnTime());
    const auto record = std::make_shared<PersonTrainerData>(Constants::InvalidId, /*level=*/1, RoomType::Club, hiredAt);
    record->appearance = TrainerAppearance::GetTrainerAppearance(index);
    const TrainerName* const name = DataTables::Instance().trainerNames.Find(index);
    record->name = name ? name->name : Loc::Get("idTrainerNumber", index);

    Task<Handle<Person>> made =
        personManager->Create(record, [record] { return Make<PersonTrainer>(record); }, {}, EntranceMode::NoMove);
    hired_ = made;
    SetHiring(false);
    return made;
}

void LogicTrainers::SetHiring(bool isHiring) {
    if (std::exchange(isHiring_, isHiring) == isHiring) return;
    changeSaveBehaviour->Dispatch(isHiring ? SaveBehaviour::SaveDisabled : SaveBehaviour::SaveEnabled,
                                  SaveBlockingContext::TrainerSequence);
}

bool LogicTrainers::IsAvailableWithSkill(int trainerLevel) const {
    return std::ranges::any_of(Trainers(), [&](const PersonTrainer* trainer) {
        return trainer->Level() >= trainerLevel && trainer->HasFreeSlot();
    });
}

void LogicTrainers::RememberSelectedVisitor() {
    if (!DebugHacks::disableTrainers)
        visitorToAssign_ = dynamic_cast<PersonVisitor*>(personManager->GetPerson(personManager->SelectedCharacterId()));
}

PersonVisitor* LogicTrainers::VisitorToAssign() const {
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
