/*  A building of the estate that opens a window when it is tapped. Its object needs a body. It takes taps from the
    start of the game on, but not during a race or while the player moves or buys a piece, not with a second finger
    down, and in a friend's gym only if it says so.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/ui/overhead/ActionIcon.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class Game;
class PlayerActivity;
namespace Signals {
class GameStarted;
}

class FeatureOpener : public MediatedView {
public:
    Setting<bool> activeInDemoMode{this, "activeInDemoMode"};

    /*  Does what a tap on the building would do.  */
    void TryClick();

protected:
    void OnStart() override;
    /*  The game has started, and this opener works in it.  */
    virtual void PrepareClickHandler();
    virtual void OnClick() = 0;

    /*  An icon over the child of that name; a tap on it is one on the building.  */
    SingleActionIcon::Holder HangIcon(const OverheadIconPrefab& prefab, std::string_view anchorName);

    Inject<Signals::WindowRequestSignal> windowRequest{this};

private:
    bool WorksInThisGym() const;
    void OnGameStarted(bool isInitial);

    Inject<Game> game{this};
    Inject<PlayerActivity> playerActivity{this};
    Inject<Signals::GameStarted> gameStarted{this};
};
/*  An icon over that child of an object. Empty, and a warning, without such a child or a template.  */
SingleActionIcon::Holder HangIconOver(const SceneObject& building, std::string_view anchorName,
                                      const OverheadIconPrefab& prefab, Component* owner);

}
