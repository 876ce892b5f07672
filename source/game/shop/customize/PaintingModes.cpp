/*
 * Turns drags and taps on the paints into strokes on a room's floor or walls. The base class
 * handles the gesture: it cuts a drag into dabs, hands each to the mode's ProcessItemDrag, and on
 * release lets CompletePainting commit or revert. The painters of the room view hold the open
 * strokes and the current selection, while the mode remembers the selection from before them.
 * Start has to run before any tap or drag, because it finds the room view that they work on.
 */
#include "game/shop/customize/PaintingModes.h"

#include "engine/drawing/Camera.h"
#include "engine/pointer/Colliders.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/gym/building/BlockGridRoomView.h"
#include "game/gym/building/WallSector.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/shop/catalog/ICashier.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/customize/GymCustomizeWindow.h"
#include "game/shop/customize/InteriorDraggable.h"
#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

namespace {
// Both starting zooms, 1 for floors and 0.8 for walls, lie within the limits of 0.55 and 1 that
// Start sets.
constexpr float paintingZoomLimit = 0.55f, zoomForFloors = 1, zoomForWalls = 0.8f;
constexpr float pixelsBetweenDabs = 6;

// A ray that does not meet the plane gives no point. Start then falls back on the home position,
// and TileAt answers with an invalid tile.
std::optional<Vector3> FloorUnder(const Ray& ray) {
    float distance = 0;
    return Plane().Hit(ray, distance) ? std::optional(ray.At(distance)) : std::nullopt;
}

std::optional<Vector3> FloorUnder(const Vector2& pixel) { return FloorUnder(Camera::Main()->RayThrough(pixel)); }

/*  The nearest first.  */
std::vector<WallSector*> WallsUnder(const Vector2& pixel, float radius) {
    std::vector<WallSector*> sectors;
    // Hits on other bodies are passed over, so a wall is found even with something else in front
    // of it.
    for (const RaycastHit& hit : Colliders::Current().CastAll(Camera::Main()->RayThrough(pixel), radius))
        if (const auto sector = hit.body->GetObject().Get<WallSector>()) sectors.push_back(sector);
    return sectors;
}

// A vector of derived pointers does not convert to one of base pointers, so the elements are
// converted one by one through the iterators.
template <class Kind> std::vector<InteriorShopItem*> PaintsOfKind(const Shop& shop) {
    const std::vector<Kind*> items = shop.GetItems<Kind>();
    return {items.begin(), items.end()};
}
}

GymPaintingMode::GymPaintingMode(GymCustomizeViewModel& viewModel)
    : viewModel_(&viewModel) {}

void GymPaintingMode::Start() {
    Debug::Log("Starting {0}", NameOf(Type()));
    roomView_ = dynamic_cast<BlockGridRoomView*>(roomManager->GetView(viewModel_->room).Get());
    const Transform& eye = Camera::Main()->GetTransform();
    // Begins where the camera is looking already, so that opening the window moves the view as
    // little as the mode allows.
    FocusNear(FloorUnder(Ray{eye.Position(), eye.Forward()}).value_or(roomView_->HomeFocusPosition()));
    // These limits hold until CleanUp resets them.
    IGameCamera::Instance()->LimitCameraZoom(paintingZoomLimit, 1);
    IGameCamera::Instance()->LimitPans(roomView_->GetRoomConductor().Floor());
    ListPaints();
}

void GymPaintingMode::CleanUp() {
    if (!roomView_) return; // the gym is ending
    // Reverting comes first because it selects the remembered tile or wall again; the other way
    // round, a selection would be left behind.
    RevertChanges();
    Deselect();
    // The camera may have gone before the window.
    if (const auto camera = IGameCamera::Instance()) camera->ResetLimits();
}

Room& GymPaintingMode::GetRoom() const { return roomManager->Get(roomView_->GetRoomType()); }

