/*
 * Walks a template before it is shown and follows each bound path by types and samples instead of
 * live values. A visit goes through one tree of objects; at a list bound to "items" it starts a
 * nested visit for the cell, which knows the kind of its entry and the visit around it. A path
 * that leaves the cell goes on in the outer visit, from the list. Three outcomes are kept apart:
 * something known, something there of which nothing is known, and nothing, which alone is
 * reported.
 */
#include "engine/interface/binding/BindingCheck.h"

#include "engine/interface/binding/Bindings.h"
#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/CellList.h"
#include "engine/objects/ClassRegistry.h"
#include "engine/objects/Operation.h"

#include <map>

namespace engine {

namespace {
using Kind = BoundKind::Kind;

/*  What is known of a value before it is there: the object, its kind, or nothing.  */
struct Known {
    // With both pointers null the value may be anything, and all names behind it are accepted.
    const Object* object = nullptr;
    const BoundKind* kind = nullptr;
};
/*  What a name leads to; none if there cannot be anything.  */
using Match = std::optional<Known>;

// An operation or event counts as found, but nothing is known of what lies behind it.
Match MemberOf(const Object& object, std::string_view name) {
    if (const PropertyMember* const property = PropertyMember::Find(object, name))
        return Known{nullptr, &property->GetKindOfValue()};
    const bool isThere = Operation::Find(object, name) || EventMember::Find(object, name);
    return isThere ? Match(Known()) : std::nullopt;
}

/*  Samples of all classes whose objects can stand there.  */
const std::vector<const Object*>& FittingSamples(const BoundKind& kind) {
    // Kept by the address of the kind, and thrown away as soon as the version of the classes
    // differs from that of the last call.
    static std::map<const BoundKind*, std::vector<const Object*>> known;
    static size_t version = 0;
    if (std::exchange(version, VersionOfClasses()) != VersionOfClasses()) known.clear();
    const auto [found, isNew] = known.try_emplace(&kind);
    if (!isNew) return found->second;
    // The class's own sample goes first. It may come again from the list of all classes, which
    // costs just a second look.
    if (kind.sample) found->second.push_back(kind.sample());
    for (const ClassType* type : Classes::All())
        if (const Object* const sample = type->Sample(); sample && kind.fits(*sample)) found->second.push_back(sample);
    return found->second;
}

/*  Any class will do.  */
Match MemberOfKind(const BoundKind& kind, std::string_view name) {
    // The static type may be a base class, so a member of a derived class counts too. If no sample
    // fits, nothing can be ruled out and the name passes.
    const std::vector<const Object*>& samples = FittingSamples(kind);
    for (const Object* const sample : samples)
        if (const Match found = MemberOf(*sample, name)) return found;
    return samples.empty() ? Match(Known()) : std::nullopt;
}

// For "Items.3.Name", "Items" gives a list, "3" its item kind, and "Name" is looked for in that.
// The name of an entry is not itself checked, as entries are not there yet. Flags, numbers, texts
// and other kinds without an item end the path: a further name leads nowhere.
Match PartOfKnown(const Known& known, std::string_view name) {
    if (known.object) return MemberOf(*known.object, name);
    if (!known.kind || known.kind->kind == Kind::Other) return Known();
    const BoundKind& kind = *known.kind;
    if (kind.kind == Kind::Object) return MemberOfKind(kind, name);
    if (kind.kind == Kind::Record) return kind.record().Find(name) ? Match(Known()) : std::nullopt;
    return kind.item ? Match(Known{nullptr, kind.item}) : std::nullopt;
}

/*  Goes through one template, and through the cells of its lists with what is known of their entries.  */
class TemplateVisit {
public:
    TemplateVisit(const SceneObject& root, const BindingCheck::Say& say)
        : root_(root)
        , say_(say) {}

    void Run() { Visit(root_); }

private:
    // The outer visit is held by reference. It is still in its own Visit while this one runs, so
    // the chain of visits stays alive.
    TemplateVisit(const SceneObject& cell, const Known& entry, const SceneObject& list, const TemplateVisit& around)
        : root_(cell)
        , say_(around.say_)
        , entry_(entry)
        , list_(&list)
        , around_(&around) {}

