/*  The panel of a selected machine that is free: a card for each exercise that the player's level offers, and the
    upgrade button. The equipment presenter fills and shows it. Until somebody is selected who can be sent there, the
    cards are pale, and a tap on one asks for a guest.  */
#pragma once

#include "game/gym/equipment/EquipmentData.h"
#include "game/ui/hud/HudPanels.h"

namespace Quillfen::Liftora {

class ExerciseSelectorIcon : public UIGenericBehaviour {
public:
    void Fill(const Exercise& exercise, bool showStats);
    void SetActiveMode(bool isActive, int energyCost);

private:
    void ShowStats();
    void ShowVerticalOffset(bool showStats);

    /*  The two are named crosswise: the first holds while stats are shown.  */
    Setting<float> verticalOffsetWithNoStats{this, "verticalOffsetWithNoStats", -24};
    Setting<float> verticalOffsetWithStats{this, "verticalOffsetWithStats", -42};
    Setting<float> scaleWithoutStats{this, "scaleWithoutStats", 1.1f};

    bool showsMainStat_ = false, hasSecondStat_ = false;
    bool isForTalent_ = false; /* who improves in the first alone */
};

class UpgradeEquipmentIcon : public UIGenericBehaviour {
public:
    void SetStates(UpgradeAvailabilityState state, int currentUpgradeLevel, int nextUpgradeProfileLevel);
};

class ExerciseSelectorPanel : public SlidingPanel {
public:
    Delegate<void(int tier)> exerciseSelectHandler; /* from 0 */
    Delegate<void()> upgradeButtonHandler;

    void UpdateIcons(const EstateType& estateType, int maxExerciseTier, bool showStats);
    void SetUpgradeStates(UpgradeAvailabilityState state, int currentUpgradeLevel, int nextUpgradeProfileLevel);
    /*  Whether somebody is selected who can be sent to train, and the energy that an exercise takes; only talents have
        any.  */
    void SetActiveMode(bool value, int energyCost = 0);
    /*  Null beyond the three.  */
    Found<ExerciseSelectorIcon> GetExerciseSelectorIcon(int idx) const;

private:
    static constexpr int cardCount = 3;

    void OnWake() override;
    void OnHideButtonClick() { GenericView()->SetActive("SelectClientMessage", true); }
};

}
