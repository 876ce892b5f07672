/*  An overhead icon that is only a button.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"

namespace Quillfen::Liftora {

class GenericOverheadIcon : public Component {
public:
    using Holder = OverheadIconInstanceHolder<GenericOverheadIcon>;

    /*  Takes the place of all that listened before.  */
    template <class T, class Call> void SetOnClick(T* listener, Call call) {
        auto& press = GetObject().GetOrAdd<Button>().press;
        press.Clear();
        press.Add(listener, call);
    }
};

}
