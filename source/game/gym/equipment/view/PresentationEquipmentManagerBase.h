/*  The presenter of the pieces: it keeps one actor for each. It makes those of bought pieces from the template
    "Equipment", takes those of static ones from the scene, and shows on them what the logic announces.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/equipment/IPresentationEquipmentManager.h"
#include "game/gym/equipment/view/EquipmentActor.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"
#include "game/ui/overhead/OverheadUIData.h"

namespace Quillfen::Liftora {

class AvatarLoader;
class FixedEquipIcon;
class InteractionHub;
class IRoomView;
class SingleActionIcon;
struct FindPlacementOptions;
namespace Signals {
class EquipmentDeselected;
class EquipmentSelected;
class GameStarted;
}

class PresentationEquipmentManagerBase : public BasePresenterOf<IPresentationEquipmentManager, IEquipmentManager>,
                                         public IPresentationEquipmentManager,
                                         public IEquipmentInteractionProvider {
public:
    std::vector<IEquipmentActor*> Actors() const override;
    Handle<IEquipmentActor> GetEquipmentActor(int equipmentId) const override { return FindActor(equipmentId); }
    Handle<IEquipmentActor> ActorOf(const IEquipmentInfo& equipment) const override {
        return FindActor(equipment.Id());
    }
    int SelectedEquipmentId() const override { return logic->SelectedEquipmentId(); }
    int EditingEquipmentId() const override { return -1; }
    bool IsInEditMode() const override { return logic->IsInEditMode(); }
    void SelectEquipmentRequest(int id, bool allowDeselectionIfSelected) override;
    void DeselectEquipmentRequest() override { logic->DeselectEquipment(); }
    void DeselectEquipmentIfSelectedRequest(int id) override;

    Map<StaticEquipmentID, StaticEquipmentInfo> GetStaticEquipmentList() override;
    void CreateEquipmentRequest(int id, IEquipmentInfo& equipmentInfo) override;
    void BindStaticEquipmentRequest(int id, const StaticEquipmentID& place, IEquipmentInfo& equipmentInfo) override;
    void DestroyEquipmentRequest(int id) override;
    void EquipmentStartExerciseRequest(int id, int exerciseAnimation) override;
    void EquipmentSwitchExerciseRequest(int id, int exerciseAnimation) override;
    void EquipmentEndExerciseRequest(int id) override { EquipmentStartExerciseRequest(id, -1); }
    void OnSetSelectionEvent(int id, bool selected) override;
    void OnEquipmentStateChangedEvent(int id, EquipmentState oldState, EquipmentState newState) override;
    void OnEquipmentStartUnlockingEvent(int id) override;
    void OnEquipmentAssemblyStartEvent(int id) override { Tell(id, &IEquipmentActorEvents::OnAssemblyStarted); }
    void OnEquipmentRepairRequiredEvent(int id) override;
    void OnEquipmentEndRepairEvent(int id) override;
    void OnEquipmentUpgradedEvent(int id, int upgradeLevel) override;

    const Map<int, Handle<EquipmentActor>>& ActorsById() const { return eqActors_; }
    /*  Null for a piece that is not shown.  */
    EquipmentActor* FindActor(int id) const { return eqActors_.Get(id, nullptr).Get(); }
    /*  An actor in its room that has no place yet. Null, with a warning, if the piece cannot be shown.  */
    EquipmentActor* MakeActor(IEquipmentInfo& equipmentInfo);
    /*  Null for a room that the scene does not have.  */
    IRoomView* RoomOf(const IEquipmentInfo& equipmentInfo) const;
    /*  Gives the actor the icon of its piece's state.  */
    virtual void UpdateOverheadUI(EquipmentActor& actor) = 0;
    /*  One whose place has been taken meanwhile goes to the nearest free one.  */
    void GiveWay(EquipmentActor& actor) const;
    void ShowHintOverheadUIIcon(EquipmentActor& actor, std::string text, float delay) const;

protected:
    void OnWake() override;
    void OnStart() override;
    /*  Called once for each actor.  */
    virtual void SetActorEventHandlers(EquipmentActor& actor);
    /*  The selection has been shown; the panels follow.  */
    virtual void OnSelected(EquipmentActor& actor);
    virtual void OnDeselected(EquipmentActor& actor);

    template <class... Values>
    void Tell(int id, void (IEquipmentActorEvents::*notice)(Values...), Values... values) const {
        if (const EquipmentActor* const actor = FindActor(id))
            actor->GetObject().Each<IEquipmentActorEvents>([&](auto& handler) { (handler.*notice)(values...); });
    }
    SingleActionIcon& ShowActionIcon(EquipmentActor& actor, OverheadUIDataEquipment::State state) const;
    /*  The face of the friend who has repaired the piece, as soon as it has been loaded.  */
    FixedEquipIcon& ShowFixedIcon(EquipmentActor& actor);

    Inject<InteractionHub> interactionHub{this};
    Inject<Signals::EquipmentDeselected> equipmentDeselected{this};
    Setting<OverheadIconPrefab> equipmentOverheadIconPrefab{this, "equipmentOverheadIconPrefab"};

private:
    void AddActor(EquipmentActor& actor);
    void RearrangeMisplacedEquipment();
    void MoveToFreeSpace(EquipmentActor& actor, const FindPlacementOptions& options) const;
    void UpdateActorsDisplayMode();
    void OnLevelUp(int level);
    Task<> LoadAvatar(FixedEquipIcon& icon, EquipmentFixedMessage message);

    Inject<AvatarLoader> avatarLoader{this};
    Inject<Signals::EquipmentSelected> equipmentSelected{this};
    Inject<Signals::GameStarted> gameStarted{this};
    Setting<std::string> equipmentPrefab{this, "equipmentPrefab"};
    Setting<OverheadIconPrefab> hintTextIconPrefab{this, "hintTextIconPrefab"};
    Setting<OverheadIconPrefab> fixedEquipIconPrefab{this, "fixedEquipIconPrefab"};

    Map<int, Handle<EquipmentActor>> eqActors_;
    Map<StaticEquipmentID, Handle<EquipmentActor>> staticEquipment_;
    std::vector<Handle<EquipmentActor>> misplaced_; /* by the save; they get a place when the rooms are ready */
};

}
