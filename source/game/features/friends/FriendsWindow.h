/*  The list of players whom one can visit, in three tabs: friends, those whom one follows, and strangers. Zida is
    always the first friend; in a game without a server she is all that there is.  */
#pragma once

#include "game/features/friends/FriendWindowOptions.h"
#include "game/features/friends/IFriendListEntry.h"
#include "game/features/friends/IFriendsManager.h"
#include "game/services/network/Player.h"
#include "game/ui/input/DoubleTapGuard.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class AvatarLoader;
class Game;
class IModalDialog;
class IPlayerProfileManager;
class ISocialManager;
class IUserLegal;
namespace Signals {
class SocialFriendsUpdated;
class SwitchToAnotherGym;
}

/* One player's row. It does not carry out a tap itself but raises an event with its player, and
   the window's view model decides what follows. */
class FriendViewModel : public Object, public IFriendListEntry {
public:
    void Setup(std::shared_ptr<Player> shown);
    /*  Fetched only once he is to be seen.  */
    Task<> ShowAvatar();
    /* Reads the player without a check, so it may be asked only after Setup. */
    bool IsZida() const override { return player->IsZida(); }

    /* Null until the first Setup. RowFor knows a new row by that, and finds a kept one by this
       player's profileId. */
    std::shared_ptr<Player> player;
    Event<std::shared_ptr<Player>> visitRequested, unfollowRequested;

private:
    void Visit() { visitRequested(player); }
    void Unfollow() { unfollowRequested(player); }

    Inject<AvatarLoader> avatarLoader{this};
    Property<std::string> name{this, "Name"}, avatar{this, "Avatar"};
    Property<int> level{this, "Level"};
    Property<bool> needHelp{this, "NeedHelp"}, canBeUnfollowed{this, "CanBeUnfollowed"}, hasAvatar{this, "HasAvatar"};
    Operation visit_{this, "Visit", &FriendViewModel::Visit};
    Operation unfollow_{this, "Unfollow", &FriendViewModel::Unfollow};
};

/*  Marks an object as a row of the list.  */
class FriendView : public Component {};

/* Holds the rows of all tabs in allFriends_ and those of the current tab in visibleItems. A new
   list replaces the first, and PrepareWindow then derives the second from it. */
class FriendsWindowViewModel : public WindowViewModel {
public:
    void Open(const FriendWindowOptions& options);
    FriendsTabType Tab() const;

private:
    using Self = FriendsWindowViewModel;

    void OnWake() override;
    void OnNetworkDisabled() override;
    /* Asks again once there is a connection. If the manager still has its list,
       NetworkFriendsManager announces that one without asking the server. */
    void OnNetworkEnabled() override { RequestFriends(); }
    void RequestFriends();
    void OnFriendsUpdated(IFriendsManager::Players players);
    Shared<FriendViewModel> RowFor(const std::shared_ptr<Player>& player);

    void PrepareWindow();
    bool OffersConnection() const;
    std::string StatusLine() const;
    Routine CountDown();

    void Visit(std::shared_ptr<Player> player);
    Task<> ConfirmUnfollow(std::shared_ptr<Player> player);
    Task<> TryConnectFacebook();

    Inject<Context> binder{this};
    Inject<Game> game{this};
    Inject<IUserLegal> userLegal{this};
    Inject<IModalDialog> modalDialog{this};
    Inject<IFriendsManager> friendsManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ISocialManager> socialManager{this};
    Inject<Signals::SocialFriendsUpdated> socialFriendsUpdated{this};
    Inject<Signals::SwitchToAnotherGym> switchToAnotherGym{this};
    /* Describes Zida, who is made from it anew for each list. Its name is a localization key, not
       a text to show. */
    Setting<PlayerDescriptor> premadeCharacter{this, "premadeCharacter"};

    /* Has PrepareWindow as its handler, so another tab filters the rows that are already held
       instead of asking for a new list. */
    Property<int> currentTab{this, "CurrentTab", &Self::PrepareWindow};
    Property<std::string> title{this, "Title"}, statusLine{this, "StatusLine"};
    /* Zero for a player who has been connected before. */
    Property<int> connectPrize{this, "ConnectPrize"};
    Property<bool> hasServer{this, "HasServer"}, isLoading{this, "IsLoading"};
    Property<bool> isFacebookConnected{this, "IsFacebookConnected", true}; /* or nothing is offered */
    Property<bool> noFollowersYet{this, "NoFollowersYet"}, noMoreFriendSuggestions{this, "NoMoreFriendSuggestions"};
    /* Locked from the start, until Open takes the value from the window's options. */
    Property<bool> scrollInitialLock{this, "ScrollInitialLock", true};
    ListProperty<Shared<FriendViewModel>> visibleItems{this, "VisibleItems"};
    Operation tryConnectFacebook_{this, "TryConnectFacebook", &Self::TryConnectFacebook};

    /* Zida's row is the first. The vector is replaced with each list, but the row objects in it
       are used again for players who stay. */
    std::vector<Shared<FriendViewModel>> allFriends_;
    /* PrepareWindow tells it when the offer to connect comes or goes, and Visit asks it before it
       lets a tap through. */
    DoubleTapGuard rowsMoved_;
};

/* OptionsNow and ParseOptions belong together: the tab that the one writes into the options is the
   tab that the other opens. */
class FriendsWindow : public WindowOf<FriendsWindowViewModel, FriendWindowOptions>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::FriendsList(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override;
    void ParseOptions(const FriendWindowOptions& options) override { viewModel->Open(options); }
};

}
