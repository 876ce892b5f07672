/*  The agency's window. Its first tab has the bench beside the slots in which sportsmen are sold, its second the four
    who are on offer. Its presenter fills it and answers its buttons.  */
#pragma once

#include "game/features/sport/agency/SportAgencySaveModel.h"
#include "game/features/sport/view/SportsmenView.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class SportsmenAgencyViewItemSell : public UIBaseViewListItem {
public:
    void Show(const SportAgencySellSlot& slot, int price, const Cost& unlockCost);

    Delegate<void(int idx)> sellCallback, claimCallback, unlockCallback;

private:
    void OnWake() override;
    void OnUpdate() override;

    std::optional<TimerFloat> timer_;
};

class SportsmenAgencyViewItemBuy : public UIBaseViewListItem {
public:
    /*  The count is how many of that grade the player has.  */
    void Show(const SportAgencyBuySlot& offer, const std::string& face, int count);
};

class SportsmenAgencyViewListSell : public UIViewList<SportsmenAgencyViewItemSell> {};
class SportsmenAgencyViewListBuy : public UIViewList<SportsmenAgencyViewItemBuy> {};

class SportsmenAgencyView : public SportsmenCells<UITabControlledList<SportsmenViewItem>>, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::SportsmenAgency(); }

    bool IsOnBuyTab() const { return ActiveTab() == buyTab; }
    void ShowBuyTab();
    /*  Each shows the page of its tab.  */
    SportsmenAgencyViewListSell& OpenSlotsSell() { return OpenPage<SportsmenAgencyViewListSell>("sell"); }
    SportsmenAgencyViewListBuy& OpenSlotsBuy() { return OpenPage<SportsmenAgencyViewListBuy>("buy"); }

    Delegate<void()> updateTimer; /* in every frame in which it is shown */

private:
    static constexpr int buyTab = 1;
    void OnWake() override;
    void OnUpdate() override;
    template <class List> List& OpenPage(std::string_view alias) {
        return *GenericView()->IsolateSubView(alias)->GetObject().Get<List>();
    }
};

}
