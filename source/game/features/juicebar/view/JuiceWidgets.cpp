/*
 * Runs the drag of a juice from press to release and tells listeners when it begins, ends or lands
 * on a target. A flag in the drag handler ties the steps together: moves, drops and the release
 * count only while it is set.
 */
#include "game/features/juicebar/view/JuiceWidgets.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Text.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void JuiceDragHandler::OnDragBegin(PointerData&) {
    if (!objectToDrag) return Debug::LogError("objectToDrag == NULL");
    // If the shared object is already visible, another handler is dragging it, and this drag is
    // ignored to its end.
    if (objectToDrag->IsActive()) return;
    isDragging_ = true;
    Sound::Play("drag");
    onDragBegin();
    objectToDrag->SetActive(true);
    objectToDrag->GetRectangle()->LayOutNow(); // or layout would put it back at the end of this frame
}

void JuiceDragHandler::OnDrag(PointerData& pointer) {
    if (!isDragging_) return;
    const Rectangle& parent = *objectToDrag->Parent()->GetRectangle();
    if (const auto point = parent.PointUnder(pointer.position, Canvas::Of(*objectToDrag)->SeenBy()))
        objectToDrag->transform.SetLocalPosition({*point, 0});
}

void JuiceDragHandler::Release() {
    // Clearing the flag while reading it makes the end fire once per drag, even if the handler is
    // disabled first and the pointer is released later.
    if (!std::exchange(isDragging_, false)) return;
    if (objectToDrag) objectToDrag->SetActive(false);
    onDragEnd();
}

void JuiceDropHandler::OnDrop(PointerData& pointer) {
    const auto source = pointer.dragged ? pointer.dragged->Get<JuiceDragHandler>() : nullptr;
    if (source && source->IsDragging()) onDrop();
}

void HaveNeedLabel::Show(int have, int need) const { GetObject().Get<Text>()->SetText(colors().InOneLine(have, need)); }

}
