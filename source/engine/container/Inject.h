/*  Dependency injection: a member that the container fills with a service. A forward
    declaration of its class is enough:

        class DailyBonusLogic : public BaseLogicNested {
            Inject<IRewarder> rewarder{this};
            Inject<ISaveIoWorker> offline{this, "Offline"};     // a binding with a name
            InjectOptional<IUserReporting> reporting{this};     // if (reporting) reporting->Update();
            InjectLate<IQuestSounds> sounds{this};              // scene objects bind it while the game runs

    Use it like a pointer. Reaching for a service that is not there throws a GoneError that names class and member. Who
    has ended still reaches services that have ended too, so a destructor may take its listener back.
    Context says which service stands behind which class.  */
#pragma once

#include "engine/objects/Object.h"

#include <string>
#include <string_view>

namespace engine {

class Context;

/*  What tells bindings of one class apart: a text or a member of an enumeration.  */
class BindingName {
public:
    BindingName() = default;
    BindingName(const char* text)
        : BindingName(std::string_view(text)) {}
    BindingName(std::string_view text);
    template <class E>
        requires std::is_enum_v<E>
    BindingName(E value)
        : BindingName(TypeName<E>(), static_cast<int64_t>(value)) {}

    std::string_view Text() const { return text_ ? std::string_view(*text_) : std::string_view(); }
    bool operator==(const BindingName&) const = default;

private:
    friend struct ServiceKey;
    BindingName(std::string_view enumeration, int64_t value);
    const std::string* text_ = nullptr; /* the same one for all equal names */
};

struct ServiceKey {
    TypeKey type;
    BindingName name;

    bool operator==(const ServiceKey&) const = default;
    struct Hash {
        size_t operator()(const ServiceKey& key) const {
            return reinterpret_cast<size_t>(key.type) / alignof(TypeTag) + reinterpret_cast<size_t>(key.name.text_);
        }
    };
    /*  "IRewarder", `ISaveIoWorker "Offline"`; for the log.  */
    std::string Text() const;
};

class InjectMember : public Member {
public:
    static constexpr Kind kind = Kind::Inject;
    ~InjectMember() override;

protected:
    enum class Need : uint8_t { Always, IfBound, Late };
    InjectMember(Object* owner, ServiceKey key, Need need);

    void* Look() const {
        if (need_ == Need::Late) LookAgain();
        return service_.Get() ? target_ : nullptr;
    }
    void* Reach() const {
        void* const target = Look();
        return target ? target : ReachEnded();
    }

private:
    friend class Context;
    void Fill(Context* from);
    /*  Takes the service from the context. False if nothing is bound.  */
    bool Take(Context* from) const;
    void LookAgain() const;
    void* ReachEnded() const;

    Need need_;
    mutable bool owns_ = false;     /* the service is per request, made for this member */
    mutable uint32_t bindings_ = 0; /* Context::changes_ at the last late look-up */
    const Object* owner_;
    ServiceKey key_;
    mutable LifeRef service_;
    mutable void* target_ = nullptr;
    LifeRef context_; /* where a late service is looked up */
};

template <class T> class Inject : public InjectMember {
public:
    explicit Inject(Object* owner, BindingName name = {})
        : Inject(owner, name, Need::Always) {}

    T* operator->() const { return static_cast<T*>(Reach()); }
    T& operator*() const { return *static_cast<T*>(Reach()); }
    T* Get() const { return static_cast<T*>(Look()); }
    explicit operator bool() const { return Look() != nullptr; }

protected:
    Inject(Object* owner, BindingName name, Need need)
        : InjectMember(owner, {KeyOf<T>(), name}, need) {}
};

/*  Stays empty where nothing is bound.  */
template <class T> class InjectOptional : public Inject<T> {
public:
    explicit InjectOptional(Object* owner, BindingName name = {})
        : Inject<T>(owner, name, InjectMember::Need::IfBound) {}
};

/*  A service that is looked up when it is used, and again when bindings have changed since.  */
template <class T> class InjectLate : public Inject<T> {
public:
    explicit InjectLate(Object* owner, BindingName name = {})
        : Inject<T>(owner, name, InjectMember::Need::Late) {}
};

}
