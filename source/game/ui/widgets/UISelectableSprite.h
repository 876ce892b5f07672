/*  An icon that shows the coin, the gem or nothing. The two pictures are named by a
    template with a UISpriteSelector. Nothing shipped uses it yet.  */
#pragma once

#include "engine/interface/widgets/Icon.h"
#include "engine/objects/Operation.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class UISpriteSelector : public Component {
public:
    Setting<std::string> coinsIcon{this, "coinsIcon"}, ravuroraIcon{this, "ravuroraIcon"};
};

/*  Shows one of the two pictures, or none. Nothing shipped uses it yet.  */
class UISelectableSprite : public Component {
public:
    void Coins() { Show(spritesPrefab()->coinsIcon()); }
    void RavUrora() { Show(spritesPrefab()->ravuroraIcon()); }
    void Empty() { GetObject().SetActive(false); }

private:
    void Show(const std::string& icon) {
        GetObject().SetActive(true);
        GetObject().GetOrAdd<Icon>().SetIcon(icon);
    }

    Setting<Handle<UISpriteSelector>> spritesPrefab{this, "spritesPrefab"};
    Operation coins{this, "Coins", &UISelectableSprite::Coins};
    Operation ravUrora{this, "RavUrora", &UISelectableSprite::RavUrora};
    Operation empty{this, "Empty", &UISelectableSprite::Empty};
};

}
