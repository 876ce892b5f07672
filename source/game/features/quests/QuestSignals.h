/*  What happens to quests. Every kind of quest has its own four signals.  */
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

template <class Logic, class Data> class QuestCompleted : public Signal<Handle<Logic>> {};
template <class Logic, class Data> class QuestClaimed : public Signal<Handle<Logic>> {};
template <class Logic, class Data> class QuestSeen : public Signal<Handle<Logic>> {};
template <class Logic, class Data> class QuestTimeRunOut : public Signal<Handle<Logic>> {};

/*  The visitors in the club, and how many it has room for.  */
class VisitorQuestsUpdated : public Signal<int, int> {};

}
