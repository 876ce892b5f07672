/*  The kinds of quests that the game has.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Object.h"
#include "game/core/framework/LogicComponent.h"
#include "game/features/dailybonus/DailyBonusLogic.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/features/quests/IQuestTypesRegistry.h"
#include "game/features/visitors/VisitorQuestsManager.h"

namespace Quillfen::Liftora {

/* Gathers the injected managers under their common base, so that a caller can treat all kinds of
   quests alike. It keeps no state besides the injections, which suits its PerRequest binding in
   WiringFeature.cpp. */
class SimpleQuestTypesRegistry : public Object, public IQuestTypesRegistry {
public:
    std::vector<Handle<BaseLogicNested>> GetAllQuestManagers() const override {
        /* A new kind of quest needs an Inject member below and a place in this list. */
        return {&*visitorQuestsManager, &*dailyQuestManager, &*juiceQuestManager, &*dailyBonusLogic};
    }

private:
    Inject<VisitorQuestsManager> visitorQuestsManager{this};
    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<JuiceQuestManager> juiceQuestManager{this};
    Inject<DailyBonusLogic> dailyBonusLogic{this};
};

}
