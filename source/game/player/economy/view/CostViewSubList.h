/*  What something costs against what the player has, one row for each part, with the price in gems of
    whatever he lacks. Or, in place of the rows, the countdown of a work that is running. A finger that rests
    on a resource gets its tooltip.  */
#pragma once

#include "game/player/economy/Cost.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/ui/lists/ViewList.h"

namespace Quillfen::Liftora {

class IPlayerProfileInteractionProvider;
class ITimedProcess;

class CostViewSubListItem : public UIBaseHintableListItem {
public:
    void Show(std::string icon, std::string name, std::string count, bool isEnough, int ravUroraForLack);
};

class CostViewSubList : public UIViewSubList<CostViewSubListItem> {
public:
    Setting<ColorTriad> colors{this, "colors"};
    NamedEvent<> onTimerFinished{this, "onTimerFinished"}; /* once, when the countdown reaches zero */

    void SetView(const Cost& cost, const IPlayerProfileInteractionProvider& profile);
    void SetView(const ITimedProcess& timedProcess);

private:
    void OnUpdate() override;
    void SwitchTo(const ITimedProcess* timedProcess);
    void ShowMoney(CostViewSubListItem& row, Currency price, int held) const;
    void ShowResource(CostViewSubListItem& row, Commodity price, int held);

    Handle<const ITimedProcess> timedProcess_;
};

}
