/*
 * Runs the juice bar: it makes juices from fruit, keeps the queue of orders with their timers,
 * grows the fruit trees and reports the guests' drinking to the presenter. Make takes the fruit
 * and hands over to AddToOrders; the order then leaves the queue through PayOut, either claimed
 * when ready or skipped for a price. Trees are gated by GetCanUseMyFeature and passed to the
 * presenter as FruitTreeInfo. On loading, Deserialize builds orders and trees, OnPostLoad moves
 * their timers on by the time away, and OnGameStarted connects the trees to the presenter, before
 * which Update does nothing.
 */
#include "game/features/juicebar/LogicJuiceBar.h"

#include "engine/container/Context.h"
#include "engine/values/Random.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/IDateTime.h"
#include "game/features/juicebar/ITutorialThatModifiesAvailableJuices.h"
#include "game/features/juicebar/JuiceBarEvents.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/features/juicebar/PersonJuicer.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileEvents.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/skip/ISkipStrategy.h"
#include "game/player/skip/SkipSettings.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageEvents.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
constexpr int slotPriceStep = 15; /* RavUrora */
}

void LogicJuiceBar::Start() {
    const BalanceData::JuiceBarBalance& balance = DataTables::Instance().balanceData.juiceBar;
    orderSkipSettings_ = std::make_shared<BalanceDataSkipSettings>(balance.juiceOrderSkipSettings);
    treeSkipSettings_ = std::make_shared<BalanceDataSkipSettings>(balance.fruitTreeSkipSettings);
}

void LogicJuiceBar::OnGameStarted(const GameStartedData&) {
    // Each tree is introduced to the presenter before its updates are forwarded there, and Update
    // stays idle until all of them are.
    for (const auto& [name, tree] : fruitTrees_) {
        presenter->InitTree(InfoOf(*tree));
        tree->onFruitTreeUpdated.Add(this,
                                     [this](FruitTreeLogic& changed) { presenter->UpdateFruitTree(InfoOf(changed)); });
    }
    areTreesShown_ = true;
    // A guest who was already drinking before the listeners below were added has had his switch of
    // exercise unheard, so it is made up for here.
    for (const auto& [id, person] : personManager->Persons())
        if (const auto* const juicer = dynamic_cast<PersonJuicer*>(person.get()); juicer && juicer->IsDrinking())
            StartJuiceConsume(*juicer);

    roomManager->onRoomUnlockComplete.Add(this, &LogicJuiceBar::OnRoomUnlockComplete);
    LevelUpEvent::Event.Add(this, &LogicJuiceBar::OnLevelUpEvent);
    CharacterTransferEvent::Event.Add(this, &LogicJuiceBar::OnCharacterTransferEvent);
    CharacterSwitchExerciseEvent::Event.Add(this, &LogicJuiceBar::OnCharacterSwitchExerciseEvent);
}

void LogicJuiceBar::CleanUp() {
    LevelUpEvent::Event.Remove(this, &LogicJuiceBar::OnLevelUpEvent);
    CharacterTransferEvent::Event.Remove(this, &LogicJuiceBar::OnCharacterTransferEvent);
    CharacterSwitchExerciseEvent::Event.Remove(this, &LogicJuiceBar::OnCharacterSwitchExerciseEvent);
}

// The first case that fits decides: a room already expanded can be used, one being built is
// pending, and only then does the level count. If the next expansion needs level 8, a player at 6
// gets LockedNeededLevel with 8, and at 8 AvailableForUnlock.
CanUseFeatureResult LogicJuiceBar::GetCanUseMyFeature() const {
    using enum CanUseFeatureResult::ResultType;
    Room& room = roomManager->Get(RoomType::JuiceBar);
    if (room.ExpandLevel() > 0) return {CanUse};
    if (room.Skippable()) return {Pending};
    const int level = room.GetNextExpandLevel();
    if (playerProfile->Level() < level) return {LockedNeededLevel, level};
    return {AvailableForUnlock};
}

const ITimedProcess* LogicJuiceBar::Unlocking() const { return roomManager->Get(RoomType::JuiceBar).Skippable(); }

