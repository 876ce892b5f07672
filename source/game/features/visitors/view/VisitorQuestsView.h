/*  The list of the club's places, beside the gym: who is there and what he pays, or how long until somebody comes. It
    has no rules of its own; PresentationQuestsVisitor fills it.  */
#pragma once

#include "game/gym/persons/view/HUDPersonPanel.h"
#include "game/ui/lists/ViewList.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class QuestRewards;

class VisitorQuestsViewItem : public UIBaseViewListItem {
public:
    enum class ItemType { Normal, Time, NextVisitor, Empty };

    Delegate<void()> kickHandler, skipHandler;

    ItemType GetItemType() const { return itemType_; }
    void SetNormalMode(int objectivesCount, int objectivesCompleted, const QuestRewards& rewards,
                       bool shouldBecomeSportsman);
    void SetVisitor(std::string name, CharacterPortrait* portrait, bool isTrainerClient);
    void SetKickOn(bool isOn) { GenericView()->SetActive("KickButton", isOn); }
    /*  A price of 0 reads "free".  */
    void SetTimerMode(std::string time, int skipPrice);
    void SetNextVisitorMode(int nextVisitorStyle);
    void SetEmptyMode() { ShowState(ItemType::Empty); }

    bool IsSelected() const override { return GenericView()->GetActive("NormalSelected"); }
    void SetSelected(bool selected) override { GenericView()->SetActive("NormalSelected", selected); }

private:
    void OnWake() override;
    void ShowState(ItemType type);

    Setting<std::string> questObjectiveEnabledColor{this, "questObjectiveEnabledColor"};
    Setting<std::string> questObjectiveEmptyColor{this, "questObjectiveEmptyColor"};
    Setting<std::string> colorTrainerClient{this, "colorTrainerClient"};
    ItemType itemType_ = ItemType::Empty;
    PortraitPlace portrait_;
};

class VisitorQuestsView : public UIBaseViewList<VisitorQuestsViewItem>, public IReopenable {
public:
    /*  Called after every frame in which the list is shown.  */
    Delegate<void()> OnLiveUpdate_Callback;

    WindowType GetWindowType() const override { return WindowTypes::VisitorQuests(); }
    bool LeadsTo(WindowType next) const override { return next == WindowTypes::Style(); }
    void SetVisitorCount(std::string text) { GenericView()->SetText("TxtVisitorCount", std::move(text)); }
    /*  Visitors come and go while the player scrolls, so this leaves the list where it is.  */
    void UpdateItemsCount(size_t count) override;

private:
    void OnLateUpdate() override;
};

}
