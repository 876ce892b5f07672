/*  Lets an object that others borrow, such as a selection cursor, go back to the parent that it had first.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class RememberParent : public Component {
public:
    void RememberCurrentParent() { originalParent.Set(GetObject().Parent()); }
    /*  It keeps its local place.  */
    void ResetParent() {
        if (originalParent()) GetObject().SetParent(originalParent().Get(), KeepPlace::Local);
    }

private:
    void OnWake() override {
        RememberFirstParent();
        GetObject().parentChanged.Add(this, &RememberParent::RememberFirstParent);
    }
    void RememberFirstParent() {
        if (!originalParent()) RememberCurrentParent();
    }

    Setting<Handle<SceneObject>> originalParent{this, "originalParent"};
};

}