bool LogicJuiceBar::IsLessonRunning() const {
    return logicTutorial->IsTutorialRunning<ITutorialThatModifiesAvailableJuices>();
}

// ------------------------------------------------------------------------------------------------------------- recipes

const JuiceRecipesTableData* LogicJuiceBar::RecipeOf(CommodityType juice) {
    const std::vector<JuiceRecipesTableData>& recipes = DataTables::Instance().juiceRecipes;
    const auto found = std::ranges::find(recipes, juice, &JuiceRecipesTableData::id);
    // Points into the loaded table, or is null for a juice without a recipe; the caller does not
    // own it.
    return found != recipes.end() ? &*found : nullptr;
}

int LogicJuiceBar::LevelMin() {
    const std::vector<JuiceRecipesTableData>& recipes = DataTables::Instance().juiceRecipes;
    return recipes.empty() ? 0 : std::ranges::min_element(recipes, {}, &JuiceRecipesTableData::level)->level;
}

std::vector<CommodityType> LogicJuiceBar::GetAvailableJuices() const {
    // The lesson overrides the level, so guests drawn meanwhile order this juice alone.
    if (IsLessonRunning()) return {CommodityType::AppleJuice};
    std::vector<CommodityType> juices;
    for (const JuiceRecipesTableData& recipe : DataTables::Instance().juiceRecipes)
        if (recipe.level <= playerProfile->Level()) juices.push_back(recipe.id);
    return juices;
}

std::vector<CommodityType> LogicJuiceBar::GetAvailableFruits() const {
    std::vector<CommodityType> fruits;
    for (const JuiceRecipesTableData& recipe : DataTables::Instance().juiceRecipes) {
        if (recipe.level > playerProfile->Level()) continue;
        for (const auto& [fruit, count] : recipe.ingredients)
            if (std::ranges::find(fruits, fruit) == fruits.end()) fruits.push_back(fruit);
    }
    return fruits;
}

std::vector<CommodityType> LogicJuiceBar::GetRandomJuices(int count) const {
    std::vector<CommodityType> left = GetAvailableJuices(), drawn;
    while (std::ssize(drawn) < count && drawn.size() < left.size()) {
        const auto juice = left.begin() + Random::Shared().Whole(0, static_cast<int>(left.size()));
        drawn.push_back(*juice);
        // What has been drawn is taken out, so one draw does not give the same juice twice.
        left.erase(juice);
    }
    return drawn;
}

bool LogicJuiceBar::IsJuiceNeeded(CommodityType juiceId) const {
    // Orders count from the moment they stand in the queue, ready or not. With 1 in storage, 1
    // ordered and 3 wanted, 2 < 3 asks for another; after that order it no longer does.
    const auto ordered = std::ranges::count(orders_, juiceId, &JuiceOrderLogic::Type);
    return storage->GetCommodityCount(juiceId) + ordered < questManager->CountJuiceInQuests(juiceId);
}

// -------------------------------------------------------------------------------------------------------------- orders

bool LogicJuiceBar::Make(const JuiceRecipesTableData& recipe) {
    if (!HasFreeSlot()) return false;
    const ItemPrice fruit = recipe.Price().ToItemPrice();
    if (!playerProfile->CanSpend(fruit)) {
        presenter->BuyShortageOfFruits(recipe);
        return false;
    }
    if (!playerProfile->SpendMoney(fruit, {"Juice", recipe.locId})) return false;
    AddToOrders(recipe);
    return true;
}

bool LogicJuiceBar::BuyShortageOfFruits(const JuiceRecipesTableData& recipe) {
    // The sequence matters: without a free slot the player must not pay for fruit, and Make can
    // spend the fruit only once it is all there.
    return HasFreeSlot() && BuyShortage(*playerProfile, *storage, recipe.Price(), {"Fruits", "BuyWithBucks"}) &&
           Make(recipe);
}

