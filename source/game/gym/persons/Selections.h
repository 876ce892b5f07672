/*  All that the player has selected in his gym: somebody or a tree, and a machine beside him. Here stands what ends a
    selection that the player doesn't end himself: he selects another one, turns to the map, leaves the room or moves a
    piece. Whoever lets him select something new hands it to the Selector, and needs no rules of his own.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Equipment;
class IEquipmentManager;
class ILogicPersonManager;
class Selector;
enum class RoomType;
namespace Signals {
class SelectableSelectionChanged;
class SwitchGlobalViewSignal;
}

/*  The kinds of what the Selector holds: personas, such as talents, and the trees of the juice bar.  */
class PersonaSelectionType {};
class FruitTreeSelectionType {};

class Selections : public Object {
public:
    bool HasAny() const;
    void EndAll();
    /*  Does what the back key does: a machine is chosen after its user, so it is given up before him. False if there is
        none.  */
    [[nodiscard]] bool EndLast();

private:
    void OnInjected() override;
    void OnRoomDeactivated(RoomType room);

    Inject<ILogicPersonManager> personManager{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<Selector> selector{this};
    Inject<Signals::SelectableSelectionChanged> selectableSelectionChanged{this};
    Inject<Signals::SwitchGlobalViewSignal> switchGlobalView{this};
};

}
