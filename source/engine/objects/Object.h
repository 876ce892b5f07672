/*  The root of everything that lives longer than a call: components, logic, view models, commands.

    An object's special members (injected services, settings, properties) take the object as their first argument and
    register with it; whoever needs them asks the object. Others keep a Handle, which reads "none" from the moment at
    which the object ends. What an object has started (waiting code, subscriptions) ends with it.

    Objects that somebody makes by hand are held by Owned or, without a single owner, by Shared. Both end the object at
    once and free its memory at the end of the frame, so code further up the stack may return through it.  */
#pragma once

#include "engine/objects/TypeKey.h"

#include <concepts>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

class Object;
class SceneObject;

/*  What stays of an object for those who still refer to it.  */
struct Life {
    Object* object = nullptr; /* none once its memory is freed */
    uint32_t holders = 0;
    uint32_t callbacks = 0; /* delegates that lead to the object */
    bool gone = false;
};

/*  A counted reference to a Life, without the object's type.  */
class LifeRef {
public:
    LifeRef() = default;
    explicit LifeRef(const Object* object);
    LifeRef(const LifeRef& other)
        : life_(other.life_) {
        Hold();
    }
    LifeRef(LifeRef&& other) noexcept
        : life_(std::exchange(other.life_, nullptr)) {}
    LifeRef& operator=(LifeRef other) noexcept {
        std::swap(life_, other.life_);
        return *this;
    }
    ~LifeRef() { Drop(); }

    Object* Get() const { return life_ && !life_->gone ? life_->object : nullptr; }
    Life* Record() const { return life_; }
    bool operator==(const LifeRef& other) const { return life_ == other.life_; }

private:
    void Hold() const {
        if (life_) ++life_->holders;
    }
    void Drop() {
        if (life_ && --life_->holders == 0 && !life_->object) delete life_;
    }

    Life* life_ = nullptr;
};

/*  Something that ends when the object to which it is tied ends: waiting code, mostly.  */
class Tie {
public:
    Tie() = default;
    Tie(const Tie&) = delete;
    virtual ~Tie() { Cut(); }

    void Bind(Object* owner);
    void Cut();
    Object* Owner() const { return owner_; }

protected:
    /*  The owner has ended; the tie is cut already.  */
    virtual void OnOwnerEnded() = 0;

private:
    friend class Object;
    friend class Coroutine;
    Object* owner_ = nullptr;
    Tie* previous_ = nullptr;
    Tie* next_ = nullptr;
};

/*  A member that its object knows about. See Inject, Setting, Property, Payload.  */
class Member {
public:
    enum class Kind : uint8_t { Inject, Payload, Setting, Property, Operation, Event, Parameter };

    Member(const Member&) = delete;
    Member& operator=(const Member&) = delete;
    Kind GetKind() const { return kind_; }
    Member* Next() const { return next_; }

protected:
    Member(Object* owner, Kind kind);
    virtual ~Member() = default;

private:
    friend class Object;
    Member* next_ = nullptr;
    Kind kind_;
};

class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    /*  Ends the object: handles read none, waiting code and subscriptions end. Once; later calls do nothing.  */
    void End();
    bool HasEnded() const { return ended_; }
    /*  Whether code that the object started still waits for something, or somebody still calls it back.  */
    bool IsBusy() const { return ties_ || (life_ && life_->callbacks); }

    Member* FirstMember() const { return firstMember_; }
    /*  Calls back for each special member of a kind, in the order in which they stand in the class.  */
    template <class M, class Call> void EachMember(Call&& call) const {
        for (Member* member = firstMember_; member; member = member->Next())
            if (member->GetKind() == M::kind) call(static_cast<M&>(*member));
    }

protected:
    /*  All injected members are filled. Runs after every explicit injection.  */
    virtual void OnInjected() {}
    /*  Right before OnInjected. For base classes whose work must not depend on derived classes calling them.  */
    virtual void BeforeOnInjected() {}
    /*  The object ends; its members can still be used.  */
    virtual void OnEnd() {}

