/*  The panel in which an expansion is paid with resources: of the gym, the storage or the athletes' bench. Its button
    says how many gems would stand in for what is missing. The caller names what grows, and does the buying:

        if (auto* view = PresentationBuyHelper::BuyWithResources(profile, cost, {this, &RoomsPresenter::Expand})) {
            view->SetHeader(Loc::Get("expandGymHeader"));
            view->IsolateHeader("expandGym")->SetText("newSize", size);
        }  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "game/player/economy/Cost.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/views/UIBaseViewListItem.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class CostViewSubList;
class IPlayerProfileInteractionProvider;

class BuyWithResourcesView : public UIBaseView, public IDetour {
public:
    Delegate<void()> onBuy;

    WindowType GetWindowType() const override { return WindowTypes::BuyWithResources(); }

    CostViewSubList& CostView() const;
    SceneObject& BtnBuy() const { return *GenericView()->GetGameObject("btnBuy"); } /* Nothing shipped uses it yet. */
    void SetHeader(std::string text) { GenericView()->SetText("header", std::move(text)); }
    void SetActionButtonPrefixText(std::string text) { GenericView()->SetText("actionButtonPrefix", std::move(text)); }
    /*  The extra price in gems; the button shows it only above 0.  */
    void SetPriceTotal(int ravUrora);
    /*  Shows one of "expandStorage", "expandGym" and "expandSportsmenLimit", for its texts to be set.  */
    Handle<UIGenericView> IsolateHeader(std::string_view alias);

private:
    void OnWake() override;
    void OnBuyClick();

    Property<bool> extraPriceOn_{this, "extraPriceOn"};
};

/*  A row with the children "ImgIcon", "Text" and "Price", for lists of what such a purchase takes.
    Nothing shipped uses it yet.  */
class BuyWithResourcesViewItem : public UIBaseViewListItem {
public:
    /*  Without a price, that part is hidden.  */
    void Show(std::string icon, std::string text, std::optional<int> price);
};

class PresentationBuyHelper {
public:
    /*  Fills and shows the panel. Null, and a log line, for a cost without resources.  */
    static BuyWithResourcesView* BuyWithResources(const IPlayerProfileInteractionProvider& playerProfile,
                                                  const Cost& cost, Delegate<void()> buyCallback);
};

}
