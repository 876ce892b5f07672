/*
 * Keeps two lists: the managers, fetched once from the registry, and the quests to tick, which
 * come and go by two static events. PreStart must run before Start and Persistents, as both walk
 * the managers it fetches. It also listens before the managers start, so a quest that asks for
 * ticks during their start is heard.
 */
#include "game/features/quests/LogicQuests.h"

#include "game/core/framework/Debug.h"
#include "game/features/quests/IQuestTypesRegistry.h"

namespace Quillfen::Liftora {

void LogicQuests::PreStart() {
    questManagers_ = questTypesRegistry->GetAllQuestManagers();
    SubscribeTimeUpdate::Event.Add(this, &LogicQuests::OnSubscribeTimeUpdate);
    UnSubscribeTimeUpdate::Event.Add(this, &LogicQuests::OnUnSubscribeTimeUpdate);
}

void LogicQuests::Start() {
    for (const Handle<BaseLogicNested>& manager : questManagers_) manager->Start();
}

std::vector<Handle<IPersistent>> LogicQuests::Persistents() {
    std::vector<Handle<IPersistent>> persistents;
    for (const Handle<BaseLogicNested>& manager : questManagers_)
        if (auto* const persistent = dynamic_cast<IPersistent*>(manager.Get())) persistents.emplace_back(persistent);
    return persistents;
}

void LogicQuests::Update() {
    questTimers_.RemoveWhere([](const Handle<IBaseQuestLogicTime>& quest) { return !quest; });
    // An earlier quest's UpdateTime may have ended this one, so the handle is tested again.
    for (Handle<IBaseQuestLogicTime> quest : questTimers_)
        if (quest) quest->UpdateTime();
}

void LogicQuests::CleanUp() {
    SubscribeTimeUpdate::Event.Remove(this, &LogicQuests::OnSubscribeTimeUpdate);
    UnSubscribeTimeUpdate::Event.Remove(this, &LogicQuests::OnUnSubscribeTimeUpdate);
    // The list is emptied first, so nothing that runs while a manager ends finds managers here.
    for (const Handle<BaseLogicNested>& manager : std::exchange(questManagers_, {}))
        if (manager) manager->OnDestroy();
}

void LogicQuests::OnSubscribeTimeUpdate(Handle<IBaseQuestLogicTime> quest) {
    // A second entry would tick the quest twice per update.
    if (questTimers_.Has(quest)) return Debug::LogError("trying to add quest second time");
    questTimers_.Add(quest);
}

void LogicQuests::OnUnSubscribeTimeUpdate(Handle<IBaseQuestLogicTime> quest) {
    if (!questTimers_.Remove(quest)) Debug::LogError("Can't unsubscribe");
}

}
