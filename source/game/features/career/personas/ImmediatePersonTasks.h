/*  The tasks of personas that act once and are done.  */
#pragma once

#include "game/features/career/personas/TasksQueue.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"

namespace Quillfen::Liftora {

class Equipment;

/*  Acts as it starts, and leaves the queue with its first update.  */
class ImmediatePersonTask : public PersonTask {
    virtual void PerformAction() = 0;
    void OnStart() final { PerformAction(); }
    UpdateResult OnUpdate(float) final { return UpdateResult::Complete; }
};

/*  Calls back once all tasks before it are done.  */
class CallbackTask : public PersonTask {
public:
    explicit CallbackTask(Delegate<void()> callback)
        : callback_(std::move(callback)) {}

private:
    UpdateResult OnUpdate(float) override { return UpdateResult::Complete; }
    void OnComplete() override {
        if (callback_) callback_();
    }

    Delegate<void()> callback_;
};

/*  Reserves the piece if it is free.  */
class BookEquipment : public ImmediatePersonTask {
public:
    explicit BookEquipment(Equipment& equipmentToBook);

private:
    void PerformAction() override;

    Handle<Equipment> equipmentToBook_;
};

/*  The persona goes a second later.  */
class KillPersonTask : public ImmediatePersonTask {
    void PerformAction() override;
};

class RemoveAnyOverheadTask : public ImmediatePersonTask {
    void PerformAction() override;
};

/*  Shows an icon in place of the one that the persona has. It stays when the task is done.  */
class ShowOverheadIconTask : public ImmediatePersonTask {
public:
    enum class AfterClick { Stays, Closes };

    ShowOverheadIconTask(OverheadIconPrefab prefab, Delegate<void()> clickAction,
                         AfterClick afterClick = AfterClick::Stays)
        : prefab_(std::move(prefab))
        , clickAction_(std::move(clickAction))
        , afterClick_(afterClick) {}

private:
    void PerformAction() override;

    OverheadIconPrefab prefab_;
    Delegate<void()> clickAction_;
    AfterClick afterClick_;
};

}
