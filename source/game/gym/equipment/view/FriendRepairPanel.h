/*  The panel of a friend's piece that asks for help. Every tap on its button or on the piece fills the bar a little;
    when that is full, the help goes to the game server.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "engine/objects/Operation.h"
#include "engine/time/Task.h"
#include "game/ui/hud/HudPanels.h"

namespace Quillfen::Liftora {

class Game;
class GymOwner;
class IEquipmentActor;
class IEquipmentInfo;
class IEquipmentManager;
namespace Signals {
class EquipmentDeselected;
class EquipmentSelected;
class EquipmentStateChanged;
class FixHelpProvided;
class RepairStepSignal;
}

class FriendRepairPanelViewModel : public HudPanelViewModel {
public:
    /*  Goes on where the player has left that piece during this visit. False if he has helped with it already.  */
    bool Begin(int equipId);

private:
    static constexpr int full = 100, almostFull = 95;

    void OnWake() override;
    std::string PercentsText() const { return Format("{0}%", percents()); }
    float Progress() const { return static_cast<float>(percents()) / full; }
    void RepairStep();
    void OnRepairStep(int id);
    /*  Closes when the piece runs again by other means, such as the mentor's lesson.  */
    void OnEquipmentStateChanged(Handle<IEquipmentInfo> piece);
    Task<> SendHelp(int id);

    Inject<IEquipmentManager> equipmentManager{this};
    Inject<GymOwner> gymOwner{this};
    Inject<Signals::EquipmentStateChanged> equipmentStateChanged{this};
    Inject<Signals::FixHelpProvided> fixHelpProvided{this};
    Inject<Signals::RepairStepSignal> repairStepSignal{this};

    Property<int> percents{this, "Percents"}, equipId{this, "EquipId", -1};
    Computed<std::string> percentsText{this, "PercentsText", &FriendRepairPanelViewModel::PercentsText, percents};
    Computed<float> progress{this, "Progress", &FriendRepairPanelViewModel::Progress, percents};
    Operation repairStep{this, "RepairStep", &FriendRepairPanelViewModel::RepairStep};

    struct Repair {
        int percents = 0;
        bool isSent = false; /* the help has been sent or is on its way */
    };
    Map<int, Repair> repairs_; /* by the id of the piece */
};

class FriendRepairPanel : public HudPanelOf<FriendRepairPanelViewModel> {
    void OnWake() override;
    void OnEquipmentSelected(Handle<IEquipmentActor> actor);

    Inject<Signals::EquipmentSelected> equipmentSelected{this};
    Inject<Signals::EquipmentDeselected> equipmentDeselected{this};
    Inject<Game> game{this};
};

}
