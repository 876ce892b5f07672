/*  The cells of the dynamic bank. Each gets its row right after it is made, and fills
    itself when its tab is first opened.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/binding/Property.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "engine/objects/Operation.h"
#include "game/shop/bank/DynamicBankSignals.h"
#include "game/shop/bank/IDynamicBankFreeItem.h"
#include "game/ui/input/DoubleTapGuard.h"

namespace Quillfen::Liftora {

class DynamicBankShopItem;
class IPlayerProfileManager;
class IRewarder;
class LogicAdvertisements;
class LogicDynamicBank;

/* The common base of the cells: it keeps the row and brings in the bank's logic. Row is the table
   struct that the cell shows. */
template <class Row> class DynamicBankCell : public MediatedView {
public:
    /* Must be called before OnStart, which reads the row. The row is copied, so the cell does not
       depend on the one passed in. */
    void Init(const Row& row) { row_ = row; }

protected:
    Row row_;
    Inject<LogicDynamicBank> logicDynamicBank{this};
};

/*  One extra of a pack.  */
class OptionalItemView : public Component {
public:
    /* The amount is shown as given, so any doubling must be done by the caller. With usePlus, 50
       is shown with a plus before it. */
    void Init(const DynamicBankOptionalItem& extra, bool usePlus);

private:
    Setting<Handle<Icon>> image{this, "image"};
    Setting<Handle<Text>> amountText{this, "amountText"};
};

/* The cell of the daily gift. For a tutorial item it is also bound as IDynamicBankFreeItem, from
   OnStart until the gift is taken or the cell is destroyed. */
class DynamicBankFreeItem : public DynamicBankCell<DynamicBankConfig::FreeDailyItem>, public IDynamicBankFreeItem {
public:
    SceneObject& Anchor() const override { return GetObject(); }
    bool IsTutorialItem() const override { return row_.isTutorialItem; }

private:
    void OnStart() override;
    /* Without this the context would go on pointing to a destroyed cell. */
    void OnDestroyed() override { Unbind(); }
    void TakeFreeItemClicked();
    void Unbind();

    Setting<Handle<Icon>> mainIcon{this, "MainIcon"}, currencyIcon{this, "CurrencyIcon"};
    Setting<Handle<Text>> value{this, "Value"}, buttonLabel{this, "ButtonLabel"};
    Operation take_{this, "TakeFreeItemClicked", &DynamicBankFreeItem::TakeFreeItemClicked};
    /* True only between the bind and the unbind of this very cell. */
    bool isBound_ = false;
};

/* The cell of the gift for watching a video. It only starts the video; the logic gives the gift
   once the video is earned. */
class DynamicBankAdItem : public DynamicBankCell<DynamicBankConfig::AdItem> {
    void OnStart() override;
    /* Whether a video is ready and whether the player has SkipIts can both change while the cell
       is on screen, so the buttons are set anew on each update. */
    void OnUpdate() override { UpdateButtons(); }
    void UpdateButtons();
    void TakeAdItemClicked();

    Inject<LogicAdvertisements> logicAdvertisements{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Setting<Handle<Icon>> mainImg{this, "MainImg"}, titleIcon{this, "TitleIcon"};
    Setting<Handle<Text>> value{this, "Value"};
    Property<bool> takeButtonEnabled{this, "TakeButtonEnabled"};
    Property<bool> takeWithSkipItsButtonEnabled{this, "TakeWithSkipItsButtonEnabled"};
    Property<bool> noAdsTextEnabled{this, "NoAdsTextEnabled"};
    Operation take_{this, "TakeAdItemClicked", &DynamicBankAdItem::TakeAdItemClicked};
};

/*  What the two sizes of packs share.  */
class DynamicBankRegularItem : public DynamicBankCell<DynamicBankConfig::RegularItem> {
protected:
    /* What the pack is sold as, looked up by its row on each call. It holds the price and the
       factor, so the cell must not work them out itself. */
    DynamicBankShopItem& ShopItem() const;
    /*  Shows the extra with the amount that would be paid now. False if there is none.  */
    bool AddExtra(std::optional<DynamicBankOptionalItem> extra, SceneObject& parent, bool usePlus);

