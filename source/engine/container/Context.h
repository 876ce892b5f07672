/*  The dependency injection container: it knows which class or object stands behind every service, makes what is asked
    for, and fills injected members. There is one context for the whole program and one for each gym:

        context.Bind<IRewarder>().To<Rewarder>();                          // one for the context, made when first needed
        context.Bind<LogicQuests>();                                       // the class itself
        context.Bind<IPersonManager, IQueueManager>().To<PersonManager>(); // one object under several keys
        context.Bind<ISaveIoWorker>("Offline").To<LocalSaveWorker>().PerRequest().Shared();
        context.Bind<ICoroutineProvider>("Global").To(root).Shared();      // an object of somebody else

    Binding a key again replaces it. What is shared is found by all contexts, everything else only by its own. A shared
    object gets its own services from the context that bound it, one made per request from the context that asks.

        auto& quests = context.Get<LogicQuests>();                         // an error where nothing is bound
        if (auto* sounds = context.Find<IQuestSounds>()) sounds->Claim(1); // or none
        auto quest = context.Create<VisitorQuest>(data);                   // made by hand, with its services

    Signals start commands; the table reads like the story:

        context.Map<QuitFromApp>().To<QuitCommand>();
        context.Map<ReloadGym>().InSequence<ShowSplashCommand, RestoreSaveCommand, UnloadMainSceneCommand>();

    When a context ends, it ends the services that it has made, the newest first; what these own follows when they are
    freed, at the end of that frame. A sequence that is still held goes on after that, with the shared services.  */
#pragma once

#include "engine/container/ServiceBinding.h"
#include "engine/objects/Delegate.h"

#include <typeinfo>
#include <unordered_map>
#include <vector>

namespace engine {

class Command;
class Component;
class ContextView;
class PayloadValues;
class SignalBase;
struct CommandChain;
struct StepError;

/*  A service is asked for that is not bound, or whose object is gone.  */
class ServiceError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class Context : public Object {
public:
    Context();
    ~Context() override;

    /*  Runs MapBindings and then Launch. Views that were there before get their services now, see MediatedView.  */
    void Start();
    bool HasStarted() const { return hasStarted_; }

    // Binding.
    template <class... Keys> ServiceBinding<Keys...> Bind(BindingName name = {}) { return {*this, name}; }
    /*  Binds many classes, each to itself: signals, mostly.  */
    template <class... Classes> void BindEach() { (Bind<Classes>(), ...); }
    template <class... Classes> void BindEachShared() { (Bind<Classes>().Shared(), ...); }
    template <class Key> void Unbind(BindingName name = {}) { Remove({KeyOf<Key>(), name}); }
    /*  Binds every class that was registered with RegisterImplicit under a namespace that begins so, to itself. What
        this context has bound already stays.  */
    void BindImplicit(std::initializer_list<std::string_view> namespaces);

    // Asking.
    template <class T> T& Get(BindingName name = {}) { return *static_cast<T*>(Demand({KeyOf<T>(), name})); }
    template <class T> T* Find(BindingName name = {}) { return static_cast<T*>(Ask(this, {KeyOf<T>(), name}).target); }
    /*  True also when the bound object is gone and Find therefore gives none.  */
    template <class T> bool IsBound(BindingName name = {}) const { return Look(this, {KeyOf<T>(), name}); }
    /*  A new object of a per-request binding; the caller owns it.  */
    template <class T> Owned<T> New(BindingName name = {}) {
        Owned<Object> made;
        T* const target = static_cast<T*>(Demand({KeyOf<T>(), name}, &made));
        if (!made) ThrowNotNew({KeyOf<T>(), name});
        made.release();
        return Owned<T>(target);
    }

    /*  One line for each service that a bound class or a mapped command needs and would not get.
        Services are made when they are first needed, so a test should ask for this before a player does.  */
    std::vector<std::string> FindMissing() const;

