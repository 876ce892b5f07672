/*
 * Keeps the services of each context and finds, makes, fills and ends them. A request goes through
 * Look, which picks the binding, and Ask, which returns the known object or has one made; Fill
 * then gives that object its own services, which leads back into Ask. Contexts share one list of
 * the living in order of creation, and the newest are searched first. OnEnd undoes it all, newest
 * object first.
 */
#include "engine/container/Context.h"

#include "engine/Log.h"
#include "engine/container/Command.h"
#include "engine/container/ContextView.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {
struct ImplicitClass {
    std::string space;
    TypeKey type;
    void (*bind)(Context&);
};
std::vector<ImplicitClass>& ImplicitClasses() {
    static std::vector<ImplicitClass> classes;
    return classes;
}
}

std::vector<Context*>& Context::Living() {
    static std::vector<Context*> contexts;
    return contexts;
}

// ------------------------------------------------------------------------------------------------------------- binding

BindingBase::BindingBase(Context& context, BindingName name)
    : service_(std::make_shared<Service>(&context))
    , name_(name) {}

void BindingBase::Put(std::initializer_list<Place> places) {
    // Each place refers to the same service, so an object bound under several types is made once.
    // A later binding with the same type and name replaces the earlier one.
    for (const Place& place : places)
        service_->context->places_.insert_or_assign({place.type, name_}, ServicePlace{service_, place.cast});
    ++Context::changes_;
}

void BindingBase::Own(Owned<Object> object) { service_->context->objects_.push_back(std::move(object)); }

void Context::Remove(const ServiceKey& key) {
    places_.erase(key);
    ++changes_;
}

void RegisterImplicit(std::string_view space, TypeKey type, void (*bind)(Context&)) {
    std::vector<ImplicitClass>& classes = ImplicitClasses();
    const bool isKnown =
        std::any_of(classes.begin(), classes.end(), [type](const ImplicitClass& each) { return each.type == type; });
    // The first registration of a type stays; later ones are ignored.
    if (!isKnown) classes.push_back({std::string(space), type, bind});
}

void Context::BindImplicit(std::initializer_list<std::string_view> namespaces) {
    for (const ImplicitClass& each : ImplicitClasses()) {
        const bool isNamed = std::any_of(namespaces.begin(), namespaces.end(),
                                         [&each](std::string_view space) { return each.space.starts_with(space); });
        // A namespace is matched as a plain prefix: "game.ui" takes in "game.ui.menu" and
        // "game.uikit" too. A type already bound without a name in this context keeps that
        // binding.
        if (isNamed && !places_.contains({each.type, {}})) each.bind(*this);
    }
}

// -------------------------------------------------------------------------------------------------------------- asking

const ServicePlace* Context::Look(const Context* from, const ServiceKey& key) {
    // The asking context answers first, with shared and unshared bindings alike. After it come the
    // others from newest to oldest, and from them only shared services count.
    if (from) {
        const auto own = from->places_.find(key);
        if (own != from->places_.end()) return &own->second;
    }
    const std::vector<Context*>& contexts = Living();
    for (size_t at = contexts.size(); at-- > 0;) {
        const Context& other = *contexts[at];
        if (&other == from) continue;
        const auto found = other.places_.find(key);
        if (found != other.places_.end() && found->second.service->isShared) return &found->second;
    }
    return nullptr;
}

Context::FoundService Context::Ask(Context* from, const ServiceKey& key, Owned<Object>* own) {
    const ServicePlace* const place = Look(from, key);
    if (!place) return {};
    const auto cast = place->cast;
    if (!cast) throw ServiceError(Format("{0} is bound to no class", key.Text()));
    Object* const known = place->service->object.Get();
    // An object whose filling is still under way passes here too, since Fill sets the flag first.
    // That is how two services that need each other get done.
    if (known && known->wasInjected_) return {known, cast(known), true};

    const std::shared_ptr<Service> service = place->service; // whoever is made now may bind, too
    if (!service->isPerRequest) {
        Object* const object = Instance(*service);
        return {object, object ? cast(object) : nullptr, true};
    }
    if (!own) throw ServiceError(Format("{0} is made for every request: ask for it with New", key.Text()));
    *own = MakeFor(from, *service, key);
    return {own->get(), cast(own->get()), true};
}

Object* Context::Instance(Service& service) {
    // There has been an object. If it is gone, null goes back and no second one is made; if it was
    // bound ready-made and not yet filled, its first request fills it.
    if (service.object.Record()) {
        Object* const object = service.object.Get();
        if (object && !object->wasInjected_) Fill(*object, service.context);
        return object;
    }
    const Handle<Context> context = service.context; // filling may end it
    Owned<Object> made(service.make());
    Object* const object = made.get();
    service.object = LifeRef(object); // known from now on, because others may need it in a circle
    try {
        Fill(*object, service.context);
    } catch (...) {
        // Forgets the failed object, so that the next request makes a new one instead of finding a
        // dead one.
        service.object = {};
        throw;
    }
    // Added after filling, so services of this context that were made for it stand earlier in the
    // list and end later than it does.
    if (context) context->objects_.push_back(std::move(made));
    return object;
}