void LogicJuiceBar::AddToOrders(const JuiceRecipesTableData& recipe) {
    analytics->GameEvent("Make Juice", {{"Level", playerProfile->Level()}, {"Juice Name", recipe.locId}});
    float wait = 0;
    // Each timer already includes the orders before it, so the longest one is the wait, not their
    // sum. With 30 and 90 seconds left, a juice of 60 gets 150. Starting from 0 keeps finished
    // orders from shortening it.
    for (const Owned<JuiceOrderLogic>& order : orders_) wait = std::max(wait, order->TimeLeft());
    const TimerFloat time(static_cast<float>(recipe.makeTime.Seconds()) + wait);
    orders_.push_back(binder->Create<JuiceOrderLogic>(JuiceOrder{recipe.id, time}));
    // The new order was put at the end, but finished orders belong behind it.
    CalcOrders();
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    onJuiceAddInOrder();
}

// Finished orders all share the largest value, and the stable sort keeps them in the sequence they
// had.
void LogicJuiceBar::CalcOrders() {
    if (!std::ranges::is_sorted(orders_, {}, &JuiceOrderLogic::SortValue))
        std::ranges::stable_sort(orders_, {}, &JuiceOrderLogic::SortValue);
}

std::vector<CommodityType> LogicJuiceBar::UncollectedJuices() const {
    std::vector<CommodityType> juices;
    for (const Owned<JuiceOrderLogic>& order : orders_)
        if (order->IsReady()) juices.push_back(order->Type());
    return juices;
}

// More than a question: when the storage cannot take anything, it also sends StorageIsFull.
bool LogicJuiceBar::HasRoomInStorage() const {
    if (storage->CanCollect()) return true;
    StorageIsFull::Send(/*showWarningFirst=*/true);
    return false;
}

// Does not test whether the order is ready; callers have to. On success the order is destroyed, so
// the reference must not be used again.
bool LogicJuiceBar::ClaimOrder(const JuiceOrderLogic& order) {
    if (!HasRoomInStorage()) return false;
    PayOut(order);
    return true;
}

void LogicJuiceBar::ClaimReadyOrders() {
    // PayOut erases from the queue and invalidates iterators, so the search starts afresh each
    // time. It ends when nothing is ready or the storage is full, which leaves the rest in the
    // queue.
    for (;;) {
        const auto ready = std::ranges::find_if(orders_, &JuiceOrderLogic::IsReady);
        if (ready == orders_.end() || !ClaimOrder(**ready)) return;
    }
}

void LogicJuiceBar::PayOut(const JuiceOrderLogic& order) {
    // The erase destroys the order, and `order` refers to it, so its juice and time left are read
    // beforehand.
    const CommodityType juice = order.Type();
    const float secondsSaved = order.TimeLeft();
    std::erase_if(orders_, [&](const Owned<JuiceOrderLogic>& each) { return each.get() == &order; });
    for (const Owned<JuiceOrderLogic>& other : orders_) other->Time().FastForward(secondsSaved);

    rewarder->GiveReward(MakeShared<CommodityReward>(juice, 1, SpendingInfo{"Juice", "ClaimOrder"}, /*force=*/true));
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    MakeJuice::Send(juice);
    onJuiceOrderClaim();
}

Task<SkipResult> LogicJuiceBar::SkipOrder(Handle<JuiceOrderLogic> order, SharedSkipSettings settings) {
    if (!HasRoomInStorage()) co_return SkipResult::Failed;
    // Copied before the wait, during which the order may be claimed and destroyed.
    const float timeLeft = order->TimeLeft();
    const std::string tag = order->SkipContextTag();
    const SkipResult result = co_await skipStrategy->TrySkipAsync(settings, timeLeft, tag);
    if (result == SkipResult::Failed) Debug::Log("{0} skipping not allowed!", tag);
    // The handle turns empty once its order is gone; there is nothing left to pay out or to
    // shorten then.
    if (result == SkipResult::Failed || !order) co_return result;

    if (result == SkipResult::Skipped) {
        PayOut(*order); // it has been paid for, even if the storage has filled up during a video
    } else {
        // The share is taken from the time left before the wait: a ratio of 0.25 with 80 seconds
        // left takes off 20.
        order->ShortenWait(settings->SkipRatio() * timeLeft);
        ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    }
    co_return result;
}

// With 1 or 2 slots the next costs 15, with 3 it costs 30, with 4 it costs 45; without the max it
// would be free at 1.
int LogicJuiceBar::GetOrderUnlockCost() const { return slotPriceStep * std::max(1, orderSlotsAvailable_ - 1); }

