/*
 * Shows the press: order slots, recipes to drag from, a card with a recipe's details, and a made
 * juice flying to the storage. Its owner pushes data in through the setters and hears of the
 * player's actions through events; no order is changed here. The juice in hand is the shared
 * state: it is set when a drag begins and cleared when it ends, and it decides whether the free
 * slot gets an arrow and whether a tap may move the card.
 */
#include "game/features/juicebar/view/MakeJuiceView.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Icon.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/juicebar/JuiceBarTables.h"
#include "game/features/juicebar/JuiceOrderLogic.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/views/ScreenBox.h"

namespace Quillfen::Liftora {

namespace {
constexpr size_t mostIngredients = 4;
}

// A slot has four looks: empty without an order, ready to collect, running with timer and skip
// button, or waiting with nothing but its icon. A ready order counts as ready even in the slot
// that is being made.
void MakeJuiceOrderItemView::ShowOrder(const JuiceOrderLogic* order, bool isBeingMade) {
    UIGenericView& view = *GenericView();
    const bool isReady = order && order->IsReady(), isRunning = order && !isReady && isBeingMade;
    view.SetActive("icon", order != nullptr);
    view.SetActive("empty", !order);
    view.SetActive("btn", isReady || isRunning);
    view.SetActive("btnSkip", isRunning);
    view.SetActive("collect", isReady);
    if (const Vector3 scale(isRunning ? runningScale() : 1); scale != GetTransform().LocalScale())
        GetTransform().SetLocalScale(scale);
    if (order) view.SetSprite("icon", order->Type().GetIcon());
    if (isReady) view.SetText("txtTimer", Words::Key("idReady"));
    if (!isRunning) return;

    // Rounded up, so that 0.2 seconds left show as 1 and not as 0.
    view.SetText("txtTimer", PrintHelper::GetTimeString(std::ceil(order->TimeLeft())));
    // Without a skip cost an empty price stands in, and SetSkipCost() then shows the skip as free.
    SetSkipCost(order->SkipCost().value_or(ItemPrice()).AmountOf(CurrencyType::RavUrora));
}

void MakeJuiceOrderItemView::SetSkipCost(int cost) const {
    GenericView()->SetActive("bucksIcon", cost > 0);
    GenericView()->SetText("txtSkipCost", cost > 0 ? Words::Number(cost) : Words::Key("idFree"));
}

void MakeJuiceOrderItemView::SetUnlockPrice(std::optional<int> price) const {
    GenericView()->SetActive("btnUnlock", price.has_value());
    if (price) GenericView()->SetText("txtUnlockPrice", Words::Number(*price));
}

void JuiceRecipeItemView::Refresh(bool isNeeded) const {
    const bool isInHand = DragHandler().IsDragging();
    UIGenericView& view = *GenericView();
    view.SetSprite("icon", juice.GetIcon());
    view.SetActive("attention", isNeeded && !isInHand);
    view.SetActive("EmptyFrame", isInHand);
}

void JuiceRecipeDetailsView::SetRecipe(const JuiceRecipesTableData& recipe, const IStorage& storage) {
    UIGenericView& view = *GenericView();
    view.SetText("txtJuiceName", recipe.id.Name());
    view.SetText("txtTime", PrintHelper::GetTimeString(recipe.makeTime));
    view.SetText("txtInStorage", Words::Number(storage.GetCommodityCount(recipe.id)));

    SceneObject& list = *view.GetGameObject("ingredients");
    while (list.Children().size() < mostIngredients) World::Copy(*list.Child("Ingredient"), &list);
    const Map<CommodityType, int>& fruits = recipe.Price().resources;
    auto fruit = fruits.begin();
    // Rows and fruits are walked in step. With two fruits, the first two rows are filled and the
    // others hidden; hidden rows stay in the list for the next recipe.
    for (SceneObject* const row : list.Children()) {
        row->SetActive(fruit != fruits.end());
        if (fruit == fruits.end()) continue;
        const auto [kind, needed] = *fruit++;
        row->GetBelow<Icon>(Among::All)->SetIcon(kind.GetIcon());
        row->GetBelow<HaveNeedLabel>(Among::All)->Show(storage.GetCommodityCount(kind), needed);
    }
}

void JuiceRecipeDetailsView::OnLateUpdate() {
    constexpr float margin = 10; /* pixels */
    Rectangle& card = *GetObject().Child("bg")->GetRectangle();
    // The texts may have changed in this frame, so the card is laid out before its width is
    // measured.
    card.LayOutNow();
    const Area now = ScreenBoxOf(card.GetObject()), safe = Screen::Current().SafeArea();
    // Takes the card's present shift back out, which gives the left edge it would have unshifted.
    // Without this, last frame's correction would be counted again and the card would jump to and
    // fro.
    const float scale = Screen::Current().Scale(), usualLeft = now.least.x - card.Position().x * scale;
    // Example: scale 2, usual edge 1000, card 300 wide, safe area from 0 to 1200. The edge is
    // limited to 1200 - 10 - 300 = 890, so the shift becomes -110 / 2 = -55. If the card is too
    // wide for the area, the left margin wins.
    const float left = std::max(safe.least.x + margin, std::min(usualLeft, safe.most.x - margin - now.Size().x));
    card.SetPosition({(left - usualLeft) / scale, card.Position().y});
}

// ---------------------------------------------------------------------------------------------------------- the window

void MakeJuiceView::OnWake() {
    UIGenericView& view = *GenericView();
    orderViews_ = WithCopies(*view.GetComponent<MakeJuiceOrderItemView>("order1"), slotsCount);
    recipes_ = WithCopies(*view.GetComponent<JuiceRecipeItemView>("recipe1"), recipesCount);
    for (size_t slot = 0; slot < slotsCount; ++slot) BindSlot(slot);
    for (const Handle<JuiceRecipeItemView>& recipe : recipes_) BindRecipe(*recipe);
    view.SetButtonCallback("btnStorageHud", this, [](MakeJuiceView* self) { self->onStorageClick(); });
    // The juice in hand is sure to be there: the drop handler reports only running drags, and a
    // drop comes before the end of the drag, which clears it.
    GetObject().GetBelow<JuiceDropHandler>(Among::All)->onDrop.Add(this, [this] { onDrop(inHand_.value()); });
}

void MakeJuiceView::BindSlot(size_t slot) {
    UIGenericView& view = OrderView(slot);
    view.SetButtonCallback("btn", this, [slot](MakeJuiceView* self) { self->claimed(slot); });
    view.SetButtonCallback("btnSkip", this, [slot](MakeJuiceView* self) { self->skiped(slot); });
    view.SetButtonCallback("btnUnlock", this, [](MakeJuiceView* self) { self->onUnlockClick(); });
}

// The handlers capture the recipe's view and not its juice, because SetRecipes() can give the view
// another juice later.
void MakeJuiceView::BindRecipe(JuiceRecipeItemView& recipe) {
    JuiceDragHandler& handler = recipe.DragHandler();
    handler.objectToDrag = GenericView()->GetGameObject("inHand");
    recipe.GenericView()->SetButtonCallback("icon", this,
                                            [&recipe](MakeJuiceView* self) { self->ShowRecipeBriefly(recipe); });
    // The juice is stored before the event goes out, so that a listener that calls SetOrders()
    // gets the arrow on the free slot. In the same way it is cleared before onDragEnd, so that the
    // arrow goes.
    handler.onDragBegin.Add(this, [this, &recipe] {
        inHand_ = recipe.juice;
        GenericView()->SetSprite("inHand", recipe.juice.GetIcon());
        ShowRecipeAbove(*GenericView()->GetGameObject("inHand"), recipe.juice);
        onDragBegin();
    });
    handler.onDragEnd.Add(this, [this] {
        inHand_.reset();
        onDragEnd();
    });
}

void MakeJuiceView::ShowRecipeAbove(SceneObject& glass, CommodityType juice) {
    // A hiding still due from an earlier tap would otherwise take away the card that is shown now.
    cardsEnd_.Stop();
    onRecipeShown(juice);
    SceneObject& card = RecipeDetails().GetObject();
    // As a child of the glass in hand, the card follows the finger and disappears with the glass
    // when the drag ends.
    card.SetParent(&glass, KeepPlace::Local);
    card.SetActive(true);
}

void MakeJuiceView::ShowRecipeBriefly(const JuiceRecipeItemView& recipe) {
    if (inHand_) return; // another finger holds the card
    ShowRecipeAbove(recipe.DragHandler().GetObject(), recipe.juice);
    cardsEnd_ = CallAfter(this, recipeTime(), [this] { RecipeDetails().GetObject().SetActive(false); });
}

void MakeJuiceView::OnHide() {
    // Both would end by hiding something, the flying juice and the card. They are brought to that
    // end here so that neither is still there when the window opens again.
    flight_.Finish();
    cardsEnd_.Finish();
    UIBaseView::OnHide();
}

void MakeJuiceView::SetRecipes(const std::vector<CommodityType>& juices,
                               const std::function<bool(CommodityType)>& isNeeded) {
    for (size_t at = 0; at < recipes_.size(); ++at) {
        JuiceRecipeItemView& recipe = *recipes_[at];
        recipe.GetObject().SetActive(at < juices.size());
        if (at >= juices.size()) continue;
        recipe.juice = juices[at];
        recipe.Refresh(isNeeded(recipe.juice));
    }
}

void MakeJuiceView::SetOrders(const std::vector<Owned<JuiceOrderLogic>>& orders, int slotsAvailable,
                              int slotUnlockPrice) {
    const auto owned = static_cast<size_t>(std::max(0, slotsAvailable));
    const size_t shown = std::min(orders.size(), owned);
    // With 2 slots owned and 1 order, slot 0 shows the order, slot 1 is empty and gets the arrow
    // during a drag, slot 2 carries the unlock price, and later ones are hidden. With as many
    // orders as slots there is no arrow.
    for (size_t at = 0; at < orderViews_.size(); ++at) {
        MakeJuiceOrderItemView& slot = *orderViews_[at];
        slot.GetObject().SetActive(at <= owned);
        slot.SetUnlockPrice(at < owned ? std::nullopt : std::optional(slotUnlockPrice));
        slot.ShowOrder(at < shown ? orders[at].get() : nullptr, /*isBeingMade=*/at == 0);
        slot.SetOrderArrow(inHand_ && at == shown && shown < owned);
    }
}

void MakeJuiceView::UpdateStorageInfo(int total, int capacity) {
    GenericView()->SetText("storageText", PrintHelper::OutOf(total, capacity));
    // The lower limit of 1 avoids a division by zero; the text above still gives the real
    // capacity.
    GenericView()->SetSliderValue("storageBar", static_cast<float>(total) / static_cast<float>(std::max(1, capacity)));
}

void MakeJuiceView::EnableStorageButton(bool enabled) const {
    GenericView()->GetComponent<Button>("btnStorageHud")->button.Set(enabled);
}

void MakeJuiceView::OnClaimJuice(size_t slot, CommodityType juice) {
    UIGenericView& view = *GenericView();
    SceneObject& flying = *view.GetGameObject("flyJuice");
    // The two places have different parents, so their middles are compared in world coordinates.
    const auto middleOf = [](const SceneObject& element) {
        return element.transform.PointToWorld({element.GetRectangle()->Bounds().Middle(), 0});
    };
    // An earlier flight uses the same object, and its ending would hide the juice in the middle of
    // the new flight.
    flight_.Stop();
    view.SetSprite("flyJuice", juice.GetIcon());
    flying.SetActive(true);
    // Laid out before it is placed, or a pending layout could move it away from the slot.
    flying.GetRectangle()->LayOutNow();
    flying.transform.SetPosition(middleOf(*OrderView(slot).GetGameObject("icon")));
    flight_ = MoveTo(flying, middleOf(*view.GetGameObject("btnStorageHud")), flyTime())
                  .With(Ease::InCubic)
                  .Then(&flying, [&flying] { flying.SetActive(false); });
}

}
