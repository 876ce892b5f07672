/*  The upgrade window: what a machine pays now and after its next upgrade, and what that costs or from which level on
    it can be had. Its button closes it and hands the piece's id to the equipment presenter.  */
#pragma once

#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IEquipmentInfo;
struct EquipmentUpgrades;

class UpgradeEquipmentView : public UIBaseView {
public:
    Delegate<void(int id)> upgradeButtonHandler;

    WindowType GetWindowType() const override { return WindowTypes::UpgradeEquipment(); }
    /*  Call it before the window is shown.  */
    void Fill(const IEquipmentInfo& piece, const EquipmentUpgrades& upgrades, int upgradeResourceAmount);

private:
    /*  Fills the card whose aliases hold that word.  */
    void ShowLevel(std::string_view card, bool isShown, int upgradeLevel);
    void OnUpgradeClick();

    int upgradeCandidateId_ = -1;
};

/*  Sits on a reward's icon that is not to come back once it has been hidden. Nothing shipped uses it yet.  */
class TierIconRewardView : public Component {
    void OnDisabled() override { GetObject().Destroy(); }
};

}
