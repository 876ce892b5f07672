/*  The buttons around a piece that is being placed. The left one sells or gives up, the right one confirms or gives up;
    the back key gives up, too.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace engine {
class Button;
class Control;
}

namespace Quillfen::Liftora {

class EquipmentPlacementIcon : public Component, public IBackKeyTaker {
public:
    using Holder = OverheadIconInstanceHolder<EquipmentPlacementIcon>;
    Event<> onSellClick, onRotateClick, onConfirmClick, onCancelClick;
    std::string whyNotSold; /* is told when the greyed button is pressed */

    void UseLeftCancelButton() { Swap("Sell", "Cancel_left"); }
    void UseLeftSellButton() { Swap("Cancel_left", "Sell"); }
    void UseRightConfirmButton() { Swap("Cancel", "Confirm"); }
    void UseRightCancelButton() { Swap("Confirm", "Cancel"); }
    /*  Whether the buttons can be pressed.  */
    void SetCancelActive(bool active);
    void SetConfirmActive(bool active);
    void SetSellActive(bool active);
    void SetRotateActive(bool active);
    /*  Draws the eye to them: nothing else goes on until one is pressed.  */
    void PointOut();
    /*  Whether it is seen.  */
    void SetRotateEnabled(bool enabled);

private:
    void OnWake() override;
    Rank BackKeyRank() const override { return Rank::Placement; }
    bool OnBackKey() override;
    void OnRefused(const Control& control);
    Button& ButtonOf(std::string_view name) const;
    void Swap(std::string_view hidden, std::string_view shown);
};

}