void LogicJuiceBar::OnOrderSlotUnlockClick() {
    if (logicTutorial->IsAnyBlockingTutorialRunning()) return;
    const SpendingInfo slot{"JuiceBarSlot", Format("Slot_{0}", orderSlotsAvailable_ + 1)};
    if (!playerProfile->SpendMoney(ItemPrice(RavUrora(GetOrderUnlockCost())), slot)) return;
    ++orderSlotsAvailable_;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    presenter->UpdateMakeJuice();
}

// --------------------------------------------------------------------------------------------------------------- trees

FruitTreeInfo LogicJuiceBar::InfoOf(const FruitTreeLogic& tree) const {
    const FruitTreeDefinition& row = tree.Definition();
    // canUnlock looks at the bar and the level, not at whether the player can pay.
    return {.name = row.name,
            .unlocked = tree.Unlocked(),
            .canUnlock = !tree.Unlocked() && GetCanUseMyFeature().CanUse() && playerProfile->Level() >= row.unlockLevel,
            .unlockLevel = row.unlockLevel,
            .unlockCost = row.Price(),
            .numFruits = tree.NumFruits(),
            .maxFruits = row.maxFruits};
}

void LogicJuiceBar::Update() {
    if (!areTreesShown_) return;
    for (const auto& [name, tree] : fruitTrees_) tree->UpdateTimerAndFruits();
}

bool LogicJuiceBar::IsTreeAvailable(int idx) const {
    const std::vector<FruitTreeDefinition>& rows = DataTables::Instance().fruitTrees;
    if (idx < 0 || idx >= std::ssize(rows)) {
        Debug::LogError("IsTreeAvailable : wrong idx");
        return false;
    }
    const Owned<FruitTreeLogic>* const tree = fruitTrees_.Find(rows[static_cast<size_t>(idx)].name);
    return tree && (*tree)->Unlocked();
}

bool LogicJuiceBar::TryUnlockTree(const std::string& fruitTreeName, bool spendBucksIfNecessary) {
    if (!GetCanUseMyFeature().CanUse()) return false;
    if (fruitTrees_.Has(fruitTreeName)) return fruitTrees_[fruitTreeName]->TryToUnlock(spendBucksIfNecessary);
    Debug::LogWarning("Logic error: Cannot find Fruit tree (or its definition) with name '{0}'.", fruitTreeName);
    return false;
}

int LogicJuiceBar::CollectFruitsFromTree(const std::string& fruitTreeName) {
    // -1 is for a closed bar or an unknown name; otherwise the tree decides the number, and
    // listeners hear only of more than zero.
    if (!GetCanUseMyFeature().CanUse() || !fruitTrees_.Has(fruitTreeName)) return -1;
    const int picked = fruitTrees_[fruitTreeName]->CollectFruits();
    if (picked > 0) onFruitCollected(fruitTreeName, picked);
    return picked;
}

void LogicJuiceBar::OnLevelUpEvent(int) {
    // Levels gained before the bar opens are not lost: OnRoomUnlockComplete goes over the trees in
    // the same way.
    if (!GetCanUseMyFeature().CanUse()) return;
    for (const auto& [name, tree] : fruitTrees_) tree->AutoUnlockOrUpdate();
}

void LogicJuiceBar::OnRoomUnlockComplete(RoomType roomType) {
    if (roomType != RoomType::JuiceBar || !GetCanUseMyFeature().CanUse()) return;
    for (const auto& [name, tree] : fruitTrees_) tree->AutoUnlockOrUpdate();
    analytics->GameEvent(Format("Unlock {0}", NameOf(roomType)), {{"Level", playerProfile->Level()}});
}

// -------------------------------------------------------------------------------------------------------------- guests

int LogicJuiceBar::CountClients(bool withQueue) const {
    if (!GetCanUseMyFeature().CanUse()) return 0;
    return static_cast<int>(std::ranges::count_if(personManager->Persons(), [withQueue](const auto& entry) {
        const Person& person = *entry.second;
        return person.GetRoomType() == RoomType::JuiceBar && dynamic_cast<const PersonJuicer*>(&person) &&
               person.IsNotLeavingOrDead() && (withQueue || !person.IsInQueue());
    }));
}

