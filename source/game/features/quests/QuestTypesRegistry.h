/*  The managers of all kinds of quests, in the order in which they start and are saved.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/quests/QuestsStandIns.h"

#include <vector>

namespace Quillfen::Liftora {

class IQuestTypesRegistry {
public:
    virtual ~IQuestTypesRegistry() = default;
    virtual std::vector<Handle<BaseLogicNested>> GetAllQuestManagers() const = 0;
};

class SimpleQuestTypesRegistry : public Object, public IQuestTypesRegistry {
public:
    std::vector<Handle<BaseLogicNested>> GetAllQuestManagers() const override {
        return {&*visitorQuestsManager, &*dailyQuestManager, &*juiceQuestManager, &*dailyBonusLogic};
    }

private:
    Inject<VisitorQuestsManager> visitorQuestsManager{this};
    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<JuiceQuestManager> juiceQuestManager{this};
    Inject<DailyBonusLogic> dailyBonusLogic{this};
};

}
