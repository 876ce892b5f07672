/*  The back stack: the windows to which the player comes back once nothing is open any more, the next one on top. WayBack.h
    tells which those are.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class ILogicTutorial;
class UIBaseView;
class WindowManager;

class BackStack : public Object {
public:
    using Options = std::shared_ptr<const IWindowOptions>;
    using Condition = std::function<bool()>;

    explicit BackStack(WindowManager& windows)
        : windows_(&windows) {}

    /*  One window is about to put another away, or none.  */
    void OnWindowChange(const UIBaseView* left, const UIBaseView& next);
    /*  Without a condition it is always wanted; one is asked when its turn has come.  */
    void Push(WindowType type, Options options, Condition isWanted);
    /*  The bank or the offer that was put away last does not come back.  */
    void ForgetSeller();
    void Clear() { entries_.clear(); }

    /*  Opens the next one if nothing else is open in the next frame.  */
    Task<> ComeBack();
    bool IsComingBack() const { return isComingBack_; }

private:
    struct Entry {
        WindowType type;
        Options options;
        bool leadsToDetour = false;
        Condition isWanted = {};
    };

    Inject<ILogicTutorial> tutorials{this};

    const Handle<WindowManager> windows_;
    std::vector<Entry> entries_;
    bool isComingBack_ = false;
};

}
