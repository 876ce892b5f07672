/*  Keeps the live quests of one kind and hears what happens to them. The hub, LogicQuests, starts and ends it, and
    hands it to the saver if it is persistent.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/features/quests/BaseQuestLogic.h"

namespace Quillfen::Liftora {

class IRewarder;
class IStorage;

template <class TLogic, class TData> class BaseQuestManager : public BaseLogicNested {
public:
    void Start() override {
        questCompleted->AddListener(this, &BaseQuestManager::OnQuestCompleted);
        questClaimed->AddListener(this, &BaseQuestManager::OnQuestClaimed);
        questTimeRunOut->AddListener(this, &BaseQuestManager::OnQuestTimeRunOut);
    }
    void OnDestroy() override {
        Clear();
        questCompleted->RemoveListener(this, &BaseQuestManager::OnQuestCompleted);
        questClaimed->RemoveListener(this, &BaseQuestManager::OnQuestClaimed);
        questTimeRunOut->RemoveListener(this, &BaseQuestManager::OnQuestTimeRunOut);
    }

    void AddQuest(Shared<TLogic> quest) { quests.Add(std::move(quest))->Subscribe(); }
    /*  Puts the quest at that place, or at the end if there is none.  */
    virtual void InsertQuest(Shared<TLogic> quest, int index) {
        if (index >= 0 && static_cast<size_t>(index) <= quests.Size())
            return quests.Insert(static_cast<size_t>(index), std::move(quest))->Subscribe();
        Debug::LogWarning("Incorrect index {0}:{1}", index, TypeName<TLogic>());
        AddQuest(std::move(quest));
    }
    /*  Returns where the quest stood, or -1. It ends unless somebody else shares it.  */
    int RemoveQuest(const TLogic& quest) {
        for (size_t at = 0; at < quests.Size(); ++at) {
            if (quests[at].get() != &quest) continue;
            quests.RemoveAt(at)->Unsubscribe();
            return static_cast<int>(at);
        }
        return -1;
    }
    void Clear() {
        for (Shared<TLogic> quest : quests) quest->Unsubscribe();
        quests.Clear();
    }

    std::vector<Handle<TLogic>> Quests() const {
        std::vector<Handle<TLogic>> all;
        for (const Shared<TLogic>& quest : quests) all.emplace_back(quest.get());
        return all;
    }
    int UnclaimedQuestsCount() const { /* Nothing shipped uses it yet. */
        return static_cast<int>(std::ranges::count_if(quests, [](const auto& quest) { return !quest->Claimed(); }));
    }
    /*  Counts those that wait for no timer.  */
    int ActualQuestsCount() const {
        return static_cast<int>(std::ranges::count_if(quests, [](const auto& quest) { return !quest->Timer(); }));
    }

protected:
    virtual void OnQuestCompleted(Handle<TLogic>) {}
    virtual void OnQuestClaimed(Handle<TLogic>) {}
    virtual void OnQuestTimeRunOut(Handle<TLogic>) {}

    Inject<IRewarder> rewarder{this};
    Inject<IStorage> storage{this};
    Inject<Signals::QuestCompleted<TLogic, TData>> questCompleted{this};
    Inject<Signals::QuestClaimed<TLogic, TData>> questClaimed{this};
    Inject<Signals::QuestTimeRunOut<TLogic, TData>> questTimeRunOut{this};
    List<Shared<TLogic>> quests;
};

/*  A plain list of quests, for a board that needs no manager.  */
template <class TLogic> class QuestScope {
public:
    void AddQuest(Shared<TLogic> quest) { quests_.Add(std::move(quest)); }
    void RemoveQuest(const TLogic& quest) {
        quests_.RemoveWhere([&](const Shared<TLogic>& each) { return each.get() == &quest; });
    }
    void Clear() { quests_.Clear(); }
    /*  None if there is no such place.  */
    Handle<TLogic> GetQuest(int index) const {
        const auto at = static_cast<size_t>(index);
        return at < quests_.Size() ? quests_[at].get() : nullptr;
    }
    const List<Shared<TLogic>>& GetQuestList() const { return quests_; }

private:
    List<Shared<TLogic>> quests_;
};

}
