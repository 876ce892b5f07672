/*
 * Connects the juice bar's logic with its room, its press window and the icons over the counter.
 * The start looks up the room and gathers its trees; without a room nothing more is hooked up, and
 * later code relies on that. Events of the press window go to the logic, and UpdateMakeJuice or
 * UpdateOrders writes the logic's state back into the window. Opening the press or the storage
 * spans many frames, during which isWindowComing_ keeps a second opening out. OnUpdate picks the
 * cloud or the press icon by the number of ready orders.
 */
#include "game/features/juicebar/view/PresentationJuiceBar.h"

#include "engine/drawing/ModelInstance.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Constants.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/juicebar/JuiceQuestManager.h"
#include "game/features/juicebar/view/JuiceBarOutside.h"
#include "game/features/juicebar/view/MakeJuiceView.h"
#include "game/features/juicebar/view/PresentationQuestsJuicer.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/Selections.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageItemInfo.h"
#include "game/player/storage/StorageSignals.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// Both name objects that stand below the room in the scene, so a rename there has to be repeated
// here.
constexpr std::string_view juiceTraysRootObjectName = "_JuiceTrays", uiFocusPointName = "_UI_Focus_Point";

MakeJuiceView& Press() { return GUIRoot::View<MakeJuiceView>(); }
}

// ------------------------------------------------------------------------------------------------------- in every gym

void PresentationJuiceBarBase::OnStart() {
    BasePresenterOf::OnStart();
    IClubInteractionProvider& club = *Neighbour<IClubInteractionProvider>();
    juiceBarRoomView = club.GetRoomOfType(RoomType::JuiceBar);
    // The list of trees stays empty too, so FindTree finds nothing, and InitTree may use the room
    // without a check of its own.
    if (!juiceBarRoomView) return;
    for (FruitTreeActor* const tree : juiceBarRoomView->RoomObject().GetAllBelow<FruitTreeActor>(Among::All))
        actors.emplace_back(tree);

    // One handler serves both events, as it reads the mode from the room itself. The events come
    // for other rooms as well, hence the comparison.
    const auto onToggled = [this](IRoomView& room) {
        if (juiceBarRoomView != &room) return;
        for (const Handle<FruitTreeActor>& tree : actors) tree->SetDisplayMode(room.ActorsDisplayMode());
    };
    club.onRoomActivatedEvent.Add(this, onToggled);
    club.onRoomDeactivatedEvent.Add(this, onToggled);
    // A guest who pays before he has drunk up must not leave his glass behind.
    Neighbour<ICharacterInteractionProvider>()->onEndExercise.Add(
        this, [this](IPersonInfo& person, int equipmentId, const auto&...) {
            if (dynamic_cast<IPersonJuicerInfo*>(&person)) OnJuiceConsumeEnded(person.Id(), equipmentId);
        });
}

// With three trees, index 2 gives the last one, while 3 and -1 give null.
FruitTreeActor* PresentationJuiceBarBase::GetFruitTreeActor(int index) const {
    return index >= 0 && index < std::ssize(actors) ? actors[static_cast<size_t>(index)].Get() : nullptr;
}

FruitTreeActor* PresentationJuiceBarBase::FindTree(const std::string& name) const {
    for (const Handle<FruitTreeActor>& tree : actors)
        if (tree->GetObject().Name() == name) return tree.Get();
    Debug::LogWarning("There's no Juice Bar tree actor with a name '{0}' in a RoomObject of JuiceBar.", name);
    return nullptr;
}

void PresentationJuiceBarBase::InitTree(const FruitTreeInfo& tree) {
    FruitTreeActor* const actor = FindTree(tree.name);
    if (!actor) return;
    actor->Init(*this, juiceBarRoomView->GetRoomConductor(), juiceBarRoomView->ActorsDisplayMode(), tree);
    OnTreeUpdated(*actor);
}

