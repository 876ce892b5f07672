/*  The bubble over the shop's button: it shows a machine that the selected guest wants and the gym
    lacks, and leads to it in the shop.  */
#pragma once

#include "engine/interface/widgets/Icon.h"
#include "game/ui/hud/SmartHintButton.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class EstateType;
class IEquipmentManager;
class Person;
namespace Signals {
class SelectPersonSignal;
}

class ShopSmartHintButton : public SmartHintButton {
public:
    Setting<Handle<Icon>> icon{this, "icon"};

private:
    void Subscribe() override;
    void Init() override;
    void OnClick() override;
    void OnPersonSelected(const Handle<Person>& person, bool isSelected, bool);
    /*  The first kind that a guest's wishes need and of which the gym has no piece.  */
    Handle<const EstateType> FindMissingEquipment(const Person& person) const;

    Inject<IEquipmentManager> equipmentManager{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<Signals::WindowOpened> windowOpened{this};
    Inject<Signals::SelectPersonSignal> selectPersonSignal{this};
    Handle<const EstateType> estate_;
};

}
