/*
 * Code that owns a cell calls these setters, and they write straight into the cell's widgets, so
 * nothing is remembered here besides what the widgets hold. The first group looks for child
 * objects by path through two helpers, one that needs the child to exist and one that tolerates
 * its absence. The bank cells go through their generic view by alias instead, and prepare
 * themselves when they wake. Costs become sprite names in one shared helper, which answers with an
 * empty string when it has none.
 */
#include "game/shop/catalog/view/ShopCellViews.h"

#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"

namespace Quillfen::Liftora {

namespace {
// The child is dereferenced unchecked, so a path passed here must exist in the cell.
SceneObject& CellPart(const Component& cell, std::string_view path) { return *cell.GetObject().Child(path); }

/*  Null where the cell has none.  */
Found<Icon> CellIcon(const Component& cell, std::string_view path) {
    const auto part = cell.GetObject().Child(path);
    return part ? part->Get<Icon>() : nullptr;
}

// Coins and bucks bring their own icon. A cost in resources is shown by the first resource listed,
// however many there are; with an empty list it falls through to the log and an empty name.
std::string SpriteOfCost(const Cost& cost) {
    if (cost.type == Cost::CoinsOnly || cost.type == Cost::BucksOnly) return cost.GetIcon();
    if (cost.type == Cost::ResourcesOnly)
        for (const auto& [kind, count] : cost.resources) return kind.GetIcon();
    Debug::Log(cost.type == Cost::ResourcesOnly ? "Cost : can't retrieve sprite" : "Cost : no sprite for this type");
    return {};
}
}

void MoneyIndicator::SetPrice(const Cost& price) {
    SetPriceType(price.type);
    SetPriceInt(price.value);
}

void MoneyIndicator::SetPriceType(Cost::CostType type) {
    CellPart(*this, "ImgCoins").SetActive(type == Cost::CoinsOnly);
    CellPart(*this, "ImgBucks").SetActive(type == Cost::BucksOnly);
}

void MoneyIndicator::SetPriceInt(int amount) {
    CellPart(*this, "Text").Get<Text>()->SetText(PrintHelper::FormatCurrencyAmount(amount));
}

void ShopScrollViewItemExersise::SetTypeSprite(std::string sprite) {
    if (Icon* const icon = CellIcon(*this, "Icon")) icon->SetIcon(std::move(sprite));
}

// A power of 2 fills half. 4 takes the fallback branch and is full, and so are -1 and 7.
void ShopScrollViewItemExersise::SetPower(int power) {
    constexpr int most = 4;
    if (Icon* const full = CellIcon(*this, "Full"))
        full->share.Set(power >= 0 && power < most ? static_cast<float>(power) / most : 1.f);
}

// Reads the fill back instead of keeping a flag, so a cell that has just woken, or was given a
// power of 0, counts as not inited.
bool ShopScrollViewItemExersise::IsInited() const {
    const Icon* const full = CellIcon(*this, "Full");
    return full && full->share() > 0;
}

// At most one of the three layouts is active: with both names the combined one, with neither none
// at all.
void ShopScrollViewItemWallFloor::SetSprites(const std::string& wallSprite, const std::string& floorSprite) {
    const bool hasWall = !wallSprite.empty(), hasFloor = !floorSprite.empty();
    CellPart(*this, "Wall_Item").SetActive(hasWall && !hasFloor);
    CellPart(*this, "Floor_Item").SetActive(hasFloor && !hasWall);
    CellPart(*this, "WallFloor_Item").SetActive(hasWall && hasFloor);
    // Both layouts get the sprite, even the hidden one. The icons must exist, as the result is not
    // checked.
    for (const char* const path : {"Wall_Item/ImgIcon", "WallFloor_Item/WallClipper/ImgWallIconTall"})
        CellIcon(*this, path)->SetIcon(wallSprite);
    for (const char* const path : {"Floor_Item/ImgIcon", "WallFloor_Item/ImgFloorIcon"})
        CellIcon(*this, path)->SetIcon(floorSprite);
}

void ShopUltimateBankViewItem::OnWake() {
    buyButtonAlias.Set("btn");
    UIBaseViewListItem::OnWake();
    GenericView()->SetActive("extraCurencyPercent", false);
}

void ShopUltimateBankViewItem::SetCost(const Cost& cost) {
    GenericView()->SetText("txtReward", Format("+{0}", cost.value));
    // Without a sprite the cell keeps the icon it has.
    if (std::string sprite = SpriteOfCost(cost); !sprite.empty())
        GenericView()->SetSprite("iconCost", std::move(sprite));
}

void ShopUltimateBankViewItem::SetBadge(BankBadgeType badge) {
    GenericView()->SetActive("BestValueBadge", badge == BankBadgeType::Best);
    GenericView()->SetActive("PopularBadge", badge == BankBadgeType::Popular);
}

void ShopUltimateBankViewItem::SetPercent(int percent) {
    // The text is written even for 0 or less, but stays hidden then.
    GenericView()->SetActive("extraCurencyPercent", percent > 0);
    GenericView()->SetText("extraCurencyPercent", Format("{0}% {1}", percent, Loc::Get("idMore")));
}

void ShopUltimateBankViewList::OnWake() {
    constexpr size_t packsInRow = 3;
    SetRoot(GetObject());
    UpdateItemsCount(packsInRow);
}

}