void PresentationJuiceBarBase::UpdateFruitTree(const FruitTreeInfo& tree) {
    FruitTreeActor* const actor = FindTree(tree.name);
    if (!actor) return;
    actor->UpdateState(tree);
    OnTreeUpdated(*actor);
}

// A stool and its tray belong together by name alone: the tray is the child of the trays' root
// that is called like the stool's static equipment. An unknown stool or a gym without the bar
// gives null silently; only a missing tray is logged.
SceneObject* PresentationJuiceBarBase::TrayOf(int equipmentId) const {
    const Equipment* const stool = equipmentManager->FindEquipmentById(equipmentId);
    if (!stool || !juiceBarRoomView) return nullptr;
    const SceneObject& room = juiceBarRoomView->RoomObject();
    const auto tray = room.Child(Format("{0}/{1}", juiceTraysRootObjectName, stool->StaticEquipmentName()));
    if (!tray)
        Debug::LogWarning("Cannot find placement point named {0} within object '{1}/{2}", stool->StaticEquipmentName(),
                          room.Name(), juiceTraysRootObjectName);
    return tray;
}

// The glass becomes a child of the tray, which is how OnJuiceConsumeEnded finds it again without
// keeping a list. The juice is set on the copy and not on the prefab.
void PresentationJuiceBarBase::OnJuiceConsumeStarted(int, int equipmentId, CommodityType juiceType) {
    SceneObject* const tray = TrayOf(equipmentId);
    if (!tray) return;
    World::Copy(*drinkPrefab(), tray,
                [&](SceneObject& glass) { glass.Get<ModelInstance>()->recipe.Set(std::string(juiceType.Id())); });
}

// Clears whatever stands on the tray, so a second call for the same stool finds no glass and does
// no harm. That matters because the end of the exercise calls it too.
void PresentationJuiceBarBase::OnJuiceConsumeEnded(int, int equipmentId) {
    if (const SceneObject* const tray = TrayOf(equipmentId))
        for (SceneObject* const glass : tray->Children()) glass->Destroy();
}

// ------------------------------------------------------------------------------------------------ in the player's own

void PresentationJuiceBarGame::OnStart() {
    // The base must come first: it finds the room that everything below uses.
    PresentationJuiceBarBase::OnStart();
    if (!juiceBarRoomView) return;
    PrepareTrees();
    PreparePress();
    PrepareCloud();
    GUIRoot::View<JuiceBarLockedWindow>().onShowByCityClick.Add(this, &PresentationJuiceBarGame::CityClickLocker);
    GUIRoot::View<JuiceBarHudButton>().clicked.Add(this, [this] { juiceBarRoomView->StartTransitionToRoom(); });
    Neighbour<IClubInteractionProvider>()->onFloorPointerClick.Add(this, &PresentationJuiceBarGame::OnFloorClick);
    logic->onJuiceConsumeStarted.Add(this, [](int, int, CommodityType) { Sound::Play("drop"); });
}

/*  Nobody is sent about the terrace, so a tap on it puts away what is selected.  */
void PresentationJuiceBarGame::OnFloorClick(PointerData&, RoomType room) {
    if (room == RoomType::JuiceBar && !logicTutorial->IsAnyBlockingTutorialRunning()) selections->EndAll();
}

// Acts only while the feature cannot be used yet; once it can, a tap on the counter is left to
// OnShowByCityClick.
void PresentationJuiceBarGame::CityClickLocker() {
    if (!logic->GetCanUseMyFeature().CanUse()) juiceBarRoomView->StartTransitionToRoom();
}

