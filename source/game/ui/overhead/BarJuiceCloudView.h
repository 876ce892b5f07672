/*  The cloud over the juice bar: one small, breathing picture for each juice that waits to be carried away.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/motion/Tween.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace Quillfen::Liftora {

struct StorageItemInfo;

/*  The second entry of the TweenTransform beside it takes it away.  */
class BarJuiceCloudViewItem : public Component {
public:
    /*  The delay keeps it out of step with its neighbours.  */
    void Show(std::string picture, float idleTweenDelay);
    void Hide();
    float HideTime() const;

private:
    Setting<float> idleTweenDuration{this, "idleTweenDuration", 2};
    Setting<Vector3> idleTweenScale{this, "idleTweenScale", Vector3(0.7f)};
    Tween idle_; /* runs while it is shown */
};

class BarJuiceCloudView : public UIGenericBehaviour {
public:
    using Holder = OverheadIconInstanceHolder<BarJuiceCloudView>;

    NamedEvent<>& OnClick() const;
    void SetItems(const std::vector<StorageItemInfo>& items);
    /*  The seconds in which a picture that is no longer needed goes.  */
    float HideAnimTime() { return ItemAt(0).HideTime(); } /* Nothing shipped uses it yet. */

private:
    /*  Makes it if it is not there yet.  */
    BarJuiceCloudViewItem& ItemAt(size_t index);

    Setting<float> padding{this, "padding"}; /* at each end of the row */

    std::vector<Handle<BarJuiceCloudViewItem>> images_;
};

}
