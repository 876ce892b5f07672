/*  Painting the floor and the walls of a room. One tile or segment is the selected one. A paint that is dragged over it
    colours it and all that it meets from there on, and nothing before; one that the player owns can also be tapped.
    What was painted with a paint that he does not own stays only if he buys it.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "engine/values/Maths.h"
#include "game/gym/building/PaintSteps.h"
#include "game/shop/customize/GymCustomizeWindowOptions.h"

namespace Quillfen::Liftora {

class BlockGridRoomView;
class GymCustomizeViewModel;
class ICashier;
class IModalDialog;
class InteriorShopItem;
class IRoomManager;
class IUiDragGoal;
class Room;
class Shop;
class ShoppingProvider;

class GymPaintingMode : public Object {
public:
    explicit GymPaintingMode(GymCustomizeViewModel& viewModel);

    virtual GymCustomizationType Type() const = 0;
    void Start();
    /*  Takes back what has not been committed.  */
    void CleanUp();
    virtual void OnScreenTap(const Vector2& pixel) = 0;

protected:
    virtual std::vector<InteriorShopItem*> PaintsOf(const Shop& shop) const = 0;
    /*  Selects something near that point of the floor, and moves the camera there.  */
    virtual void FocusNear(const Vector3& point) = 0;
    virtual void ProcessItemDrag(const InteriorShopItem& item, const Vector2& pixel) = 0;
    virtual void PaintSelected(const InteriorShopItem& item) = 0;
    virtual void CommitAndSave() = 0;
    /*  What was selected before the strokes is selected again, too.  */
    virtual void RevertChanges() = 0;
    virtual void Deselect() = 0;

    static void MoveCamera(std::optional<Vector3> to, float zoom);
    Room& GetRoom() const;

    Handle<BlockGridRoomView> roomView_;
    bool itemHitSelectedTile_ = false;

private:
    using Item = Handle<InteriorShopItem>;
    void ListPaints();
    void OnDragStarted(Item item);
    void OnDragging(IUiDragGoal* goal, Item item, const Vector3& point);
    void OnTouchUp(Item item);
    void OnTapped(Item item);
    Task<> CompletePainting(Item item);
    Task<bool> Buy(Item item);

    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<IRoomManager> roomManager{this};
    Inject<IModalDialog> modalDialog{this};
    Inject<ICashier> cashier{this};
    const Handle<GymCustomizeViewModel> viewModel_;
    std::optional<Vector2> previousPixel_; /* of the drag that is under way, or was the last */
};

class FloorPaintingMode : public GymPaintingMode {
public:
    using GymPaintingMode::GymPaintingMode;
    GymCustomizationType Type() const override { return GymCustomizationType::FloorPainting; }
    void OnScreenTap(const Vector2& pixel) override;

private:
    std::vector<InteriorShopItem*> PaintsOf(const Shop& shop) const override;
    void FocusNear(const Vector3& point) override;
    void ProcessItemDrag(const InteriorShopItem& item, const Vector2& pixel) override;
    void PaintSelected(const InteriorShopItem& item) override;
    void CommitAndSave() override;
    void RevertChanges() override;
    void Deselect() override;

    /*  Invalid outside the room's open blocks.  */
    RoomCoordinates TileAt(std::optional<Vector3> point) const;
    void Choose(RoomCoordinates tile);

    RoomCoordinates lastSelectedTile_{-1, -1};
};

class WallPaintingMode : public GymPaintingMode {
public:
    using GymPaintingMode::GymPaintingMode;
    GymCustomizationType Type() const override { return GymCustomizationType::WallPainting; }
    void OnScreenTap(const Vector2& pixel) override;

private:
    std::vector<InteriorShopItem*> PaintsOf(const Shop& shop) const override;
    void FocusNear(const Vector3& point) override;
    void ProcessItemDrag(const InteriorShopItem& item, const Vector2& pixel) override;
    void PaintSelected(const InteriorShopItem& item) override;
    void CommitAndSave() override;
    void RevertChanges() override;
    void Deselect() override;

    void Choose(WallSector* sector);

    Handle<WallSector> lastSelectedSector_;
};

}
