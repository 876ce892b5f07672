/*  The pieces of the player's own gym: what a tap on one selects, the panels of the selected piece, the upgrade, and
    the icons that ask the player to do something. Moving and placing belong to its neighbour EquipmentEditMode.  */
#pragma once

#include "game/gym/equipment/view/PresentationEquipmentManagerBase.h"
#include "game/player/skip/ISkippable.h"
#include "game/ui/input/DoubleTapGuard.h"

namespace Quillfen::Liftora {

class EquipmentEditMode;
class Game;
class IAdsInteractionProvider;
class IPlayerProfileManager;
class IStorage;
class IWallet;
namespace Signals {
class AccountValueChanged;
}

// Apart from HidePanels, the public methods override virtuals of the base, so callers can go on
// holding the base type. OnStart, SetActorEventHandlers, OnSelected and OnDeselected are private
// here but are still reached through the base's virtual calls.
class PresentationEquipmentManagerGame : public PresentationEquipmentManagerBase {
public:
    int EditingEquipmentId() const override;
    void SelectEquipmentRequest(int id, bool allowDeselectionIfSelected) override;

    bool EquipmentStartPreviewModeRequest(IEquipmentInfo& equipmentInfo, OnPreviewComplete onPreviewComplete) override;
    void EquipmentEndPreviewModeRequest() override;
    void OnSetEditModeEvent(int id, bool canSellOrStore) override;
    void OnEquipmentStateChangedEvent(int id, EquipmentState oldState, EquipmentState newState) override;
    void OnEquipmentAssemblyStartEvent(int id) override;
    void OnEquipmentAssemblyCompleteEvent(int id, bool skipped) override;
    void OnEquipmentAssemblyCompleteConfirmedEvent(int id) override;
    void OnEquipmentStartRepairEvent(int id) override;

    void UpdateOverheadUI(EquipmentActor& actor) override;
    void HidePanels();

private:
    void OnStart() override;
    void SetActorEventHandlers(EquipmentActor& actor) override;
    EquipmentEditMode& EditMode() const;

    // Panels.
    void OnSelected(EquipmentActor& actor) override;
    void OnDeselected(EquipmentActor& actor) override;
    void OpenBoxes(int id);
    void ShowBusyIcon(EquipmentActor& actor) const;
    // The key is only a view of the caller's text. Copy it if a callback of the panel is to use it
    // after this call has returned.
    void ShowSkipPanel(IEquipmentInfo& piece, std::string_view actionNameKey, bool animatedButton);
    void ShowExerciseSelector(const IEquipmentInfo& piece) const;
    // Gets a tier but no piece id, so which piece is meant has to be looked up when the click
    // arrives.
    void OnExerciseSelectorClick(int tier);
    void OnExerciseSelectorUpgradeEquipmentClick();
    void FillUpgradeView(const IEquipmentInfo& piece) const;
    // Has the shape of UpgradeEquipmentView::upgradeButtonHandler, which is called after that
    // window has been told to hide and never with -1.
    void OnUpgradeEquipmentClick(int id);

    // Videos.
    void ListenToAds();
    bool HasVideoForTV() const;
    int SkipTickets() const;
    void UpdateOverheadUIForTV();
    void ShowVideoIcon(EquipmentActor& tv);
    void OnOverheadUIClickWatchVideoAd();
    void UpdateOverheadForEquipSkipAssembly();
    void TryEnableOverheadForAssemblySkipForAd(EquipmentActor& actor);
    // Takes an id and no actor reference, because a coroutine can go on after its caller has
    // returned. Look the piece up again after each wait.
    Task<> SkipAssembly(int id);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<Game> game{this};
    Inject<IWallet> wallet{this};
    Inject<IStorage> storage{this};
    Inject<Signals::AccountValueChanged> accountValueChanged{this};
    Setting<OverheadIconPrefab> equipmentOverheadSkipForAdPrefab{this, "equipmentOverheadSkipForAdPrefab"};

    // A plain handle, not an Inject like the services above, so it has to be assigned before use;
    // test it first.
    Handle<IAdsInteractionProvider> ads_;
    DoubleTapGuard selectionGuard_;
    std::optional<Task<SkipResult>> assemblySkip_; /* while it runs, a second tap starts no other */
};

}
