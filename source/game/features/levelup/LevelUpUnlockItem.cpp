/*
 * Fills one cell of the level-up window with a single reward. Each setter first shows the child
 * that suits its kind of reward and hides the others, so a cell can be filled again with another
 * kind.
 */
#include "game/features/levelup/LevelUpUnlockItem.h"

#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/view/ShopCellViews.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

void ExerciseUnlockView::SetIcon(std::string exerciseSprite, std::string tierSprite) {
    image_()->SetIcon(std::move(exerciseSprite));
    tierImage_()->SetIcon(std::move(tierSprite));
}

// Compares direct children only: a part nested deeper would match none and leave the cell blank.
// Null hides them all.
void LevelUpUnlockItem::ShowOnly(const SceneObject* part) {
    for (SceneObject* const child : GetObject().Children()) child->SetActive(child == part);
}

void LevelUpUnlockItem::SetCoins(int amount) {
    ShowOnly(GetObject().Child("Coins"));
    coinsText_()->SetText(PrintHelper::FormatCurrencyAmount(amount));
}

void LevelUpUnlockItem::SetResource(std::string icon, int count) {
    SceneObject& part = *GetObject().Child("Resources");
    ShowOnly(&part);
    part.GetBelow<Icon>()->SetIcon(std::move(icon));
    resourceText_()->SetText(AmountFormatters::Times(count));
}

void LevelUpUnlockItem::SetIcon(std::string icon) {
    ShowOnly(&image_()->GetObject());
    image_()->SetIcon(std::move(icon));
}

// A name without a model leaves the cell empty and logs an error, with a separate text for an
// empty name.
void LevelUpUnlockItem::SetTemplateName(const std::string& name) {
    if (ResourcesProvider::PieceModelExists(name)) return SetIcon(ResourcesProvider::GetEquipmentIcon(name));
    ShowOnly(nullptr);
    if (name.empty())
        Debug::LogError("LevelUpUnlockItem : no prefab name");
    else
        Debug::LogError("LevelUpUnlockItem : can't load prefab '{0}' from resources", name);
}

void LevelUpUnlockItem::SetExerciseIcon(std::string exerciseSprite, std::string tierSprite) {
    ShowOnly(&exerciseUnlockView_()->GetObject());
    exerciseUnlockView_()->SetIcon(std::move(exerciseSprite), std::move(tierSprite));
}

void LevelUpUnlockItem::EnableAsInteriorItem(const InteriorShopItem& item) {
    // Created at the first interior item and reused afterwards. It must exist before ShowOnly,
    // which picks it out among the children.
    if (!wallFloor_)
        wallFloor_ = UIBaseView::InstantiatePrefab<ShopScrollViewItemWallFloor>(wallFloorItemTemplate_(), GetObject(),
                                                                                "WallFloor", wallFloorScale_());
    ShowOnly(&wallFloor_->GetObject());
    // The sprite goes in the first place for a wall and in the second otherwise; the empty one
    // clears what an earlier item left.
    if (item.ShowWallPreview())
        wallFloor_->SetSprites(item.GetSprite(), {});
    else
        wallFloor_->SetSprites({}, item.GetSprite());
}

}
