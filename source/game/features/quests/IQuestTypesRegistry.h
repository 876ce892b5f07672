/*  The managers of all kinds of quests, in the order in which they start and are saved.  */
#pragma once

#include "game/core/framework/LogicComponent.h"

#include <vector>

namespace Quillfen::Liftora {

class IQuestTypesRegistry {
public:
    virtual ~IQuestTypesRegistry() = default;
    virtual std::vector<Handle<BaseLogicNested>> GetAllQuestManagers() const = 0;
};

}
