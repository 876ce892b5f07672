/*
 * Fills a guest's order icon from his quest and lets the player serve it by drag or by arrow.
 * Show() builds the rows and glasses on its first call and afterwards reuses them, hiding the
 * spare ones. The count it stores also tells the drag how many glasses to spread. Serving and
 * dismissing are passed on as events; the quest itself isn't changed here.
 */
#include "game/features/juicebar/view/JuicerOrderIcon.h"

#include "engine/interface/widgets/Icon.h"
#include "engine/motion/Tween.h"
#include "game/features/juicebar/JuiceQuestLogic.h"
#include "game/features/quests/view/QuestRewardView.h"
#include "game/player/storage/IStorage.h"

namespace Quillfen::Liftora {

void JuicerOrderIconItem::Show(CommodityType juice, int have, int amount) const {
    UIGenericView& view = *GenericView();
    view.SetSprite("img", juice.GetIcon());
    view.GetComponent<HaveNeedLabel>("txt")->Show(have, amount);
    view.SetActive("ok", have >= amount);
}

/*  It is filled before it is switched on for the first time, so this cannot wait until it wakes.  */
void JuicerOrderIcon::Prepare() {
    UIGenericView& view = *GenericView();
    // Rows and glasses are made for the largest possible order and share their indices, so that
    // row 2 and glass 2 stand for the same objective.
    items_ = WithCopies(*view.GetComponent<JuicerOrderIconItem>("item"), JuiceQuestLogic::maxObjectives);
    glasses_ = WithCopies(*view.GetComponent<Icon>("glass"), JuiceQuestLogic::maxObjectives);

    JuiceDragHandler& handler = *view.GetComponent<JuiceDragHandler>("items");
    handler.objectToDrag = view.GetGameObject("inHand");
    handler.onDragBegin.Add(this, &JuicerOrderIcon::OnDragBegin);
    handler.onDragEnd.Add(this, &JuicerOrderIcon::OnDragEnd);
    view.GetComponent<JuiceDropHandler>("dropZone")->onDrop.Add(this, [this] { onDrop(); });
    view.SetButtonCallback("arrow", this, [](JuicerOrderIcon* self) { self->onDrop(); });
    view.SetActive("dropZone", false); // or it would take the taps on the guest
    view.SetButtonCallback("btnKick", this, [](JuicerOrderIcon* self) { self->onKickRequest(); });
}

void JuicerOrderIcon::Show(const JuiceQuestLogic& quest, const IStorage& storage) {
    // The empty list marks the first call; preparing twice would add the callbacks and copies
    // again.
    if (items_.empty()) Prepare();
    // A completed quest counts as having no items, which hides the rows, the glasses and the
    // arrow, while its reward is still set below.
    itemsCount_ = quest.Completed() ? 0 : quest.Objectives().Size();
    for (size_t at = 0; at < items_.size(); ++at) {
        items_[at]->GetObject().SetActive(at < itemsCount_);
        glasses_[at]->GetObject().SetActive(at < itemsCount_);
        if (at >= itemsCount_) continue;
        const JuiceQuestObjectiveLogic& wanted = *quest.Objectives()[at];
        items_[at]->Show(wanted.Juice(), storage.GetCommodityCount(wanted.Juice()), wanted.Amount());
        glasses_[at]->SetIcon(wanted.Juice().GetIcon());
    }
    GenericView()->SetActive("arrow", itemsCount_ > 0 && quest.IsReadyToComplete());
    GetObject().GetBelow<QuestRewardView>(Among::All)->SetRewards(quest.Reward(), /*shouldBecomeSportsman=*/false);
}

void JuicerOrderIcon::OnDragBegin() {
    GenericView()->SetActive("dropZone", true);
    for (size_t at = 0; at < itemsCount_; ++at) {
        items_[at]->GenericView()->SetActive("img", false);
        SceneObject& glass = glasses_[at]->GetObject();
        // Centres the row of glasses: three get -1, 0 and 1, two get -0.5 and 0.5. The glasses
        // start glassStep apart and then slide together to compressedStep.
        const float fromMiddle = static_cast<float>(at) - static_cast<float>(itemsCount_ - 1) / 2;
        glass.transform.SetLocalPosition({fromMiddle * glassStep(), 0, 0});
        MoveLocalTo(glass, {fromMiddle * compressedStep(), 0, 0}, compressionTime());
    }
}

void JuicerOrderIcon::OnDragEnd() {
    GenericView()->SetActive("dropZone", false);
    // Goes over the spare rows too, so that the pictures are back even if the number of items has
    // changed during the drag.
    for (const Handle<JuicerOrderIconItem>& item : items_) item->GenericView()->SetActive("img", true);
}

}
