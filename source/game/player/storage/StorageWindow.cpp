/*
 * Shows the stored things as cells and sells them one at a time. The window's model fills itself
 * at the start and again at each StorageUpdatedSignal, always reading the storage anew instead of
 * keeping counts of its own. A cell calls back into SellResource, which takes the thing out first
 * and only then reports and gives the coins. The cell's view follows the selling mode with its
 * button and its shaking picture.
 */
#include "game/player/storage/StorageWindow.h"

#include "engine/pointer/PointerSystem.h"
#include "engine/time/Clock.h"
#include "engine/values/Random.h"
#include "engine/values/Rounding.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageEvents.h"
#include "game/player/storage/StorageSignals.h"

#include <numbers>

namespace Quillfen::Liftora {

namespace {
int SellPriceOf(CommodityType kind) {
    constexpr float shareOfWorth = 0.075f;
    const float worthInCoins =
        static_cast<float>(CurrencyExchange::PriceInRavurora(kind)) / Coins().BucksExchangeRate();
    return Truncate(worthInCoins * shareOfWorth);
}
}

StorageItemViewModel::StorageItemViewModel(Commodity commodity)
    : SingleCommodityViewModel(commodity, AmountFormatters::Counted()) {
    // An inactive kind leaves the price, name and description at their defaults.
    if (!commodity.type.IsActive()) return;
    sellPrice.Set(SellPriceOf(commodity.type));
    name.Set(commodity.type.Name());
    description.Set(commodity.type.Description());
}

void StorageItemView::SetEditMode(bool isSelling) {
    constexpr float growSeconds = 0.25f, longestDelay = 0.15f, settleSeconds = 0.1f;
    const float delay = Random::Shared().Between(0, longestDelay);
    SceneObject& button = *sellButton();
    // Must come before new tweens start. If the mode is switched back quickly, the earlier
    // shrinking would otherwise go on and turn the growing button off at its end.
    Tweens::StopAllOf(&button);
    // The shaking is a tween of the icon, so this ends it before it starts anew or the picture
    // settles.
    Tweens::StopAllOf(icon().Get());
    if (isSelling) {
        button.SetActive(true);
        button.transform.SetLocalScale(0);
        ScaleTo(button, 1, growSeconds).After(delay).With(Ease::OutBack);
        StartShaking();
    } else if (button.IsActive()) {
        // The button goes off only once it has shrunk, so that the shrinking is seen. A cell whose
        // button is already off has nothing to undo.
        ScaleTo(button, 0, growSeconds).After(delay).Then(&button, [&button] { button.SetActive(false); });
        TurnLocalTo(*icon(), TurnOf(Vector3(0)), settleSeconds);
    }
}

void StorageItemView::StartShaking() {
    constexpr float pi = std::numbers::pi_v<float>;
    const float start = Random::Shared().Between(0, 2 * pi); // the cells do not swing in step
    // Each pi is one swing to one side. With 9 and 10 the phase runs over 90 pi, which is 45 whole
    // waves, so a repetition joins without a jump; an odd product of the two would end at the
    // opposite angle.
    const float end = start + pi * static_cast<float>(vibrato()) * duration();
    const auto turn = [&picture = *icon(), degrees = amplitude()](float phase) {
        picture.transform.SetLocalTurn(TurnOf({0, 0, degrees * std::sin(phase)}));
    };
    // The sine already slows the picture at its turning points, so the phase itself has to run
    // evenly.
    Follow<float>(icon().Get(), start, end, duration(), turn).With(Ease::Linear).Repeat(-1);
}

void StorageWindowViewModel::OnStart() {
    storageUpdated->AddListener(this, &StorageWindowViewModel::Refresh);
    Refresh();
    scrollLocked.Set(false);
}

// The order matters: needsUpgrade is worked out from the ratio just set, and the color from
// needsUpgrade. A ratio of 0.92 asks for an upgrade, one of exactly 0.9 does not.
void StorageWindowViewModel::Refresh() {
    constexpr float nearlyFull = 0.9f;
    capacityRatio.Set(storage->CapacityRatio());
    storablesCount.Set(PrintHelper::OutOf(storage->CountTotal(), storage->Capacity()));
    needsUpgrade.Set(capacityRatio() > nearlyFull);
    canUpgrade.Set(storage->CanUpgrade());
    sliderColor.Set(needsUpgrade() ? fullColor() : normalColor());
    UpdateItems();
}

void StorageWindowViewModel::UpdateItems() {
    // A copy, from which each kind that already has a cell is struck off; what remains needs a new
    // one. With cells for saws and ink, and ink and hammers in stock, the saw cell goes, the ink
    // cell gets its new count and hammers get a cell.
    IStorage::Amounts withoutCell = storage->Storables();
    for (Shared<StorageItemViewModel> cell : content) {
        const CommodityType kind = cell->GetCommodity().type;
        if (withoutCell.Remove(kind))
            cell->UpdateAmount(storage->GetCommodityCount(kind));
        else
            content.Remove(cell);
    }
    for (const auto& [kind, count] : withoutCell) {
        if (!kind.IsActive()) continue;
        const auto cell = MakeShared<StorageItemViewModel>(Commodity{kind, count});
        cell->callbackAction = {this, &StorageWindowViewModel::SellResource};
        content.Add(cell);
    }
}

void StorageWindowViewModel::SellResource(Commodity commodity) {
    // Example: the last saw went at 12.0. Taps of a haste that began at 11.4 are ignored, those of
    // one that began at 12.5 sell again. The initial -1 holds nothing back.
    const CommodityType kind = commodity.type;
    // An impatient hand goes on tapping where the last one of a kind was, and the next kind has moved there.
    if (!sellingMode() || PointerSystem::Current().HasteBeganAt() < soldOutAt_) return;
    // A refused spending ends here, before any report or coins.
    if (!storage->SpendCommodities(kind, {"Sell", kind.Name(/*translationRequired=*/false)}, 1)) return;
    if (storage->GetCommodityCount(kind) == 0) soldOutAt_ = Clock::Current().SeenTime();
    const Coins price(SellPriceOf(kind));
    // The report reads the balance as it is before the coins land.
    userGainedSomething->Dispatch({.currencyName = "Coins",
                                   .amount = price.amount,
                                   .info = {"Sell From Storage", std::string(NameOf<CommodityType::Kind>(kind))},
                                   .rewardHasDelay = true});
    rewarder->GiveReward(MakeShared<CurrencyReward>(price));
}

// The player asked for this, so no warning comes first.
void StorageWindowViewModel::Upgrade() { StorageIsFull::Send(/*showWarningFirst=*/false); }

}