    // Filling.
    /*  Fills the injected members of an object and then calls its OnInjected, each time.  */
    void Inject(Object& object) { Fill(object, this); }
    template <std::derived_from<Object> T, class... Arguments> Owned<T> Create(Arguments&&... arguments) {
        Owned<T> made(new T(std::forward<Arguments>(arguments)...));
        Inject(*made);
        return made;
    }

    // Commands.
    class Mapping {
    public:
        /*  Names the listener that is told when an error stops the sequence.  */
        Mapping& OnError(Delegate<void(StepError)> listener) {
            onError_ = std::move(listener);
            return *this;
        }
        /*  Makes the sequence end with its context, even while a command holds it.  */
        Mapping& EndsWithContext() {
            endsWithContext_ = true;
            return *this;
        }

        /*  Starts all the commands at once.  */
        template <std::derived_from<Command>... Commands> void To() { Add(false, {&Create<Commands>...}); }
        /*  Each begins when the one before has finished.  */
        template <std::derived_from<Command>... Commands> void InSequence() { Add(true, {&Create<Commands>...}); }

    private:
        friend class Context;
        Mapping(Context& context, ServiceKey signal, const std::type_info& type)
            : context_(context)
            , signal_(signal)
            , type_(type) {}
        template <class C> static Command* Create() { return new C; }
        void Add(bool inSequence, std::vector<Command* (*)()> commands) const;

        Context& context_;
        ServiceKey signal_;
        const std::type_info& type_;
        Delegate<void(StepError)> onError_;
        bool endsWithContext_ = false;
    };
    /*  Maps a signal to commands. A signal that is not bound yet is bound in this context.  */
    template <std::derived_from<SignalBase> S> Mapping Map() {
        if (!IsBound<S>()) Bind<S>();
        return Mapping(*this, {KeyOf<S>(), {}}, typeid(S));
    }

    // All contexts.
    /*  The newest living context, or none.  */
    static Context* Newest();
    /*  The context from which a component gets its services, see MediatedView.  */
    static Context* For(const Component& component);

protected:
    virtual void MapBindings() {}
    virtual void Launch() {}
    void OnEnd() override;

private:
    friend class BindingBase;
    friend class InjectMember;
    friend class ContextView;
    friend class Command;
    friend struct CommandRun;
    friend class SignalBase;

    struct FoundService {
        Object* object = nullptr;
        void* target = nullptr;
        bool isBound = false;
    };
    struct MappedSignal {
        const std::type_info* type;
        ServiceKey key;
        std::shared_ptr<const CommandChain> commands;
    };

    /*  These work without a context, too, and then see only what is shared.  */
    static const ServicePlace* Look(const Context* from, const ServiceKey& key);
    static FoundService Ask(Context* from, const ServiceKey& key, Owned<Object>* own = nullptr);
    static void Fill(Object& object, Context* from);

    void* Demand(const ServiceKey& key, Owned<Object>* own = nullptr);
    [[noreturn]] static void ThrowNotNew(const ServiceKey& key);
    void Remove(const ServiceKey& key);
    static Object* Instance(Service& service);
    static Owned<Object> MakeFor(Context* from, const Service& service, const ServiceKey& key);
    bool Starts(const MappedSignal& mapped, const SignalBase& signal) const;
    /*  All living contexts, the oldest first.  */
    static std::vector<Context*>& Living();

    static inline uint32_t changes_ = 1; /* goes up whenever a binding of any context changes */
    std::unordered_map<ServiceKey, ServicePlace, ServiceKey::Hash> places_;
    std::vector<Owned<Object>> objects_;
    std::vector<MappedSignal> mapped_;
    ContextView* view_ = nullptr;
    bool hasStarted_ = false;
};

/*  Registers classes under a namespace, for contexts that name it in BindImplicit.  */
void RegisterImplicit(std::string_view space, TypeKey type, void (*bind)(Context&));
template <class... Classes> void RegisterImplicit(std::string_view space) {
    (RegisterImplicit(space, KeyOf<Classes>(), [](Context& context) { context.Bind<Classes>(); }), ...);
}

}