private:
    friend class LifeRef;
    friend class Tie;
    friend class Member;
    friend class Context;
    friend class World;
    friend class Coroutine;
    Life& GetLife();
    /*  Whether handles read none. The last notices of destroyed objects can still reach each other.  */
    void SetGone(bool gone);

    Life* life_ = nullptr;
    Tie* ties_ = nullptr;
    Tie* lastTie_ = nullptr;
    Member* firstMember_ = nullptr;
    Member* lastMember_ = nullptr;
    bool ended_ = false;
    bool isGone_ = false;
    bool wasInjected_ = false;
};

/*  The object behind an interface or class, if there is one.  */
template <class T> const Object* ObjectOf(const T* target) {
    if constexpr (std::derived_from<T, Object>)
        return target;
    else
        return dynamic_cast<const Object*>(target);
}

/*  Somebody reached through a reference to something that is not there.  */
class GoneError : public std::runtime_error {
public:
    explicit GoneError(std::string_view type);
};

[[noreturn]] void ThrowNotFound(std::string_view type, const SceneObject* searched);

/*  What a search has found, or none: a pointer for the current frame. Asked whether there is something, it answers;
    used without asking where nothing was found, it throws a GoneError that names what was sought and where. So a wrong
    word in a template costs what needs it, and no more. Keep it with `auto`.

        if (const auto hint = object.Get<Tooltip>()) hint->Hide();      // there may be one
        object.Get<Button>()->press.Add(…);                             // there has to be one
        World::Copy(*Found(Resources::Load<SceneObject>("Sign")));      // what has another way to say "none"  */
template <class T> class Found {
public:
    Found(std::nullptr_t) {}
    explicit Found(T* target, const SceneObject* searched = nullptr)
        : target_(target)
        , searched_(searched) {}
    /*  Something else has to hold the asset, if only until the end of the line.  */
    explicit Found(const std::shared_ptr<T>& asset)
        : Found(asset.get()) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Found(const Found<U>& other)
        : target_(other.target_)
        , searched_(other.searched_) {}

    operator T*() const { return target_; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!target_) ThrowNotFound(TypeName<T>(), searched_);
        return *target_;
    }

private:
    template <class U> friend class Found;
    T* target_ = nullptr;
    const SceneObject* searched_ = nullptr;
};

/*  A reference that does not keep its target alive. Asked whether the target is there, it answers; used without asking
    after the target has ended, it throws GoneError. T may be an interface.  */
template <class T> class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* target)
        : life_(target ? LifeRef(ObjectOf(target)) : LifeRef())
        , target_(target) {}
    Handle(const Found<T>& found)
        : Handle(static_cast<T*>(found)) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Handle(const Found<U>& found)
        : Handle(static_cast<U*>(found)) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Handle(const Handle<U>& other)
        : life_(other.life_)
        , target_(other.Get()) {}

    T* Get() const { return life_.Get() ? target_ : nullptr; }
    explicit operator bool() const { return life_.Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!life_.Get()) throw GoneError(TypeName<T>());
        return *target_;
    }
    /*  Handles to things that are gone equal each other and none.  */
    bool operator==(const Handle& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(const Found<T>& other) const { return Get() == static_cast<T*>(other); }
    bool operator==(std::nullptr_t) const { return !Get(); }
    /*  Unlike ==, this tells a handle to something that is gone from none.  */
    bool IsIdentical(const Handle& other) const { return life_ == other.life_; }

private:
    template <class U> friend class Handle;
    LifeRef life_;
    T* target_ = nullptr;
};

/*  Ends an object now and frees it at the end of the frame; at once where no frames run.  */
void EndAndFree(Object* object);

struct Ender {
    template <class T> void operator()(T* target) const {
        if (target) EndAndFree(const_cast<Object*>(ObjectOf(target)));
    }
};
template <class T> using Owned = std::unique_ptr<T, Ender>;
template <class T> using Shared = std::shared_ptr<T>;

template <std::derived_from<Object> T, class... Arguments> Owned<T> Make(Arguments&&... arguments) {
    return Owned<T>(new T(std::forward<Arguments>(arguments)...));
}
template <std::derived_from<Object> T, class... Arguments> Shared<T> MakeShared(Arguments&&... arguments) {
    return Shared<T>(new T(std::forward<Arguments>(arguments)...), Ender());
}

/*  Objects that have ended and wait for the end of the frame.  */
class Graveyard {
public:
    /*  Lets ended objects wait for Empty from now on. Each running engine calls it once.  */
    static void Open();
    static void Close();
    static void Empty();
};

}