void GymPaintingMode::MoveCamera(std::optional<Vector3> to, float zoom) {
    IGameCamera::Instance()->Animate({.position = to, .zoom = zoom, .interruptable = true, .returns = true});
}

void GymPaintingMode::ListPaints() {
    std::vector<Shared<TypedDraggableOptions>> paints;
    for (InteriorShopItem* const item : PaintsOf(*shoppingProvider->GetShopForRoom(viewModel_->room))) {
        auto paint = MakeShared<InteriorDraggableOptions>(item);
        paint->sprite = item->GetSprite();
        // A locked paint stays in the strip, where its cell shows the level needed, but it is not
        // enabled.
        paint->enabled = !item->GetLock().IsLocked();
        paint->isNew = item->IsNew();
        paint->onItemSeen = [this, type = item->Type(), id = item->Id()] {
            shoppingProvider->MarkNewItemsAsSeen(type, {id});
        };
        paint->dragStarted.Add(this, &GymPaintingMode::OnDragStarted);
        paint->dragging.Add(this, &GymPaintingMode::OnDragging);
        paint->touchUp.Add(this, &GymPaintingMode::OnTouchUp);
        paint->tapped.Add(this, &GymPaintingMode::OnTapped);
        paints.push_back(std::move(paint));
    }
    viewModel_->UpdatePool(std::move(paints));
}

void GymPaintingMode::OnDragStarted(Item item) {
    Sound::Play("drag");
    // Without this the first dab would be joined to the end of the previous drag.
    previousPixel_.reset();
    viewModel_->activeSprite.Set(item->GetSprite());
    viewModel_->SwitchToPaintMode();
}

/*  A quick finger leaves gaps between two frames; the paint follows the straight way across them.  */
void GymPaintingMode::OnDragging(IUiDragGoal*, Item item, const Vector3& point) {
    if (!viewModel_->showBrush()) return;
    viewModel_->hintPosition.Set(point);
    const Vector2 to(point), from = previousPixel_.value_or(to);
    // With 20 pixels between two events, 20 / 6 is rounded up to 4 dabs, 5 pixels apart. A finger
    // that has not moved still gives one dab, which also avoids a division by zero below.
    const float dabs = std::max(1.0f, std::ceil(glm::distance(from, to) / pixelsBetweenDabs));
    // Counting starts at 1 because the previous event has already dabbed at its end point; the
    // last dab falls on the new one.
    for (float dab = 1; dab <= dabs; ++dab) ProcessItemDrag(*item, from + (to - from) * (dab / dabs));
    previousPixel_ = to;
}

void GymPaintingMode::OnTouchUp(Item item) {
    // Reads the flag and clears it for the next drag. A drag that never met the selected tile or
    // wall has painted nothing, so there is nothing to buy or commit.
    if (std::exchange(itemHitSelectedTile_, false))
        CompletePainting(item).Detach();
    else
        viewModel_->SwitchToShopMode();
}

void GymPaintingMode::OnTapped(Item item) {
    if (!viewModel_->showShop()) return;
    // Only an owned paint gets past this point. A locked one names its level in the hint, another
    // one gets the general help.
    if (!item->AlreadyBought()) {
        const Lock lock = item->GetLock();
        Sound::Play("notPossible");
        return viewModel_->ShowHint(lock.IsLocked() ? Loc::Get("GymCustomize.Locked", lock.needed)
                                                    : Loc::Get("GymCustomize.Help"));
    }
    PaintSelected(*item);
    CompletePainting(item).Detach();
}

Task<> GymPaintingMode::CompletePainting(Item item) {
    // For an owned paint Buy is not called, so no dialog appears.
    const bool isOwned = item->AlreadyBought() || co_await Buy(item);
    if (!viewModel_) co_return; // the window has gone, and has taken the strokes back
    if (isOwned) {
        CommitAndSave();
        Sound::Play("drop");
    } else {
        RevertChanges();
    }
    // Reached after a commit as well as after a revert, and brings back the strip that Buy has
    // hidden.
    viewModel_->SwitchToShopMode();
}