void PresentationJuiceBarGame::OnJuicerTransfer(int personId) {
    ICharacterActor* const actor = Neighbour<ICharacterInteractionProvider>()->GetCharacterActorBy(personId);
    const std::vector<CommodityType> juices = logic->GetAvailableJuices();
    // The list must not be empty when RandomElement draws from it. The juice drawn is only for
    // show: it is not stored, so it says nothing about what the guest will order.
    if (!actor || juices.empty()) return;
    const SingleActionIcon::Holder thirst(characterOverheadIconPrefab());
    thirst->SetIconSprite(RandomElement(juices).GetIcon());
    thirst.icon->autoHideDelay.Set(thirstIconTime());
    actor->SetOverheadUIIcon(thirst);
}

// ----------------------------------------------------------------------------------------------------------- the press

void PresentationJuiceBarGame::PreparePress() {
    using Self = PresentationJuiceBarGame;
    MakeJuiceView& press = Press();
    press.onShowByCityClick.Add(this, &Self::OnShowByCityClick);
    // Show(true) on the window does not open it but raises this event. The way leads through
    // ShowMakeJuiceUI and OpenPress to ShowAtCounter, which does open it; calling Show(true) at
    // the end of that way would begin it anew.
    press.onAskedFor.Add(this, [this] {
        if (juiceBarRoomView->IsActivated()) ShowMakeJuiceUI();
    });
    press.OnUpdateContentOnShow_Callback = {this, &Self::UpdateMakeJuice};
    press.onUpdateOrders.Add(this, &Self::UpdateOrders);
    press.onRecipeShown.Add(this, [this](CommodityType juice) {
        Press().RecipeDetails().SetRecipe(*LogicJuiceBar::RecipeOf(juice), *storage);
    });
    // Beginning and end of a drag both refill the window, so that the glass gives way to its empty
    // frame and comes back afterwards.
    press.onDragBegin.Add(this, &Self::UpdateMakeJuice);
    press.onDrop.Add(this, &Self::OnDrop);
    press.onDragEnd.Add(this, &Self::UpdateMakeJuice);
    press.claimed.Add(this, &Self::OnClaimOrder);
    press.skiped.Add(this, &Self::OnSkipOrder);
    press.onUnlockClick.Add(logic.Get(), &LogicJuiceBar::OnOrderSlotUnlockClick);
    press.onStorageClick.Add(this, [this] { StartRoutine(OpenStorage()); });
    logic->onJuiceAddInOrder.Add(this, &Self::OnOrderPlaced);
    // The visibility check is needed because UpdateMakeJuice also deselects the tree: with the
    // window closed, each change of the storage would take the player's selection away.
    storageUpdated->AddListener(this, [this] {
        if (Press().IsVisible()) UpdateMakeJuice();
    });
}

// Taps on the counter and on the press icon both end here. The guard rests after something was
// taken from the cloud or a quest was claimed, so a hasty further tap does not open the press.
// ShowMakeJuiceUI does not make these checks, so a caller that goes there directly is not held up
// by a tutorial.
void PresentationJuiceBarGame::OnShowByCityClick() {
    if (takingGuard_.IsResting()) return;
    if (!logicTutorial->IsAnyBlockingTutorialRunning() && logic->GetCanUseMyFeature().CanUse()) ShowMakeJuiceUI();
}

void PresentationJuiceBarGame::ShowMakeJuiceUI() {
    // The order of the two tests counts. The flag is raised only when the routine really starts;
    // raised in edit mode, it would have no routine to lower it, and the press would stay shut.
    if (!GUIRoot::Windows().states.inEditMode && !std::exchange(isWindowComing_, true)) StartRoutine(OpenPress());
}

