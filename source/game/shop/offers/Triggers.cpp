/*
 * Implements the triggers and their conditions. Prepare injects the services and subscribes; a
 * signal or a call of Check then tests the trigger, and Activate notes the firing and raises the
 * event. Condition triggers decide when to look, and their conditions decide whether it counts.
 * The Describe methods and RegisterTriggers tie the fields and classes to the names used in
 * documents.
 */
#include "game/shop/offers/Triggers.h"

#include "engine/records/RecordType.h"
#include "engine/records/SavedTypes.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/SignalScheduler.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/IDateTime.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/shop/offers/IOffersProvider.h"

namespace Quillfen::Liftora {

// -------------------------------------------------------------------------------------------------------- all triggers

void Trigger::Prepare(Context& binder) {
    // Injection must come first, because Subscribe already uses the injected signals.
    binder.Inject(*this);
    Subscribe();
}

void Trigger::Activate() {
    // Set before the event is raised, so that a listener asking HasTriggered gets true. Nothing
    // here prevents a second firing.
    hasTriggered_ = true;
    triggered();
}

void Trigger::ResetAndUnsub() {
    hasTriggered_ = false;
    Unsubscribe();
}

// ---------------------------------------------------------------------------------------------------------------- time

DateTime TimeTrigger::ExpirationTime() const {
    const DateTime endOfSpan =
        activationTime == DateTime() ? DateTime::most : activationTime + TimeSpan::FromMinutes(minutes);
    if (deadline == DateTime()) return endOfSpan;
    return minutes == 0 ? deadline : std::min(deadline, endOfSpan);
}

void TimeTrigger::Check() {
    if (dateTime->UtcNow() >= ExpirationTime()) Activate();
}

void TimeTrigger::ImportProgressFrom(const std::vector<Shared<Trigger>>& others) {
    for (const Shared<Trigger>& other : others)
        if (const auto* const time = dynamic_cast<const TimeTrigger*>(other.get()))
            activationTime = time->activationTime;
}

void TimeTrigger::Subscribe() {
    constexpr int defaultMinutes = 10;
    if (minutes == 0 && deadline == DateTime()) {
        Debug::LogError("No deadline and no span configured for time trigger. Will use default value of 10 minutes.");
        // Without this the trigger would expire at the moment of its activation. The value goes
        // into the saved field, too.
        minutes = defaultMinutes;
    }
    const DateTime now = dateTime->UtcNow();
    // A start that was loaded is kept, so the span runs on across restarts. One that lies ahead is
    // pulled back: 15:00 saved and 12:00 now gives 12:00, or else the span would last three hours
    // too long.
    if (activationTime == DateTime() || activationTime > now) activationTime = now; // the clock may have been ahead
    timerElapsed->AddListener(this, &TimeTrigger::Check);
    // Check compares the clock with this trigger's own end, so a TimerElapsed that comes earlier
    // does not fire it.
    signalScheduler->Schedule<Signals::TimerElapsed>(ExpirationTime(), /*unique=*/false);
}

void TimeTrigger::Unsubscribe() {
    // The signal may still be unset if the trigger was never prepared.
    if (timerElapsed) timerElapsed->RemoveListener(this, &TimeTrigger::Check);
}

// ---------------------------------------------------------------------------------------------------------- conditions

void ConditionTrigger::Prepare(Context& binder) {
    Trigger::Prepare(binder);
    if (!conditions) return;
    // Null entries must go before the loop here and the test in FireIfConditionsHold, since both
    // use each entry unchecked.
    std::erase(*conditions, nullptr);
    for (const Shared<TriggerConditionBase>& condition : *conditions) binder.Inject(*condition);
}

void ConditionTrigger::FireIfConditionsHold() {
    // An empty list holds and fires, whereas a missing list never does.
    if (conditions && std::ranges::all_of(*conditions, &TriggerConditionBase::Check)) Activate();
}

// With onlyLevelUp set, a direct check does nothing. OnLevelUp goes past this method, so new
// levels are still looked at.
void LevelTrigger::Check() {
    if (!onlyLevelUp) FireIfConditionsHold();
}

void LevelTrigger::Subscribe() { levelUpSignal->AddListener(this, &LevelTrigger::OnLevelUp); }

void LevelTrigger::Unsubscribe() {
    if (levelUpSignal) levelUpSignal->RemoveListener(this, &LevelTrigger::OnLevelUp);
}

void NoAvailableOffersTrigger::Check() {
    if (!offers->AnyAvailable()) FireIfConditionsHold();
}

// The signal leads to Check and not straight to the conditions, so the test for available offers
// applies on this path as well.
void NoAvailableOffersTrigger::Subscribe() { offersReadySignal->AddListener(this, &NoAvailableOffersTrigger::Check); }

void NoAvailableOffersTrigger::Unsubscribe() {
    if (offersReadySignal) offersReadySignal->RemoveListener(this, &NoAvailableOffersTrigger::Check);
}

bool LevelTriggerCondition::Check() const {
    // With a value of 5, level 5 holds either way, and level 7 only if bigger levels are allowed.
    return playerProfile->Level() == value || (allowBiggerLevels && playerProfile->Level() > value);
}

bool MultiLevelTriggerCondition::Check() const { return std::ranges::count(values, playerProfile->Level()) > 0; }
template <CurrencyType type> bool MoneyTriggerCondition<type>::Check() const {
    // Holds while the wallet cannot pay the value: for 100, a balance of 99 holds and 100 does
    // not.
    return !wallet->CanSpend({type, value});
}

// -------------------------------------------------------------------------------------------------------- in documents

void TimeTrigger::Describe(RecordType& record) {
    record.Field("minutes", &TimeTrigger::minutes);
    record.Field("date", &TimeTrigger::deadline);
    record.Field("active_since", &TimeTrigger::activationTime);
}

void ConditionTrigger::Describe(RecordType& record) { record.Field("requirements", &ConditionTrigger::conditions); }

void LevelTrigger::Describe(RecordType& record) {
    // Brings in the inherited "requirements" field, without which the conditions would not be read
    // or saved.
    record.Extend<ConditionTrigger>();
    record.Field("only_level_up", &LevelTrigger::onlyLevelUp);
}

void NoAvailableOffersTrigger::Describe(RecordType& record) { record.Extend<ConditionTrigger>(); }

void LevelTriggerCondition::Describe(RecordType& record) {
    record.Field("level", &LevelTriggerCondition::value);
    record.Field("allow_bigger_levels", &LevelTriggerCondition::allowBiggerLevels);
}

void MultiLevelTriggerCondition::Describe(RecordType& record) {
    record.Field("levels", &MultiLevelTriggerCondition::values);
}

template <CurrencyType type> void MoneyTriggerCondition<type>::Describe(RecordType& record) {
    record.Field("value", &MoneyTriggerCondition::value);
}

// These strings are what documents contain, so they must stay even if a class is renamed; the
// money conditions already differ from their C++ names. The bodies of that template are in this
// file, so a further currency needs its own line here.
void RegisterTriggers() {
    SavedTypes::Add<TimeTrigger>("Quillfen.Liftora.Common.Triggers.TimeTrigger");
    SavedTypes::Add<ConditionTrigger>("Quillfen.Liftora.Common.Triggers.ConditionTrigger");
    SavedTypes::Add<LevelTrigger>("Quillfen.Liftora.Common.Triggers.LevelTrigger");
    SavedTypes::Add<NoAvailableOffersTrigger>("Quillfen.Liftora.SpecialOffers.NoAvailableOffersTrigger");
    SavedTypes::Add<LevelTriggerCondition>("Quillfen.Liftora.Common.Triggers.LevelTriggerCondition");
    SavedTypes::Add<MultiLevelTriggerCondition>("Quillfen.Liftora.Common.Triggers.MultiLevelTriggerCondition");
    SavedTypes::Add<MoneyTriggerCondition<CurrencyType::Coins>>(
        "Quillfen.Liftora.Common.Triggers.CoinsAmountTriggerCondition");
    SavedTypes::Add<MoneyTriggerCondition<CurrencyType::RavUrora>>(
        "Quillfen.Liftora.Common.Triggers.BucksAmountTriggerCondition");
}

}
