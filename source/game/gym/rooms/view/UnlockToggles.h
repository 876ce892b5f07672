/*  How one object of a room looks while the room is locked, open or grown: shown or hidden, opening for the camera or
    not, in its own colours or in the tint of what is inactive. The room's view sets all toggles below it.  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class UnlockToggleBase : public Component {
public:
    static constexpr bool onlyOne = true;

    enum class Mode {
        AlwaysShowDefaultMaterials,
        AlwaysHide,
        AutoHideDefaultMaterials,
        AlwaysShowReplaceMaterials,
        AutoHideReplaceMaterials,
        NoChangeReplaceMaterials, /* these two leave the object and its hider as they are */
        NoChangeDefaultMaterials,
    };

    /*  `active` is the room's state. The tint goes by its tag; without one the colours stay.  */
    void SetMode(Mode mode, bool active, std::string_view inactiveTint);

private:
    void SetTinted(bool tinted, std::string_view tint);

    std::optional<Mode> cachedMode_;
    std::optional<bool> cachedActiveState_;
    bool replacedMaterials_ = false;
};

class FixedSizeUnlockToggle : public UnlockToggleBase {
public:
    void SetToggleState(bool unlocked, bool active, std::string_view inactiveTint) {
        SetMode(unlocked ? unlockedMode() : lockedMode(), active, inactiveTint);
    }

private:
    Setting<Mode> lockedMode{this, "lockedMode"}, unlockedMode{this, "unlockedMode"};
};

class LinearExpandToggle : public UnlockToggleBase {
public:
    /*  Levels beyond the list have its last mode.  */
    void SetToggleState(int expandLevel, bool active, std::string_view inactiveTint);

private:
    Setting<std::vector<Mode>> expandLevelsModes{this, "expandLevelsModes"};
};

}
