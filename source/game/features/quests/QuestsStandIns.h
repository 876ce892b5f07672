/*  Stand-ins for quests, achievements and the daily bonus, see docs/stand-ins.md. There are none.  */
#pragma once

#include "game/core/framework/LogicComponent.h"

namespace Quillfen::Liftora {

class NoQuests : public BaseLogicNested {
    void Start() override {}
    void OnDestroy() override {}
};
class VisitorQuestsManager : public NoQuests {};
class DailyQuestManager : public NoQuests {};
class JuiceQuestManager : public NoQuests {};
class DailyBonusLogic : public NoQuests {};

class LogicQuests : public Object {};
class LogicRankAchievements : public Object {};
class IDailyQuestGenerator {};
class DailyQuestGenerator : public Object, public IDailyQuestGenerator {};
class IDailyQuestsTimeOutProvider {};
class DailyQuestsTimeOutProvider : public Object, public IDailyQuestsTimeOutProvider {};
template <class Quest> class RewardModifiersFactory : public Object {};

}
