/*  Run-time type information and the class registry: a class's name, its factory and the frame callbacks it overrides.
    Classes that files, saves or logs name are registered once, in one list for each feature folder:

        Register<Wallet>("Quillfen.Liftora.Wallet.Wallet");

    An unregistered name creates nothing. Templates and bindings are checked against the members of one sample instance
    of each class, so constructors must do nothing but set members.  */
#pragma once

#include "engine/objects/Object.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Component;

class ClassType {
public:
    enum Notice : uint8_t {
        Updates = 1,
        UpdatesLate = 2,
        OnlyOne = 4,        /* T::onlyOne: an object holds at most one */
        ActsWithParent = 8, /* T::actsWithParent: it runs while the parent is active, even on an inactive object */
    };

    template <std::derived_from<Object> T> static ClassType& Of() {
        static ClassType type(KeyOf<T>(), DottedName(typeid(T)), Maker<T>(), NoticesOf<T>());
        return type;
    }

    const std::string& Name() const { return name_; } /* the full dotted one */
    std::string_view Short() const { return ShortName(name_); }
    TypeKey Key() const { return key_; }
    size_t Number() const { return number_; } /* counts the classes of the process */
    bool CanMake() const { return make_ != nullptr; }
    Object* Make() const { return make_(); }
    bool Takes(Notice notice) const { return notices_ & notice; }

    /*  An unused instance, for inspecting members and base classes. Null if the class has no default constructor.  */
    const Object* Sample() const;
    template <class Base> bool Is() const { return dynamic_cast<const Base*>(Sample()) != nullptr; }

private:
    friend class Classes;
    using Make_ = Object* (*)();
    ClassType(TypeKey key, std::string name, Make_ make, uint8_t notices)
        : key_(key)
        , name_(std::move(name))
        , make_(make)
        , notices_(notices) {}

    template <class T> static Make_ Maker() {
        if constexpr (std::is_default_constructible_v<T>)
            return [] { return static_cast<Object*>(new T); };
        else
            return nullptr;
    }
    template <class T> static uint8_t NoticesOf();

    static inline size_t count_ = 0;

    TypeKey key_;
    size_t number_ = count_++;
    std::string name_;
    Make_ make_;
    mutable Object* sample_ = nullptr;
    uint8_t notices_;
};

class Classes {
public:
    template <std::derived_from<Object> T> static ClassType& Register(std::string_view name) {
        ClassType& type = ClassType::Of<T>();
        Add(type, name);
        return type;
    }
    /*  Finds a class by its full dotted name, or by its short name if that is unique. Null if there is none.  */
    static const ClassType* Find(std::string_view name);
    /*  All registered classes, in the order of registration.  */
    static const std::vector<ClassType*>& All();
    template <class Base> static std::vector<ClassType*> Deriving() {
        std::vector<ClassType*> found;
        for (ClassType* type : All())
            if (type->Is<Base>()) found.push_back(type);
        return found;
    }

private:
    static void Add(ClassType& type, std::string_view name);
};

template <std::derived_from<Object> T> ClassType& Register(std::string_view name) { return Classes::Register<T>(name); }

}
