/*
 * Keeps a cell for each entry that has a template, and reuses cells when the entries change. A
 * whole new list goes through Show into next_, from where CatchUp hands it to Replace; a change
 * within a shown list goes through Follow to Splice. Both ways build cells with Make, then number
 * them and put the children in order. While isBusy_ is set no second change begins: a list that
 * arrives then overwrites next_, so of several the last one is shown.
 */
#include "engine/interface/widgets/CellList.h"

#include "engine/Log.h"
#include "engine/interface/binding/Cell.h"
#include "engine/interface/binding/Property.h"
#include "engine/objects/World.h"

namespace engine {

/*  Changes wait for as long as it lives.  */
struct CellList::Busy {
    explicit Busy(CellList& changing)
        : list(changing) {
        list.isBusy_ = true;
    }
    Busy(const Busy&) = delete;
    ~Busy() { list.isBusy_ = false; }
    CellList& list;
};

void CellList::OnWake() {
    if (items_().isWritten) Show(items_());
}

void CellList::Show(Entries entries) {
    next_ = std::move(entries);
    CatchUp();
}

/*  New cells wake and may change the list again: that waits until the present change is done.  */
void CellList::CatchUp() {
    if (isBusy_) return;
    // next_ is emptied before Replace runs, so a Show from a waking cell can fill it anew, and the
    // loop then goes round once more.
    const Busy busy(*this);
    while (next_) Replace(*std::exchange(next_, std::nullopt));
}

void CellList::Replace(const Entries& entries) {
    std::vector<Shown> before = std::exchange(cells_, {});
    for (const Value& entry : entries.values) {
        const Object* const object = entry.GetObject();
        // View models match by identity, plain values by equality. A cell that is reused is taken
        // out of "before" at once, so equal values do not share one: from 5, 5 to 5, 5, 5 two
        // cells stay and a third is made.
        const auto isSame = [&](const Shown& each) {
            return each.cell && each.object == object && (object || each.cell->entry == entry);
        };
        const auto known = std::ranges::find_if(before, isSame);
        cells_.push_back(known == before.end() ? Shown{object, nullptr} : std::exchange(*known, {}));
    }
    for (const Shown& gone : before)
        if (gone.cell) gone.cell->GetObject().Destroy();
    for (size_t at = 0; at < cells_.size(); ++at)
        if (!cells_[at].cell) cells_[at].cell = Make(entries.values[at], at, entries.isWritten);
    SetPlaces(0);
    PutInOrder();
}

void CellList::Follow(const ListMember& entries, const ListChange& change) {
    const size_t end = change.at + change.removed;
    // The cells must still match the list as it was before this change: with 5 cells, 1 removed at
    // place 4 and 2 added, the list must now have 6 entries. If not, everything is compared
    // afresh. Testing "end" first also keeps the unsigned subtraction from going below zero.
    const bool isInStep = end <= cells_.size() && cells_.size() - change.removed + change.added == entries.Size();
    if (isBusy_ || !isInStep) return Show(Entries::From(entries.Get()));
    std::vector<Value> added; // the list may be another one when they have been made
    for (size_t at = change.at; at < change.at + change.added; ++at) added.push_back(entries.Entry(at));
    {
        // Must end before CatchUp, which returns at once while isBusy_ is set.
        const Busy busy(*this);
        Splice(change, added);
    }
    CatchUp();
}

void CellList::Splice(const ListChange& change, const std::vector<Value>& added) {
    const auto first = cells_.begin() + static_cast<std::ptrdiff_t>(change.at);
    const auto last = first + static_cast<std::ptrdiff_t>(change.removed);
    std::for_each(first, last, [](const Shown& gone) {
        if (gone.cell) gone.cell->GetObject().Destroy();
    });
    // Empty slots go in first, so the later cells already stand at their new places in cells_
    // while the added ones are made.
    cells_.insert(cells_.erase(first, last), change.added, Shown());
    for (size_t at = 0; at < added.size(); ++at) {
        const size_t place = change.at + at;
        cells_[place] = {added[at].GetObject(), Make(added[at], place, false)};
    }
    SetPlaces(change.at);
    PutInOrder();
}

Cell* CellList::Make(const Value& entry, size_t place, bool isWritten) {
    const Object* const object = entry.GetObject();
    // A template for all goes before those by class. A plain value has no class, so without forAll
    // it gets no cell; its slot stays in cells_ with none, which keeps places equal to those of
    // the entries.
    const SceneObject* const source = list().forAll ? list().forAll.Get()
                                      : object      ? list().For(ClassName(*object))
                                                    : nullptr;
    if (!source) {
        Log::Warning("[Interface] {0} has no cell for {1}", GetObject().Path(), entry.Text());
        return nullptr;
    }
    Cell* made = nullptr;
    World::Copy(*source, &GetObject(), [&](SceneObject& copy) {
        made = &copy.Add<Cell>();
        made->entry = entry;
        made->place = place;
        made->isWritten = isWritten;
    });
    return made;
}

void CellList::SetPlaces(size_t from) {
    for (size_t at = from; at < cells_.size(); ++at)
        if (cells_[at].cell) cells_[at].cell->place = at;
}

/*  Orders the cells like their entries. One that has been given another parent, to be dragged say, is left there.  */
void CellList::PutInOrder() {
    const ChildList children = GetObject().Children();
    size_t place = 0;
    for (const Shown& shown : cells_) {
        // Children without a cell keep their places and are stepped over. With the children
        // Header, B, A and the entries A, B, the first cell's place is 1: A moves there, and B
        // follows at 2.
        if (!shown.cell || shown.cell->GetObject().Parent() != &GetObject()) continue;
        while (!children[place]->Get<Cell>()) ++place;
        SceneObject& object = shown.cell->GetObject();
        if (children[place] != &object) object.SetSiblingPlace(place);
        ++place;
    }
}

}
