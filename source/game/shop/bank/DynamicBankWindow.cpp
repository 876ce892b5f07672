/*
 * Builds the tabs of the bank window and fills their shelves from the table, then keeps the
 * counter and the badge up to date. Init does the filling once, in the order of tutorial gift,
 * daily gifts, packs and exchanges, and each cell goes through AddCell, which finds its tab and
 * may show the tab's button. After that, only the open tab and the balance change. The badge reads
 * the same save data as the daily gifts.
 */
#include "game/shop/bank/DynamicBankWindow.h"

#include "engine/objects/World.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/ITutorialRunningProvider.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/WalletSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/bank/DynamicBankItems.h"
#include "game/shop/bank/LogicDynamicBank.h"

namespace Quillfen::Liftora {
namespace {

using BankTab = DynamicBankConfig::TabName;

// Read both ways: Init goes from a currency to its tab, OpenedCurrency from a tab to its currency.
// Other is left out on purpose of having none.
constexpr std::pair<BankTab, CurrencyType> currencyOfTab[] = {{BankTab::RavUrora, CurrencyType::RavUrora},
                                                              {BankTab::Coins, CurrencyType::Coins},
                                                              {BankTab::SkipIts, CurrencyType::SkipIts}};

const DynamicBankConfig& BankTable() { return DataTables::Instance().dynamicBankConfig; }

}

void TabPlacement::OnEnabled() {
    // Saved before it is overwritten on the next line, so that OnDisabled can put it back.
    plainColor_ = buttonSprite()->fill();
    buttonSprite()->fill.Set(buttonColor());
}

void TabPlacement::OnDisabled() {
    // The sprite may already be gone when the tab is disabled.
    if (buttonSprite()) buttonSprite()->fill.Set(plainColor_);
}

// ------------------------------------------------------------------------------------------------------------ the tabs

void DynamicBankWindowViewModel::Init(CurrencyType currency) {
    const auto asked = std::ranges::find(currencyOfTab, currency, [](const auto& each) { return each.second; });
    // A currency without a tab, such as None, opens Other.
    openedTab_ = asked == std::end(currencyOfTab) ? TabName::Other : asked->first;

    // At first only the asked tab has a button. The calls below show the others as cells arrive,
    // so this must come before them, and a tab that gets nothing stays without a button.
    for (const Handle<TabPlacement>& tab : tabContainers()) tab->tabButton()->SetActive(tab->tabName() == openedTab_);
    AddTutorialItem();
    AddDailyItems();
    AddPacks();
    AddConversions();

    OpenTab(openedTab_);
    accountValueChanged->AddListener(this, [this](const AccountChangedArgs&) { ShowCounter(); });
}

void DynamicBankWindowViewModel::OnDestroyed() {
    // The check sends AdItemAvailable, which makes the badge look again after the window closes.
    // It is skipped when the context is gone or ending.
    if (logicDynamicBank && GetContext() && !GetContext()->HasEnded()) logicDynamicBank->CheckDailyItems();
}

void DynamicBankWindowViewModel::OpenTab(TabName tab) {
    openedTab_ = tab;
    for (const Handle<TabPlacement>& each : tabContainers()) each->GetObject().SetActive(each->tabName() == tab);
    ShowCounter();
}

CurrencyType DynamicBankWindowViewModel::OpenedCurrency() const {
    const auto opened = std::ranges::find(currencyOfTab, openedTab_, [](const auto& each) { return each.first; });
    return opened == std::end(currencyOfTab) ? CurrencyType::None : opened->second;
}

void DynamicBankWindowViewModel::ShowCounter() {
    const CurrencyType currency = OpenedCurrency();
    // Other has no currency, so the counter is hidden and nothing more is filled in.
    currencyCounterTab()->SetActive(IsMoney(currency));
    if (!IsMoney(currency)) return;
    const Currency balance{currency, wallet->GetAmountOf(currency)};
    currencyCounterIcon()->SetIcon(balance.GetIcon());
    currencyCounterText()->SetText(PrintHelper::FormatCurrencyAmount(balance.amount));
}

// --------------------------------------------------------------------------------------------------------- the shelves

template <class Cell, class Row>
void DynamicBankWindowViewModel::AddCell(const Setting<Handle<SceneObject>>& prefab, const Row& row) {
    const auto tab = std::ranges::find(tabContainers(), row.tabName, [](const auto& each) { return each->tabName(); });
    // A row whose tab is not in this window is left out.
    if (tab == tabContainers().end()) return;
    // The prefab is told by its address, so callers must pass the member itself and not a copy.
    // Everything but bigItem goes to the small shelf.
    const auto& shelf = &prefab == &bigItem ? (*tab)->bigElementsPlacement : (*tab)->smallElementsPlacement;
    World::Copy(*prefab(), shelf().Get()).template Get<Cell>()->Init(row);

    // An ad gift alone does not bring up the button of its tab.
    if (&prefab == &adItem) return;
    const int ticketsLevel = DataTables::Instance().balanceData.startLevels.skipIts;
    // Below the level at which SkipIts start, their cells are still placed but do not show the
    // tab's button. It shows then only if Init was asked for that tab.
    if (row.tabName != TabName::SkipIts || playerProfile->Level() >= ticketsLevel) (*tab)->tabButton()->SetActive(true);
}

void DynamicBankWindowViewModel::AddTutorialItem() {
    // The tutorial's gift is added only while that tutorial runs and today's gift is not yet
    // taken.
    if (!tutorialRunningProvider->IsTutorialRunning<IDynamicBankTutorial>() ||
        logicDynamicBank->Data().freeItemCollectedToday)
        return;
    // Stops at the first match, so at most one tutorial gift is added, and only on the tab that
    // was asked for.
    for (const DynamicBankConfig::FreeDailyItem& row : BankTable().freeDailyItems)
        if (row.isTutorialItem && row.tabName == openedTab_) return AddCell<DynamicBankFreeItem>(freeItem, row);
}

void DynamicBankWindowViewModel::AddDailyItems() {
    // Comes first, so that the flags read below belong to today.
    logicDynamicBank->CheckDailyItems();
    const DynamicBankSaveData& data = logicDynamicBank->Data();
    if (data.dailyItemReadyToCollect) AddCell<DynamicBankFreeItem>(freeItem, *logicDynamicBank->CurrentFreeItem());
    if (data.dailyAdItemReadyToCollect) AddCell<DynamicBankAdItem>(adItem, *logicDynamicBank->CurrentAdItem());
}

void DynamicBankWindowViewModel::AddPacks() {
    for (const DynamicBankConfig::RegularItem& row : BankTable().regularItems) {
        // Leaves out one-time deals already taken, and packs without a shop item, which their
        // cells could not price.
        if (logicDynamicBank->IsCollected(row.inAppItem) || !logicDynamicBank->FindShopItem(row.inAppItem)) continue;
        if (row.itemSize == DynamicBankConfig::ItemSize::Big)
            AddCell<DynamicBankRegularBigItem>(bigItem, row);
        else
            AddCell<DynamicBankRegularSmallItem>(smallItem, row);
    }
}

void DynamicBankWindowViewModel::AddConversions() {
    for (const DynamicBankConfig::ConvertableBankItem& row : BankTable().convertableBankItems) {
        // An exchange needs a known currency and an amount on both sides. One that takes 10 and
        // gives 0 is logged and not shown.
        if (IsMoney(row.convertFromType) && IsMoney(row.convertToType) && row.convertValueFrom > 0 &&
            row.convertValueTo > 0)
            AddCell<DynamicBankConvertableItem>(convertableItem, row);
        else
            Debug::LogWarning(
                "[Bank] An exchange on the tab {0} names an unknown currency or no amount; it is not shown",
                NameOf(row.tabName));
    }
}

// ----------------------------------------------------------------------------------------------------------- the badge

void FreeItemAvailableBadge::OnStart() {
    // Takes any arguments, because the three signals carry different ones. None are used: Refresh
    // reads the state afresh.
    const auto refresh = [this](const auto&...) { Refresh(); };
    freeItemAvailable->AddListener(this, refresh);
    adItemAvailable->AddListener(this, refresh);
    disableBankBadge->AddListener(this, refresh);
    // A check may have been made before this badge began to listen.
    Refresh();
}

void FreeItemAvailableBadge::Refresh() {
    const DynamicBankSaveData& data = logicDynamicBank->Data();
    // There may be no item for the player, and then the pointer is null and the badge has nothing
    // to show.
    const auto isHere = [this](const auto* item) { return item && item->tabName == tabName(); };
    const bool giftWaits = (data.dailyItemReadyToCollect && isHere(logicDynamicBank->CurrentFreeItem())) ||
                           (data.dailyAdItemReadyToCollect && isHere(logicDynamicBank->CurrentAdItem()));
    // A waiting gift is not enough: with the dynamic bank turned off, the badge stays hidden.
    GetObject().SetActive(giftWaits && BankTable().shouldUseDynamicBank);
}

}
