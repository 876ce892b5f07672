/*
 * Open views copy a child list before its first change, then walk the copy, skipping children that
 * are gone or have another parent.
 */
#include "engine/objects/ChildList.h"

#include "engine/objects/SceneObject.h"

namespace engine {

void ChildList::BeforeChange(const Objects& children) {
    for (ChildList* view = newest_; view; view = view->older_)
        if (view->children_ == &children && view->count_ > 0 && view->before_.empty())
            view->before_.assign(children.begin(), children.end());
}

void ChildList::BeforeFree(const Objects& children) {
    static const Objects none;
    // Must come first: once the views point at the empty list, this would no longer match them.
    BeforeChange(children);
    for (ChildList* view = newest_; view; view = view->older_)
        if (view->children_ == &children) view->children_ = &none;
}

size_t ChildList::NextRemaining(size_t index) const {
    while (index < count_ && !(before_[index] && before_[index]->Parent() == parent_)) ++index;
    return index;
}

}