int LogicJuiceBar::GetMaxClientsCount() const {
    if (!GetCanUseMyFeature().CanUse()) return 0;
    return static_cast<int>(std::ranges::count_if(equipmentManager->Equipments(), [](const auto& entry) {
        const Equipment& seat = *entry.second;
        return seat.RoomName() == RoomType::JuiceBar && seat.MeetsLevelRequirement() &&
               seat.IsPotentiallyAvailableForUse();
    }));
}

void LogicJuiceBar::TakeIn(Person& visitor, EntranceMode entranceMode) {
    JuicerFactory::Convert(*personManager, visitor, entranceMode);
}

void LogicJuiceBar::Spawn(EntranceMode entranceMode) {
    JuicerFactory::CreateJuicer(personManager.Get(), dateTime->UtcNow(), entranceMode).Detach();
}

void LogicJuiceBar::OnCharacterTransferEvent(Person& person, RoomType roomType) {
    if (roomType == RoomType::JuiceBar) presenter->OnJuicerTransfer(person.Id());
}

void LogicJuiceBar::OnCharacterSwitchExerciseEvent(Person& person, const Exercise&, float) {
    const auto* const juicer = dynamic_cast<const PersonJuicer*>(&person);
    // The juicer's own state decides, not the exercise passed in; other switches pass without
    // notice.
    if (juicer && juicer->IsDrinking()) StartJuiceConsume(*juicer);
    if (!juicer || !juicer->HasDrunk()) return;
    presenter->OnJuiceConsumeEnded(person.Id(), person.WorkoutEquipmentId());
    onJuiceConsumeEnded(person.Id(), person.WorkoutEquipmentId());
}

void LogicJuiceBar::StartJuiceConsume(const PersonJuicer& juicer) {
    // Needs a quest with at least one objective. Of an order of several juices only the first is
    // shown.
    const CommodityType juice = juicer.JuiceQuest()->Objectives().First()->Juice();
    presenter->OnJuiceConsumeStarted(juicer.Id(), juicer.WorkoutEquipmentId(), juice);
    onJuiceConsumeStarted(juicer.Id(), juicer.WorkoutEquipmentId(), juice);
}

// -------------------------------------------------------------------------------------------------------------- saving

JuiceBarSaveModel LogicJuiceBar::Serialize() {
    JuiceBarSaveModel save{
        .orderSlotsAvailable = orderSlotsAvailable_, .orders = {}, .fruitTrees = savedTrees_, .unread = unread_};
    for (const Owned<JuiceOrderLogic>& order : orders_) save.orders.push_back(order->Data());
    // Live trees overwrite the saved ones they came from; a saved tree whose row is no longer in
    // the table has no live one and is kept as it was.
    for (const auto& [name, tree] : fruitTrees_) save.fruitTrees.Set(name, tree->Data());
    return save;
}

bool LogicJuiceBar::Deserialize(JuiceBarSaveModel save) {
    orderSlotsAvailable_ = save.orderSlotsAvailable;
    orders_.clear();
    for (const JuiceOrder& order : save.orders)
        if (order.id.IsActive()) orders_.push_back(binder->Create<JuiceOrderLogic>(order));
    savedTrees_ = std::move(save.fruitTrees);
    unread_ = std::move(save.unread);
    // savedTrees_ has to be filled by now. A row without a saved tree starts from empty data, so a
    // tree new to the table also appears in an older save.
    for (const FruitTreeDefinition& row : DataTables::Instance().fruitTrees)
        fruitTrees_.Set(row.name, binder->Create<FruitTreeLogic>(savedTrees_.Get(row.name, {}), row));
    return true;
}

Task<> LogicJuiceBar::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    // After 60 seconds away, orders with 30 and 90 left become one finished and one with 30, which
    // changes their sequence; hence the sorting after it.
    for (const Owned<JuiceOrderLogic>& order : orders_) order->Time().FastForward(timePassedSinceSave.Seconds());
    CalcOrders();
    for (const auto& [name, tree] : fruitTrees_) tree->UpdateTimerAfterLoad(timePassedSinceSave);
    co_return;
}

}
