/*
 * The view has two modes, told apart by timedProcess_: null shows the rows of a cost, anything
 * else shows a countdown. Each SetView calls SwitchTo first, which sets the pointer and swaps the
 * panels. Rows are filled once per call, while the countdown is written anew in OnUpdate until it
 * reaches zero and onTimerFinished is raised.
 */
#include "game/player/economy/view/CostViewSubList.h"

#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/player/skip/ISkippable.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/widgets/TooltipView.h"

namespace Quillfen::Liftora {

void CostViewSubListItem::Show(std::string icon, std::string name, std::string count, bool isEnough,
                               int ravUroraForLack) {
    UIGenericView& view = *GenericView();
    view.SetSprite("itemIcon", std::move(icon));
    view.SetText("itemName", std::move(name));
    // The count may carry colour marks from ColorTriad.
    view.SetText("itemCount", Words::Marked(std::move(count)));
    view.SetActive("goalReachedPanel", isEnough);
    view.SetActive("ravuroraCostPanel", !isEnough);
    view.SetText("ravuroraCostText", Words::Number(ravUroraForLack));
    // Rows are used again, and the hints of a former resource must not stay. ShowResource
    // therefore adds its own after this call.
    ClearHintCallbacks();
}

void CostViewSubList::SetView(const Cost& cost, const IPlayerProfileInteractionProvider& profile) {
    // Also stops a countdown that is still running.
    SwitchTo(nullptr);
    const ItemPrice price = cost.ToItemPrice();
    const Handle<IStorage> storage = profile.GetStorage();
    SetRoot(*GenericView()->GetGameObject("resourcesPanel"));
    // The rows must exist before they are indexed: two currencies and three resources need five.
    UpdateItemsCount(price.currencies.size() + price.resources.size());
    size_t row = 0;
    for (const Currency& money : price.currencies)
        ShowMoney((*this)[row++], money,
                  money.type == CurrencyType::Coins ? profile.GetCoins() : profile.GetRavUrora());
    // Goes on counting where the currencies stopped. Without a storage, everything counts as
    // missing.
    for (const Commodity& things : price.resources)
        ShowResource((*this)[row++], things, storage ? storage->GetCommodityCount(things.type) : 0);
}

void CostViewSubList::ShowMoney(CostViewSubListItem& row, Currency price, int held) const {
    const bool isEnough = held >= price.amount;
    std::string name = Loc::Get(Format("Currency.{0}", NameOf(price.type)));
    // Gems cannot stand in for gems, so the row shows the plain price, and that same amount as its
    // gem cost.
    if (price.type == CurrencyType::RavUrora)
        return row.Show(price.GetIcon(), std::move(name), PrintHelper::FormatCurrencyAmount(price.amount), isEnough,
                        price.amount);
    // With 30 of 100 coins held, only the missing 70 are converted.
    row.Show(price.GetIcon(), std::move(name), colors().InOneLine(held, price.amount), isEnough,
             isEnough ? 0 : CurrencyExchange::CoinsToRavUrora(price.amount - held));
}

void CostViewSubList::ShowResource(CostViewSubListItem& row, Commodity price, int held) {
    // Holding 7 of 5 gives 0, not -2, and so counts as enough.
    const int lack = std::max(price.amount - held, 0);
    row.Show(price.type.GetIcon(), price.type.Name(), colors().InOneLine(held, price.amount), lack == 0,
             CurrencyExchange::PriceInRavurora(price.type, lack));
    // The resource type is captured by value, as the callback runs after this method has returned.
    row.startHint.Add(this, [kind = price.type](UIBaseHintableListItem& pressed) {
        TooltipPresenter::ShowTooltipForResourceNear(kind, pressed.GetObject());
    });
    row.endHint.Add(this, [](UIBaseHintableListItem&) { TooltipPresenter::Hide(); });
}

void CostViewSubList::SetView(const ITimedProcess& timedProcess) {
    SwitchTo(&timedProcess);
    // Written at once, so that no old time shows until the next update.
    GenericView()->SetText("timeText", PrintHelper::GetTimeString(std::max(timedProcess.TimeLeft(), 0.f)));
}

void CostViewSubList::SwitchTo(const ITimedProcess* timedProcess) {
    timedProcess_ = timedProcess;
    GenericView()->SetActive("resourcesPanel", !timedProcess);
    GenericView()->SetActive("timerPanel", timedProcess);
}

void CostViewSubList::OnUpdate() {
    if (!timedProcess_) return;
    const float secondsLeft = std::max(timedProcess_->TimeLeft(), 0.f);
    GenericView()->SetText("timeText", PrintHelper::GetTimeString(secondsLeft));
    if (secondsLeft > 0) return;
    // Cleared before the event, so that it is raised once, and a handler may start another
    // countdown without having it wiped here.
    timedProcess_ = nullptr;
    onTimerFinished();
}

}
