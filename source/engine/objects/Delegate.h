/*  An operation of a certain object, to be called later: the object is held weakly, and two delegates
    are equal when they name the same operation of the same object. The operation is a member function or
    a small closure with an owner.

        Delegate<void(int)> landed(this, &CoinFlight::OnLanded);
        if (landed.IsAlive()) landed(5);

    The operation may put another delegate into the place of its own: the call has a copy of its values.  */
#pragma once

#include "engine/objects/Object.h"

#include <cstddef>
#include <cstring>
#include <functional>

namespace engine {

/*  Who will be called back is busy, see Object::IsBusy.  */
class CallbackRef : public LifeRef {
public:
    CallbackRef() = default;
    explicit CallbackRef(const Object* object)
        : LifeRef(object) {
        Count(1);
    }
    CallbackRef(const CallbackRef& other)
        : LifeRef(other) {
        Count(1);
    }
    CallbackRef(CallbackRef&&) noexcept = default;
    CallbackRef& operator=(CallbackRef other) noexcept {
        std::swap(static_cast<LifeRef&>(*this), static_cast<LifeRef&>(other));
        return *this;
    }
    ~CallbackRef() { Count(-1); }

private:
    void Count(int change) const {
        if (Life* const life = Record()) life->callbacks += static_cast<uint32_t>(change);
    }
};

template <class Signature> class Delegate;

template <class Result, class... Arguments> class Delegate<Result(Arguments...)> {
public:
    Delegate() = default;
    template <class T, class Operation>
        requires std::is_member_function_pointer_v<Operation>
    Delegate(T* target, Operation operation)
        : Delegate(target, operation, [](void* at, const std::byte* stored, Arguments... values) -> Result {
            return std::invoke(Load<Operation>(stored), static_cast<T*>(at), std::forward<Arguments>(values)...);
        }) {}
    template <class T, class Closure>
        requires(!std::is_member_function_pointer_v<Closure> && std::invocable<Closure, Arguments...>)
    Delegate(T* owner, Closure closure)
        : Delegate(owner, closure, [](void*, const std::byte* stored, Arguments... values) -> Result {
            const Closure called = *reinterpret_cast<const Closure*>(stored);
            return called(std::forward<Arguments>(values)...);
        }) {}

    bool IsAlive() const { return owner_.Get() != nullptr; }
    explicit operator bool() const { return IsAlive(); }
    /*  Throws GoneError when the object is gone.  */
    Result operator()(Arguments... values) const {
        if (!IsAlive()) throw GoneError("the object of a delegate");
        return call_(target_, operation_, std::forward<Arguments>(values)...);
    }
    bool operator==(const Delegate& other) const {
        return owner_ == other.owner_ && call_ == other.call_ &&
               std::memcmp(operation_, other.operation_, sizeof operation_) == 0;
    }
    const LifeRef& Owner() const { return owner_; }

private:
    using Call = Result (*)(void*, const std::byte*, Arguments...);
    static constexpr size_t room = 32;

    template <class T, class Operation>
    Delegate(T* target, const Operation& operation, Call call)
        : owner_(ObjectOf(target))
        , target_(const_cast<void*>(static_cast<const void*>(target)))
        , call_(call) {
        static_assert(std::is_trivially_copyable_v<Operation> && sizeof(Operation) <= room,
                      "a listener may only carry a few plain values: keep the rest in its object");
        std::memcpy(operation_, &operation, sizeof operation);
    }
    template <class Operation> static Operation Load(const std::byte* stored) {
        Operation operation;
        std::memcpy(&operation, stored, sizeof operation);
        return operation;
    }

    CallbackRef owner_;
    void* target_ = nullptr;
    Call call_ = nullptr;
    alignas(max_align_t) std::byte operation_[room] = {};
};

}
