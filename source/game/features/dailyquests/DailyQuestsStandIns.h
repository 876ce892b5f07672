/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"

namespace Quillfen::Liftora {

class DailyQuestManager : public BaseLogicNested {
    void Start() override {}
    void OnDestroy() override {}
};

class IDailyQuestGenerator {};
/* Derives from the interface so that BindGym can bind the one to the other; the time-out provider
   below follows the same pattern. */
class DailyQuestGenerator : public Object, public IDailyQuestGenerator {};
class IDailyQuestsTimeOutProvider {};
class DailyQuestsTimeOutProvider : public Object, public IDailyQuestsTimeOutProvider {};

}
