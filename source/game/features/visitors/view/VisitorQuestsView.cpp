/*
 * Draws the rows of the visitors' list. A row holds four state objects, of which ShowState leaves
 * one active; each mode setter calls it and then fills in what that state needs. Presses leave the
 * row through its handlers, and the list calls its owner back on late update.
 */
#include "game/features/visitors/view/VisitorQuestsView.h"

#include "game/features/quests/view/QuestRewardView.h"

namespace Quillfen::Liftora {

namespace {
void Tint(const SceneObject& object, const std::string& color) {
    object.Get<WidgetSurface>()->fill.Set({color, color});
}
}

void VisitorQuestsViewItem::OnWake() {
    UIBaseViewListItem::OnWake();
    // The handlers are looked at on each press, not here, so they may be set or replaced after the
    // row has woken.
    GenericView()->SetButtonCallback("KickButton", this, [](VisitorQuestsViewItem* row) {
        if (row->kickHandler) row->kickHandler();
    });
    GenericView()->SetButtonCallback("TimeSkipButton", this, [](VisitorQuestsViewItem* row) {
        if (row->skipHandler) row->skipHandler();
    });
}

void VisitorQuestsViewItem::ShowState(ItemType type) {
    itemType_ = type;
    UIGenericView& view = *GenericView();
    view.SetActive("NormalState", type == ItemType::Normal);
    view.SetActive("TimeState", type == ItemType::Time);
    view.SetActive("NextVisitorState", type == ItemType::NextVisitor);
    view.SetActive("EmptyState", type == ItemType::Empty);
}

void VisitorQuestsViewItem::SetNormalMode(int objectivesCount, int objectivesCompleted, const QuestRewards& rewards,
                                          bool shouldBecomeSportsman) {
    ShowState(ItemType::Normal);
    UIGenericView& view = *GenericView();
    // With two objectives and one completed, spots 1 and 2 are active, only the first has its
    // tick, and spot 3 is hidden. Objectives beyond the third get no mark but still count for
    // NormalReady.
    for (int mark = 1; mark <= 3; ++mark) {
        SceneObject& spot = *view.GetGameObject(Format("NormalTask{0}BgIcon", mark));
        Tint(spot, mark <= objectivesCount ? questObjectiveEnabledColor() : questObjectiveEmptyColor());
        spot.SetActive(mark <= objectivesCount); // the name has the room of the others
        view.SetActive(Format("NormalTask{0}Icon", mark), mark <= objectivesCompleted);
    }
    view.SetActive("NormalReady", objectivesCompleted >= objectivesCount);
    view.GetComponent<QuestRewardView>("NormalReward")->SetRewards(rewards, shouldBecomeSportsman);
}

// Writes to objects of the normal state without switching to it, so it belongs together with
// SetNormalMode.
void VisitorQuestsViewItem::SetVisitor(std::string name, CharacterPortrait* portrait, bool isTrainerClient) {
    GenericView()->SetText("NormalVisitorNameText", std::move(name));
    portrait_.Show(portrait, *GenericView()->GetGameObject("NormalPortrait"));
    Tint(GetObject(), isTrainerClient ? colorTrainerClient() : "");
}

void VisitorQuestsViewItem::SetTimerMode(std::string time, int skipPrice) {
    ShowState(ItemType::Time);
    GenericView()->SetText("TimeTimerText", std::move(time));
    // A price of 5 is shown as a number with the icon beside it; 0 swaps the number for a word and
    // hides the icon.
    GenericView()->SetText("TimeSkipButtonAmountText",
                           skipPrice == 0 ? Words::Key("idFree") : Words::Number(skipPrice));
    GenericView()->SetActive("TimeSkipButtonIcon", skipPrice != 0);
}

void VisitorQuestsViewItem::SetNextVisitorMode(int nextVisitorStyle) {
    ShowState(ItemType::NextVisitor);
    GenericView()->SetText("NextVisitorStyleText", Words::Number(nextVisitorStyle));
}

void VisitorQuestsView::UpdateItemsCount(size_t count) {
    itemsRoot.Set(DefaultItemsRoot());
    RowList::UpdateItemsCount(count);
}

void VisitorQuestsView::OnLateUpdate() {
    if (OnLiveUpdate_Callback) OnLiveUpdate_Callback();
}

}
