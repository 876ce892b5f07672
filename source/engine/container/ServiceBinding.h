/*  One row of the table that tells what stands behind every service: see Context::Bind.  */
#pragma once

#include "engine/container/Inject.h"

#include <initializer_list>
#include <memory>

namespace engine {

/*  What stands behind a binding.  */
struct Service {
    Context* context;
    Object* (*make)() = nullptr;
    LifeRef object; /* the singleton, once it is made or given */
    bool isPerRequest = false;
    bool isShared = false;
};

/*  A service under one of its keys, with the cast to that key's class.  */
struct ServicePlace {
    std::shared_ptr<Service> service;
    void* (*cast)(Object*);
};

/*  The part of ServiceBinding that does not depend on the keys.  */
class BindingBase {
protected:
    using Cast = void* (*)(Object*);
    struct Place {
        TypeKey type;
        Cast cast;
    };
    BindingBase(Context& context, BindingName name);
    void Put(std::initializer_list<Place> places);
    void Own(Owned<Object> object);

    template <class Key, class T> static Place PlaceOf() {
        return {KeyOf<Key>(), [](Object* object) -> void* { return static_cast<Key*>(static_cast<T*>(object)); }};
    }

    std::shared_ptr<Service> service_;

private:
    BindingName name_;
};

template <class Key, class... Keys> class ServiceBinding : public BindingBase {
public:
    ServiceBinding(Context& context, BindingName name)
        : BindingBase(context, name) {
        if constexpr (std::derived_from<Key, Object> && std::is_default_constructible_v<Key> &&
                      (std::derived_from<Key, Keys> && ...))
            To<Key>();
        else
            Put({{KeyOf<Key>(), nullptr}, {KeyOf<Keys>(), nullptr}...});
    }

    /*  One for the context, made when it is first asked for.  */
    template <std::derived_from<Object> T> ServiceBinding& To() {
        service_->make = [] { return static_cast<Object*>(new T); };
        Put({PlaceOf<Key, T>(), PlaceOf<Keys, T>()...});
        return *this;
    }
    /*  An existing object. Given by reference it stays with its owner; given as Owned it goes to the context.  */
    template <std::derived_from<Object> T> ServiceBinding& To(T& object) {
        service_->object = LifeRef(&object);
        Put({PlaceOf<Key, T>(), PlaceOf<Keys, T>()...});
        return *this;
    }
    template <std::derived_from<Object> T> ServiceBinding& To(Owned<T> object) {
        To(*object);
        Own(Owned<Object>(object.release()));
        return *this;
    }
    /*  A new one for every request and every injected member, which owns it.  */
    ServiceBinding& PerRequest() {
        service_->isPerRequest = true;
        return *this;
    }
    /*  Lets all contexts find the service.  */
    ServiceBinding& Shared() {
        service_->isShared = true;
        return *this;
    }
};

}
