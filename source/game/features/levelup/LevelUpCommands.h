/*  What follows a new level: its window, perhaps the question how the player likes the game, the offers that it has
    opened; and the report of it.  */
#pragma once

#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/ui/windows/WindowCommand.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

class ILogicPlayerProfile;
class IOffersProvider;
class IRoomManager;
class IStorage;
class IWallet;
class ILogicJuiceBar;
class ILogicTutorial;
class RoomCapacity;

struct LevelUpWindowOptions : IWindowOptions {
    explicit LevelUpWindowOptions(int level)
        : level(level) {}
    int level;
};

/*  A further level ends the sequence: its own window must not be pushed aside by what follows this one.  */
class ShowLevelUpWindowCommand : public WindowCommand {
    Inject<ILogicPlayerProfile> playerProfile{this};
    Payload<int> level{this};
    Task<> ExecuteAsync() override;
};

class TryShowRateUsWindowCommand : public WindowCommand {
    Inject<ILogicPlayerProfile> playerProfile{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IStoreOpener> storeOpener{this};
    Task<> ExecuteAsync() override;
};

class CheckForAvailableOffersCommand : public Command {
    Inject<IOffersProvider> specialOffers{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<Signals::OffersWindowClosed> offersWindowClosed{this};
    void Execute() override;
};

class CollectLevelUpAnalyticsDataCommand : public Command {
    Payload<int> level{this};
    Inject<IAnalytics> analytics{this};
    Inject<IWallet> wallet{this};
    Inject<IRoomManager> roomManager{this};
    Inject<ILogicJuiceBar> logicJuiceBar{this};
    Inject<IStorage> storage{this};
    Inject<RoomCapacity> roomCapacity{this};
    void Execute() override;
};

}
