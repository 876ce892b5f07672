/*  Two small tasks: one that is made of callbacks, and the last one of somebody who leaves.  */
#pragma once

#include "game/gym/persons/tasks/CharacterTask.h"

#include <functional>

namespace Quillfen::Liftora {

class TaskDelegate : public CharacterTask {
public:
    /*  A callback that is left empty behaves like that of a plain task, except that the update completes.  */
    struct Settings {
        std::function<bool(TaskDelegate&)> onStart = {};
        std::function<void(TaskDelegate&)> onActivated = {}, onDeactivated = {};
        std::function<UpdateResult(TaskDelegate&, float dt)> onUpdate = {};
        std::function<void(TaskDelegate&)> onAborted = {};
        std::function<bool(TaskDelegate&, bool isCanceled, CharacterTask& sibling)> onPreviousSiblingFinished = {};
        std::function<bool(TaskDelegate&, bool isCanceled, CharacterTask& child)> onChildFinished = {};
        std::function<bool(const TaskDelegate&)> isInterruptable = {};
        float updateDelay = 0; /* seconds from each activation to the first update */
    };

    /*  A child runs first.  */
    explicit TaskDelegate(Settings settings, Owned<CharacterTask> child = nullptr);

    /*  Callbacks reach the person through this, because he may have become another kind meanwhile.  */
    using CharacterTask::GetPerson;

private:
    bool IsInterruptable() const override { return settings_.isInterruptable && settings_.isInterruptable(*this); }
    bool OnStart() override { return !settings_.onStart || settings_.onStart(*this); }
    void OnActivated() override;
    void OnDeactivated() override;
    UpdateResult OnUpdate(float dt) override;
    void OnAborted() override;
    bool OnPreviousSiblingFinished(bool isCanceled, CharacterTask& sibling) override;
    bool OnChildFinished(bool isCanceled, CharacterTask& child) override;

    const Settings settings_;
    float delayLeft_ = 0;
};

class TaskKill : public CharacterTask {
    void OnActivated() override;
};

}
