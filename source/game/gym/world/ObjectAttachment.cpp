/*
 * Keeps followers at a stored offset and relative turn from the owner, once a frame in the late
 * update. The change flags of the transforms tell who moved: a move of the owner is passed on,
 * otherwise a follower's own move is measured as its new place. The component switches itself off
 * when no follower is left.
 */
#include "game/gym/world/ObjectAttachment.h"

#include <algorithm>

namespace Quillfen::Liftora {

void ObjectAttachment::AttachObject(SceneObject& follower) {
    const auto isIt = [&follower](const AttachmentInfo& each) { return each.follower.Get() == &follower; };
    // A follower that is already attached keeps its measured place.
    if (std::ranges::none_of(attachments_, isIt)) Measure(attachments_.emplace_back(AttachmentInfo{&follower}));
    SetEnabled(true);
}

void ObjectAttachment::DetachObject(const SceneObject& follower) {
    std::erase_if(attachments_, [&follower](const AttachmentInfo& each) { return each.follower.Get() == &follower; });
    if (attachments_.empty()) SetEnabled(false);
}

void ObjectAttachment::Measure(AttachmentInfo& attachment) const {
    Transform& follower = attachment.follower->transform;
    // The offset is in world axes: a follower 2 to the east stays 2 to the east however the owner
    // turns.
    attachment.translationDelta = follower.Position() - GetTransform().Position();
    // About one axis, an owner at 30 degrees and a follower at 50 give 20; with the owner at 90
    // the follower is set to 110.
    attachment.rotationDelta = glm::inverse(GetTransform().GetTurn()) * follower.GetTurn();
    follower.ForgetChange();
}

void ObjectAttachment::OnLateUpdate() {
    std::erase_if(attachments_, [](const AttachmentInfo& each) { return !each.follower; });
    if (attachments_.empty()) return SetEnabled(false);

    Transform& owner = GetTransform();
    const bool hasOwnerMoved = owner.HasChanged();
    owner.ForgetChange();
    for (AttachmentInfo& attachment : attachments_) {
        Transform& follower = attachment.follower->transform;
        // If both moved in the same frame, the owner wins and the follower's own move is lost.
        if (hasOwnerMoved) {
            follower.SetPosition(owner.Position() + attachment.translationDelta);
            follower.SetTurn(owner.GetTurn() * attachment.rotationDelta);
            // Otherwise the next frame would take this placement for a move of the follower's own.
            follower.ForgetChange();
        } else if (follower.HasChanged()) {
            Measure(attachment);
        }
    }
}

}
