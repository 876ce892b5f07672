/*  The pop-up that lists what is missing and offers it for gems. It spends nothing: its caller does, in onConfirm or
    after the answer. The actions are forgotten whenever it shows or hides, so a caller sets his afterwards:

        ConfirmWithBucks& offer = GUIRoot::View<ConfirmWithBucks>();
        offer.OnNeedResources2(shortage, shortage.ToRavUrora(), false, true);
        if (co_await offer.Answered()) …  */
#pragma once

#include "game/features/sport/SportTables.h"
#include "game/player/economy/ItemPrice.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ConfirmWithBucks : public UIBaseView, public IDetour {
public:
    Delegate<void()> onOpenShop;      /* the pop-up stays */
    Delegate<void()> onBeforeConfirm; /* before it hides */
    Delegate<void()> onConfirm;       /* after it has hidden */
    Delegate<void()> onCancel;

    WindowType GetWindowType() const override { return WindowTypes::ConfirmWithBucksWt(); }

    void OnNeedResources(const ItemPrice& costShortage, bool shopOn, bool confirmOn);
    void OnNeedResources2(const ItemPrice& costShortage, int bucksExtra, bool shopOn, bool confirmOn);
    void OnNeedSportsmen(const std::vector<SportsmanCostUnit>& members, int bucksPrice);
    void OnNeedSportsmen(SportsmanType type, int bucksPrice) { OnNeedSportsmen({SportsmanCostUnit{type}}, bucksPrice); }
    /*  Answers the question that is shown now: false if the pop-up goes otherwise than by its confirm button.  */
    Task<bool> Answered();

    /*  The close button, a tap beside the pop-up and the back key all cancel.  */
    void OnBackgroundClick() override;

private:
    struct Row {
        std::string icon, text;
    };

    void OnWake() override;
    void OnHide() override;
    void Open(const char* headerKey, const std::vector<Row>& rows, bool shopOn, bool confirmOn);
    void OnOpenShopClick();
    void OnConfirmClick();
    void ForgetQuestion();

    Completion<bool> answer_;
};

}
