/*
 * Fills the cells of the bank from their rows and answers their buttons. Each OnStart reads the
 * row, so Init must have run before it. Packs ask their shop item for the present factor and
 * price, but leave the purchase to a signal. Gifts are handed out by LogicDynamicBank, while an
 * exchange spends and pays right here.
 */
#include "game/shop/bank/DynamicBankItems.h"

#include "engine/objects/World.h"
#include "engine/time/Clock.h"
#include "game/core/audio/Sound.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "game/shop/bank/DynamicBankShopItem.h"
#include "game/shop/bank/LogicDynamicBank.h"
#include "game/shop/iap/InAppSuccessfulWindow.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {
namespace {

void ShowBankIcon(const Handle<Icon>& icon, int id) { icon->SetIcon(ResourcesProvider::GetIcon("bank icon", id)); }
void ShowBankAmount(const Handle<Text>& text, int amount) { text->SetText(PrintHelper::FormatCurrencyAmount(amount)); }

}

void OptionalItemView::Init(const DynamicBankOptionalItem& extra, bool usePlus) {
    const Currency money{extra.GetCurrency(), extra.amount};
    // An extra is either money or a resource, and GetCurrency decides: None means that the icon
    // comes from the resource.
    image()->SetIcon(IsMoney(money.type) ? money.GetIcon() : extra.GetCommodity().GetIcon());
    amountText()->SetText((usePlus ? "+" : "") + PrintHelper::FormatCurrencyAmount(extra.amount));
}

// --------------------------------------------------------------------------------------------------------------- gifts

void DynamicBankFreeItem::OnStart() {
    ShowBankIcon(mainIcon(), row_.mainIconId);
    ShowBankIcon(currencyIcon(), row_.titleIconId);
    ShowBankAmount(value(), row_.inAppItem.amount);
    buttonLabel()->SetText(Loc::Get(row_.buttonLabel));
    // Remembered so that Unbind takes back only a binding that this cell made. Another gift cell
    // must not remove the one the tutorial item holds.
    isBound_ = row_.isTutorialItem;
    if (isBound_) GetContext()->Bind<IDynamicBankFreeItem>().To(*this);
}

void DynamicBankFreeItem::TakeFreeItemClicked() {
    // A refused gift leaves the binding in place, so the cell can still be found for another try.
    if (logicDynamicBank->TakeFreeItem(row_)) Unbind();
}

void DynamicBankFreeItem::Unbind() {
    // The flag is cleared as it is read, so taking the gift and then destroying the cell unbinds
    // once. The context may be gone by the time the cell is destroyed.
    if (std::exchange(isBound_, false) && GetContext()) GetContext()->Unbind<IDynamicBankFreeItem>();
}

void DynamicBankAdItem::OnStart() {
    ShowBankIcon(mainImg(), row_.mainIconId);
    ShowBankIcon(titleIcon(), row_.titleIconId);
    ShowBankAmount(value(), row_.inAppItem.amount);
    UpdateButtons();
}

void DynamicBankAdItem::UpdateButtons() {
    const bool isAvailable = logicAdvertisements->IsRewardedVideoAvailable(row_.placementId, /*noLimits=*/false);
    // One of the three shows at a time: the plain button without SkipIts, the other button with
    // them, and the text when there is no video.
    takeButtonEnabled.Set(isAvailable && !playerProfile->HaveSkipIts());
    takeWithSkipItsButtonEnabled.Set(isAvailable && playerProfile->HaveSkipIts());
    noAdsTextEnabled.Set(!isAvailable);
}

void DynamicBankAdItem::TakeAdItemClicked() {
    // A press does nothing once today's ad gift is taken, or while the thanks window is up.
    if (logicDynamicBank->Data().adItemCollectedToday || IsThanksWindowPresent()) return;
    // The answer comes after the video, when this cell may no longer exist. It therefore holds a
    // copy of the row and a handle to the logic, which it tests, and not the cell itself.
    const auto onAnswer = [logic = Handle(&*logicDynamicBank), row = row_](bool isEarned) {
        if (isEarned && logic) logic->TakeAdItem(row);
    };
    logicAdvertisements->ShowRewardedVideo(onAnswer, row_.placementId);
}

// --------------------------------------------------------------------------------------------------------------- packs

DynamicBankShopItem& DynamicBankRegularItem::ShopItem() const {
    // AddPacks makes no cell for a pack without a shop item, so one is expected here.
    return *Found(logicDynamicBank->FindShopItem(row_.inAppItem));
}

