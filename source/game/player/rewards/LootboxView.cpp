/*
 * Shows a backpack, lets it hop or shake, and asks for the window that opens it. InitWith must
 * come first, since the other steps read the box without a check. From the accepted tap until the
 * window reports back through OnOpeningOver, isOpening_ holds off a second window. The 2D view
 * adds a timer that makes the same tap by itself.
 */
#include "game/player/rewards/LootboxView.h"

#include "engine/interface/Fades.h"
#include "engine/interface/widgets/Icon.h"
#include "game/core/audio/Sound.h"
#include "game/player/rewards/LootboxOpeningWindow.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

SceneObject& LootboxView::Picture() const { return GetObject().GetBelow<Icon>(Among::All)->GetObject(); }

void LootboxView::InitWith(Shared<Lootbox> lootbox) {
    lootbox_ = std::move(lootbox);
    Picture().Get<Icon>()->SetIcon(textures()[static_cast<int>(lootbox_->Type())]);
    SetIsReadyToCollect(false);
    // While a window is open the picture stays hidden, even for a new box; OnOpeningOver brings it
    // back.
    if (!isOpening_) FadeTo(Picture(), 1, 0);
}

void LootboxView::SetIsReadyToCollect(bool value) {
    isReadyToCollect_ = value;
    // Shaking and hopping scale the same picture, so both are ended before a new hop starts.
    shaking_.Finish();
    hopping_.Rewind();
    if (value) hopping_ = ScaleTo(Picture(), 1.12f, 0.35f).With(Ease::InOutSine).Repeat(-1, Repeats::ThereAndBack);
}

void LootboxView::TryCollect() {
    if (!isReadyToCollect_) {
        Sound::Play("backpackTap");
        if (!shaking_.IsRunning()) shaking_ = PunchScale(Picture(), Vector3(0.15f, -0.15f, 0), 0.4f);
        return;
    }
    // The order matters: a claimed box returns before isOpening_ is set. Otherwise the flag would
    // stay on, as no window would come to clear it.
    if (lootbox_->Claimed() || std::exchange(isOpening_, true)) return;
    if (beforeOpeningAction) beforeOpeningAction();

    const auto options = std::make_shared<LootboxOpeningWindowOptions>();
    options->view = this;
    options->lootbox = lootbox_;
    options->closedPicture = textures()[static_cast<int>(lootbox_->Type())];
    options->openedPicture = openedTextures()[static_cast<int>(lootbox_->Type())];
    FadeTo(Picture(), 0, 0.1f);
    windowWithOptionsRequest->Dispatch(WindowTypes::LootboxOpeningWindowType(), options);
}

/*  It may show the next backpack by now; or the same, if the window was put away before that was claimed.  */
void LootboxView::OnOpeningOver() {
    isOpening_ = false;
    if (!lootbox_->Claimed()) FadeTo(Picture(), 1, 0.3f);
}

bool Lootbox2DView::StorageIsFull() const {
    if (!IsReadyToCollect()) return false;
    IStorage::Amounts things;
    // Amounts of the same material are added up first: rewards of 3 and 2 bricks have to fit as 5.
    for (const Shared<Reward>& reward : GetLootbox()->rewards)
        if (const auto* const thing = dynamic_cast<const CommodityReward*>(reward.get()))
            things.GetOrAdd(thing->commodityType) += thing->Amount();
    return !storage->CanAcceptCommoditiesCompletely(things);
}

void Lootbox2DView::SetIsReadyToCollect(bool value) {
    LootboxView::SetIsReadyToCollect(value);
    autoClaim_.Stop();
    if (value)
        autoClaim_ = CallAfter(this, timeForAutoClaim(), [this] {
            // Room is checked when the time is up, not when the timer starts. If the storage is
            // full then, the box stays ready for a tap.
            if (!StorageIsFull()) TryCollect();
        });
}

}