    Setting<Handle<Icon>> mainIcon{this, "MainIcon"};
    Setting<Handle<Text>> totalValue{this, "TotalValue"};

private:
    /* Only asks for the purchase. The command that the installer maps to this signal takes it from
       there, and the cell itself pays out nothing. */
    void OnPurchaseButtonClicked() { tryToBuyDynamicBankItem->Dispatch(row_.inAppItem); }

    Inject<Signals::TryToBuyDynamicBankItem> tryToBuyDynamicBankItem{this};
    /* Copied once for each extra that is shown. It must carry an OptionalItemView, which AddExtra
       fills. */
    Setting<Handle<SceneObject>> optionalItem{this, "optionalItem"};
    Operation purchase_{this, "OnPurchaseButtonClicked", &DynamicBankRegularItem::OnPurchaseButtonClicked};
};

/* Shows the list of extras in one container and the left and right extras in places of their own.
   It does not draw the extra meant for the small cell. */
class DynamicBankRegularBigItem : public DynamicBankRegularItem {
    void OnStart() override;

    Setting<Handle<Text>> itemName{this, "ItemName"}, price{this, "Price"}, originalValue{this, "OriginalValue"};
    Setting<Handle<Icon>> packageMainIcon{this, "PackageMainIcon"};
    Setting<Handle<SceneObject>> optionalItemsContainer{this, "OptionalItemsContainer"};
    Setting<Handle<SceneObject>> optionalItemLeftContainer{this, "OptionalItemLeftContainer"};
    Setting<Handle<SceneObject>> optionalItemRightContainer{this, "OptionalItemRightContainer"};
    Property<bool> correctionLine{this, "CorrectionLine"};
    Property<bool> useMainBonusLabel{this, "UseMainBonusLabel"};
    Property<bool> useSecondaryBonusLabel{this, "UseSecondaryBonusLabel"};
    /* Set once in OnStart, from the factor at that moment. The correction line and the original
       value depend on it. */
    Property<bool> isDoubled{this, "IsDoubled"};
};

/* Has room for a single extra, optionalSmallItemRight; the other kinds are not drawn here. */
class DynamicBankRegularSmallItem : public DynamicBankRegularItem {
    void OnStart() override;

    /* All of them get the same icon, the title icon of the row. */
    Setting<std::vector<Handle<Icon>>> currencyIcons{this, "CurrencyIcons"};
    Setting<Handle<Text>> bonusPercent{this, "BonusPercent"}, priceText{this, "PriceText"};
    Setting<Handle<SceneObject>> optionalItemPlaceHolder{this, "OptionalItemPlaceHolder"};
    Setting<Handle<SceneObject>> correctionCount{this, "CorrectionCount"};
    Setting<Handle<Text>> correctionCountText{this, "CorrectionCountText"};
    /* On only if the row has a percent above 0 and the pack is not doubled. */
    Property<bool> useBonusLabel{this, "UseBonusLabel"};
    Property<bool> useOptionalItemLabel{this, "UseOptionalItemLabel"};
    Property<bool> useFirstTimeLabel{this, "UseFirstTimeLabel"}; /* true after the first purchase */
};

/*  Changes one currency into another, at once.  */
class DynamicBankConvertableItem : public DynamicBankCell<DynamicBankConfig::ConvertableBankItem> {
    void OnStart() override;
    void OnConvertButtonClicked();

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Setting<Handle<Icon>> mainIcon{this, "MainIcon"};
    Setting<Handle<Icon>> convertFromIcon{this, "ConvertFromIcon"}, convertToIcon{this, "ConvertToIcon"};
    Setting<Handle<Text>> convertValueFrom{this, "ConvertValueFrom"}, convertValueTo{this, "ConvertValueTo"};
    /* Handed to the rewarder with each reward; 1 unless set otherwise. */
    Setting<float> particlesForce{this, "ParticlesForce", 1};
    Operation convert_{this, "OnConvertButtonClicked", &DynamicBankConvertableItem::OnConvertButtonClicked};
    /* Each cell has its own, so a press on one exchange does not hold back another. */
    DoubleTapGuard guard_;
};

}
