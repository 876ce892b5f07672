/*  A step of work that a signal starts; Context::Map tells which. Each dispatch makes new ones:

        class QuitCommand : public Command {
            Payload<bool> afterError{this};     // what the signal carries
            Inject<ISaver> saver{this};
            void Execute() override { … }
        };
        class WaitFrameCommand : public AsyncCommand {
            Task<> ExecuteAsync() override { co_await NextFrame(); }
        };

    A command is finished when Execute returns. One that has called Retain holds its sequence until it calls Release for
    the first time. Fail stops the sequence, and so does an error, after a line in the log. What a finished command has
    started (code that waits, listeners) goes on, at the latest until its context ends.

    After an error in an Optional<SomeCommand> the sequence goes on. Other errors are reported to the
    listener given to Mapping::OnError, if there is one.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/container/Payload.h"
#include "engine/objects/Delegate.h"
#include "engine/time/Task.h"

#include <functional>
#include <vector>

namespace engine {

class Command;
class Context;
struct CommandRun;

/*  An error has stopped a sequence.  */
struct StepError {
    std::string command;
    std::function<void()> retry; /* runs that step anew, and the sequence goes on from there */
};

/*  The commands that one context has mapped to a signal.  */
struct CommandChain {
    std::string signal;
    bool inSequence;
    std::vector<Command* (*)()> commands;
    Delegate<void(StepError)> onError;
    bool endsWithContext;
};

class Command : public Object {
public:
    /*  A step of the frame: frees the finished commands that neither wait nor listen any more.  */
    static void FreeFinished();

protected:
    virtual void Execute() = 0;
    void Retain() { isRetained_ = true; }
    void Release();
    void Fail();
    bool IsFinished() const { return isReleased_ || hasFailed_; }
    virtual bool IsOptional() const { return false; }

private:
    friend class AsyncCommand;
    friend class Context;
    friend class SignalBase;
    friend struct CommandRun;
    void Perform(const CommandRun& run);
    void StopByError();
    /*  Ends the commands of an ended context, except those that still hold a sequence; without a context, all.  */
    static void EndAllOf(const Context* context);
    template <class Ends> static void EndWhere(const Ends& ends);

    std::shared_ptr<CommandRun> run_; /* the sequence that waits for this command */
    LifeRef context_;
    bool endsWithContext_ = false;
    bool isExecuting_ = false;
    bool isRetained_ = false;
    bool isReleased_ = false;
    bool hasFailed_ = false;
    bool hadError_ = false;
};

/*  Holds its sequence until its body has run to the end. It may call Release earlier and go on beside the sequence.  */
class AsyncCommand : public Command {
protected:
    virtual Task<> ExecuteAsync() = 0;

private:
    void Execute() final;
    Task<> Follow();
};

/*  A step that its sequence can do without.  */
template <std::derived_from<Command> Step> class Optional final : public Step {
    bool IsOptional() const override { return true; }
};

}
