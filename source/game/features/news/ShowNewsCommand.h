/*  A step of the gym's start: if an unread letter asks for it, the camera flies to
    the mailbox and its window opens.  */
#pragma once

#include "game/ui/windows/WindowCommand.h"

namespace Quillfen::Liftora {

class ILogicTutorial;
class INewsProvider;
namespace Signals {
class NewsUpdated;
}

class ShowNewsCommand : public WindowCommand {
    Task<> ExecuteAsync() override;
    Task<> FlyToMailbox();

    Inject<INewsProvider> newsProvider{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<Signals::NewsUpdated> newsUpdated{this};
};

}