Task<bool> GymPaintingMode::Buy(Item item) {
    // Hides strip and brush while the dialog is open. This also stops screen taps and further
    // dabs, which depend on those two flags.
    viewModel_->HideAll();
    const auto kind = item->ShowWallPreview() ? IModalDialog::Paint::Wall : IModalDialog::Paint::Floor;
    // previousPixel_ is set here: a paint not owned comes this far only through a drag that hit
    // the selection, since OnTapped turns it away. A refusal returns false, and the strokes are
    // reverted.
    if (!co_await modalDialog->ProposeToBuyItem(kind, item->GetSprite(), item->Price().value(), *previousPixel_))
        co_return false;
    co_return co_await cashier->TryToBuy(item.Get(), /*allowBuyForRavurora=*/true);
}

// -------------------------------------------------------------------------------------------------------------- floors

std::vector<InteriorShopItem*> FloorPaintingMode::PaintsOf(const Shop& shop) const {
    return PaintsOfKind<FloorShopItem>(shop);
}

RoomCoordinates FloorPaintingMode::TileAt(std::optional<Vector3> point) const {
    if (!point) return RoomCoordinates::InvalidPosition;
    const RoomCoordinates tile = roomView_->GetFloorCoordinates(*point);
    // The room is unlocked block by block, so a tile counts only if the block it belongs to is
    // open.
    return GetRoom().IsBlockUnlocked(roomView_->GetBlockIndex(tile)) ? tile : RoomCoordinates::InvalidPosition;
}

// Sets both the remembered tile and the painter's selection. Strokes move only the latter, which
// is how RevertChanges finds the way back.
void FloorPaintingMode::Choose(RoomCoordinates tile) {
    lastSelectedTile_ = tile;
    roomView_->FloorPainter().Select(tile);
}

void FloorPaintingMode::FocusNear(const Vector3& point) {
    const bool isOnFloor = TileAt(point).IsValid();
    // Over an open tile the camera keeps its position and only zooms; elsewhere both selection and
    // camera go to the home position.
    const Vector3 focus = isOnFloor ? point : roomView_->HomeFocusPosition();
    Choose(TileAt(focus));
    MoveCamera(isOnFloor ? std::nullopt : std::optional(focus), zoomForFloors);
}

void FloorPaintingMode::OnScreenTap(const Vector2& pixel) {
    const RoomCoordinates tile = TileAt(FloorUnder(pixel));
    // A tap beside the open floor keeps the present selection.
    if (!tile.IsValid()) return;
    Sound::Play("tap");
    Choose(tile);
}

void FloorPaintingMode::ProcessItemDrag(const InteriorShopItem& item, const Vector2& pixel) {
    IFloorBuilder& painter = roomView_->FloorPainter();
    const RoomCoordinates tile = TileAt(FloorUnder(pixel));
    if (!tile.IsValid()) return;
    // Once set, the flag stays for the rest of the drag. With tile (2, 3) selected, a drag over
    // (1, 3), (2, 3) and (2, 4) leaves the first as it is and paints the other two.
    itemHitSelectedTile_ |= tile == painter.SelectedTile();
    if (!itemHitSelectedTile_) return;
    // Goes to the painter directly and not through Choose, so that lastSelectedTile_ still holds
    // the tile from before the stroke.
    painter.Select(tile);
    PaintSelected(item);
}

void FloorPaintingMode::PaintSelected(const InteriorShopItem& item) {
    IFloorBuilder& painter = roomView_->FloorPainter();
    painter.PaintTile(painter.SelectedTile(), {item.Id(), ResourcesProvider::GetFloorRecipe(item.Id())},
                      /*animate=*/true);
}

