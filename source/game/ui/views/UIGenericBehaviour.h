/*  What the classes of panels derive from, to reach their widgets by alias; the second also gets services.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/ui/views/UIGenericView.h"

namespace Quillfen::Liftora {

template <class Base> class GenericViewOwner : public Base {
public:
    /*  None when its object is not the root of a view.  */
    Handle<UIGenericView> GenericView() const { return UIGenericView::Of(this->GetObject()); }

protected:
    void ActivateWithParent() const {
        this->GetObject().SetActive(true);
        if (SceneObject* const parent = this->GetObject().Parent()) parent->SetActive(true);
    }
};

using UIGenericBehaviour = GenericViewOwner<Component>;
using UIGenericBehaviourView = GenericViewOwner<MediatedView>;

}
