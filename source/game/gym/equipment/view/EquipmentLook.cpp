/*
 * Switches what is seen of a piece between its model, a delivery box and a repair barrier, and
 * tints and animates it. Box and barrier are model instances whose recipe is filled in when needed
 * and emptied to hide them. The tint is worked out from two stored flags, while the movements
 * share one scale tween, so they either give way to one another or cut one another short. The
 * height left by ShowDelivery places the overhead icons.
 */
#include "game/gym/equipment/view/EquipmentLook.h"

#include "game/core/framework/Debug.h"
#include "game/gym/world/MaterialsReplacement.h"

namespace Quillfen::Liftora {

namespace {
void ShowRecipe(ModelInstance& instance, const std::string& recipe) {
    instance.recipe.Set(recipe);
    instance.Refresh();
    instance.GetObject().SetActive(!recipe.empty());
}
}

void EquipmentLook::DeliveryPrefab::Describe(RecordType& record) {
    record.Field("maxSize", &DeliveryPrefab::maxSize);
    record.Field("wallEquipment", &DeliveryPrefab::wallEquipment);
    record.Field("recipe", &DeliveryPrefab::recipe);
}

// The piece must be of the same kind, wall or floor, and fit without being turned. A piece of 2 by
// 3 cells passes over a box for 2 by 2 and takes a following one for 3 by 3, so small boxes belong
// first in the list.
const EquipmentLook::DeliveryPrefab* EquipmentLook::FindDelivery() const {
    const auto piece = model()->GetModel();
    for (const DeliveryPrefab& box : deliveryPrefabs())
        if (box.wallEquipment == piece->onWall && piece->cellsX <= box.maxSize.x && piece->cellsZ <= box.maxSize.y)
            return &box;
    return nullptr;
}

// Without a fitting box the model stays visible even during delivery. The height is read last,
// because the box has its model only once its recipe is set.
void EquipmentLook::ShowDelivery(bool isInDelivery) {
    const DeliveryPrefab* const box = isInDelivery ? FindDelivery() : nullptr;
    ShowRecipe(*deliveryImpostor(), box ? box->recipe : "");
    model()->SetEnabled(!box);
    height_ = (box ? deliveryImpostor() : model())->GetModel()->bounds.most.y;
}

void EquipmentLook::ShowRepairMarker(bool isShown) {
    std::string recipe;
    if (isShown) {
        const auto piece = model()->GetModel();
        recipe = Format(repairPrefab(), piece->cellsX, piece->cellsZ);
    }
    // The recipe is made from the size in cells, so a size without a barrier of its own can occur;
    // it is logged and the marker stays hidden.
    if (isShown && !Resources::Has<Model>(recipe)) {
        Debug::LogWarning("There is no repair prefab for equipment '{0}': the recipe {1} is missing.",
                          model()->recipe(), recipe);
        recipe.clear();
    }
    ShowRecipe(*repairOrLockedMarker(), recipe);
}

void EquipmentLook::SetLocked(bool isLocked) {
    isLocked_ = isLocked;
    UpdateTint();
}

void EquipmentLook::SetWrongPlacement(bool isWrong) {
    isWrong_ = isWrong;
    UpdateTint();
}

// Wrong placement outranks the lock. As both flags are kept, a locked piece that is moved back to
// a good place gets its locked tint again.
void EquipmentLook::UpdateTint() const {
    auto& materials = *GetObject().Get<MaterialsReplacement>();
    if (isWrong_)
        materials.ReplaceMaterials(wrongPlacementMaterialPolicyTag());
    else if (isLocked_)
        materials.ReplaceMaterials(lockedEquipmentMaterialPolicyTag());
    else
        materials.RevertMaterials();
}

void EquipmentLook::SetAnimation(int equipmentAnimation) {
    // Exercises without a motion of their own share "work", which a model plays by itself under its user.
    const auto piece = model()->GetModel();
    const auto own = std::ranges::find(piece->motions, Format("work_{0}", equipmentAnimation), &ModelMotion::name);
    model()->moment.motion = own == piece->motions.end() ? std::string_view() : own->name;
}

void EquipmentLook::OpenDoor() { model()->moment = {.motion = "open", .phase = 1}; }

// Jump and PopIn begin here, so that a tween cut short cannot leave the model at a size in
// between.
void EquipmentLook::StopMoving() {
    scale_.Stop();
    jump_.Rewind();
    GetTransform().SetLocalScale(1);
}

// Pop-in and jump run on the same tween, so a ping during either is dropped, as is a second tap
// during a ping.
void EquipmentLook::Ping() {
    if (scale_.IsRunning()) return;
    scale_ = ScaleTo(GetObject(), selectionPingScale(), selectionPingTime())
                 .With(Ease::OutQuad)
                 .Repeat(1, Repeats::ThereAndBack);
}

void EquipmentLook::PopIn() {
    StopMoving();
    GetTransform().SetLocalScale(popScale());
    scale_ = ScaleTo(GetObject(), 1, popTime()).With(Ease::OutBack);
}

void EquipmentLook::Jump() {
    StopMoving();
    constexpr int up = 1;
    scale_ = ScaleTo(GetObject(), upgradePingScale(), upgradePingTime())
                 .With(Ease::OutQuad)
                 .Repeat(1, Repeats::ThereAndBack);
    jump_ = MoveLocalAxisTo(GetObject(), up, upgradePingJump(), upgradePingTime())
                .With(Ease::OutQuad)
                .Repeat(1, Repeats::ThereAndBack);
}

// Height is 0 until ShowDelivery has run, so until then the icons hang at the root whichever point
// is chosen.
Vector3 EquipmentOverheadWorldPositionProvider::CalculatePosition() const {
    return GetTransform().Position() + positionOffset() + Vector3(0, useBottomPoint() ? 0 : look()->Height(), 0);
}

}
