/*  Takes pointer notices for code that has no component of its own on the object. It hears only what somebody listens
    to; the rest goes to whoever is above it.

        mailbox.GetOrAdd<PointerTrigger>().click.Add(this, &Mailbox::OnClick);      // void (PointerData& data)  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/pointer/PointerHandlers.h"

namespace engine {

class PointerTrigger : public Component,
                       public IPointerDown,
                       public IPointerUp,
                       public IPointerClick,
                       public IPointerExit,
                       public IDrag {
public:
    static constexpr bool onlyOne = true;

    Event<PointerData&> down, up, click, exit, drag;
    void Clear();

    bool Hears(PointerNotice notice) const override;

private:
    void OnPointerDown(PointerData& data) override { down(data); }
    void OnPointerUp(PointerData& data) override { up(data); }
    void OnPointerClick(PointerData& data) override { click(data); }
    void OnPointerExit(PointerData& data) override { exit(data); }
    void OnDrag(PointerData& data) override { drag(data); }
};

}
