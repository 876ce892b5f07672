/*  Polymorphic serialization of shared_ptr and unique_ptr (Shared, Owned). A pointer to a base class may hold any
    derived class that is listed in SavedTypes; the document then names the class as "$type".  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/records/Serializer.h"

#include <concepts>
#include <cstddef>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

/*  A type-erased factory for objects of a class.  */
struct ObjectType {
    const ValueType* value;
    const std::type_info* kind;
    void* (*make)();
    std::shared_ptr<void> (*share)();
    void (*throwAs)(void* object);
};

template <class T> void* MakeObject() { return new T; }
template <class T> std::shared_ptr<void> ShareObject() {
    if constexpr (std::derived_from<T, Object>)
        return MakeShared<T>();
    else
        return std::make_shared<T>();
}
template <class T> void ThrowAs(void* object) { throw static_cast<T*>(object); }
template <class T>
inline constexpr ObjectType objectType{&valueType<T>, &typeid(T), &MakeObject<T>, &ShareObject<T>, &ThrowAs<T>};

/*  Casts a type-erased object to a base class; null if Base is not one. It throws the pointer and catches it as Base*,
    because only exception handling can do this cast without knowing the derived type.  */
template <class Base> void* CatchAs(void (*throwAs)(void*), void* object) {
    try {
        throwAs(object);
    } catch (Base* base) { return base; } catch (...) {
    }
    return nullptr;
}

struct PointerType {
    struct Held {
        const void* object; /* where the whole object begins */
        const std::type_info* kind;
    };
    const ObjectType* declared; /* null for a class that cannot be constructed */
    Held (*get)(const void* pointer);
    void* (*cast)(void (*throwAs)(void*), void* object);
    /*  Exactly one of these is set: `share` for shared_ptr, `own` for unique_ptr.  */
    void (*share)(void* pointer, std::shared_ptr<void> object, void* as);
    void (*own)(void* pointer, void* as);

    static void Read(const ValueType& type, const Json& from, void* into, Reading& reading);
    static Json Write(const ValueType& type, const void* value, Writing& writing);
    static ValueRef Part(const ValueType& type, const void* value, std::string_view name);

private:
    const ObjectType& TypeIn(const Json& from, const Reading& reading) const;
    /*  Returns the object's type, and its "$type" name if that is not the declared type.  */
    std::pair<const ObjectType*, std::string_view> TypeOf(const Held& held) const;
    /*  Returns the offset of the declared class within a derived one. Throws if it is not derived from it.  */
    std::ptrdiff_t OffsetIn(const ObjectType& made) const;
    void Refer(const Json& id, void* into, Reading& reading) const;
};

template <class Pointer> struct PointerConverter {
    using T = std::remove_const_t<typename Pointer::element_type>;

    static constexpr const ObjectType* Declared() {
        if constexpr (std::is_default_constructible_v<T>)
            return &objectType<T>;
        else
            return nullptr;
    }
    static PointerType::Held Get(const void* pointer) {
        const T* const object = static_cast<const Pointer*>(pointer)->get();
        if (!object) return {};
        if constexpr (std::is_polymorphic_v<T>)
            return {dynamic_cast<const void*>(object), &typeid(*object)};
        else
            return {object, &typeid(T)};
    }
    static void Share(void* pointer, std::shared_ptr<void> object, void* as) {
        *static_cast<Pointer*>(pointer) = std::shared_ptr<T>(std::move(object), static_cast<T*>(as));
    }
    static void Own(void* pointer, void* as) { static_cast<Pointer*>(pointer)->reset(static_cast<T*>(as)); }
};

template <class T> struct Converter<std::shared_ptr<T>> {
    using Pointer = std::shared_ptr<T>;
    using With = PointerConverter<Pointer>;
    static constexpr PointerType details{With::Declared(), &With::Get, &CatchAs<typename With::T>, &With::Share,
                                         nullptr};
    static constexpr ValueType type{TypeName<Pointer>(), &PointerType::Read, &PointerType::Write, &PointerType::Part,
                                    &details};
};
template <class T, class Deleter> struct Converter<std::unique_ptr<T, Deleter>> {
    using Pointer = std::unique_ptr<T, Deleter>;
    using With = PointerConverter<Pointer>;
    static constexpr PointerType details{With::Declared(), &With::Get, &CatchAs<typename With::T>, nullptr, &With::Own};
    static constexpr ValueType type{TypeName<Pointer>(), &PointerType::Read, &PointerType::Write, &PointerType::Part,
                                    &details};
};

}