    void Visit(const SceneObject& object) {
        // The model is passed along to be skipped in the search, or its path would begin at
        // itself.
        if (const auto model = object.Get<BoundModel>()) Check(model->model(), {object, nullptr, model});
        if (const auto active = object.Get<BoundActive>(); active && active->bind()) Check(*active->bind(), object);
        const auto bindings = object.Get<Bindings>();
        if (bindings && bindings->bind())
            for (const Binding& binding : *bindings->bind()) {
                const Match found = Check(binding, object);
                // What the last path of "items" leads to tells what the cells will get.
                if (binding.member == "items" && found) VisitCells(object, *found);
            }
        for (const SceneObject* child : object.Children()) Visit(*child);
    }

    void VisitCells(const SceneObject& object, const Known& items) {
        const auto list = object.Get<CellList>();
        // Without a kind there is nothing to tell the cells, so they are not visited.
        if (!list || !items.kind) return;
        const bool isList = items.kind->kind == Kind::List;
        if (const SceneObject* const cell = list->list().forAll.Get(); cell && !IsInside(*cell))
            TemplateVisit(*cell, {nullptr, isList ? items.kind->item : items.kind}, object, *this).Run();
        // Here the class of the entry is given, so its sample stands for it. If the class has no
        // sample, the entry stays unknown and its paths pass.
        for (const auto& [name, cell] : list->list().byClass)
            if (const ClassType* const type = Classes::Find(name); type && cell && !IsInside(*cell))
                TemplateVisit(*cell, {type->Sample(), nullptr}, object, *this).Run();
    }
    /*  Cells may hold lists of their own kind.  */
    bool IsInside(const SceneObject& cell) const { return &cell == &root_ || (around_ && around_->IsInside(cell)); }

    Match Check(const Binding& binding, const SceneObject& object) {
        PathStart::From from{object};
        // The component that gets the value is left out of the search, so that a setting does not
        // find a member of its own component. The place must be one in Components().
        if (binding.component != Binding::ofObject)
            from.except = object.Components()[static_cast<size_t>(binding.component)];
        if (binding.IsCall()) return Check(binding.call, from);
        Match found;
        // Each path is checked and reported by itself; the result is that of the last, and none if
        // there are no paths.
        for (const BindingPath& path : binding.from) found = Check(path, from);
        return found;
    }

    Match Check(const BindingPath& path, const PathStart::From& from) {
        const Match found = Follow(path, path.out, from);
        if (!found) say_(from.object, WriteJson(path).Text() + " leads nowhere");
        return found;
    }

    Match Follow(const BindingPath& path, size_t out, PathStart::From from) const {
        // Set anew in each visit, since a path handed outwards meets another root there. The root
        // of a cell counts as a place where a view model begins; that of the whole template does
        // not.
        from.cell = list_ ? &root_ : nullptr;
        const PathStart start = PathStart::Find(path, out, from);
        Match found = Known();
        // A model is itself a path, which is followed first from where the model stands; the names
        // of this path then go on from its result.
        if (start.model)
            found = Follow(start.model->model(), start.model->model().out, {*start.at, nullptr, start.model});
        else if (start.isCell)
            found = entry_;
        else if (start.component)
            found = Known{start.component, nullptr};
        else if (around_ && !start.isUnsure)
            return around_->Follow(path, start.out, {*list_});
        // If no start was found, found is still the unknown value and the names pass: the view
        // model may be around the template, or in a component of an unknown class.
        for (const std::string& name : path.names)
            if (found) found = PartOfKnown(*found, name);
        return found;
    }

    const SceneObject& root_;
    const BindingCheck::Say& say_;
    const Known entry_{};
    const SceneObject* const list_ = nullptr;
    const TemplateVisit* const around_ = nullptr;
};
}

void BindingCheck::Run(const SceneObject& root, const Say& say) { TemplateVisit(root, say).Run(); }

}
