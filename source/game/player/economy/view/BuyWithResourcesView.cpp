/*
 * BuyWithResources checks the kind of cost, shows the panel, fills its rows and the gem price of
 * the shortage, and stores the caller's callback. A press on the button then runs that callback
 * and does nothing else, so paying and expanding stay with the caller.
 */
#include "game/player/economy/view/BuyWithResourcesView.h"

#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/core/framework/Debug.h"
#include "game/player/economy/view/CostViewSubList.h"
#include "game/player/profile/IPlayerProfileInteractionProvider.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void BuyWithResourcesView::OnWake() {
    GenericView()->SetButtonCallback("btnBuy", this, &BuyWithResourcesView::OnBuyClick);
}

void BuyWithResourcesView::OnBuyClick() {
    // A press before a callback is set is ignored.
    if (onBuy) onBuy();
}

CostViewSubList& BuyWithResourcesView::CostView() const {
    return *GenericView()->GetComponent<CostViewSubList>("costViewSubList");
}

void BuyWithResourcesView::SetPriceTotal(int ravUrora) {
    // Set first, because the loop below reads it to show or hide text and icon together. At 0 both
    // vanish.
    extraPriceOn_.Set(ravUrora > 0);
    GenericView()->SetText("btnBuyPriceText", Words::Number(ravUrora));
    for (const char* const alias : {"btnBuyPriceText", "btnBuyPriceIcon"})
        GenericView()->SetActive(alias, extraPriceOn_());
}

Handle<UIGenericView> BuyWithResourcesView::IsolateHeader(std::string_view alias) {
    // A name outside these three hides them all.
    for (const std::string_view header : {"expandStorage", "expandGym", "expandSportsmenLimit"})
        GenericView()->SetActive(header, header == alias);
    return GenericView()->GetSubView(alias);
}

void BuyWithResourcesViewItem::Show(std::string icon, std::string text, std::optional<int> price) {
    const auto part = [this](std::string_view name) { return Handle(GetObject().Child(name)); };
    part("ImgIcon")->Get<Icon>()->SetIcon(std::move(icon));
    part("Text")->Get<Text>()->SetText(std::move(text));
    // Set both ways, so a row filled again without a price loses the old one.
    part("Price")->SetActive(price.has_value());
    if (price) part("Price")->GetBelow<Text>(Among::All)->text.Set(Words::Number(*price));
}

BuyWithResourcesView* PresentationBuyHelper::BuyWithResources(const IPlayerProfileInteractionProvider& playerProfile,
                                                              const Cost& cost, Delegate<void()> buyCallback) {
    // Refused before the panel is touched, so a wrong cost leaves it as it was. Callers must
    // expect null.
    if (cost.type != Cost::ResourcesOnly && cost.type != Cost::ResourcesAndCoins) {
        Debug::LogError("BuyWithResources wrong cost type");
        return nullptr;
    }
    auto& view = GUIRoot::View<BuyWithResourcesView>();
    view.Show(true);
    view.CostView().SetView(cost, playerProfile);
    // Without a shortage an empty price is converted.
    view.SetPriceTotal(playerProfile.GetShortageCost(cost.ToItemPrice()).value_or(ItemPrice()).ToRavUrora());
    // Replaces the callback of the previous use, so a press runs the latest one.
    view.onBuy = std::move(buyCallback);
    return &view;
}

}
