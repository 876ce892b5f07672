/*  Components that pass the pointer events of their object on, to code elsewhere or to what a template has wired.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/objects/Component.h"
#include "engine/pointer/PointerHandlers.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Passes presses and clicks on. Nothing shipped uses it yet.  */
class PointerEventsRouter : public Component, public IPointerClick, public IPointerDown, public IPointerUp {
public:
    Event<PointerData&> onPointerClick, onPointerDown, onPointerUp;

private:
    void OnPointerClick(PointerData& data) override { onPointerClick(data); }
    void OnPointerDown(PointerData& data) override { onPointerDown(data); }
    void OnPointerUp(PointerData& data) override { onPointerUp(data); }
};

/*  Passes drags on. Nothing shipped uses it yet.  */
class DragEventRouter : public Component, public IDrag {
public:
    NamedEvent<Handle<PointerData>> dragHandler{this, "dragHandler"};

private:
    void OnDrag(PointerData& data) override { dragHandler(&data); }
};

}
