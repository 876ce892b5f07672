/*
 * Shows what the presenter hands over and keeps no rules of its own about claims. Show fills one
 * cell of the trail, ShowToday fills the large gift beside it through bound properties, and
 * Collect passes the press on to onCollect. Celebrate switches the party object on, and OnHide
 * switches it off again.
 */
#include "game/features/dailybonus/DailyBonusView.h"

#include "game/core/localization/Loc.h"
#include "game/ui/hud/ActiveText.h"

namespace Quillfen::Liftora {

namespace {
std::string IconOfGift(const Cost& gift) {
    const std::optional<CommodityType> kind = gift.GetCommodityType();
    // A resource gift without a kind gets the icon of Unknown; a gift that has no kind and is of
    // another type uses the icon of its Cost.
    if (kind || gift.type == Cost::ResourcesOnly) return kind.value_or(CommodityType::Unknown).GetIcon();
    return gift.GetIcon();
}
}

std::string DailyBonusDayText(int dayNumber) { return Format("{0} {1}", Loc::Get("dailyBonusDay"), dayNumber); }

void DailyBonusViewItem::Show(int dayNumber, const Cost& gift, State dayState, bool isSuperBonus) {
    UIGenericView& view = *GenericView();
    const bool isClaimed = dayState == State::Claimed;
    view.SetSprite("bonusIcon", IconOfGift(gift));
    view.SetText("bonusCount", Words::Number(gift.GetAllAmount()));
    for (const char* const alias : {"grayDayCount", "superDayCount", "collectedDay"})
        view.SetText(alias, DailyBonusDayText(dayNumber));
    for (const char* const alias : {"collected", "ok"}) view.SetActive(alias, isClaimed);
    view.SetActive("wayOn", !isSuperBonus); // which ends its week
    for (const char* const alias : {"bonusIcon", "bonusCount"}) view.SetActive(alias, !isClaimed);
    view.SetActive("current", dayState == State::Current);
    view.SetActive("gray", dayState == State::Coming);
    view.SetActive("superBonus", isSuperBonus && !isClaimed);
    // Day 7 is large while it is still to come and small once claimed; day 3 is large just while
    // it is current.
    isLarge_.Set(!isClaimed && (isSuperBonus || dayState == State::Current));
}

void DailyBonusView::ShowToday(int dayNumber, const Cost& gift, bool isClaimed) {
    const std::optional<CommodityType> kind = gift.GetCommodityType();
    day_.Set(DailyBonusDayText(dayNumber));
    giftIcon_.Set(IconOfGift(gift));
    giftCount_.Set(gift.GetAllAmount());
    giftName_.Set(kind ? kind->Name() : std::string());
    isClaimed_.Set(isClaimed);
    // The close button appears with the claim, since closing the window is what moves the track
    // on.
    GenericView()->SetActive("btnClose", isClaimed);
}

void DailyBonusView::Celebrate() { party_()->SetActive(true); }

void DailyBonusView::OnHide() {
    party_()->SetActive(false);
    UIBaseView::OnHide();
}

ActiveText& DailyBonusView::Timer() const { return *GenericView()->GetComponent<ActiveText>("timer"); }

void DailyBonusView::Collect() {
    if (onCollect) onCollect();
}

void DayilyBonusDayViewItem::SetDayIdx(int dayNumber) {
    for (Text* const text : GetObject().GetAllBelow<Text>(Among::All)) text->SetText(DailyBonusDayText(dayNumber));
}

void DayilyBonusDayViewItem::SetType(DayType type) {
    // The child objects are found by the enumerators' names, so renaming an enumerator loses its
    // look; a look that the marker lacks is passed over.
    for (const DayType each : {DayType::PastDay, DayType::ToDay, DayType::NextDay})
        if (SceneObject* const look = GetObject().Child(NameOf(each))) look->SetActive(each == type);
}

}
