/*  The pieces of the player's own gym, and all that he does with them. He is in one of four modes:
    nothing chosen, a piece selected, a piece being edited, or a purchase being placed; during the last,
    selecting and editing are refused.  */
#pragma once

#include "game/gym/equipment/EquipmentManagerBase.h"

namespace Quillfen::Liftora {

/* Names are enough for the Inject members below; a source file that calls through one of them must
   include the full header itself. */
class IRewarder;
class IServerApi;
class IStorage;
class IWallet;
class Person;
class RoomCapacity;
/* An enum class declared without a base type is an int, so it can be passed by value here without
   its enumerators. Its definition must keep that underlying type. */
enum class ExerciseInitiator;
namespace Signals {
class EquipDecorBought;
class SelectPersonSignal;
class StyleUpdated;
}

/* No field holds the mode; it follows from what is set. A pendingEquipment_ means that a preview
   runs, an editingEquipmentId_ other than -1 that a piece is edited, a selectedEquipmentId_ other
   than -1 that one is selected. Whoever sets or clears one of these changes the mode with it. */
class EquipmentManagerGame : public EquipmentManagerBase {
public:
    std::span<const EquipmentUseHPCosts> UseHPCosts() const override;
    /* One wrench for whatever piece is broken: no id is taken, so the price cannot differ between
       pieces. */
    Commodity RepairCost() const override { return {CommodityType::Wrench, 1}; }
    int RepairResourcesAvailable() const override;

    int SelectedEquipmentId() const override { return selectedEquipmentId_; }
    /* With nothing selected the field is -1, so asking for the id -1 answers true. Ask only with
       the id of a real piece. */
    bool IsSelected(int id) const override { return id == selectedEquipmentId_; }
    bool SelectEquipmentRequest(int id) override;
    void SetEquipmentSelectionMode(bool allowSelection, bool deselectCurrent) override;
    bool UseEquipmentRequest(int id, int characterId, int exerciseIdx) override;
    /* Do not give the initiator a default value: a call with three arguments would then fit both
       overloads and be ambiguous. */
    bool UseEquipmentRequest(int id, int characterId, int exerciseIdx, ExerciseInitiator initiator);

    /* A preview counts as editing too, even while EditingEquipmentId() is -1. To learn whether a
       placed piece is being edited, compare that id instead of asking here. */
    bool IsInEditMode() const override { return pendingEquipment_ || editingEquipmentId_ != -1; }
    int EditingEquipmentId() const override { return editingEquipmentId_; }
    bool IsEditableEquipment(int id) const override;
    bool EditEquipmentRequest(int id) override;
    void OnEquipmentPlacementUpdated(int id, PlacementInRoom placementInRoom) override;
    /* An empty result is not the same as an amount of 0, so test it before reading the price. */
    std::optional<Currency> GetSellPrice(int id) const override;
    void SellEditedEquipment() override;

    Handle<EstateShopItem> ItemToBuy() const override { return itemToBuy_; }
    Task<bool> InitPreview(Handle<EstateShopItem> item, OnFinishedPreview onFinishedPreview) override;
    bool ConfirmPurchase() override;
    void CancelPurchase() override;

    void UnlockEquipmentRequest(int id) override;
    void ConfirmAssemblyCompleteRequest(int id) override;
    bool StartRepairEquipmentRequest(int id) override;
    bool UpgradeEquipment(int id, bool canSpendRavUrora) override;
    Task<bool> AskForHelpRequest(int id) override;
    void ConfirmEquipmentFixing(int id) override;

private:
    /* That is 30 minutes. */
    static constexpr float equipmentRepairTime = 1800; /* seconds */
    /* Being static, the array outlives each manager, so a span over it does not dangle. */
    static constexpr EquipmentUseHPCosts equipmentUseHPCosts[] = {{0, 1}, {1, 2}, {2, 4}};

    void PreStart() override;
    void Reinit() override;
    void OnPersonSetSelectionEvent(const Person* person, bool selected, bool isPlayersWish);
    void OnRoomDeactivated(RoomType room);

    void ChangeSelection(int id);
    bool EndEditMode();

    bool RequestEquipmentPreview(int estateTypeId);
    bool RequestEquipmentUnlockPreview(int estateTypeId);
    bool StartPreview(Equipment& piece);
    void OnPreviewFinished(std::optional<PlacementInRoom> placement);
    void EndPreview();
    void ReportPurchase(const EstateShopItem& item, const ItemPrice& price) const;
    void ReportSale(const EstateType& kind) const;

    Inject<IAnalytics> analytics{this};
    Inject<IRewarder> rewarder{this};
    Inject<IStorage> storage{this};
    Inject<IWallet> wallet{this};
    Inject<RoomCapacity> roomCapacity{this};
    Inject<IServerApi> serverApi{this};
    Inject<Signals::SelectPersonSignal> selectPersonSignal{this};
    Inject<Signals::StyleUpdated> styleUpdated{this};
    Inject<Signals::EquipDecorBought> equipDecorBought{this};

    /* In both, -1 stands for no piece. */
    int selectedEquipmentId_ = -1, editingEquipmentId_ = -1;
    bool equipmentSelectionEnabled_ = true;
    bool selectionLoopGuard_ = false; /* listeners of a selection cannot change it */

    Handle<EstateShopItem> itemToBuy_;
    /* It is declared before pendingEquipment_, and members are destroyed in reverse order, so the
       handle goes before the piece it may point to. */
    Owned<Equipment> sample_;            /* stands for a piece that is not bought yet */
    Handle<Equipment> pendingEquipment_; /* what the preview shows: the sample, or a locked piece */
    OnFinishedPreview equipmentPreviewCallback_;
};

}