Owned<Object> Context::MakeFor(Context* from, const Service& service, const ServiceKey& key) {
    static int depth = 0;
    constexpr int deepest = 50;
    struct Deeper {
        Deeper() { ++depth; }
        ~Deeper() { --depth; }
    } const deeper;
    // Counts objects being made inside one another: fifty levels pass, the fifty-first throws.
    // Deeper takes its level back on the way out, also when an error is thrown.
    if (depth > deepest) throw ServiceError(Format("{0} needs another one of itself, without end", key.Text()));
    Owned<Object> made(service.make());
    // Filled from the context that asks, while Instance fills from the one that holds the binding.
    Fill(*made, from);
    return made;
}

void* Context::Demand(const ServiceKey& key, Owned<Object>* own) {
    const FoundService found = Ask(this, key, own);
    if (found.target) return found.target;
    throw ServiceError(Format(found.isBound ? "{0} is bound, but its object is gone" : "{0} is not bound", key.Text()));
}

void Context::ThrowNotNew(const ServiceKey& key) {
    throw ServiceError(Format("{0} is not made for every request: ask for it with Get", key.Text()));
}

std::vector<std::string> Context::FindMissing() const {
    std::vector<std::string> missing;
    const auto check = [&](const Object& object) {
        object.EachMember<InjectMember>([&](const InjectMember& member) {
            if (member.need_ == InjectMember::Need::Always && !Look(this, member.key_))
                missing.push_back(Format("{0} needs {1}", ClassName(object), member.key_.Text()));
        });
    };
    for (const auto& [key, place] : places_) {
        const Service& service = *place.service;
        if (const Object* const object = service.object.Get())
            check(*object);
        else if (service.make)
            check(*Owned<Object>(service.make()));
    }
    for (const MappedSignal& mapped : mapped_)
        for (Command* (*const make)() : mapped.commands->commands) check(*Owned<Command>(make()));
    // Sorted because unique only drops neighbours that are equal, and several steps may lack the
    // same thing.
    std::sort(missing.begin(), missing.end());
    missing.erase(std::unique(missing.begin(), missing.end()), missing.end());
    return missing;
}

void Context::Fill(Object& object, Context* from) {
    // Set before the members are filled, so that a circle finds the object instead of filling it
    // again; taken back on an error, so that a later request can try anew.
    object.wasInjected_ = true;
    try {
        object.EachMember<InjectMember>([from](InjectMember& member) { member.Fill(from); });
        object.BeforeOnInjected();
        object.OnInjected();
    } catch (...) {
        object.wasInjected_ = false;
        throw;
    }
}

// ---------------------------------------------------------------------------------------------------------------- life

Context::Context() {
    Living().push_back(this);
    Bind<Context>().To(*this);
}

Context::~Context() { End(); }

void Context::Start() {
    // The order matters: the view's services must be bound before it is injected, and Launch comes
    // when both are done.
    MapBindings();
    hasStarted_ = true;
    if (view_) Inject(*view_);
    Launch();
}

Context* Context::Newest() { return Living().empty() ? nullptr : Living().back(); }

Context* Context::For(const Component& component) {
    // The nearest context upwards in the tree wins. Failing that, it is the newest one whose view
    // lies in the same scene, and then the newest of all, which is null when none lives.
    for (const SceneObject* object = &component.GetObject(); object; object = object->Parent())
        for (const Component* each : object->Components())
            if (Context* const context = each->GetContext()) return context;
    const std::vector<Context*>& contexts = Living();
    const auto found = std::find_if(contexts.rbegin(), contexts.rend(), [&component](const Context* context) {
        return context->view_ && context->view_->GetObject().GetScene() == component.GetObject().GetScene();
    });
    return found == contexts.rend() ? Newest() : *found;
}

void Context::OnEnd() {
    // Leaves the list first: other contexts no longer find its services, and if it was the last
    // one, the commands of all contexts end, even those that still hold a sequence.
    std::erase(Living(), this);
    Command::EndAllOf(Living().empty() ? nullptr : this);
    std::vector<Owned<Object>> ended;
    while (!objects_.empty()) { // a service may still ask for another one as it ends
        Owned<Object> newest = std::move(objects_.back());
        objects_.pop_back();
        newest->End();
        // Ended objects are kept until the function returns, so those that end later can still
        // reach them. The places are cleared only after the loop for the same reason.
        ended.push_back(std::move(newest));
    }
    places_.clear();
    mapped_.clear();
    ++changes_;
}

}
