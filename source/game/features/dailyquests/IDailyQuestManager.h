/*  The quests of the day, as other features see them.  */
#pragma once

#include "game/Common.h"

#include <memory>
#include <vector>

namespace Quillfen::Liftora {

struct DailyQuestData;

class IDailyQuestManager {
public:
    virtual ~IDailyQuestManager() = default;
    virtual std::vector<std::shared_ptr<const DailyQuestData>> QuestsData() const = 0;
    /*  Adds the quests that the player's level now allows.  */
    virtual void UpdateItemsCount() = 0;
};

}
