/*  The quests of the day.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class DailyQuest;

}

namespace Quillfen::Liftora::Signals {

class DailyQuestsCountUpdated : public Signal<int> {};
/*  Names the old quest and the new one.  */
class DailyQuestReplaced : public Signal<Handle<DailyQuest>, Handle<DailyQuest>> {};

}