bool DynamicBankRegularItem::AddExtra(std::optional<DynamicBankOptionalItem> extra, SceneObject& parent, bool usePlus) {
    if (!extra) return false;
    // The extra is a copy, so scaling it leaves the row alone. Only money is doubled, as in
    // Currencies and Resources: on a first purchase 50 Coins show as 100, but 3 Wrench stay 3.
    if (IsMoney(extra->GetCurrency())) extra->amount *= ShopItem().Factor();
    World::Copy(*optionalItem(), &parent).Get<OptionalItemView>()->Init(*extra, usePlus);
    return true;
}

void DynamicBankRegularBigItem::OnStart() {
    const DynamicBankInAppItem& pack = row_.inAppItem;
    isDoubled.Set(ShopItem().Factor() > 1);
    itemName()->SetText(Loc::Get(row_.itemName));
    ShowBankIcon(mainIcon(), row_.mainIconId);
    ShowBankIcon(packageMainIcon(), row_.packageMainIconId);
    // Reads isDoubled, which therefore has to be set above.
    correctionLine.Set(row_.useCorrectionLine || isDoubled());
    // A pack of 500 before the first purchase shows 500 as the original and 1000 as the total.
    // Afterwards it shows the row's original value and 500.
    ShowBankAmount(originalValue(), isDoubled() ? pack.amount : row_.originalValue);
    ShowBankAmount(totalValue(), pack.amount * ShopItem().Factor());
    price()->SetText(ShopItem().LocalizedPriceString());

    for (const DynamicBankOptionalItem& extra : pack.optionalItems)
        AddExtra(extra, *optionalItemsContainer(), /*usePlus=*/false);
    // AddExtra tells whether the place was filled, so a label never shows without its extra.
    useMainBonusLabel.Set(AddExtra(pack.optionalItemBigItemLeft, *optionalItemLeftContainer(), /*usePlus=*/true));
    useSecondaryBonusLabel.Set(
        AddExtra(pack.optionalItemBigItemRight, *optionalItemRightContainer(), /*usePlus=*/true));
}

void DynamicBankRegularSmallItem::OnStart() {
    const DynamicBankInAppItem& pack = row_.inAppItem;
    const bool isDoubled = ShopItem().Factor() > 1;
    useFirstTimeLabel.Set(!isDoubled);
    ShowBankIcon(mainIcon(), row_.mainIconId);
    for (const Handle<Icon>& icon : currencyIcons()) ShowBankIcon(icon, row_.titleIconId);
    correctionCount()->SetActive(row_.useCorrectionLine || isDoubled);
    ShowBankAmount(correctionCountText(), isDoubled ? pack.amount : row_.originalValue);
    ShowBankAmount(totalValue(), pack.amount * ShopItem().Factor());
    priceText()->SetText(ShopItem().LocalizedPriceString());

    // The bonus gives way while the pack is doubled, so that two offers are not shown at once.
    useBonusLabel.Set(row_.bonusPercent > 0 && !isDoubled);
    bonusPercent()->SetText(Format("{0}% {1}", row_.bonusPercent, Loc::Get("idBonus")));
    useOptionalItemLabel.Set(AddExtra(pack.optionalSmallItemRight, *optionalItemPlaceHolder(), /*usePlus=*/true));
}

// ----------------------------------------------------------------------------------------------------------- exchanges

void DynamicBankConvertableItem::OnStart() {
    ShowBankIcon(mainIcon(), row_.mainIconId);
    ShowBankIcon(convertFromIcon(), row_.iconFrom);
    ShowBankIcon(convertToIcon(), row_.iconTo);
    ShowBankAmount(convertValueFrom(), row_.convertValueFrom);
    ShowBankAmount(convertValueTo(), row_.convertValueTo);
}

void DynamicBankConvertableItem::OnConvertButtonClicked() {
    // Stops a quick second tap from paying for a second exchange.
    if (!guard_.TryPress()) return;
    // Payment comes first. If it is refused, the method ends here, with no sound and no reward.
    if (!playerProfile->SpendMoney(ItemPrice(Currency{row_.convertFromType, row_.convertValueFrom}), {})) return;
    Sound::Play("bought");
    rewarder->GiveRewardWithReducedParticlesForce(
        MakeShared<CurrencyReward>(Currency{row_.convertToType, row_.convertValueTo}), particlesForce());
}

}
