/*  Overhead icons that only show one thing.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"

namespace Quillfen::Liftora {

/*  The face of the friend who has repaired a machine.  */
class FixedEquipIcon : public Component {
public:
    using Holder = OverheadIconInstanceHolder<FixedEquipIcon>;
    void SetAvatar(IconChoice picture) { avatar()->icon.Set(std::move(picture)); }
    NamedEvent<>& OnClick() const { return GetObject().GetOrAdd<Button>().press; }

private:
    Setting<Handle<Icon>> avatar{this, "avatar"};
};

/*  A speech bubble. Its picture is switched off until somebody shows it.  */
class HintTextIcon : public Component {
public:
    using Holder = OverheadIconInstanceHolder<HintTextIcon>;
    Text& TxtHint() const { return GetObject().Child("Items/Text")->GetOrAdd<Text>(); }
    /*  Nothing shipped uses it yet.  */
    Icon& SprIcon() const { return GetObject().Child("Items/Image")->GetOrAdd<Icon>(); }
};

}
