/*  Objects that are held by Shared, Owned or the language's own pointers. A pointer to a base class may hold any class that
    fits it and stands in the table of saved types; the document then names it as "$type".  */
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

/*  How objects of a class are made, where the class is not known.  */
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

/*  The object as a base of its class, or none if that is no base of it. Only the language's handlers know where a base lies
    in a class that is not known here: they catch a pointer to the object as one to its base.  */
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
    const ObjectType* declared; /* none for a class of which there are no objects */
    Held (*get)(const void* pointer);
    void* (*cast)(void (*throwAs)(void*), void* object);
    /*  One of these: the pointer shares the object, or is its only holder.  */
    void (*share)(void* pointer, std::shared_ptr<void> object, void* as);
    void (*own)(void* pointer, void* as);

    static void Read(const ValueType& type, const Json& from, void* into, Reading& reading);
    static Json Write(const ValueType& type, const void* value, Writing& writing);
    static ValueRef Part(const ValueType& type, const void* value, std::string_view name);

private:
    const ObjectType& TypeIn(const Json& from, const Reading& reading) const;
    /*  And the name that stands in the document, if it is not the declared one.  */
    std::pair<const ObjectType*, std::string_view> TypeOf(const Held& held) const;
    /*  Where the declared class lies in another one. Throws when that is no base of it.  */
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
