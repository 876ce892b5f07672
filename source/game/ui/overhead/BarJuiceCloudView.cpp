/*
 * Turns a list of stored items into a row of overlapping pictures, one for each unit and not one
 * for each kind. SetItems shows as many pictures as it needs, hides the rest, then places the row
 * and fits the cloud's width to it. Pictures are kept in images_ and used again by later calls, so
 * the row only ever grows in objects.
 */
#include "game/ui/overhead/BarJuiceCloudView.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Icon.h"
#include "game/player/storage/StorageItemInfo.h"
#include "game/ui/effects/TweenTransform.h"

namespace Quillfen::Liftora {

namespace {
constexpr int hideTween = 1;
}

void BarJuiceCloudViewItem::Show(std::string picture, float idleTweenDelay) {
    SceneObject& object = GetObject();
    object.Get<Icon>()->SetIcon(std::move(picture));
    // A picture that already breathes only changes its image. Starting the tween anew on each
    // SetItems would make it jump.
    if (!idle_.HasEnded() && object.IsActive()) return;
    // A hide from an earlier call may still be running, and its end would switch the object off
    // again.
    object.Get<TweenTransform>()->CancelTween(hideTween);
    object.SetActive(true);
    object.transform.SetLocalScale(1);
    idle_.Stop();
    idle_ =
        ScaleTo(object, idleTweenScale(), idleTweenDuration()).After(idleTweenDelay).Repeat(-1, Repeats::ThereAndBack);
}

void BarJuiceCloudViewItem::Hide() {
    // SetItems calls this for all spare pictures each time; those without a running idle tween are
    // left alone.
    if (idle_.HasEnded()) return;
    idle_.Stop();
    if (!Acts()) return GetObject().SetActive(false);
    GetObject().Get<TweenTransform>()->RunTween(hideTween, {this, [this] { GetObject().SetActive(false); }});
}

float BarJuiceCloudViewItem::HideTime() const { return GetObject().Get<TweenTransform>()->tweens().at(hideTween).time; }

NamedEvent<>& BarJuiceCloudView::OnClick() const { return GetObject().GetOrAdd<Button>().press; }

BarJuiceCloudViewItem& BarJuiceCloudView::ItemAt(size_t index) {
    // The template's own "item" is the first picture and the source of all copies, which are named
    // item1, item2 and so on.
    if (images_.empty()) images_.emplace_back(GenericView()->GetComponent<BarJuiceCloudViewItem>("item"));
    while (images_.size() <= index) {
        const SceneObject& first = images_.front()->GetObject();
        SceneObject& copy = World::Copy(first, first.Parent());
        copy.SetName(Format("item{0}", images_.size()));
        images_.emplace_back(copy.Get<BarJuiceCloudViewItem>());
    }
    return *images_[index];
}

void BarJuiceCloudView::SetItems(const std::vector<StorageItemInfo>& items) {
    constexpr float secondsApart = 0.5f, overlap = 0.5f;
    size_t count = 0;
    // Counts of 2 and 1 give three pictures, with delays of 0, 0.5 and 1 second.
    for (const StorageItemInfo& item : items)
        for (int each = 0; each < item.count; ++each, ++count)
            ItemAt(count).Show(item.Sprite(), static_cast<float>(count) * secondsApart);
    for (size_t at = count; at < images_.size(); ++at) images_[at]->Hide();

    for (size_t at = 0; at < count; ++at) {
        Rectangle& picture = *images_[at]->GetObject().GetRectangle();
        // The picture may be new or have a new image, so it is laid out before its size is read.
        picture.LayOutNow();
        picture.SetPosition({picture.Size().x * overlap * (static_cast<float>(at) - static_cast<float>(count) / 2), 0});
    }
    // Without pictures images_ may be empty, and count - 1 would wrap round. The width then stays
    // as it was.
    if (count == 0) return;
    const float width = images_.front()->GetObject().GetRectangle()->Size().x;
    // The first picture counts in full and each further one by half: three of width 40 need 80,
    // plus the padding.
    GetObject().GetRectangle()->SetWidth(width * (1 + overlap * static_cast<float>(count - 1)) + 2 * padding());
}

}
