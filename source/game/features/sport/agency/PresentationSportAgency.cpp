/*
 * Draws the visible tab anew from the logic's state whenever something changes, instead of
 * patching single items. Taps travel the other way: each item carries the index of its slot, and
 * the logic's handlers take that index and call UpdateView when they are done. The highlighted
 * line in the list and the sportsman placed in a slot belong together, so DropSelection clears
 * both.
 */
#include "game/features/sport/agency/PresentationSportAgency.h"

#include "game/core/audio/Sound.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/sport/SportEvents.h"
#include "game/features/sport/agency/SportsmenAgencyView.h"
#include "game/features/sport/view/PresentationSportsmen.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void PresentationSportAgency::Subscribe(LogicSportAgency&) {
    view_ = &GUIRoot::View<SportsmenAgencyView>();
    view_->OnUpdateContentOnShow_Callback = {this, &PresentationSportAgency::UpdateView};
    view_->OnHide_Callback = {this, &PresentationSportAgency::DropSelection};
    view_->onTabSwitchedCallback = {this, [this](int) { UpdateView(); }};
    view_->onItemSelected_Callback = {this, &PresentationSportAgency::OnSportsmanSelected};
    view_->updateTimer = {this, &PresentationSportAgency::UpdateTimer};

    // A sportsman who starts or ends something, or who arrives, can change the list and the counts
    // on the offers. While the window is hidden UpdateView returns at once.
    CharacterStateChangedEvent::Event.Add(this, [this](Person&, PersonState, PersonState) { UpdateView(); });
    CharacterBirthEvent::Event.Add(this, [this](Person&, bool, const Destination&) { UpdateView(); });
    // The sounds hang on the events, which are sent only after a purchase or a claim has gone
    // through, so a refused tap stays silent.
    BuySportsman::Event.Add(this, [] { Sound::NewVisitor(); });
    SellSportsman::Event.Add(this, [] { Sound::Play("claim"); });
}

void PresentationSportAgency::UpdateView() {
    if (!view_->IsVisible()) return;
    view_->IsOnBuyTab() ? FillBuyBoard() : FillSellBoard();
}

void PresentationSportAgency::FillSellBoard() {
    SportsmenAgencyViewListSell& slots = view_->OpenSlotsSell();
    // Those in training are left out, since SendSportsmanToSlot takes only the idle and those done
    // with their exercise.
    view_->ShowLines(logicSportsmen->GetSportsmenTypes(/*includeTraining=*/false));
    slots.GenericView()->SetActive("nobody", view_->Count() == 0);
    // Once a sale has started or the slot was emptied, no one is placed, and the highlight has to
    // go too.
    if (std::ranges::none_of(logic->SlotsSell(), &SportAgencySellSlot::IsPlaced))
        view_->SetSelectedItem(nullptr, /*needUpdate=*/false);

    slots.UpdateItemsCount(logic->SlotsSellAvailable());
    for (size_t at = 0; at < slots.Count(); ++at) {
        const SportAgencySellSlot& slot = logic->SlotsSell()[at];
        SportsmenAgencyViewItemSell& item = slots[at];
        item.idx = static_cast<int>(at);
        item.sellCallback = {logic.Get(), &LogicSportAgency::Sell_Click};
        item.claimCallback = {logic.Get(), &LogicSportAgency::SellClaim_Click};
        item.unlockCallback = {logic.Get(), &LogicSportAgency::UnlockSell_Click};
        // Price and grade mean something only in a slot with a sale; for the others Show returns
        // before using them.
        item.Show(slot, LogicSportAgency::SportsmanPrice(slot.sportsmanType), LogicSportAgency::UnlockSlotCost());
    }
}

void PresentationSportAgency::FillBuyBoard() {
    // Somebody placed on the other tab is taken back here. DropSelection doesn't redraw, so this
    // can't run in a circle.
    DropSelection();
    SportsmenAgencyViewListBuy& offers = view_->OpenSlotsBuy();
    offers.onItemSelected_Callback = {this, [this](SportsmenAgencyViewItemBuy* item) { logic->Buy_Click(item->idx); }};
    offers.UpdateItemsCount(logic->SlotsBuy().size());
    for (size_t at = 0; at < offers.Count(); ++at) {
        const SportAgencyBuySlot& offer = logic->SlotsBuy()[at];
        offers[at].idx = static_cast<int>(at);
        // The index is the one Buy_Click will use, so the buyer gets the face he saw.
        offers[at].Show(offer, LogicSportAgency::FaceOf(offer, offers[at].idx),
                        logicSportsmen->CountAvailable(offer.type));
    }
    UpdateTimer();
}

void PresentationSportAgency::UpdateTimer() {
    if (!view_->IsOnBuyTab()) return;
    view_->GenericView()->GetSubView("buy")->SetText("time",
                                                     PrintHelper::GetTimeString(logic->TimerBuySlots().TimeLeft()));
}

void PresentationSportAgency::OnSportsmanSelected(SportsmenViewItem* item) {
    if (!item) return;
    // If nobody can be placed, the highlight goes, and with it whoever was placed before. The
    // logic doesn't redraw after placing, hence the call below.
    if (!logic->SendSportsmanToSlot(item->Line().sportsmanType)) DropSelection();
    UpdateView();
}

void PresentationSportAgency::DropSelection() {
    view_->SetSelectedItem(nullptr, /*needUpdate=*/false);
    logic->CleanUpSellSlots();
}

void PresentationSportAgency::CannotAddSportsmanMessage() {
    Neighbour<PresentationSportsmen>()->SayBenchIsFull("idCancel");
}

}
