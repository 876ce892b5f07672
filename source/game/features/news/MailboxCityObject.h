/*  The mailbox before the club. While a letter is unread its flag is up and an icon floats over it, except during a
    lesson and in a friend's gym.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/ui/overhead/GenericOverheadIcon.h"

namespace Quillfen::Liftora {

class Game;
class ILogicTutorial;
class INewsProvider;
namespace Signals {
class NewsUpdated;
class OnTutorialFinished;
class OnTutorialStarted;
}

class MailboxCityObject : public MediatedView {
    void OnStart() override;
    void OnDestroyed() override { iconHolder_.CleanUp(); }
    void SetUnreadNews();
    void HangIcon();
    Routine TurnFlag();

    Setting<OverheadIconPrefab> iconPrefab{this, "iconHolder"};
    Setting<float> flagSeconds{this, "flagSeconds", 0.5f};
    Inject<Game> game{this};
    Inject<INewsProvider> newsProvider{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<Signals::NewsUpdated> newsUpdated{this};
    Inject<Signals::OnTutorialStarted> onTutorialStarted{this};
    Inject<Signals::OnTutorialFinished> onTutorialFinished{this};

    GenericOverheadIcon::Holder iconHolder_;
    bool hasUnreadMessages_ = true; /* the model's flag is built upright */
};

}
