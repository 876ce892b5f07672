#pragma once

#include "engine/container/Context.h"
#include "game/features/quests/QuestSignals.h"

namespace Quillfen::Liftora {

/*  Binds the four signals of one kind of quest.  */
template <class Logic, class Data> void BindQuestSignals(Context& gym) {
    using namespace Signals;
    gym.BindEach<QuestCompleted<Logic, Data>, QuestClaimed<Logic, Data>, QuestSeen<Logic, Data>,
                 QuestTimeRunOut<Logic, Data>>();
}

}
