/*  The people of the player's own gym on screen: tapping them and the floor, the ring of the selected one, and the icon
    over each that says what he wants.  */
#pragma once

#include "game/gym/persons/view/PresentationCharacterManager.h"
#include "game/ui/overhead/OverheadUIData.h"

namespace Quillfen::Liftora {

class ActionIcon;
class IPlayerProfileManager;
namespace Signals {
class AccountValueChanged;
}

// Who is selected is asked of the logic or the base and not kept in a field here, so the two
// cannot disagree. The state of its own is the cursors and the ids that are ready to skip.
class PresentationCharacterManagerGame : public PresentationCharacterManagerBase {
public:
    using PresentationCharacterManagerBase::UpdateOverheadUi;

private:
    using IconState = OverheadUIDataCharacter::State;

    void OnStart() override;
    // Null for an unset prefab, so the result has to be checked before use.
    SceneObject* MakeHidden(const Handle<SceneObject>& prefab);
    // Null both for a type beyond the configured prefabs and for one whose prefab is unset.
    SceneObject* GetCursorObject(CharacterCursorType type) const override;

    // Selecting and sending.
    void OnCharacterClick(int actorId, PointerData&) override;
    // One click both selects and claims; which of the two steps makes the claim depends on the
    // state before the click.
    void OnOverheadUIClickSelectCharacter(int actorId);
    bool SelectTapped(int id);
    void OnFloorPointerClick(PointerData& pointer, RoomType);
    void OnCharacterSelectionEvent(int id, bool selected, bool focus) override;
    // Reads the selection afresh on each call, so several delayed calls after one tap end in the
    // same panels.
    void UpdatePanels();
    void KeepWantedMachinesInSight(const IPersonInfo* person) const;
    void OnExerciseSpeedUp(IPersonInfo& personInfo, Equipment&) override;

    // The icons, in CharacterOverheadIcons.cpp.
    void UpdateOverheadUi(ICharacterActor& actor) override;
    std::optional<OverheadUIDataCharacter> IconDataFor(const ICharacterActor& actor) const;
    void ShowClaimIcon(ICharacterActor& actor, const OverheadIconHolderBase& holder, ActionIcon& icon,
                       const OverheadUIDataCharacter& data);
    bool SetRewardMultiplierOverhead(ICharacterActor& actor);
    void WatchForDoubleCoins(int id);
    void UpdateDoubleCoinsOverhead();
    void ShowMood(ICharacterActor& actor, IconState mood, float seconds);
    void OnCharacterSchedulePendingExerciseEvent(int id, int, int, ExerciseInitiator, TimeSpan) override;
    // The overload that takes an id comes from the base through the using declaration above.
    // Without that, the override that takes an actor would hide it.
    void OnCharacterSwitchPendingExerciseEvent(int id, int, TimeSpan) override { UpdateOverheadUi(id); }
    void OnCharacterCancelPendingExerciseEvent(int id, int) override { UpdateOverheadUi(id); }
    void OnCharacterRefusedExerciseEvent(int id, int, int) override;
    void OnCharacterLevelUpEvent(int id, int) override;
    void OnCharacterReadyToSkipExerciseEvent(int id, int, int) override;
    // Started by OnStart. The event handlers remove ids while it waits, so it must not count on an
    // id still being in readyToSkipIds_ after a wait.
    Routine ReadyToSkipProcessingJob();
    void SetReadyToSkipOverhead(ICharacterActor& actor);

    Setting<OverheadIconPrefab> characterOverheadIconPrefab{this, "CharacterOverheadIconPrefab"};
    Setting<OverheadIconPrefab> charTrainClientOverheadIconPrefab{this, "CharTrainClientOverheadIconPrefab"};
    Setting<OverheadIconPrefab> rewardMultiplierIconPrefab{this, "CharacterOverheadIconWithRewardMultiplierPrefab"};
    Setting<OverheadIconPrefab> fadingIconPrefab{this, "CharacterOverheadFadingIconPrefab"};
    Setting<std::vector<Handle<SceneObject>>> cursorPrefabs{this, "cursorPrefabs"}; /* by CharacterCursorType */
    Setting<Handle<SceneObject>> moveDestinationCursorPrefab{this, "moveDestinationCursorPrefab"};
    // May stay unset; an exercise is then sped up without the effect.
    Setting<Handle<SceneObject>> sweatFx{this, "sweatFx"};
    /*  The time is in seconds.  */
    Setting<float> exerciseRefusedAngryIconDisplayTime{this, "exerciseRefusedAngryIconDisplayTime", 2};
    Setting<float> exerciseStartHappyIconDisplayTime{this, "exerciseStartHappyIconDisplayTime", 2};
    Setting<float> readyToSkipSwitchingLagTime{this, "readyToSkipSwitchingLagTime", 4};

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Signals::AccountValueChanged> accountValueChanged{this};

    // Entry i is the hidden copy of cursor prefab i, or null, so the order must stay that of
    // cursorPrefabs.
    std::vector<Handle<SceneObject>> cursors_;
    // Null if its prefab is unset; a tap on the floor then still sends the selected person.
    Handle<SceneObject> moveDestinationCursor_;
    /*  The ids of the people whose exercise can be skipped for nothing. One at a time says so.  */
    List<int> readyToSkipIds_;
};

}
