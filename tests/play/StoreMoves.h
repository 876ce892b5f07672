/*  What the regular and the monkey do in the bank. Each tells whether there was something to do.  */
#pragma once

#include "engine/interface/widgets/Control.h"
#include "engine/objects/World.h"
#include "game/shop/bank/LogicDynamicBank.h"
#include "play/Chores.h"
#include "play/Purchases.h"

namespace Quillfen::Liftora {

inline bool TakeDailyGift(Playthrough& play) {
    if (!play.Gym().Get<LogicDynamicBank>().Data().dailyItemReadyToCollect) return false;
    if (!TapIfInReach(play, play.Find(play.Sees("Hud/Gems/Badge") ? "Hud/Gems/Bank" : "Hud/Coins/Bank"))) return false;
    if (TapIfInReach(play, play.Find("Small/Take"))) CollectPurchase(play);
    return true;
}

/*  Takes anything from a shelf, and gives the store any answer. Whatever follows is left to his other moves.  */
inline bool ShopAtRandom(Playthrough& play, Random& random) {
    if (!TapIfInReach(play, play.Find(random.Whole(0, 2) ? "Hud/Gems/Bank" : "Hud/Coins/Bank"))) return false;
    for (const char* const group : {"/Cells/", "TestStoreDialog"}) {
        std::vector<const SceneObject*> buttons;
        for (const Control* const control : World::FindAll<Control>())
            if (const SceneObject& each = control->GetObject();
                each.Path().find(group) != std::string::npos && Spot(each).TryReach())
                buttons.push_back(&each);
        if (!buttons.empty()) TapIfInReach(play, buttons[size_t(random.Whole(0, int(buttons.size())))]);
    }
    return true;
}

}
