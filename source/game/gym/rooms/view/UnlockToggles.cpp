/*
 * Applies a display mode to one object of a room: SetMode tints it, tells a wall's hider whether
 * to work, and shows or hides the object. The last mode and state are remembered, so an unchanged
 * request is skipped. LinearExpandToggle picks the mode from a list by the room's level.
 */
#include "game/gym/rooms/view/UnlockToggles.h"

#include "game/gym/building/AutoHider.h"
#include "game/gym/world/MaterialsReplacement.h"

namespace Quillfen::Liftora {

void UnlockToggleBase::SetMode(Mode mode, bool active, std::string_view inactiveTint) {
    using enum Mode;
    if (cachedMode_ == mode && cachedActiveState_ == active) return;
    cachedMode_ = mode;
    SetTinted(mode == AlwaysShowReplaceMaterials || mode == AutoHideReplaceMaterials ||
                  mode == NoChangeReplaceMaterials,
              inactiveTint);
    // Leaves before the active state is remembered, so the cached state stays the one last applied
    // to the hider.
    if (mode == NoChangeReplaceMaterials || mode == NoChangeDefaultMaterials) return;

    cachedActiveState_ = active;
    // A piece of equipment has a hider, too, but sees to it itself.
    if (const auto hider = GetObject().Get<AutoHider>(); hider && GetObject().tag == "RoomWall")
        hider->SetEnabled(active && (mode == AutoHideDefaultMaterials || mode == AutoHideReplaceMaterials));
    GetObject().SetActive(mode != AlwaysHide);
}

void UnlockToggleBase::SetTinted(bool tinted, std::string_view tint) {
    const auto look = GetObject().Get<MaterialsReplacement>();
    if (!look || tint.empty()) return;
    // Colours are reset only after a replacement by this toggle.
    if (tinted)
        look->ReplaceMaterials(tint);
    else if (replacedMaterials_)
        look->ResetBackMaterials(tint);
    replacedMaterials_ = tinted;
}

void LinearExpandToggle::SetToggleState(int expandLevel, bool active, std::string_view inactiveTint) {
    const std::vector<Mode>& modes = expandLevelsModes();
    if (modes.empty()) return;
    // With three modes, level 5 takes the last one and level -1 the first.
    SetMode(modes[std::min(static_cast<size_t>(std::max(expandLevel, 0)), modes.size() - 1)], active, inactiveTint);
}

}
