/*
 * Keeps the list of canvases and the list of areas that wait for layout. Each run first follows a
 * change of language, then fits the active canvases, and lays out the waiting areas last, so that
 * they see the new sizes.
 */
#include "engine/interface/Layout.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/LayoutPass.h"
#include "engine/interface/Texts.h"

namespace engine {

void Layout::FollowLanguage() {
    // The version seen last is replaced in the same step, so the work below is done once for each
    // change.
    if (std::exchange(language_, Texts::Version()) == Texts::Version()) return;
    isRightToLeft_ = Texts::IsRightToLeft();
    if (InterfaceLook* const look = InterfaceLook::Current()) look->texts.SetLanguage(Texts::Code());
    const auto forget = [](const auto& self, Rectangle& rectangle) -> void {
        // Sizes measured in the old language no longer hold, so they are forgotten all the way
        // down.
        rectangle.laidOut_.knowsNatural = {};
        rectangle.laidOut_.isDirty = true;
        for (const SceneObject* child : rectangle.GetObject().Children())
            if (Rectangle* const inner = child->GetRectangle()) self(self, *inner);
    };
    for (const Handle<Canvas>& canvas : canvases_) {
        if (!canvas || canvas->IsPart()) continue;
        Rectangle& area = *canvas->GetObject().GetRectangle();
        forget(forget, area);
        area.Changed();
    }
}

bool Layout::IsMirrored(const Rectangle& rectangle) const {
    // Columns are passed over: the nearest group of another kind decides, and without one nothing
    // is mirrored.
    for (const Rectangle* around = rectangle.Parent(); around; around = around->Parent())
        if (const auto& group = around->GetPlace().group; group && group->kind != GroupLayout::Kind::Column)
            return isRightToLeft_ && !group->keepsOrder;
    return false;
}

void Layout::Add(Canvas& canvas) { canvases_.emplace_back(&canvas); }

void Layout::Add(Rectangle& area) {
    // The flag keeps an area from being listed twice.
    if (!std::exchange(area.laidOut_.isListed, true)) changed_.push_back(&area);
}

void Layout::Remove(Rectangle& area) {
    area.laidOut_.isListed = false;
    std::erase(changed_, &area);
}

void Layout::Run() {
    // The loops in Run use the handles without a check, so those of destroyed canvases go first.
    std::erase(canvases_, nullptr);
    FollowLanguage();
    for (const Handle<Canvas>& canvas : canvases_)
        if (canvas->GetObject().IsActiveInScene()) canvas->Fit();
    LayOutChanged();
}

void Layout::LayOutChanged() {
    while (!changed_.empty()) LayOut(*changed_.back());
}

void Layout::LayOut(Rectangle& area) {
    // Taken off before the pass, so that the loop in LayOutChanged moves on and a change during
    // the pass can list the area again.
    if (area.laidOut_.isListed) Remove(area);
    if (area.GetObject().IsActiveInScene())
        LayoutPass(area, isRightToLeft_).Run();
    else
        area.Changed(); // whoever switches it on again looks for changes from further up
}

}
