/*  The two buttons on the shop's card of a sport supply: buying one unit, and skipping the wait for the next.  */
#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ILogicTutorial;
class IPlayerProfileManager;
class IStorage;
class SportResourceShopItem;
class SportResourcesShopItemViewModel;
namespace Signals {
class ItemBought;
class SaveRequested;
class WindowWithOptionsRequest;
}

/*  A player who lacks coins is offered them for RavUrora; the command lasts until he has answered.  */
class TryToBuySportResourceCommand : public Command {
    void Execute() override;
    [[nodiscard]] bool TryBuy(SportResourceShopItem& item);
    void BuyWithBucksInsteadOfCurrencies(Handle<SportResourceShopItem> item);

    Payload<Handle<SportResourcesShopItemViewModel>> viewModel{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IStorage> storage{this};
    Inject<Signals::ItemBought> itemBought{this};
    Inject<Signals::SaveRequested> saveRequested{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class TryToSkipSportResourceCommand : public AsyncCommand {
    Task<> ExecuteAsync() override;

    Payload<Handle<SportResourcesShopItemViewModel>> viewModel{this};
};

}
