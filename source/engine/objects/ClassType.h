/*  What the program knows of a class at run time: its name, how to make one, which notices it takes. Classes that files,
    saves or logs name are registered once, in one list for each feature folder:

        Register<Wallet>("Quillfen.Liftora.Wallet.Wallet");

    A name that is on no list makes nothing. There is one sample of each registered class, whose special members tell the
    names that templates and bindings are checked against; so constructors do nothing but set members.  */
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
        OnlyOne = 4,        /* on each object: T::onlyOne */
        ActsWithParent = 8, /* whether its own object is active or not: T::actsWithParent */
    };

    template <std::derived_from<Object> T> static ClassType& Of() {
        static ClassType type(KeyOf<T>(), DottedName(typeid(T)), Maker<T>(), NoticesOf<T>());
        return type;
    }

    const std::string& Name() const { return name_; } /* the full dotted one */
    std::string_view Short() const { return ShortName(name_); }
    TypeKey Key() const { return key_; }
    bool CanMake() const { return make_ != nullptr; }
    Object* Make() const { return make_(); }
    bool Takes(Notice notice) const { return notices_ & notice; }

    /*  One that nobody uses, to ask about its members and bases. None for a class that cannot be made.  */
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

    TypeKey key_;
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
    /*  By the full dotted name, or by its last part where only one class has that.  */
    static const ClassType* Find(std::string_view name);
    /*  In the order of registering.  */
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