Routine PresentationJuiceBarGame::OpenPress() {
    co_await NextFrame();
    Neighbour<ICharacterInteractionProvider>()->SelectCharacter(Constants::InvalidId);
    GUIRoot::Hud().SetModalModeConfirm(true);
    // Without a focus point the camera stays where it is, but the wait and the window follow all
    // the same.
    if (const SceneObject* const focus = juiceBarRoomView->RoomObject().Child(uiFocusPointName))
        IGameCamera::Instance()->StashCameraTransformAndMoveTo(focus->transform.Position(), focus->transform.Angles(),
                                                               cameraTimeMoveIn(), cameraTimeMoveOut());
    co_await GameSeconds(cameraTimeMoveIn());
    co_await NextFrame(); // a camera that is still on its way would not come back
    // Lowered before the checks below, so that each way out leaves the press free to be opened
    // again.
    isWindowComing_ = false;
    if (GUIRoot::Windows().CurrentWindow()) co_return; // a new level has come first, and sends the camera back
    GUIRoot::Hud().SetModalModeConfirm(false);
    Press().ShowAtCounter();
    // If the window did not come up, there is none whose closing could send the camera back, so it
    // is done here.
    if (!Press().IsVisible()) IGameCamera::Instance()->UnstashIfStashed();
}

Routine PresentationJuiceBarGame::OpenStorage() {
    Press().Hide();
    // While the camera travels back, the flag hides the press icon, takes the back key and turns
    // down requests for the press. The wait is the same moveOut time that OpenPress gave the
    // camera for its return.
    isWindowComing_ = true;
    co_await GameSeconds(cameraTimeMoveOut());
    isWindowComing_ = false;
    if (GUIRoot::Windows().IsAnyUp()) co_return; // a new level has come first
    windowRequest->Dispatch(WindowTypes::StorageWt());
    GUIRoot::Windows().OpenAfterwards(WindowTypes::MakeJuiceWindow(), /*options=*/nullptr);
}

// Refills the whole window after an event. UpdateOrders, its last step, also runs alone in every
// frame while the window is open, so only what changes with time belongs there.
void PresentationJuiceBarGame::UpdateMakeJuice() {
    SelectTree(nullptr);
    MakeJuiceView& press = Press();
    press.SetRecipes(logic->GetAvailableJuices(), [this](CommodityType juice) { return logic->IsJuiceNeeded(juice); });
    press.UpdateStorageInfo(storage->CountTotal(), storage->Capacity());
    press.EnableStorageButton(!logicTutorial->IsAnyBlockingTutorialRunning());
    UpdateOrders();
}

void PresentationJuiceBarGame::UpdateOrders() {
    // The orders are brought up to date before they are read; the other way round the slots would
    // show the state of the previous call.
    logic->CalcOrders();
    Press().SetOrders(logic->Orders(), logic->OrderSlotsAvailable(), logic->GetOrderUnlockCost());
}

void PresentationJuiceBarGame::OnDrop(CommodityType juice) {
    // A full queue turns the juice down here, before the logic is asked to make it.
    if (!logic->HasFreeSlot()) return Sound::Play("notPossible");
    // Missing fruit opens a pop-up in place of the window, which must not go before the drag has ended.
    DelayedInvoke({this, [this, juice] { static_cast<void>(logic->Make(*LogicJuiceBar::RecipeOf(juice))); }}, 0);
}

// The window is refreshed here and not in OnDrop, because the order is made only after the drop
// has returned.
void PresentationJuiceBarGame::OnOrderPlaced() {
    Sound::Play("juice");
    UpdateMakeJuice();
}

void PresentationJuiceBarGame::BuyShortageOfFruits(const JuiceRecipesTableData& recipe) {
    ConfirmWithBucks* const offer = OfferShortage(*playerProfile, *storage, recipe.Price());
    // Nothing is lacking, so no pop-up was opened and there is nothing to answer.
    if (!offer) return;
    // The camera stays at the counter while the pop-up makes way for the window.
    offer->onBeforeConfirm = {this, [] { IGameCamera::Instance()->CameraMoveGuard(true); }};
    offer->onConfirm = {this, [this, &recipe] {
                            IGameCamera::Instance()->CameraMoveGuard(false);
                            // ShowAtCounter opens the window directly, since the camera is there
                            // already; ShowMakeJuiceUI would fly it in once more. If the purchase
                            // fails and no other window has come up, the camera goes home.
                            if (logic->BuyShortageOfFruits(recipe))
                                Press().ShowAtCounter();
                            else if (!GUIRoot::Windows().CurrentWindow())
                                IGameCamera::Instance()->UnstashIfStashed();
                        }};
    offer->onOpenShop = {
        this,
        [] { GUIRoot::Instance()->ShowBank(CurrencyType::RavUrora, "PresentationJuiceBar:BuyShortageOfFruits"); }};
}

