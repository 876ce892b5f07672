/*  Lets other objects follow this one without being its children. They turn with it but do not swing about it, and a
    follower that something else moves keeps its new place. Nothing shipped uses it yet.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ObjectAttachment : public Component {
public:
    void AttachObject(SceneObject& follower);
    void DetachObject(const SceneObject& follower);

private:
    struct AttachmentInfo {
        Handle<SceneObject> follower;
        Vector3 translationDelta{0};
        Turn rotationDelta = noTurn;
    };

    void OnLateUpdate() override;
    void Measure(AttachmentInfo& attachment) const;

    std::vector<AttachmentInfo> attachments_;
};

}
