/*
 * Keeps one entry for each kind ever selected, left in the map as null after a deselection. Select
 * and the Deselect methods only check whether something would change; Change stores it and tells
 * the others.
 */
#include "game/ui/input/Selector.h"

namespace Quillfen::Liftora {

bool Selector::IsSelected(const ISelectable& selectable) const {
    const Handle<ISelectable>* const selected = selected_.Find(selectable.SelectionType());
    return selected && *selected == &selectable;
}

void Selector::Select(ISelectable& selectable) {
    if (!isForbidden_ && !IsSelected(selectable)) Change(selectable.SelectionType(), &selectable);
}

void Selector::Deselect(const ISelectable& selectable) {
    if (IsSelected(selectable)) Change(selectable.SelectionType(), nullptr);
}

void Selector::Deselect(TypeKey kind) {
    const Handle<ISelectable>* const selected = selected_.Find(kind);
    if (selected && *selected) Change(kind, nullptr);
}

void Selector::DeselectAll() {
    for (const auto& [kind, selected] : selected_) Deselect(kind);
}

void Selector::ForbidSelection() {
    DeselectAll();
    isForbidden_ = true;
}

void Selector::Change(TypeKey kind, Handle<ISelectable> to) {
    // The map is updated before anyone is told, so a listener that asks sees the new state. A
    // deselection sends (thing, false), then (null, true).
    const Handle<ISelectable> from = std::exchange(selected_.GetOrAdd(kind), to);
    for (const auto& [selectable, isSelected] : {std::pair(from, false), std::pair(to, true)}) {
        selectionChanged->Dispatch(selectable, isSelected);
        if (selectable) selectable->OnChangeSelection(isSelected);
    }
}

}
