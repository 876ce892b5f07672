/*
 * Carries out what follows a new level: two window commands that wait as coroutines, an offers
 * command that holds itself until its window closes, and a plain report to analytics. The window
 * commands read the player's state at the moment they act, since it may have changed while they
 * waited.
 */
#include "game/features/levelup/LevelUpCommands.h"

#include "game/core/config/DataTables.h"
#include "game/core/state/Game.h"
#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/IStorage.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

Task<> ShowLevelUpWindowCommand::ExecuteAsync() {
    co_await NextFrame(); // the window of the level before closes at this same signal
    co_await PlayerToBeFree();
    // The level may have risen during the waits above. With 5 as payload and the player at 6, the
    // window for 5 is not shown.
    if (playerProfile->Level() <= level()) {
        windowWithOptionsRequest->Dispatch(WindowTypes::LevelUp(), std::make_shared<LevelUpWindowOptions>(level()));
        co_await Closed(WindowTypes::LevelUp()); // the window that has to make room does not count
    }
    // Asked a second time because a level can also be gained while the window is open. Failing
    // here stops what would follow.
    if (playerProfile->Level() > level()) Fail();
}

Task<> TryShowRateUsWindowCommand::ExecuteAsync() {
    // Due from the configured level on, if the player has not rated yet and there is a store page
    // to send him to.
    const bool isDue = playerProfile->Level() >= DataTables::Instance().balanceData.startLevels.showRateUs &&
                       !playerProfile->AlreadyRateUs() && !storeOpener->StoreUrl().empty();
    if (isDue && game->HasStarted() && !logicTutorial->IsAnyBlockingTutorialRunning())
        co_await Show(WindowTypes::RateUs());
}

void CheckForAvailableOffersCommand::Execute() {
    std::vector<OfferType> offers = specialOffers->FetchPendingOffers();
    // Leaves before Retain, so with no offers the command ends at once.
    if (offers.empty()) return;
    // Retain keeps the command alive after Execute returns, and the closing of the window releases
    // it. The listener is added before the dispatch, so that even an immediate close is heard.
    Retain();
    offersWindowClosed->AddOnce(this, [this] { Release(); });
    windowWithOptionsRequest->Dispatch(WindowTypes::SpecialOffersWt(),
                                       std::make_shared<SpecialOffersWindowOptions>(std::move(offers)));
}

void CollectLevelUpAnalyticsDataCommand::Execute() {
    // Read once and sent twice, as the level itself and as the flag whether it is above 0.
    const int sportClubLevel = roomManager->Get(RoomType::SportClub).ExpandLevel();
    constexpr bool isFraud = false;
    analytics->ProgressionEvent(level(), isFraud,
                                {{"Coin balance", wallet->GetAmountOf(CurrencyType::Coins)},
                                 {"Bucks balance", wallet->GetAmountOf(CurrencyType::RavUrora)},
                                 {"Visitors available", roomCapacity->GetStyleCapacity(RoomType::Club)},
                                 {"Juice bar", logicJuiceBar->GetCanUseMyFeature().CanUse()},
                                 {"Sport club", sportClubLevel > 0},
                                 {"Storage Exp level", storage->ExpandLevel()},
                                 {"Gym Exp Level", roomManager->Get(RoomType::Club).ExpandLevel()},
                                 {"Sport Club Exp Level", sportClubLevel}});
}

}
