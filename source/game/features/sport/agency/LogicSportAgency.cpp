/*
 * Keeps two boards in one saved record, data_, and moves their slots from stage to stage. A
 * handler gets a slot's index, returns early if the slot is in the wrong stage, and otherwise
 * changes it and ends in OnChanged, which saves and redraws. For a sale, SendSportsmanToSlot
 * places somebody, Sell_Click starts the timer and takes him out of the club, Update notices the
 * end of the timer, and SellClaim_Click pays. Offers are replaced together by RefreshBuySlots when
 * their own timer has run out.
 */
#include "game/features/sport/agency/LogicSportAgency.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/SportEvents.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"

namespace Quillfen::Liftora {

namespace {
using SlotState = SportAgencySellSlot::State;

// A new player has slots 0 and 1 open and eight locked.
constexpr size_t sellSlotCount = 10, openSellSlotCount = 2, buySlotCount = 4;
constexpr int unlockSlotBucks = 20;
constexpr float offerSeconds = 4 * 60 * 60;
// A grade worth 100 coins in the table sells for 150 and is offered for about 280 to 420, so
// buying somebody to sell him again loses coins.
constexpr float sellPriceFactor = 1.5f, leastBuyPriceFactor = 2.8f, mostBuyPriceFactor = 4.2f;
constexpr float beginnerSaleSeconds = 600, unknownSaleSeconds = 30, leastSaleShare = 0.4f;

SpendingInfo AgencyDeal(SportsmanType type) { return {"SportAgency", std::string(NameOf(type))}; }

// Fractions are rounded up: 25 coins at a factor of 1.5 make 37.5, hence 38. A grade without a row
// in the table costs 0.
int PriceInCoins(SportsmanType type, float factor) {
    const SportsmanData* const row = DataTables::Instance().sportsmen.Find(type);
    return row ? static_cast<int>(std::ceil(factor * static_cast<float>(row->coins))) : 0;
}

/*  A sale takes up to as long as his last training took.  */
float DrawSaleSeconds(SportsmanType type) {
    // The share lies between 0.4 and 1, so a training of 1000 seconds gives a sale of 400 to 1000,
    // and a beginner's sale takes 240 to 600.
    const float share = Random::Shared().Between(leastSaleShare, 1);
    if (type == SportsmanType::Sportsman_0) return share * beginnerSaleSeconds;
    if (const SportExercise* const training = FindTrainingTo(type))
        return share * static_cast<float>(training->duration.Seconds());
    Debug::LogError("Can't calculate sportsmen sell time for type {0}", NameOf(type));
    return unknownSaleSeconds;
}
}

// The sportsmen's own feature is asked first, so while that is locked the result carries no level,
// even if the player's level is too low as well.
CanUseFeatureResult LogicSportAgency::GetCanUseMyFeature() const {
    using enum CanUseFeatureResult::ResultType;
    if (!logicSportsmen->GetCanUseMyFeature().CanUse()) return {DependencyLocked};
    const int needed = DataTables::Instance().balanceData.startLevels.agency;
    if (playerProfile->Level() < needed) return {LockedNeededLevel, needed};
    return {CanUse};
}

// Sales run to their end even if the agency can't be used. The offers' timer may stay run out for
// long; they are drawn in the first update in which the agency is open.
void LogicSportAgency::Update() {
    if (!game->HasStarted()) return;
    for (SportAgencySellSlot& slot : data_.slotsSell)
        if (slot.timer && slot.timer->SecondsToFinish() <= 0) SellTimeOut(slot);
    if (data_.timerBuySlots.SecondsToFinish() <= 0 && GetCanUseMyFeature().CanUse()) RefreshBuySlots();
}

void LogicSportAgency::OnChanged() {
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    presenter->UpdateView();
}

// ------------------------------------------------------------------------------------------------------------- selling

int LogicSportAgency::SlotsSellAvailable() const {
    // The first locked slot is counted too, so that it can be shown with its price: with slots 0
    // and 1 open the result is 3. With none locked the search ends at 10, and the minimum keeps
    // the sum of 11 down to 10.
    const auto locked = std::ranges::find(data_.slotsSell, SlotState::Locked, &SportAgencySellSlot::state);
    return static_cast<int>(std::min(locked - data_.slotsSell.begin() + 1, std::ssize(data_.slotsSell)));
}

Cost LogicSportAgency::UnlockSlotCost() { return Cost(Cost::BucksOnly, unlockSlotBucks); }

void LogicSportAgency::UnlockSell_Click(int idx) {
    SportAgencySellSlot& slot = data_.slotsSell.at(idx);
    if (slot.state != SlotState::Locked) return;
    if (!playerProfile->SpendMoney(UnlockSlotCost().ToItemPrice(), {"SportAgency", "Unlock_Sell"})) return;
    slot.Empty();
    OnChanged();
}

// A slot that is only placed counts as free, so a new choice can replace the old one. Both
// conditions are checked before anything changes. Nothing is saved or redrawn here; the caller has
// to redraw.
bool LogicSportAgency::SendSportsmanToSlot(SportsmanType type) {
    const auto slot = std::ranges::find_if(data_.slotsSell, &SportAgencySellSlot::IsFree);
    const PersonSportsman* const sportsman =
        logicSportsmen->GetSportsman({type, {PersonState::Idle, PersonState::ExerciseComplete}});
    if (slot == data_.slotsSell.end() || !sportsman) return false;
    // This has to come before the slot is filled, because from then on it counts as placed and
    // would be emptied as well. The slots are changed where they stand, so the iterator stays
    // valid.
    CleanUpSellSlots(); // he cannot stand in two slots
    slot->state = SlotState::Sell;
    slot->sportsmanId = sportsman->Id();
    slot->sportsmanType = type;
    slot->name = sportsman->Name();
    return true;
}

void LogicSportAgency::CleanUpSellSlots() {
    for (SportAgencySellSlot& slot : data_.slotsSell)
        if (slot.IsPlaced()) slot.Empty();
}

void LogicSportAgency::Sell_Click(int idx) {
    SportAgencySellSlot& slot = data_.slotsSell.at(idx);
    if (!slot.IsPlaced()) return;
    // The club is asked again, since time has passed since he was placed. With nobody of the grade
    // available no sale starts, and the slot is emptied below.
    if (logicSportsmen->CountAvailable(slot.sportsmanType) > 0) {
        slot.timer.emplace(DrawSaleSeconds(slot.sportsmanType));
        logicSportsmen->RemoveSportsmen(slot.sportsmanType, 1, AgencyDeal(slot.sportsmanType));
    }
    // A slot whose timer has just been set no longer counts as placed and is spared here.
    CleanUpSellSlots();
    OnChanged();
}

// Without a timer the slot is passed over by the next Update, so this happens once per sale. It
// needs no save: a timer saved earlier is found run out after loading and leads here again.
void LogicSportAgency::SellTimeOut(SportAgencySellSlot& slot) {
    slot.timer.reset();
    slot.complete = true;
    presenter->UpdateView();
}

// The board shows this same figure before and during the sale, and the claim pays it.
int LogicSportAgency::SportsmanPrice(SportsmanType type) { return PriceInCoins(type, sellPriceFactor); }

void LogicSportAgency::SellClaim_Click(int idx) {
    SportAgencySellSlot& slot = data_.slotsSell.at(idx);
    if (!slot.complete) return;
    // The grade is copied first because emptying the slot resets it.
    const SportsmanType type = slot.sportsmanType;
    slot.Empty();
    rewarder->GiveReward(MakeShared<CurrencyReward>(Coins(SportsmanPrice(type)), AgencyDeal(type)));
    SellSportsman::Send();
    OnChanged();
}

// -------------------------------------------------------------------------------------------------------------- buying

Map<SportsmanType, SportsmanData> LogicSportAgency::GetAvailableToBuySportsmans() const {
    const std::vector<SportsmanType> trainable = TrainableTypesAt(playerProfile->Level());
    Map<SportsmanType, SportsmanData> grades;
    for (const auto& [type, row] : DataTables::Instance().sportsmen)
        if (type == SportsmanType::Sportsman_0 || std::ranges::count(trainable, type)) grades.Set(type, row);
    return grades;
}

// A weight is inverse to the price, with 1000 for the cheapest grade: grades of 100 and 400 coins
// get 1000 and 250. A grade of 0 coins counts as 1, which avoids a division by zero. Weights are
// cut to whole numbers, so a grade more than 1000 times as dear as the cheapest gets 0.
WeightedMap<SportsmanType> LogicSportAgency::GradeOdds() const {
    constexpr float cheapestWeight = 1000;
    const Map<SportsmanType, SportsmanData> grades = GetAvailableToBuySportsmans();
    if (grades.IsEmpty()) Debug::LogError("Can't init SportAgencyRndSlots bcs of void table");
    const auto worth = [](const SportsmanData& row) { return static_cast<float>(std::max(row.coins, 1)); };

    float cheapest = std::numeric_limits<float>::max();
    for (const auto& [type, row] : grades) cheapest = std::min(cheapest, worth(row));
    WeightedMap<SportsmanType> odds;
    for (const auto& [type, row] : grades) odds.Add(type, static_cast<int>(cheapest / worth(row) * cheapestWeight));
    return odds;
}

SportAgencyBuySlot LogicSportAgency::DrawOffer(SportsmanType type) const {
    const auto gender = RandomEnumValue<PersonAppearance::Gender>();
    // The factor is drawn for each offer, so two offers of the same grade may differ in price.
    const int coins = PriceInCoins(type, Random::Shared().Between(leastBuyPriceFactor, mostBuyPriceFactor));
    return {type, personManager->GenerateRandomName(gender), gender, Cost(Cost::CoinsOnly, coins)};
}

// The result depends only on the offer and its place, so the face shown and the person who comes
// agree. A beginner at place 0 takes the athlete form and those at 1 to 3 a numbered one, which
// gives four looks.
std::string LogicSportAgency::FaceOf(const SportAgencyBuySlot& offer, int idx) {
    const char* const kind = offer.gender == PersonAppearance::Gender::Male ? "man" : "woman";
    if (offer.type == SportsmanType::Sportsman_0 && idx > 0) return Format("beginner_{0}_{1}", kind, idx);
    return Format("athlete_{0}_{1}", kind, static_cast<int>(offer.type));
}

// All four are replaced, sold or not, and the same grade may be drawn more than once. The timer
// starts again at its full length, however long ago it ran out.
void LogicSportAgency::RefreshBuySlots() {
    const WeightedMap<SportsmanType> odds = GradeOdds();
    data_.slotsBuy.resize(buySlotCount);
    for (SportAgencyBuySlot& slot : data_.slotsBuy) slot = DrawOffer(odds.Get());
    data_.timerBuySlots = TimerFloat(offerSeconds);
    OnChanged();
}

void LogicSportAgency::Buy_Click(int idx) {
    SportAgencyBuySlot& offer = data_.slotsBuy.at(idx);
    if (offer.isSold) return;
    // Room is checked before any money is taken, so nobody pays for a sportsman who can't come.
    if (!logicSportsmen->AcceptsTransfers()) return presenter->CannotAddSportsmanMessage();
    const ItemPrice price = offer.cost.ToItemPrice();
    if (const auto shortage = playerProfile->GetPriceShortage(price)) return OfferMissingCoins(idx, *shortage);
    if (!playerProfile->SpendMoney(price, AgencyDeal(offer.type))) return;

    // The offer is closed before the sportsman is created, as that task is detached and may finish
    // later.
    offer.isSold = true;
    logicSportsmen
        ->CreateSportsman(offer.type, offer.gender, {"SportAgency", "SportAgency"}, offer.name, /*spawnZoneName=*/"",
                          FaceOf(offer, idx))
        .Detach();
    BuySportsman::Send();
    OnChanged();
}

void LogicSportAgency::OfferMissingCoins(int idx, const ItemPrice& shortage) {
    const SportAgencyBuySlot& offer = data_.slotsBuy[idx];
    // The offer is copied whole and compared with what stands there later, so one that was sold or
    // redrawn meanwhile is not bought. Buy_Click then goes through all its checks again.
    const auto buy = [self = Handle(this), idx, wanted = offer] {
        // The board may have been drawn anew while he made up his mind; then he keeps the coins.
        if (self && self->data_.slotsBuy[idx] == wanted) self->Buy_Click(idx);
    };
    playerProfile->BuyCurrenciesForBucks(shortage.currencies, AgencyDeal(offer.type), buy);
}

// -------------------------------------------------------------------------------------------------------------- saving

bool LogicSportAgency::Deserialize(SportAgencySaveModel save) {
    data_ = std::move(save);
    // The old size is taken before resizing, as added slots start locked. An empty save gets slots
    // 0 and 1 opened; one with two or more slots keeps their states as they were.
    const size_t savedSlots = data_.slotsSell.size();
    data_.slotsSell.resize(sellSlotCount);
    for (size_t at = savedSlots; at < openSellSlotCount; ++at) data_.slotsSell[at].Empty();
    CleanUpSellSlots(); // who was only placed may be gone by now

    // The first offers are drawn when the agency opens, for the player's level of then.
    if (data_.slotsBuy.size() < buySlotCount) data_.timerBuySlots.Complete();
    if (data_.slotsBuy.size() > buySlotCount) data_.slotsBuy.resize(buySlotCount);
    return true;
}

// Time spent away counts for offers and sales alike. What ran out meanwhile is dealt with by the
// first Update after the game has started.
Task<> LogicSportAgency::OnPostLoad(TimeSpan timePassedSinceSave, DateTime) {
    data_.timerBuySlots.FastForward(timePassedSinceSave.Seconds());
    for (SportAgencySellSlot& slot : data_.slotsSell)
        if (slot.timer) slot.timer->FastForward(timePassedSinceSave.Seconds());
    co_return;
}

}
