/*
 * Plants, picks and regrows one fruit tree. A single timer holds the seconds until the tree is
 * full, and the number of fruits is worked out from it, as each missing fruit stands for one
 * regeneration time. Code that changes the number must do so before it restarts the timer, because
 * the restart looks at the number to see whether anything still grows. Changes made in play end in
 * OnChanged(), which requests a save and tells the listeners.
 */
#include "game/features/juicebar/FruitTreeLogic.h"

#include "game/core/framework/Debug.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/IDateTime.h"
#include "game/core/util/ClampedSum.h"
#include "game/features/juicebar/JuiceBarEvents.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/skip/SkipSettings.h"
#include "game/player/storage/IStorage.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void FruitTreeLogic::OnChanged() {
    saveRequested->Dispatch(SaveType::OnThisFrame);
    onFruitTreeUpdated(*this);
}

// ------------------------------------------------------------------------------------------------------------ planting

bool FruitTreeLogic::TryToUnlock(bool spendBucksIfNecessary) {
    const std::string& name = definition_.name;
    if (Unlocked()) {
        Debug::LogWarning("Logic error: Cannot unlock Fruit tree '{0}', it's already unlocked!", name);
        return false;
    }
    if (playerProfile->Level() < definition_.unlockLevel) {
        Debug::LogWarning("Logic error: Cannot unlock Fruit tree '{0}', required level is: {1}, current: {2}!", name,
                          definition_.unlockLevel, playerProfile->Level());
        return false;
    }
    const Cost cost = definition_.Price();
    int convertedRavUrora = 0;
    // A free tree skips the payment altogether. If the payment fails, nothing about the tree has
    // changed yet.
    if (!cost.IsFree() && !playerProfile->SpendMoney(cost.ToItemPrice(), {"BuyFruitTree", name}, convertedRavUrora,
                                                     spendBucksIfNecessary, /*sendConversionEvent=*/false))
        return false;
    PerformTreeUnlock();
    return true;
}

// Listeners hear of the tree either way: planting reports it through OnChanged(), the other branch
// directly and without a save.
void FruitTreeLogic::AutoUnlockOrUpdate() {
    if (!Unlocked() && definition_.unlockLevel <= playerProfile->Level() && definition_.Price().IsFree())
        PerformTreeUnlock();
    else
        onFruitTreeUpdated(*this);
}

void FruitTreeLogic::PerformTreeUnlock() {
    data_.unlocked = true;
    // A full tree has nothing to grow, so no timer is started until the first picking.
    data_.numFruits = definition_.maxFruits;
    analytics->GameEvent("Buy Fruit Tree", {{"Level", playerProfile->Level()},
                                            {"Tree id", definition_.name},
                                            {"Fruit Price", definition_.costAmount},
                                            {"Fruit Price Type", std::string(NameOf(definition_.costType))}});
    OnChanged();
}

// ------------------------------------------------------------------------------------------------ picking and growing

int FruitTreeLogic::CollectFruits() {
    if (!Unlocked() || NumFruits() < 1 || !storage->CanCollect()) return -1;
    const CommodityType fruit = definition_.type;
    const int amount = std::exchange(data_.numFruits, 0);
    // Adds the picked fruits to the running wait, so the fruit that is half grown keeps its
    // progress. With 3 of 5 fruits, 60 seconds each and 90 left, picking gives 90 + 180 = 270, and
    // the next fruit is still due in 270 - 240 = 30.
    if (const std::optional<TimerFloat>& timer = data_.maxFruitsRegenTimer)
        RestartTimer(timer->SecondsToFinish() + static_cast<float>(amount) * RegenSeconds());
    else
        RestartTimer();

    rewarder->GiveReward(
        MakeShared<CommodityReward>(fruit, amount, SpendingInfo{"FruitTree", definition_.name}, /*force=*/true));
    HarvestFruits::Send(fruit, amount);
    OnChanged();
    const CommodityType::Kind kind = fruit;
    analytics->GameEvent("Collect Fruit", {{"Level", playerProfile->Level()},
                                           {"Fruit Name", Format("Quillfen.Liftora.JuiceBar.{0}", NameOf(kind))},
                                           {"Amount", amount}});
    return amount;
}