void PresentationJuiceBarGame::OnClaimOrder(size_t slot) {
    if (slot >= logic->Orders().size() || !logic->Orders()[slot]->IsReady()) return;
    // Read before the claim, so that the flight of the juice does not depend on the slot still
    // holding this order afterwards.
    const CommodityType juice = logic->Orders()[slot]->Type();
    if (!logic->ClaimOrder(*logic->Orders()[slot])) return;
    Press().OnClaimJuice(slot, juice);
    UpdateMakeJuice();
}

void PresentationJuiceBarGame::OnSkipOrder(size_t slot) {
    // A slot without an order is ignored: with two orders, 0 and 1 pass and 2 does not. The skip
    // runs on by itself, and nothing here waits for its result.
    if (slot < logic->Orders().size()) logic->Orders()[slot]->TrySkipAsync().Detach();
}

// ----------------------------------------------------------------------------------------------------------- the cloud

void PresentationJuiceBarGame::PrepareCloud() {
    const Vector3 place = juiceBarRoomView->RoomObject().Child("JuiceCloud")->transform.Position();
    cloud_.Instantiate(juiceCloudView(), this, /*isPersistent=*/true);
    pressIcon_.Instantiate(pressIconPrefab(), this, /*isPersistent=*/true);
    // Both icons hang at the same point. They do not overlap, because OnUpdate shows one only with
    // ready orders and the other only without.
    for (const Handle<OverheadUIIcon>& icon : {cloud_.icon, pressIcon_.icon})
        icon->SetWorldPositionProvider(Make<FixedWorldPositionProvider>(place));
    cloud_->OnClick().Add(this, [this] {
        logic->ClaimReadyOrders();
        takingGuard_.ButtonsChanged();
    });
    juiceQuestManager->onQuestClaimed.Add(this, [this] { takingGuard_.ButtonsChanged(); });
    pressIcon_->OnClick().Add(this, &PresentationJuiceBarGame::OnShowByCityClick);
}

void PresentationJuiceBarGame::OnUpdate() {
    // The cloud is missing when the gym has no juice bar, so this also protects the use of the
    // room below.
    if (!cloud_) return;
    const auto ready = std::ranges::count_if(logic->Orders(), &JuiceOrderLogic::IsReady);
    const bool isInRoom = juiceBarRoomView->IsActivated();
    cloud_.SetActive(ready > 0);
    pressIcon_.SetActive(ready == 0 && isInRoom && !isWindowComing_);
    // Must precede the exchange below, which overwrites the old count. From 1 to 2 ready orders it
    // sounds and the cloud is refilled; from 2 to 0 the cloud is refilled and hidden without a
    // sound. Outside the room the cloud still shows, but silently.
    if (ready > readyOrders_ && isInRoom) Sound::Play("done");
    if (std::exchange(readyOrders_, ready) != ready) cloud_->SetItems(GetOrdersReadyInfo());
}

std::vector<StorageItemInfo> PresentationJuiceBarGame::GetOrdersReadyInfo() const {
    Map<CommodityType, int> counts;
    // Adds up equal juices: two of one kind and one of another become the counts 2 and 1.
    for (const CommodityType juice : logic->UncollectedJuices()) ++counts.GetOrAdd(juice);
    std::vector<StorageItemInfo> lastFirst = StorageItemInfo::GetItems(counts);
    std::ranges::reverse(lastFirst);
    return lastFirst;
}

}
