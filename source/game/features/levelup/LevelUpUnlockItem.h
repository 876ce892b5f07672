/*  A cell of the level-up window: a part of the reward, or something that the level
    opens. It shows one thing at a time.  */
#pragma once

#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/ui/views/UIBaseViewListItem.h"

namespace Quillfen::Liftora {

class InteriorShopItem;
class ShopScrollViewItemWallFloor;

/*  An exercise with the medal of its tier.  */
class ExerciseUnlockView : public Component {
public:
    void SetIcon(std::string exerciseSprite, std::string tierSprite);

private:
    Setting<Handle<Icon>> image_{this, "_image"}, tierImage_{this, "_tierImage"};
};

class LevelUpUnlockItem : public UIBaseViewListItem {
public:
    // The reward.
    void SetCoins(int amount);
    void SetResource(std::string icon, int count);

    // What is new.
    void SetIcon(std::string icon);
    /*  The model of a piece; one that does not exist is logged, and leaves the cell empty.  */
    void SetTemplateName(const std::string& name);
    void SetExerciseIcon(std::string exerciseSprite, std::string tierSprite);
    void EnableAsInteriorItem(const InteriorShopItem& item);
    void SetExpandOn() { ShowOnly(GetObject().Child("Expand")); }
    void SetCapacityOn() { ShowOnly(GetObject().Child("Capacity")); }
    void ShowNewLabel() { newLabel_()->SetActive(true); }

private:
    void ShowOnly(const SceneObject* part);

    Setting<Handle<Icon>> image_{this, "_image"};
    Setting<Handle<ExerciseUnlockView>> exerciseUnlockView_{this, "_exerciseUnlockView"};
    Setting<Handle<SceneObject>> newLabel_{this, "_newLabel"};
    Setting<Handle<SceneObject>> wallFloorItemTemplate_{this, "_wallFloorItemTemplate"};
    Setting<float> wallFloorScale_{this, "_localScale", 1};
    Setting<Handle<Text>> coinsText_{this, "_coinsText"}, resourceText_{this, "_resourceText"};
    Handle<ShopScrollViewItemWallFloor> wallFloor_; /* made when it is first needed */
};

}
