/*
 * Runs the painting window around one painting mode at a time, which is replaced when the tab
 * changes. The window passes its options to the view model, and the mode that starts from them
 * fills the strip through UpdatePool and switches between strip and brush. Show and BeforeClose
 * belong together: the first puts the gym's selections and the HUD aside, the second brings them
 * back.
 */
#include "game/shop/customize/GymCustomizeWindow.h"

#include "engine/objects/World.h"
#include "engine/pointer/Picking.h"
#include "engine/pointer/Raycaster.h"
#include "game/core/localization/Loc.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/customize/PaintingModes.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/input/Selector.h"
#include "game/ui/input/TouchSignals.h"
#include "game/ui/lists/PooledScrollRect.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

GymCustomizeViewModel::GymCustomizeViewModel() = default;
// Defined here because the header only declares GymPaintingMode, while destroying the owned mode
// needs its full type.
GymCustomizeViewModel::~GymCustomizeViewModel() = default;

void GymCustomizeViewModel::OnWake() {
    // The preset is only a pattern to copy from and stays hidden; UpdatePool switches on the copy.
    poolPreset()->SetActive(false);
    userTappedScreen->AddListener(this, &GymCustomizeViewModel::OnScreenTap);
    itemBought->AddListener(this, &GymCustomizeViewModel::OnItemBought);
}

void GymCustomizeViewModel::OnDestroyed() {
    // Strokes that were not committed are taken back when the window goes.
    if (currentMode_) currentMode_->CleanUp();
}

GymCustomizationType GymCustomizeViewModel::CurrentTab() const {
    return currentMode_ ? currentMode_->Type() : GymCustomizationType::Error;
}

void GymCustomizeViewModel::SetCurrentTab(GymCustomizationType tab) {
    // Choosing the running tab again must not restart its mode, which would revert open strokes
    // and build the strip anew.
    if (tab == CurrentTab()) return;
    if (currentMode_) currentMode_->CleanUp();
    // WallBuilding and Error have no mode: after either of them this stays empty, and CurrentTab
    // gives Error.
    currentMode_ = nullptr;
    if (tab == GymCustomizationType::FloorPainting) currentMode_ = Make<FloorPaintingMode>(*this);
    if (tab == GymCustomizationType::WallPainting) currentMode_ = Make<WallPaintingMode>(*this);
    if (currentMode_) {
        // Must come before Start, which already uses the injected room manager and shop provider.
        binder->Inject(*currentMode_);
        currentMode_->Start();
    }
    // The tab is computed from the mode and not stored, so the change has to be announced by hand;
    // the two flags for walls and floors depend on it.
    currentTab.Announce();
}

void GymCustomizeViewModel::UpdatePool(std::vector<Shared<TypedDraggableOptions>> paints) {
    if (pool_) pool_->GetObject().Destroy();
    SceneObject& list = World::Copy(*poolPreset(), poolPreset()->Parent());
    // Gives the copy the preset's place among its siblings, so that the order within the parent is
    // kept.
    list.SetSiblingPlace(poolPreset()->SiblingPlace());
    list.SetActive(true);
    pool_ = list.Get<PooledScrollRect>();
    pool_->SetOptions(std::move(paints));
}

/*  While they are not allowed, the world takes no taps either: a sign or a building would take those that are meant for
    the wall behind it.  */
void GymCustomizeViewModel::SetSelectionsAllowedTo(bool allowed) {
    CameraController::Instance()->GetObject().Get<Raycaster>()->SetEnabled(allowed);
    equipmentManager->canEditEquip = allowed;
    equipmentManager->SetEquipmentSelectionMode(allowed, /*deselectCurrent=*/true);
    personManager->SetCharactersSelectionMode(allowed, /*deselectCurrent=*/true);
    selector->DeselectAll();
    allowed ? selector->AllowSelection() : selector->ForbidSelection();
}

void GymCustomizeViewModel::OnScreenTap(const Gesture& gesture) {
    const bool isOnRoom = Picking::Elements(gesture.position).empty();
    // While the brush is out or a purchase is being decided, showShop is false, and a tap cannot
    // move the selection under the strokes.
    if (currentMode_ && showShop() && isOnRoom) currentMode_->OnScreenTap(gesture.position);
}

void GymCustomizeViewModel::OnItemBought(Handle<ShopItem>) {
    // A purchase changes what a cell shows, such as price and ownership.
    if (pool_) pool_->RefreshVisible();
}

void GymCustomizeViewModel::ShowHint(std::string text) {
    hint.Set(std::move(text));
    isHelpVisible.Set(true);
}

void GymCustomizeViewModel::SwitchHelp() {
    if (isHelpVisible())
        isHelpVisible.Set(false);
    else
        ShowHint(Loc::Get("GymCustomize.Help"));
}

void GymCustomizeViewModel::Show(bool shop, bool brush) {
    // Each change between strip, brush and neither also closes the hint, so a hint from a failed
    // tap does not stay over the painting.
    isHelpVisible.Set(false);
    showShop.Set(shop);
    showBrush.Set(brush);
}

void GymCustomizeWindow::OnStart() {
    const HUD& hud = GUIRoot::Hud();
    if (hud.Mode() == HUDMode::Editing) hud.btnBack()->Press(); // the shop may lie over a piece that is being moved
}

void GymCustomizeWindow::Show(bool show) {
    // Show(false) gives nothing back by itself; that is done in BeforeClose.
    if (show) {
        GUIRoot::Hud().ModeSelectStrategy().TryToBlatanlySetHudModeTo(HUDMode::Customize);
        viewModel->SetSelectionsAllowedTo(false);
    }
    Window::Show(show);
}

void GymCustomizeWindow::ParseOptions(const GymCustomizeWindowOptions& options) {
    // The room has to be set first, because SetCurrentTab starts a mode that looks up its room
    // view and its shop by it.
    viewModel->room = options.room;
    viewModel->SetCurrentTab(options.type);
}

std::shared_ptr<const IWindowOptions> GymCustomizeWindow::OptionsNow() const {
    const auto options = std::make_shared<GymCustomizeWindowOptions>();
    options->room = viewModel->room;
    options->type = viewModel->CurrentTab();
    return options;
}

void GymCustomizeWindow::BeforeClose() {
    GUIRoot::Hud().ModeSelectStrategy().SetPreviousMode(HUDMode::Customize);
    viewModel->SetSelectionsAllowedTo(true);
}

}
