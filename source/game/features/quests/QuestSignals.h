/*  Achievements and daily quests.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {
class DailyQuest;
class JuiceQuestLogic;
class SingleSportLaneQuest;
class VisitorQuestLogic;
struct DailyQuestData;
struct JuiceQuestData;
struct SportLaneQuestData;
struct VisitorQuestData;
}

namespace Quillfen::Liftora::Signals {

class AchievementComplete : public Signal<> {};
class AchievementClaimed : public Signal<> {};
class RankUpdated : public Signal<int> {};
class DailyQuestsCountUpdated : public Signal<int> {};
/*  The old one and the new one.  */
class DailyQuestReplaced : public Signal<Handle<DailyQuest>, Handle<DailyQuest>> {};

// One of each for every kind of quest.
template <class Logic, class Data> class QuestCompleted : public Signal<Handle<Logic>> {};
template <class Logic, class Data> class QuestClaimed : public Signal<Handle<Logic>> {};
template <class Logic, class Data> class QuestSeen : public Signal<Handle<Logic>> {};
template <class Logic, class Data> class QuestTimeRunOut : public Signal<Handle<Logic>> {};

}
