/*  The hub of all quests: it starts and ends their managers, hands them to the saver, and ticks every quest that has
    asked for it.  */
#pragma once

#include "engine/values/Collections.h"
#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistent.h"
#include "game/features/quests/IQuestViews.h"
#include "game/features/quests/QuestEvents.h"

namespace Quillfen::Liftora {

class IQuestTypesRegistry;

class LogicQuests : public LogicComponentOf<IQuestsPresenter, LogicQuests>, public IPersistentMulti {
public:
    std::vector<Handle<IPersistent>> Persistents() override;

private:
    void PreStart() override;
    void Start() override;
    void Update() override;
    void CleanUp() override;
    void OnSubscribeTimeUpdate(Handle<IBaseQuestLogicTime> quest);
    void OnUnSubscribeTimeUpdate(Handle<IBaseQuestLogicTime> quest);

    Inject<IQuestTypesRegistry> questTypesRegistry{this};
    std::vector<Handle<BaseLogicNested>> questManagers_;
    List<Handle<IBaseQuestLogicTime>> questTimers_;
};

}
