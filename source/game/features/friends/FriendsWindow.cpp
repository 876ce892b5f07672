/*
 * Fills the friends window and answers its buttons. Opening it sets the tab and the prize, shows
 * Zida alone, and then asks the friends manager, whose list comes back through
 * SocialFriendsUpdated to OnFriendsUpdated. That method rebuilds allFriends_, the rows of all
 * tabs, and PrepareWindow derives from them and the current tab what is to be seen. A tap in a row
 * reaches the window through the row's events, which RowFor connects when it makes the row.
 */
#include "game/features/friends/FriendsWindow.h"

#include "engine/files/Settings.h"
#include "game/core/config/Constraints.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/social/AvatarLoader.h"
#include "game/services/social/ISocialManager.h"
#include "game/ui/dialogs/IModalDialog.h"

namespace Quillfen::Liftora {

namespace {
struct FriendsTabCategory {
    const char* titleKey;
    PlayerType visibleType;
};

// The order has to follow the values of FriendsTabType, since PrepareWindow takes the tab as an
// index into this table. A player shows up in the one tab whose visibleType is his type.
constexpr FriendsTabCategory friendsTabs[] = {{"idFriendsHeader", PlayerType::Friend},
                                              {"idFollowers", PlayerType::Followee},
                                              {"idFindFriends", PlayerType::Stranger}};
}

// Runs again for a row that is kept, so it replaces the player as well as the values shown. The
// avatar stays as it was until ShowAvatar has fetched one.
void FriendViewModel::Setup(std::shared_ptr<Player> shown) {
    player = std::move(shown);
    name.Set(player->name);
    level.Set(player->level);
    needHelp.Set(player->needHelp);
    canBeUnfollowed.Set(player->type == PlayerType::Followee);
}

// Needs a player, so Setup has to come first. An empty answer means that there is no picture, and
// hasAvatar then turns false.
Task<> FriendViewModel::ShowAvatar() {
    avatar.Set(co_await avatarLoader->RefreshAvatarFor(*player));
    hasAvatar.Set(!avatar().empty());
}

// ------------------------------------------------------------------------------------------------------------ the list

void FriendsWindowViewModel::OnWake() {
    hasServer.Set(SettingsOf<NetworkCoreSettings>().HasServer());
    socialFriendsUpdated->AddListener(this, &Self::OnFriendsUpdated);
}

void FriendsWindowViewModel::Open(const FriendWindowOptions& options) {
    currentTab.Set(static_cast<int>(options.category));
    scrollInitialLock.Set(options.lockScroll);
    const int prize = DataTables::Instance().balanceData.social.facebookConnectReward;
    connectPrize.Set(playerProfile->WasFBConnected() ? 0 : prize); // paid once
    // Has to come before the request. It cuts the list down to Zida and clears isLoading, so the
    // other way round it would wipe out a list that the manager had announced during the request.
    OnFriendsUpdated({});
    RequestFriends();
    StartRoutine(CountDown());
}

void FriendsWindowViewModel::RequestFriends() {
    // Set before the call, because a manager with a cached list may announce it at once, and
    // OnFriendsUpdated then has to be the last to write this flag.
    isLoading.Set(true);
    friendsManager->FriendsRequested();
}

/*  Only Zida can still be visited, and she is among the friends.  */
void FriendsWindowViewModel::OnNetworkDisabled() {
    OnFriendsUpdated({});
    currentTab.Set(static_cast<int>(FriendsTabType::Friends));
}

// Takes the list by value, since Zida is put in front of it. Three players from the manager thus
// give four rows, and an empty list gives hers alone.
void FriendsWindowViewModel::OnFriendsUpdated(IFriendsManager::Players players) {
    PlayerDescriptor zida = premadeCharacter();
    // The setting holds a localization key as her name. It is translated in this copy, so that the
    // next call finds the key again.
    zida.name = Loc::Get(zida.name);
    players.insert(players.begin(), std::make_shared<Player>(Player::From(zida)));
    // Gathered apart from allFriends_, because RowFor still looks there for the old rows. Players
    // who are no longer in the list lose theirs with the assignment below.
    std::vector<Shared<FriendViewModel>> rows;
    for (const std::shared_ptr<Player>& player : players) rows.push_back(RowFor(player));
    allFriends_ = std::move(rows);
    isLoading.Set(false);
    PrepareWindow();
}

/*  A player keeps his row, so that the list does not jump and a lesson's arrow stays on Zida.  */
Shared<FriendViewModel> FriendsWindowViewModel::RowFor(const std::shared_ptr<Player>& player) {
    const auto known =
        std::ranges::find(allFriends_, player->profileId, [](const auto& row) { return row->player->profileId; });
    const Shared<FriendViewModel> row = known == allFriends_.end() ? MakeShared<FriendViewModel>() : *known;
    // A new row has no player until Setup, which tells it from a kept one. Without this check a
    // kept row would be injected and connected again with each list.
    if (!row->player) {
        binder->Inject(*row);
        row->visitRequested.Add(this, &Self::Visit);
        row->unfollowRequested.Add(this, [this](std::shared_ptr<Player> whom) { ConfirmUnfollow(whom).Detach(); });
    }
    row->Setup(player);
    return row;
}

// The index is brought into the range of the table: with three tabs, 7 becomes 2 and -1 becomes 0.
// PrepareWindow relies on this when it reads friendsTabs.
FriendsTabType FriendsWindowViewModel::Tab() const {
    return static_cast<FriendsTabType>(std::clamp<int>(currentTab(), 0, std::size(friendsTabs) - 1));
}

void FriendsWindowViewModel::PrepareWindow() {
    const FriendsTabCategory& category = friendsTabs[static_cast<size_t>(Tab())];
    // A copy of the handles, from which the other tabs' rows are struck out. allFriends_ stays
    // whole, so changing the tab needs no new list.
    std::vector<Shared<FriendViewModel>> rows = allFriends_;
    std::erase_if(rows, [&category](const auto& row) { return row->player->type != category.visibleType; });

    title.Set(Loc::Get(category.titleKey));
    statusLine.Set(StatusLine());
    const bool offersConnection = Tab() == FriendsTabType::Friends && OffersConnection();
    // The property holds the reverse of the last offer, so equal values mean that the offer has
    // just come or gone. If it was offered (false) and now is not (false), the rows have moved.
    // This has to be compared before the property is set again.
    if (offersConnection == isFacebookConnected()) rowsMoved_.ButtonsChanged();
    isFacebookConnected.Set(!offersConnection);
    const bool isNobodyThere = rows.empty() && !internetUnavailable(); // without a connection nobody can tell
    noFollowersYet.Set(Tab() == FriendsTabType::Followers && isNobodyThere);
    noMoreFriendSuggestions.Set(Tab() == FriendsTabType::FindFriends && isNobodyThere);
    for (const Shared<FriendViewModel>& row : rows) row->ShowAvatar().Detach();
    visibleItems.Set(std::move(rows));
}

// The network may be missing, so that is checked before it is asked anything.
bool FriendsWindowViewModel::OffersConnection() const {
    const Handle<SocialNetwork> network = socialManager->Get(SocialNetworkType::Facebook);
    return network && !network->IsSynced() && !internetUnavailable() && game->IsInMainMode();
}

// Friends have no status line, the second tab shows how many are followed out of the limit, and
// the third the time until new strangers come, or dots when there is no time to print.
std::string FriendsWindowViewModel::StatusLine() const {
    if (Tab() == FriendsTabType::Friends || internetUnavailable()) return {};
    if (Tab() == FriendsTabType::Followers)
        return PrintHelper::OutOf(friendsManager->TotalFollowers(), Constraints::FollowersLimit);
    const std::string left = PrintHelper::ToShortTimeString(friendsManager->TimeToRefresh());
    return left.empty() ? "..." : Loc::Get("sportAgencyRefresh") + " " + left;
}

// Sets the status line alone, since the time left is the one thing in the window that changes by
// the clock.
Routine FriendsWindowViewModel::CountDown() {
    for (;;) {
        co_await RealSeconds(1);
        statusLine.Set(StatusLine());
    }
}

/*  Once the account is connected, its offer goes, and "Visit" of the first row is where "Connect" has been.  */
void FriendsWindowViewModel::Visit(std::shared_ptr<Player> player) {
    // A tap that comes while the guard rests is dropped, not kept for later.
    if (!rowsMoved_.IsResting()) switchToAnotherGym->Dispatch(std::move(player));
}

Task<> FriendsWindowViewModel::ConfirmUnfollow(std::shared_ptr<Player> player) {
    const bool isSure = co_await modalDialog->AskUser({.header = Loc::Get("idUnfollowConfirmHeader"),
                                                       .message = Loc::Get("idUnfollowConfirmQuestion"),
                                                       .showCancel = true,
                                                       .showIcon = false,
                                                       .backgroundClickAction = BackgroundClickAction::Cancel,
                                                       .confirmText = Loc::Get("Friends.Unfollow")});
    if (!isSure) co_return;
    isLoading.Set(true);
    co_await friendsManager->Unfollow(player);
    // Done whether or not the server has agreed. It shows the manager's list as it now is and
    // clears isLoading.
    OnFriendsUpdated(friendsManager->Friends());
}

Task<> FriendsWindowViewModel::TryConnectFacebook() {
    const Handle<SocialNetwork> network = socialManager->Get(SocialNetworkType::Facebook);
    if (!network) co_return;
    isLoading.Set(true);
    co_await network->ConnectPlayer(&*userLegal);
    // The flag stays set while the network is still syncing, so the end of this call does not hide
    // work that goes on.
    isLoading.Set(network->State() == SocialNetworkState::Syncing); // by an earlier tap
    PrepareWindow();
}

std::shared_ptr<const IWindowOptions> FriendsWindow::OptionsNow() const {
    const auto options = std::make_shared<FriendWindowOptions>(); // no lesson holds the list any more
    options->category = viewModel->Tab();
    return options;
}

}
