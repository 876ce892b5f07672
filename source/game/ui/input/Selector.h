/*  What the player has selected, one thing of each kind at most. Every change is told to the things and by a signal:
    first what was selected, then what is now; none stands for nothing.

        selector->Select(careerist);
        if (auto* careerist = selector->GetSelected<Careerist>()) …
        selector->Deselect<PersonaSelectionType>();  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/container/Signal.h"
#include "engine/values/Collections.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ISelectable {
public:
    virtual ~ISelectable() = default;
    /*  KeyOf an empty class that stands for the kind.  */
    virtual TypeKey SelectionType() const = 0;
    virtual void OnChangeSelection(bool isSelectedNow) = 0;
};

namespace Signals {
/*  Whether it is selected now.  */
class SelectableSelectionChanged : public Signal<Handle<ISelectable>, bool> {};
}

class Selector : public Object {
public:
    void Select(ISelectable& selectable);
    bool IsSelected(const ISelectable& selectable) const;
    void Deselect(const ISelectable& selectable);
    template <class Kind> void Deselect() { Deselect(KeyOf<Kind>()); }
    void DeselectAll();

    template <class Kind> Handle<ISelectable> GetSelectedObjectOf() const {
        return selected_.Get(KeyOf<Kind>(), nullptr);
    }
    template <class Kind> bool IsSelected() const { return GetSelectedObjectOf<Kind>() != nullptr; }
    bool HasAnythingSelected() const { return GetSelected<ISelectable>() != nullptr; }
    /*  The first one of this class; none when there is no such thing. For the call.  */
    template <class T> T* GetSelected() const {
        for (const auto& [kind, selected] : selected_)
            if (T* const found = dynamic_cast<T*>(selected.Get())) return found;
        return nullptr;
    }

    void ForbidSelection();
    void AllowSelection() { isForbidden_ = false; }

private:
    void Deselect(TypeKey kind);
    void Change(TypeKey kind, Handle<ISelectable> to);

    Inject<Signals::SelectableSelectionChanged> selectionChanged{this};
    Map<TypeKey, Handle<ISelectable>> selected_;
    bool isForbidden_ = false;
};

}
