/*  The panel of a broken piece in the player's own gym: he pays for the repair, or asks his friends for help.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "engine/objects/Operation.h"
#include "engine/time/Task.h"
#include "engine/values/Color.h"
#include "game/ui/hud/HudPanels.h"

namespace Quillfen::Liftora {

class Game;
class IEquipmentActor;
class IEquipmentInfo;
class IEquipmentManager;
namespace Signals {
class EquipmentDeselected;
class EquipmentSelected;
class EquipmentStateChanged;
class FixHelpRequested;
class FixHelpRequestShared;
}

/* Init and SendHelpRequest write the properties, and the computed values follow from the
   properties listed with them. The quoted names are the binding keys, so renaming a member is
   harmless while changing its text is not. */
class RepairPanelViewModel : public HudPanelViewModel {
public:
    void Init(const IEquipmentInfo& piece);

private:
    void OnWake() override;
    /*  Closes when a friend has mended the piece meanwhile, so that nobody pays for that.  */
    void OnEquipmentStateChanged(Handle<IEquipmentInfo> piece);
    std::string ResourcesString() const;
    /* Having exactly the cost is enough: 5 of 5 passes, 4 of 5 does not. */
    bool IsEnoughResources() const { return resourcesAvailable() >= resourcesCost(); }
    std::string Label() const;
    void BuyRepair();
    /* An operation calls a plain void method, so the task is detached and nobody waits for it
       here. SendHelpRequest therefore has to deal with its own outcome. */
    void AskForHelp() { SendHelpRequest().Detach(); }
    Task<> SendHelpRequest();
    void ShareRequest();

    Inject<IEquipmentManager> equipmentManager{this};
    Inject<Signals::FixHelpRequested> fixHelpRequested{this};
    Inject<Signals::FixHelpRequestShared> fixHelpRequestShared{this};
    Inject<Signals::EquipmentStateChanged> equipmentStateChanged{this};
    Setting<Color> enoughColor{this, "enoughColor"}, lackingColor{this, "lackingColor"};

    Property<int> resourcesAvailable{this, "ResourcesAvailable"}, resourcesCost{this, "ResourcesCost"};
    Property<int> ravUroraCost{this, "RavUroraCost"};
    Property<bool> canAskForHelp{this, "CanAskForHelp"}; /* not in a game without a server */
    Property<bool> helpAlreadyRequested{this, "HelpAlreadyRequested"};
    /* Also the lock that makes SendHelpRequest return at once while an earlier request is still
       open, whichever piece that one was for. */
    Property<bool> isNetworkRequestInProgress{this, "IsNetworkRequestInProgress"};
    /* The computed members take the properties as constructor arguments. C++ builds members in the
       order of declaration, so keep them below the properties they read. */
    Computed<std::string> resourcesString{this, "ResourcesString", &RepairPanelViewModel::ResourcesString,
                                          resourcesAvailable, resourcesCost};
    Computed<bool> isEnoughResources{this, "IsEnoughResources", &RepairPanelViewModel::IsEnoughResources,
                                     resourcesAvailable, resourcesCost};
    Computed<std::string> label{this, "Label", &RepairPanelViewModel::Label, helpAlreadyRequested};
    Operation buyRepair{this, "BuyRepair", &RepairPanelViewModel::BuyRepair};
    Operation askForHelp{this, "AskForHelp", &RepairPanelViewModel::AskForHelp};
    Operation shareRequest{this, "ShareRequest", &RepairPanelViewModel::ShareRequest};

    /* It is -1 until the first Init and is not reset when the panel hides, so by itself it does
       not tell that a piece is on show. */
    int equipmentId_ = -1;
};

class RepairPanel : public HudPanelOf<RepairPanelViewModel> {
    void OnWake() override;
    void OnEquipmentSelected(Handle<IEquipmentActor> actor);

    Inject<Signals::EquipmentSelected> equipmentSelected{this};
    Inject<Signals::EquipmentDeselected> equipmentDeselected{this};
    Inject<Game> game{this};
};

}
