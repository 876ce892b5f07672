/*  A path in a template, followed from the view model at which it begins to the value at its end. It watches every
    property on the way and tells when the value at the end may be another one.

    It begins at the nearest view model of its object, looking from there to the root: the one that "bind" calls
    "model", the entry of a cell, or a component that has the member.  */
#pragma once

#include "engine/interface/binding/Binding.h"
#include "engine/interface/binding/Property.h"

namespace engine {

/*  What "bind" calls "model": where the paths of this object and of all below begin.  */
class BoundModel final : public Component {
public:
    static constexpr bool onlyOne = true;
    Setting<BindingPath> model{this, "model"};
};

/*  The view model at which a path begins: a model, a cell or a component; none of them when the search has
    come out at the top of the tree.  */
struct PathStart {
    const SceneObject* at = nullptr;
    const BoundModel* model = nullptr;
    bool isCell = false;
    const Component* component = nullptr;
    size_t out = 0;        /* at the top: so many view models further out it would begin */
    bool isUnsure = false; /* there were components whose members nobody knows */

    struct From {
        const SceneObject& object;
        const Component* except = nullptr;  /* has the setting that is bound */
        const BoundModel* inside = nullptr; /* looks for its own path */
        const SceneObject* cell = nullptr;  /* a template that cells are made from */
    };
    static PathStart Find(const BindingPath& path, size_t out, const From& from);
};

class BoundPath final : private PropertyWatcher {
public:
    class Owner {
    protected:
        ~Owner() = default;

    private:
        friend class BoundPath;
        /*  The change is given when the path ends at a list of which only some entries have changed.  */
        virtual void OnPathChanged(const ListChange* change) = 0;
    };

    BoundPath() = default;
    BoundPath(const BoundPath&) = delete;

    /*  False when no view model has its first member. The path must live on.  */
    bool Start(const BindingPath& path, const SceneObject& object, const Component* except, Owner* owner);
    void Stop();
    /*  None when there is none on the way.  */
    Value Read();
    /*  Whether the value has changed since the last call, for paths that have to be polled.  */
    bool LookAgain();

    /*  The value that has the path's last member. Empty if no view model has its first member.  */
    static std::optional<Value> OwnerOf(const BindingPath& path, const SceneObject& object);

    /*  The property at its end; none while the way there is broken, or when the end is a part of a document.  */
    PropertyMember* End() const;
    /*  Whether the value was written in a template, so that its texts are keys of the localisation.  */
    bool IsWritten() const { return isWritten_; }

private:
    struct Step {
        const std::string* name;
        PropertyWatch watch;
    };
    static constexpr size_t none = SIZE_MAX;

    bool FindRoot(const BindingPath& path, const PathStart::From& from);
    void OnChanged(size_t place, const ListChange* change) override;
    Value ReadAnew();
    Value Follow(Value from, size_t step);
    Value Leave(const PropertyMember& property, size_t& step);
    void ForgetFrom(size_t step);

    Owner* owner_ = nullptr;
    Value root_;
    std::unique_ptr<Step[]> steps_;
    size_t count_ = 0;
    size_t last_ = none; /* the last step with a property */
    Value seen_;
    bool isWritten_ = false;
};

}
