/*  The order of the selected guest of the bar, as it floats over him.  */
#pragma once

#include "game/features/juicebar/view/JuiceWidgets.h"
#include "game/player/economy/CommodityType.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"
#include "game/ui/views/UIGenericBehaviour.h"

namespace engine {
class Icon;
}

namespace Quillfen::Liftora {

class IStorage;
class JuiceQuestLogic;

/*  One juice of an order.  */
class JuicerOrderIconItem : public UIGenericBehaviour {
public:
    void Show(CommodityType juice, int have, int amount) const;
};

/*  The player serves an order by pulling its glasses down onto the guest, or by a tap on the arrow that points there.
    There is one such icon, which moves from guest to guest with the selection.  */
class JuicerOrderIcon : public UIGenericBehaviour {
public:
    using Holder = OverheadIconInstanceHolder<JuicerOrderIcon>;

    Event<> onDrop, onKickRequest;

    void Show(const JuiceQuestLogic& quest, const IStorage& storage);

private:
    void Prepare();
    void OnDragBegin();
    void OnDragEnd();

    Setting<float> compressionTime{this, "compressionTime", 0.3f};
    /*  The way from one glass in hand to the next, in units of the canvas: as they are taken, and once they have closed
        up.  */
    Setting<float> glassStep{this, "glassStep"}, compressedStep{this, "compressedStep"};

    std::vector<Handle<JuicerOrderIconItem>> items_;
    std::vector<Handle<Icon>> glasses_;
    size_t itemsCount_ = 0;
};

}
