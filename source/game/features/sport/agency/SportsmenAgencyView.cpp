/*
 * Shows what the presenter hands over and reports taps back through callbacks; it decides nothing
 * about sales or offers itself. An item gets its slot's data through Show and its index from
 * outside, and between two fills only the remaining times are refreshed, in OnUpdate.
 */
#include "game/features/sport/agency/SportsmenAgencyView.h"

#include "game/core/localization/PrintHelper.h"
#include "game/features/sport/view/SportsmanTile.h"

namespace Quillfen::Liftora {

void SportsmenAgencyViewItemSell::OnWake() {
    // The callback is held by reference to the item's member, so the presenter can set it after
    // waking and replace it at every fill. The index too is read only at the tap.
    const auto bind = [this](const char* page, const char* button, Delegate<void(int)>& callback) {
        GenericView()->GetSubView(page)->SetButtonCallback(button, this,
                                                           [&callback](auto* item) { callback(item->idx); });
    };
    bind("sell", "btnSell", sellCallback);
    bind("sell", "btnClaim", claimCallback);
    bind("locked", "btnUnlock", unlockCallback);
}

void SportsmenAgencyViewItemSell::Show(const SportAgencySellSlot& slot, int price, const Cost& unlockCost) {
    using enum SportAgencySellSlot::State;
    // The timer is taken over before the early return, so an item reused for an empty or locked
    // slot drops the one it had.
    timer_ = slot.timer;
    UIGenericView& face = *GenericView()->IsolateSubView(slot.state == Sell     ? "sell"
                                                         : slot.state == Locked ? "locked"
                                                                                : "empty");
    if (slot.state == Locked) face.SetText("price", Words::Number(unlockCost.value));
    if (slot.state != Sell) return;

    ShowGrade(face, slot.sportsmanType);
    face.SetText("price", "+" + PrintHelper::FormatCurrencyAmount(price));
    // A slot in this state is placed, running or complete, and so shows the sell button, the timer
    // or the claim button, one at a time.
    face.SetActive("btnSell", slot.IsPlaced());
    face.SetActive("imgTimer", slot.timer.has_value());
    face.SetActive("btnClaim", slot.complete);
    face.SetActive("isSold", slot.complete);
    face.SetActive("gradeName", !slot.complete);
    // Writes the remaining time at once instead of leaving it to the next frame.
    OnUpdate();
}

void SportsmenAgencyViewItemSell::OnUpdate() {
    if (timer_) GenericView()->GetSubView("sell")->SetText("timeLeft", PrintHelper::GetTimeString(timer_->TimeLeft()));
}

// The count is how many of this grade the player has available already. A sold offer stays on the
// board with its button hidden.
void SportsmenAgencyViewItemBuy::Show(const SportAgencyBuySlot& offer, const std::string& face, int count) {
    UIGenericView& view = *GenericView();
    ShowGrade(view, offer.type);
    view.SetSprite("icon", "portrait:" + face);
    view.SetText("name", offer.name);
    view.SetText("count", Words::Number(count));
    view.SetText("price", offer.cost.ToString());
    view.SetActive("buyCoinsIcon", offer.cost.type == Cost::CoinsOnly);
    view.SetActive("buyBucksIcon", offer.cost.type == Cost::BucksOnly);
    view.SetActive("btnBuy", !offer.isSold);
    view.SetActive("sold", offer.isSold);
}

void SportsmenAgencyView::OnWake() {
    UIGenericView &sell = *GenericView()->GetSubView("sell"), &buy = *GenericView()->GetSubView("buy");
    // On the sell page "items" holds the list of sportsmen and the slots have "itemsSell"; on the
    // buy page "items" holds the offers.
    itemsRoot.Set(sell.GetGameObject("items"));
    sell.GetObject().Get<SportsmenAgencyViewListSell>()->SetRoot(*sell.GetGameObject("itemsSell"));
    buy.GetObject().Get<SportsmenAgencyViewListBuy>()->SetRoot(*buy.GetGameObject("items"));
}

void SportsmenAgencyView::OnUpdate() {
    // The callback is empty until the presenter has subscribed.
    if (updateTimer) updateTimer();
}

void SportsmenAgencyView::ShowBuyTab() {
    // The window is shown first, because the redraw that follows a switch of tabs does nothing
    // while it is hidden.
    Show(true);
    SwitchTab(buyTab);
}

}
