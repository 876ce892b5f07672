/*  The juice bar on screen. Every gym shows its trees, and the glasses of those who drink; in the player's own, the
    trees can be tapped, the press opens, and ready juices wait in a cloud over the bar.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/features/juicebar/view/FruitTreeActor.h"
#include "game/ui/input/DoubleTapGuard.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/overhead/BarJuiceCloudView.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace Quillfen::Liftora {

class IRoomView;
class Selections;
namespace Signals {
class StorageUpdatedSignal;
}

class PresentationJuiceBarBase : public BasePresenterOf<IPresentationJuiceBar, LogicJuiceBar>,
                                 public IPresentationJuiceBar,
                                 public IFruitTreeActorSharedDataProvider {
public:
    void InitTree(const FruitTreeInfo& tree) override;
    void UpdateFruitTree(const FruitTreeInfo& tree) override;
    void OnJuiceConsumeStarted(int personId, int equipmentId, CommodityType juiceType) override;
    void OnJuiceConsumeEnded(int personId, int equipmentId) override;
    SceneObject* GetCursorObject(const FruitTreeActor&) const override { return nullptr; }

    /*  Trees count in the order of the scene. Null for an index that is none of theirs.  */
    FruitTreeActor* GetFruitTreeActor(int index) const;

protected:
    void OnStart() override;
    virtual void OnTreeUpdated(FruitTreeActor&) {}

    Handle<IRoomView> juiceBarRoomView;
    std::vector<Handle<FruitTreeActor>> actors;

private:
    /*  These two log what is missing, and give null.  */
    FruitTreeActor* FindTree(const std::string& name) const;
    SceneObject* TrayOf(int equipmentId) const;

    Setting<Handle<SceneObject>> drinkPrefab{this, "drinkPrefab"}; /* its recipe is named like the juice */
    Inject<IEquipmentManager> equipmentManager{this};
};

class PresentationJuiceBarDemo : public PresentationJuiceBarBase {};

class PresentationJuiceBarGame : public PresentationJuiceBarBase, public IBackKeyTaker {
public:
    void BuyShortageOfFruits(const JuiceRecipesTableData& recipe) override;
    void UpdateMakeJuice() override;
    /*  The camera flies up to the counter first.  */
    void ShowMakeJuiceUI() override;
    void SelectFruitTreeByIndex(int index) override { SelectTree(GetFruitTreeActor(index)); }
    void OnJuicerTransfer(int personId) override;
    SceneObject* GetCursorObject(const FruitTreeActor& actor) const override;

    /*  What a tap does while the bar is not open: it says from which level on it can be built, or offers that.  */
    void CityClickLocker();

private:
    void OnStart() override;
    void OnFloorClick(PointerData&, RoomType room);

    // The trees, in FruitTreesPresentation.cpp.
    void PrepareTrees();
    void OnTreeUpdated(FruitTreeActor& tree) override;
    /*  Null, or the tree that is selected already, deselects.  */
    void SelectTree(FruitTreeActor* tree);
    FruitTreeActor* SelectedTree() const { return selector->GetSelected<FruitTreeActor>(); }
    void UpdateSkipPanel() const;
    void OnTreeActorClick(FruitTreeActor& tree);
    void OnTreeIconClick(FruitTreeActor& tree);
    void OfferTree(FruitTreeActor& tree);
    void BuyTree(FruitTreeActor& tree);
    void OfferTreeForBucks(FruitTreeActor& tree, const ItemPrice& shortage);
    void OnTreePlanted(FruitTreeActor& tree);

    // The press.
    void PreparePress();
    void OnShowByCityClick();
    Rank BackKeyRank() const override { return Rank::Selection; }
    /*  Takes the key while the camera makes way for the window, because there is nothing to leave yet.  */
    bool OnBackKey() override { return isWindowComing_; }
    Routine OpenPress();
    Routine OpenStorage();
    void UpdateOrders();
    void OnDrop(CommodityType juice);
    void OnOrderPlaced();
    void OnClaimOrder(size_t slot);
    void OnSkipOrder(size_t slot);

    // The cloud.
    void PrepareCloud();
    void OnUpdate() override;
    std::vector<StorageItemInfo> GetOrdersReadyInfo() const;

    Setting<OverheadIconPrefab> fruitTreeOverheadIconPrefab{this, "fruitTreeOverheadIconPrefab"};
    Setting<std::string> fruitTreeUnlockAvailableIcon{this, "fruitTreeUnlockAvailableIcon"};
    /*  The icon's place, from the top of the plant.  */
    Setting<Vector3> lockedFruitTreeOverheadUIShift{this, "lockedFruitTreeOverheadUIShift"};
    Setting<Vector3> unlockedFruitTreeOverheadUIShift{this, "unlockedFruitTreeOverheadUIShift"};
    Setting<Handle<SceneObject>> treeSelectionCursorPrefab{this, "treeSelectionCursorPrefab"};
    Setting<Handle<SceneObject>> treeSelectionLockedCursorPrefab{this, "treeSelectionLockedCursorPrefab"};
    Setting<OverheadIconPrefab> characterOverheadIconPrefab{this, "characterOverheadIconPrefab"};
    Setting<OverheadIconPrefab> juiceCloudView{this, "juiceCloudView"}, pressIconPrefab{this, "pressIconPrefab"};
    /*  Both times are in seconds.  */
    Setting<float> cameraTimeMoveIn{this, "cameraTimeMoveIn"}, cameraTimeMoveOut{this, "cameraTimeMoveOut"};
    Setting<float> thirstIconTime{this, "thirstIconTime", 3};

    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IStorage> storage{this};
    Inject<JuiceQuestManager> juiceQuestManager{this};
    Inject<Selections> selections{this};
    Inject<Selector> selector{this};
    Inject<Signals::SelectableSelectionChanged> selectionChanged{this};
    Inject<Signals::StorageUpdatedSignal> storageUpdated{this};

    Handle<SceneObject> cursor_, lockedCursor_;
    BarJuiceCloudView::Holder cloud_;
    SingleActionIcon::Holder pressIcon_; /* in the cloud's place while nothing is ready */
    std::ptrdiff_t readyOrders_ = 0;     /* as the cloud shows them */
    bool isWindowComing_ = false;        /* the press or, from there, the storage */
    DoubleTapGuard takingGuard_;         /* the counter stands behind what is taken, and opens the press */
};

}
