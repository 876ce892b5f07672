/*  Shows entries, each in a cell: a copy of a template that becomes a child. Entries come from a list of a view model;
    the cells of those that stay are the same objects before and after, wherever they move. Files call it List.

    In a cell its entry is the nearest view model. See Cell for how to find them all.  */
#pragma once

#include "engine/interface/widgets/Entries.h"
#include "engine/interface/widgets/Widget.h"
#include "engine/templates/CellTemplates.h"

namespace engine {

class Cell;
class ListMember;
struct ListChange;

class CellList final : public Widget {
public:
    Setting<CellTemplates> list{this, "list"};

    size_t Size() const { return cells_.size(); }
    /*  None for an entry of a class that has no template.  */
    Cell* CellOf(size_t place) const { return cells_.at(place).cell.Get(); }

    void Show(Entries entries);
    /*  What has changed in a list that is shown already.  */
    void Follow(const ListMember& entries, const ListChange& change);

protected:
    void OnWake() override;

private:
    /*  Keeps what the file says; what comes later is shown at once.  */
    class ItemsSetting final : public Setting<Entries> {
    public:
        explicit ItemsSetting(CellList& list)
            : Setting(&list, "items")
            , list_(list) {}
        void Take(const Value& value) override { list_.Show(Entries::From(value)); }

    private:
        CellList& list_;
    };
    struct Shown {
        const Object* object = nullptr; /* the entry, only to be compared */
        Handle<Cell> cell;
    };

    struct Busy;

    void Replace(const Entries& entries);
    void Splice(const ListChange& change, const std::vector<Value>& added);
    Cell* Make(const Value& entry, size_t place, bool isWritten);
    void SetPlaces(size_t from);
    void PutInOrder();
    void CatchUp();

    ItemsSetting items_{*this};
    std::vector<Shown> cells_;
    bool isBusy_ = false;
    std::optional<Entries> next_; /* came while cells were being made */
};

}
