/*  The daily bonus window: today's gift, large, beside the trail of all 28 days. Its presenter fills it.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "game/player/economy/Cost.h"
#include "game/ui/lists/ViewList.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ActiveText;

/*  "Day 3".  */
std::string DailyBonusDayText(int dayNumber);

class DailyBonusViewItem : public UIBaseViewListItem {
public:
    enum class State { Claimed, Current, Coming };

    void Show(int dayNumber, const Cost& gift, State dayState, bool isSuperBonus);

private:
    Property<bool> isLarge_{this, "IsLarge"}; /* today's, and the big gifts to come */
};

class DailyBonusView : public UIBaseViewList<DailyBonusViewItem> {
public:
    WindowType GetWindowType() const override { return WindowTypes::DailyBonus(); }

    /*  The gift that waits, or that has been claimed today.  */
    void ShowToday(int dayNumber, const Cost& gift, bool isClaimed);
    /*  Throws confetti.  */
    void Celebrate();
    ActiveText& Timer() const;

    Delegate<void()> onCollect;

private:
    void OnHide() override;
    void Collect();

    Setting<Handle<SceneObject>> party_{this, "party"}; /* is switched on to celebrate a claim */
    Property<std::string> day_{this, "Day"};
    Property<std::string> giftIcon_{this, "GiftIcon"};
    Property<int> giftCount_{this, "GiftCount"};
    Property<std::string> giftName_{this, "GiftName"};
    Property<bool> isClaimed_{this, "IsClaimed"};
    Operation collect_{this, "Collect", &DailyBonusView::Collect};
};

/*  A marker of a day, with the three looks "PastDay", "ToDay" and "NextDay" as its children.
    Nothing shipped uses it yet.  */
class DayilyBonusDayViewItem : public Component {
public:
    enum class DayType { PastDay, ToDay, NextDay };

    void SetDayIdx(int dayNumber);
    void SetType(DayType type);
};

}
