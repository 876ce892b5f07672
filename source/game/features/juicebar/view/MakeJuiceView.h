/*  The window in which fruit becomes juice: the slots of the queue above, and below them the juices, which the player
    pulls up into a slot. It keeps no state of the game: its presenter fills it and answers its events.  */
#pragma once

#include "game/features/juicebar/view/JuiceWidgets.h"
#include "game/player/economy/CommodityType.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IStorage;
class JuiceOrderLogic;
struct JuiceRecipesTableData;

/*  One slot of the queue.  */
class MakeJuiceOrderItemView : public UIGenericBehaviour {
public:
    /*  Without an order it is empty. Only the one that is being made shows its time and can be skipped.  */
    void ShowOrder(const JuiceOrderLogic* order, bool isBeingMade);
    /*  Offers the slot for so many RavUrora; without a price it is the player's.  */
    void SetUnlockPrice(std::optional<int> price) const;
    void SetOrderArrow(bool on) const { GenericView()->SetActive("orderArrow", on); }

private:
    void SetSkipCost(int cost) const;

    Setting<float> runningScale{this, "runningScale", 1};
};

/*  One juice that can be made.  */
class JuiceRecipeItemView : public UIGenericBehaviour {
public:
    CommodityType juice;

    JuiceDragHandler& DragHandler() const { return *GenericView()->GetComponent<JuiceDragHandler>("icon"); }
    /*  While its juice is in the player's hand, an empty frame stands in its place.  */
    void Refresh(bool isNeeded) const;
};

/*  The card above a juice that says what it needs.  */
class JuiceRecipeDetailsView : public UIGenericBehaviour {
public:
    void SetRecipe(const JuiceRecipesTableData& recipe, const IStorage& storage);

private:
    /*  Near the edge of the screen it moves aside to stay on it.  */
    void OnLateUpdate() override;
};

class MakeJuiceView : public UIBaseView, public IReopenable {
public:
    static constexpr size_t slotsCount = 6, recipesCount = 8;

    Event<CommodityType> onRecipeShown, onDrop;
    Event<> onDragBegin, onDragEnd;
    Event<size_t /*slot*/> claimed, skiped;
    Event<> onUnlockClick, onStorageClick;
    Event<> onUpdateOrders; /* in every frame while it is open */
    Event<> onAskedFor;     /* it opens once the camera is at the counter */

    WindowType GetWindowType() const override { return WindowTypes::MakeJuiceWindow(); }
    void Show(bool show) override { show ? onAskedFor() : UIBaseView::Show(false); }
    void ShowAtCounter() { UIBaseView::Show(true); }

    void SetRecipes(const std::vector<CommodityType>& juices, const std::function<bool(CommodityType)>& isNeeded);
    /*  Shows the player's slots, and the next one for sale.  */
    void SetOrders(const std::vector<Owned<JuiceOrderLogic>>& orders, int slotsAvailable, int slotUnlockPrice);
    void UpdateStorageInfo(int total, int capacity);
    void EnableStorageButton(bool enabled) const;
    JuiceRecipeDetailsView& RecipeDetails() const { return *GetObject().GetBelow<JuiceRecipeDetailsView>(Among::All); }
    /*  The juice flies from that slot into the storage.  */
    void OnClaimJuice(size_t slot, CommodityType juice);

    // The lesson calls these.
    JuiceDragHandler& GetDragHandler(size_t index) const { return recipes_.at(index)->DragHandler(); }
    UIGenericView& OrderView(size_t slot) const { return *orderViews_.at(slot)->GenericView(); }

private:
    void OnWake() override;
    void OnUpdate() override { onUpdateOrders(); }
    void OnHide() override;
    void BindSlot(size_t slot);
    void BindRecipe(JuiceRecipeItemView& recipe);
    void ShowRecipeAbove(SceneObject& glass, CommodityType juice);
    /*  Shows the card of a juice that was tapped. It goes by itself.  */
    void ShowRecipeBriefly(const JuiceRecipeItemView& recipe);

    Setting<float> flyTime{this, "flyTime", 1};
    Setting<float> recipeTime{this, "recipeTime", 3};

    std::vector<Handle<MakeJuiceOrderItemView>> orderViews_;
    std::vector<Handle<JuiceRecipeItemView>> recipes_;
    std::optional<CommodityType> inHand_;
    Tween flight_, cardsEnd_;
};

}
