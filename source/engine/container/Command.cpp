/*
 * Runs the commands that contexts have mapped to a signal. A dispatch first collects a CommandRun
 * for each fitting chain, then GoOn makes and performs its commands one after the other. In a
 * sequence, a command that is not yet released keeps the run, and its Release calls GoOn again
 * from there. LivingCommands owns the commands until FreeFinished or EndAllOf takes them out, and
 * neither touches one that is executing.
 */
#include "engine/container/Command.h"

#include "engine/Log.h"
#include "engine/container/Context.h"
#include "engine/container/Signal.h"

namespace engine {

void PayloadMember::Fill(const PayloadValues& from) {
    const void* const value = from.Find(type_);
    if (!value) throw std::logic_error(Format("the signal carries no {0}", DottedName(type_)));
    Take(value);
}

/*  One dispatch on its way through a chain.  */
struct CommandRun {
    std::shared_ptr<const CommandChain> chain;
    Handle<Context> context;
    std::shared_ptr<const PayloadValues> payload = {};
    // The index of the step to make next, so the step at work is next - 1.
    size_t next = 0;

    static void GoOn(const std::shared_ptr<CommandRun>& run);
    static void TellError(const std::shared_ptr<CommandRun>& run, const Command& command);
    // Over when no context lives at all, or when its own has ended and the chain was mapped to end
    // with it.
    bool IsOver() const { return !Context::Newest() || (chain->endsWithContext && !context); }
};

namespace {
std::vector<Owned<Command>>& LivingCommands() {
    static std::vector<Owned<Command>> commands;
    return commands;
}
}

// -------------------------------------------------------------------------------------------------------------- chains

void Context::Mapping::Add(bool inSequence, std::vector<Command* (*)()> commands) const {
    auto chain = std::make_shared<CommandChain>(DottedName(signal_.type), inSequence, std::move(commands), onError_,
                                                endsWithContext_);
    context_.mapped_.push_back({&type_, signal_, std::move(chain)});
}

bool Context::Starts(const MappedSignal& mapped, const SignalBase& signal) const {
    if (mapped.type != &typeid(signal)) return false;
    const ServicePlace* const place = Look(this, mapped.key);
    // The type alone is not enough: two contexts may each bind a signal of the same type, and only
    // the one whose key leads to this very object starts its commands.
    return place && place->service->object.Get() == &signal;
}

SignalBase::Runs SignalBase::FindCommands() const {
    Runs runs;
    if (HasEnded()) return runs;
    for (Context* context : Context::Living())
        for (const Context::MappedSignal& mapped : context->mapped_)
            if (context->Starts(mapped, *this))
                runs.push_back(std::make_shared<CommandRun>(mapped.commands, Handle<Context>(context)));
    return runs;
}

void SignalBase::Start(const Runs& runs, const std::shared_ptr<const PayloadValues>& payload) {
    for (const std::shared_ptr<CommandRun>& run : runs) {
        run->payload = payload;
        if (run->context) CommandRun::GoOn(run); // an earlier one may have ended it
    }
}

void CommandRun::GoOn(const std::shared_ptr<CommandRun>& run) {
    const CommandChain& chain = *run->chain;
    while (run->next < chain.commands.size() && !run->IsOver()) {
        // next moves on before the command runs, so a later GoOn begins with the following step.
        // The reference outlasts growth of the list, which holds owners and not the commands
        // themselves.
        Command& command = *LivingCommands().emplace_back(chain.commands[run->next++]());
        command.Perform(*run);
        if (!chain.inSequence) continue;
        // Error and failure are tested before release, because Perform marks a command that never
        // called Retain as released even after it failed.
        if (command.hadError_) return TellError(run, command);
        if (command.hasFailed_) return;
        if (!command.isReleased_) {
            // Set only now, so a Release within Execute just sets its flag and this loop goes on,
            // instead of GoOn being entered a second time.
            command.run_ = run;
            return;
        }
    }
}

void CommandRun::TellError(const std::shared_ptr<CommandRun>& run, const Command& command) {
    if (!run->chain->onError || run->IsOver()) return;
    // If the third command fails, next is 3 and step is 2; retry sets next back to 2, and GoOn
    // makes a new command for that step.
    const auto retry = [run, step = run->next - 1] {
        run->next = step;
        GoOn(run);
    };
    Guard("[Commands] telling of an error", [&] { run->chain->onError({ClassName(command), retry}); });
}

// ------------------------------------------------------------------------------------------------------------ commands

void Command::Perform(const CommandRun& run) {
    Context* const context = run.context.Get();
    context_ = LifeRef(context);
    endsWithContext_ = run.chain->endsWithContext;
    isExecuting_ = true;
    try {
        // Payload and services are filled inside the try, so a missing one stops the command just
        // as an error in Execute does.
        EachMember<PayloadMember>([&](PayloadMember& member) { member.Fill(*run.payload); });
        Context::Fill(*this, context);
        Execute();
    } catch (...) {
        Log::Exception(Format("[Commands] {0}, started by {1},", ClassName(*this), run.chain->signal),
                       std::current_exception());
        StopByError();
    }
    isExecuting_ = false;
    if (!isRetained_) isReleased_ = true;
}

void Command::Release() {
    if (IsFinished()) return;
    isReleased_ = true;
    // Moving run_ out lets the command give up its hold on the sequence before the next step
    // starts.
    if (const std::shared_ptr<CommandRun> run = std::move(run_)) CommandRun::GoOn(run);
}

void Command::Fail() {
    hasFailed_ = true;
    run_ = nullptr;
}

void Command::StopByError() {
    if (IsOptional()) return Release();
    if (hasFailed_) return;
    hadError_ = true;
    // Kept here because Fail clears run_.
    const std::shared_ptr<CommandRun> run = run_;
    Fail();
    if (run) CommandRun::TellError(run, *this); // else the sequence is still looking at it, or has gone on
}

template <class Ends> void Command::EndWhere(const Ends& ends) {
    std::vector<Owned<Command>>& living = LivingCommands();
    const auto first =
        std::partition(living.begin(), living.end(), [&](const Owned<Command>& command) { return !ends(*command); });
    std::vector<Owned<Command>> ended(std::make_move_iterator(first), std::make_move_iterator(living.end()));
    living.erase(first, living.end()); // before they end, which may start others
}

void Command::FreeFinished() {
    EndWhere([](const Command& command) {
        // A record without an object means that there was a context and it has ended; a command
        // started without one has no record. Once the context is gone, even a busy finished
        // command is freed.
        const bool isContextGone = command.context_.Record() && !command.context_.Get();
        return !command.isExecuting_ && command.IsFinished() && (isContextGone || !command.IsBusy());
    });
}

void Command::EndAllOf(const Context* context) {
    EndWhere([context](const Command& command) {
        const bool goesOn = !command.IsFinished() && !command.endsWithContext_;
        return !command.isExecuting_ && (!context || (!goesOn && command.context_.Get() == context));
    });
}

void AsyncCommand::Execute() {
    // Keeps Perform from marking the command as released when Execute returns; that is left to
    // Follow, or to an earlier Release in the body.
    Retain();
    Follow().Detach();
}

Task<> AsyncCommand::Follow() {
    try {
        co_await ExecuteAsync();
        Release();
    } catch (const TaskGoneError&) {
        // The sequence has already gone on or stopped, so there is nothing left to stop or report.
        if (IsFinished()) co_return;
        Log::Warning("[Commands] {0} waited for something that is gone; its sequence stops", ClassName(*this));
        StopByError();
    } catch (...) {
        Log::Exception("[Commands] " + ClassName(*this), std::current_exception());
        StopByError();
    }
}

}