void FruitTreeLogic::RestartTimer(float seconds) {
    // A full tree, a regeneration time of zero or no seconds left all mean no timer, which the
    // other methods read as nothing growing.
    const bool grows = !IsAtCap() && RegenSeconds() > 0 && seconds > 0;
    data_.maxFruitsRegenTimer = grows ? std::optional(TimerFloat(seconds)) : std::nullopt;
}

float FruitTreeLogic::RegenNextTimeLeft() const {
    if (!data_.maxFruitsRegenTimer || RegenSeconds() <= 0 || IsAtCap()) return 0;
    // The timer also covers the fruits after the next one, and their share is taken off. With 2
    // missing at 60 seconds each and 90 left, the next comes in 90 - 60 = 30.
    const float ofLaterFruits = static_cast<float>(MissingFruits() - 1) * RegenSeconds();
    return std::max(0.0f, data_.maxFruitsRegenTimer->SecondsToFinish() - ofLaterFruits);
}

bool FruitTreeLogic::DoUpdateTimerAndFruits() {
    if (!Unlocked() || !data_.maxFruitsRegenTimer) return false;
    const float seconds = data_.maxFruitsRegenTimer->SecondsToFinish();
    // Rounded up, because a fruit that has begun to grow is not there yet: 90 seconds at 60 each
    // are 2 fruits still growing, exactly 60 are 1. Without a regeneration time the tree fills at
    // once.
    const int stillGrowing = RegenSeconds() > 0 ? HoldWhole(std::ceil(seconds / RegenSeconds())) : 0;
    // Greater counts as well as equal, so a timer longer than the missing fruits need cannot take
    // fruits off the tree. Zero goes on, to fill the tree and drop the timer.
    if (stillGrowing > 0 && stillGrowing >= MissingFruits()) return false;
    data_.numFruits = definition_.maxFruits - stillGrowing;
    RestartTimer(seconds);
    return true;
}

bool FruitTreeLogic::UpdateTimerAndFruits() {
    if (!DoUpdateTimerAndFruits()) return false;
    OnChanged();
    return true;
}

void FruitTreeLogic::UpdateTimerAfterLoad(TimeSpan timePassedSinceSave) {
    if (Unlocked() && !data_.maxFruitsRegenTimer) RestartTimer(); // the table may allow more fruit than it did
    if (!data_.maxFruitsRegenTimer) return;
    data_.maxFruitsRegenTimer->FastForward(timePassedSinceSave.Seconds());
    // Several fruits may ripen in one step: with 5 missing at 60 seconds each, 200 seconds away
    // leave 100, so 2 still grow and 3 are there. Neither a save nor the event follows from here.
    DoUpdateTimerAndFruits();
}

// ------------------------------------------------------------------------------------------------------------ skipping

DateTime FruitTreeLogic::EndTime() const { return dateTime->UtcNow() + TimeSpan::FromSeconds(TimeLeft()); }

bool FruitTreeLogic::CanBeSkipped() const {
    return Unlocked() && !IsAtCap() && logicJuiceBar->GetCanUseMyFeature().CanUse();
}

SharedSkipSettings FruitTreeLogic::UsualSkipSettings() const {
    return logicJuiceBar->IsLessonRunning() ? FreeSkipSettings::Instance() : logicJuiceBar->FruitTreeSkipSettings();
}

void FruitTreeLogic::EndWait() {
    // Relies on a tree that is not full, as CanBeSkipped() demands. The restart then leaves whole
    // waits only: from 3 of 5 with 90 seconds left to 4 with 60.
    ++data_.numFruits;
    RestartTimer();
    OnChanged();
}

void FruitTreeLogic::ShortenWait(float seconds) {
    if (data_.maxFruitsRegenTimer) data_.maxFruitsRegenTimer->FastForward(seconds);
    DoUpdateTimerAndFruits();
    // Called even if no fruit has ripened, since the shortened timer must be saved too.
    OnChanged();
}

}
