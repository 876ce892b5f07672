/*  The quests of the day, as other features see them.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IDailyQuestManager {
public:
    virtual ~IDailyQuestManager() = default;
    /*  Adds the quests that the player's level now allows.  */
    virtual void UpdateItemsCount() = 0;
};

}
