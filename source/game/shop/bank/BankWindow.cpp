/*
 * Shows the packs of one currency, the player's balances and the condition of the store. Opening
 * starts in BankWindow::ParseOptions, which hands the currency and options to BankViewModel::Show;
 * that fills the list, watches the store and finally checks the network, whose absence closes the
 * window. The list is filled a second time when the store reports that it has finished starting.
 * Each cell keeps a handle to its pack and passes it on when clicked.
 */
#include "game/shop/bank/BankWindow.h"

#include "engine/files/Settings.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/CellList.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/WalletSignals.h"
#include "game/services/network/INetworkStatusChecker.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/support/AddressNotice.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/iap/IapSignals.h"
#include "game/ui/windows/GUIRoot.h"
#include "platform/ServiceSettings.h"
#include "platform/store/IIapStore.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {

void BankItemViewModel::Show(BankShopItem& pack) {
    data_ = &pack;
    // Both lists need an entry, as at(0) throws on an empty one. Further currencies in a pack are
    // not shown here.
    const int amount = pack.Currencies().at(0).amount, oldAmount = pack.OldCurrencies().at(0).amount;
    icon.Set(pack.Icon());
    costValue.Set(PrintHelper::FormatCurrencyAmount(amount));
    oldCostValue.Set(PrintHelper::FormatCurrencyAmount(oldAmount));
    // 150 against an old amount of 100 marks the bonus. This has to be set before the next line,
    // which hides the extra percentage while the bonus holds.
    isOneTimeOffer.Set(amount != oldAmount);
    isExtraPercent.Set(pack.Percent() >= 1 && !isOneTimeOffer());
    extraPercent.Set(Format("{0}% {1}", pack.Percent(), Loc::Get("idMore")));
    isBestValue.Set(pack.Badge() == BankBadgeType::Best);
    isPopular.Set(pack.Badge() == BankBadgeType::Popular);
    isFree.Set(pack.IsFree());

    hasSoftPrice.Set(pack.HasSoftPrice());
    // A soft price ends the method, so isOk and priceReal are not set and the store is not asked
    // about the product.
    if (pack.HasSoftPrice()) return price.Set(MakeShared<ItemPriceViewModel>(*pack.Price()));
    isOk.Set(pack.TryGetProductInfo().has_value());
    priceReal.Set(pack.LocalizedPriceString());
}

void BankItemViewModel::OnClick() { tryToBuyInAppItem->Dispatch(data_, {}); }

void BankViewModel::OnWake() {
    windowTitle.Set(Loc::Get("bankHeader"));
    hasLoginHelp.Set(!SettingsOf<ServiceSettings>().storeSignInHelpUrl.empty());
    // ShowBalances reads all three balances again, so it does not matter which of them changed.
    accountValueChanged->AddListener(this, [this](const AccountChangedArgs&) { ShowBalances(); });
}

bool BankViewModel::Show(CurrencyType currencyType, int freeAmount, bool forceNoCheckStore) {
    cachedWallet->lastCachedTotalAmount = wallet->GetAmountOf(currencyType);
    ShowPacks(currencyType, freeAmount);
    ShowBalances();
    // Leaves before the listener is added: the list is then not rebuilt when the store becomes
    // ready, and the network is not checked.
    if (forceNoCheckStore) return true;

    ShowStoreState();
    // Product details and prices may become available just when the store is ready, so the cells
    // are built again with the same currency and gift.
    iapStore->initializeComplete.Add(this, [this, currencyType, freeAmount](bool) {
        ShowPacks(currencyType, freeAmount);
        ShowStoreState();
    });
    return CheckAndReportNetworkState();
}

void BankViewModel::ShowPacks(CurrencyType currencyType, int freeAmount) {
    std::vector<BankShopItem*> packs = shop->InAppShop().GetItems<BankShopItem>();
    std::erase_if(packs, [&](const BankShopItem* pack) { return pack->GetCurrency() != currencyType; });
    if (freeAmount != 0) {
        gift_ = BankShopItem::CreateFreeItem(currencyType, freeAmount);
        binder->Inject(*gift_);
        // Five packs and a gift still make five cells, as the gift takes the first place. With no
        // packs the list is stretched to one, so that front() exists.
        packs.resize(std::max<size_t>(packs.size(), 1));
        packs.front() = gift_.get();
    }

    items.Clear();
    for (BankShopItem* const pack : packs) {
        const Shared<BankItemViewModel> cell = MakeShared<BankItemViewModel>();
        // Fills the cell's injected members, among them the signal that OnClick dispatches.
        binder->Inject(*cell);
        cell->Show(*pack);
        items.Add(cell);
    }
}

void BankViewModel::ShowBalances() {
    coins.Set(wallet->GetAmountOf(CurrencyType::Coins));
    ravUrora.Set(wallet->GetAmountOf(CurrencyType::RavUrora));
    skipIts.Set(wallet->GetAmountOf(CurrencyType::SkipIts));
}

void BankViewModel::ShowStoreState() {
    // The first two flags can be true together, when the start has failed and nobody is logged in.
    // Waiting is shown just for a player who is logged in. A store that is ready with a player
    // logged in clears all three.
    storeNotLoggedIn.Set(iapStore->NotLoggedIn());
    storeFailed.Set(iapStore->CompletedInit() && !iapStore->IsInitialized());
    storeNotYetReady.Set(!iapStore->NotLoggedIn() && !iapStore->CompletedInit());
}

bool BankViewModel::CheckAndReportNetworkState() { return IsNetworkUp(*statusChecker, *reportNetworkStatus); }

/*  The other bank puts this one away as it appears, so the gym does not flash up between the two.  */
template <class Bank> void BankViewModel::SwitchTo() {
    if (!GUIRoot::Windows().IsOpening()) windowRequest->Dispatch(Bank());
}
// The template's body is in this source file, while the header takes the address of these
// versions. Another bank needs its own line here.
template void BankViewModel::SwitchTo<WindowTypes::CoinsBank>();
template void BankViewModel::SwitchTo<WindowTypes::RavuroraBank>();
template void BankViewModel::SwitchTo<WindowTypes::SkipItsBank>();

void BankViewModel::ReadHowToLogin() {
    const std::string& page = SettingsOf<ServiceSettings>().storeSignInHelpUrl;
    // If the page does not open, its address is shown to the player instead.
    if (!OpenLink(page)) ShowAddress(*messages, page).Detach();
}

WindowType BankWindow::GetWindowType() const { return GUIRoot::BankOf(currencyType_); }

void BankWindow::ParseOptions(const BankWindowOptions& options) {
    if (!viewModel->Show(currencyType_, options.freeAmount, options.forceNoCheckStore)) viewModel->ReadyToClose();
}

void BankWindow::CheckLayout() {
    const auto packs = resizeItems() ? GetObject().GetBelow<CellList>() : nullptr;
    if (!packs) return;
    Rectangle& area = *packs->GetObject().GetRectangle();
    GroupLayout& grid = area.EditPlace().group.value();
    const float gap = grid.pad ? grid.pad->left : 0;
    // Three columns have two gaps between them and one at each edge, which makes four; two rows
    // have three. An area of 940 by 630 with a gap of 10 gives cells of 300 by 300.
    grid.cellWidth = (area.Size().x - 4 * gap) / 3;
    grid.cellHeight = (area.Size().y - 3 * gap) / 2;
}

}
