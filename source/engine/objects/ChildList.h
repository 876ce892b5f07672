/*  The children of a scene object, or the roots of a scene, as a view that stays valid while they change. A loop over
    it meets those that were there when it was taken and are still there; it copies nothing until the list changes.

        for (SceneObject* child : row.Children()) child->Destroy();

    Size and indices always refer to the present children.  */
#pragma once

#include "engine/objects/Object.h"

#include <iterator>
#include <vector>

namespace engine {

class SceneObject;

class ChildList {
public:
    using Objects = std::vector<SceneObject*>;

    class Iterator {
    public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = SceneObject*;
        using difference_type = std::ptrdiff_t;

        Iterator() = default;
        Iterator(const ChildList& list, size_t index)
            : list_(&list)
            , index_(list.SkipGone(index)) {}
        SceneObject* operator*() const { return list_->Walked(index_); }
        Iterator& operator++() {
            index_ = list_->SkipGone(index_ + 1);
            return *this;
        }
        Iterator operator++(int) { return std::exchange(*this, Iterator(*list_, index_ + 1)); }
        bool operator==(const Iterator& other) const { return index_ == other.index_; }

    private:
        const ChildList* list_ = nullptr;
        size_t index_ = 0;
    };
    using value_type = SceneObject*;
    using const_iterator = Iterator;

    /*  The roots of a scene have no parent.  */
    ChildList(const Objects& children, const SceneObject* parent)
        : children_(&children)
        , parent_(parent)
        , count_(children.size())
        , older_(std::exchange(newest_, this)) {}
    ChildList(const ChildList&) = delete;
    ~ChildList() {
        ChildList** link = &newest_;
        while (*link != this) link = &(*link)->older_;
        *link = older_;
    }

    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, count_}; }
    size_t size() const { return children_->size(); }
    bool empty() const { return children_->empty(); }
    SceneObject* operator[](size_t index) const { return children_->at(index); }
    SceneObject* front() const { return children_->at(0); }
    SceneObject* back() const { return children_->at(size() - 1); }
    operator Objects() const { return *children_; }

    /*  The owner of a list calls these, so that the open views of it can take their copy.  */
    static void BeforeChange(const Objects& children);
    static void BeforeFree(const Objects& children);

private:
    SceneObject* Walked(size_t index) const { return before_.empty() ? (*children_)[index] : before_[index].Get(); }
    size_t SkipGone(size_t index) const { return before_.empty() ? index : NextRemaining(index); }
    size_t NextRemaining(size_t index) const;

    static inline ChildList* newest_ = nullptr; /* all open views are chained from here */

    const Objects* children_;
    const SceneObject* parent_;
    size_t count_;
    std::vector<Handle<SceneObject>> before_; /* the children before the first change; empty until then */
    ChildList* older_;
};

}
