/*  What a component can hear of fingers that press its object or something below it. Each kind of notice goes to the
    nearest object, from what was hit upwards, that has a handler of this kind; there all of them hear it.

        class Treadmill : public Component, public IPointerClick {
            void OnPointerClick(PointerData& data) override { … }  */
#pragma once

#include "engine/pointer/PointerData.h"

namespace engine {

enum class PointerNotice : uint8_t { Down, DragMayBegin, Exit, DragBegin, Drag, Up, Click, Drop, DragEnd, Cancel };

class PointerHandler {
public:
    virtual ~PointerHandler() = default;
    /*  One that does not hear a kind of notice now is passed over.  */
    virtual bool Hears(PointerNotice) const { return true; }
};

class IPointerDown : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::Down;
    virtual void OnPointerDown(PointerData& data) = 0;
    void Take(PointerData& data) { OnPointerDown(data); }
};

class IPointerUp : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::Up;
    virtual void OnPointerUp(PointerData& data) = 0;
    void Take(PointerData& data) { OnPointerUp(data); }
};

/*  The finger was pressed and released over the same object, and nobody else took a drag meanwhile.  */
class IPointerClick : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::Click;
    virtual void OnPointerClick(PointerData& data) = 0;
    void Take(PointerData& data) { OnPointerClick(data); }
};

/*  The finger has left what it pressed, or the press was forgotten.  */
class IPointerExit : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::Exit;
    virtual void OnPointerExit(PointerData& data) = 0;
    void Take(PointerData& data) { OnPointerExit(data); }
};

/*  Whoever has an IDrag takes all notices of drags.  */
class IDrag : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::Drag;
    virtual void OnDrag(PointerData& data) = 0;
    void Take(PointerData& data) { OnDrag(data); }
};

/*  Right after the press: time to say whether the drag waits for the threshold.  */
class IDragMayBegin : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::DragMayBegin;
    virtual void OnDragMayBegin(PointerData& data) = 0;
    void Take(PointerData& data) { OnDragMayBegin(data); }
};

class IDragBegin : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::DragBegin;
    virtual void OnDragBegin(PointerData& data) = 0;
    void Take(PointerData& data) { OnDragBegin(data); }
};

class IDragEnd : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::DragEnd;
    virtual void OnDragEnd(PointerData& data) = 0;
    void Take(PointerData& data) { OnDragEnd(data); }
};

/*  Something that is dragged was let go over it.  */
class IDrop : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::Drop;
    virtual void OnDrop(PointerData& data) = 0;
    void Take(PointerData& data) { OnDrop(data); }
};

/*  "Cancel" was pressed while its object is the selected one.  */
class ICancel : public virtual PointerHandler {
public:
    static constexpr PointerNotice notice = PointerNotice::Cancel;
    virtual void OnCancel() = 0;
};

}