void FloorPaintingMode::CommitAndSave() {
    // The end of the stroke becomes the remembered tile, so a later revert returns here and not to
    // where the stroke began.
    lastSelectedTile_ = roomView_->FloorPainter().SelectedTile();
    GetRoom().CommitFloorChanges(roomView_->FloorPainter().Commit());
}

void FloorPaintingMode::RevertChanges() {
    Choose(lastSelectedTile_);
    roomView_->FloorPainter().Revert();
}

void FloorPaintingMode::Deselect() { Choose(RoomCoordinates::InvalidPosition); }

// --------------------------------------------------------------------------------------------------------------- walls

std::vector<InteriorShopItem*> WallPaintingMode::PaintsOf(const Shop& shop) const {
    return PaintsOfKind<WallShopItem>(shop);
}

// A null sector clears both the remembered and the current selection.
void WallPaintingMode::Choose(WallSector* sector) {
    lastSelectedSector_ = sector;
    roomView_->WallsBuilder().Select(sector);
}

/*  The slivers between two walls are too narrow to begin with.  */
void WallPaintingMode::FocusNear(const Vector3& point) {
    std::vector<Handle<WallSector>> seen = roomView_->WallsBuilder().Sectors();
    std::erase_if(seen, [](const Handle<WallSector>& each) {
        return !each->IsCurrentlyVisible() || each->Id().type != BorderType::Full;
    });
    // With no suitable wall in view nothing is selected, and only the camera moves.
    if (seen.empty()) return MoveCamera(roomView_->HomeFocusPosition(), zoomForWalls);
    const Handle<WallSector> nearest = std::ranges::min(seen, {}, [&point](const Handle<WallSector>& each) {
        return glm::distance(each->GetTransform().Position(), point);
    });
    Choose(nearest.Get());
    MoveCamera(nearest->GetTransform().Position(), zoomForWalls);
}

void WallPaintingMode::OnScreenTap(const Vector2& pixel) {
    // Radius 0 takes just what lies under the finger, unlike the wide brush of a drag; the first
    // sector is the nearest.
    const std::vector<WallSector*> sectors = WallsUnder(pixel, /*radius=*/0);
    if (sectors.empty()) return;
    Sound::Play("tap");
    Choose(sectors.front());
}

/*  The brush has some width, so that it takes the slivers and corners beside a wall along.  */
void WallPaintingMode::ProcessItemDrag(const InteriorShopItem& item, const Vector2& pixel) {
    IOuterWallsBuilder& builder = roomView_->WallsBuilder();
    for (WallSector* const sector : WallsUnder(pixel, /*radius=*/0.3f)) {
        itemHitSelectedTile_ |= sector == builder.SelectedSector();
        // Skips this sector but goes on with the rest, because the selected one may lie further
        // back. If A and B are hit in this order and B is selected, this dab paints only B; the
        // next one that touches A paints it too.
        if (!itemHitSelectedTile_) continue;
        builder.Select(sector);
        PaintSelected(item);
    }
}

void WallPaintingMode::PaintSelected(const InteriorShopItem& item) {
    IOuterWallsBuilder& builder = roomView_->WallsBuilder();
    // If no sector was chosen before, nothing is painted.
    if (WallSector* const sector = lastSelectedSector_ ? builder.SelectedSector() : nullptr)
        builder.Paint(*sector, {item.Id(), ResourcesProvider::GetWallRecipe(item.Id())}, /*animate=*/true,
                      /*addToStage=*/true);
}

void WallPaintingMode::CommitAndSave() {
    // As with floors, the last painted sector becomes the one that a later revert selects.
    lastSelectedSector_ = roomView_->WallsBuilder().SelectedSector();
    GetRoom().CommitWallChanges(roomView_->WallsBuilder().Commit());
}

void WallPaintingMode::RevertChanges() {
    Choose(lastSelectedSector_.Get());
    roomView_->WallsBuilder().Revert();
}

void WallPaintingMode::Deselect() { Choose(nullptr); }

}
