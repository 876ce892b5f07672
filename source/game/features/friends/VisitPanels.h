/*  What the HUD shows in a friend's gym: whose it is and whether the player follows him, and how many like it.  */
#pragma once

#include "engine/objects/Operation.h"
#include "game/services/network/Player.h"
#include "game/ui/hud/HudElement.h"

namespace Quillfen::Liftora {

class AvatarLoader;
class GymOwner;
class IEquipmentManager;
class IFriendsManager;
class IPlayerProfileManager;
class IServerApi;
namespace Signals {
class ApplicationPausedSignal;
class EquipmentStateChanged;
class GymLiked;
}

class GymOwnerViewModel : public MediatedView {
public:
    Task<> Setup(std::shared_ptr<Player> owner);

private:
    void OnWake() override;
    /*  After the last repair he needs no help any more.  */
    void OnEquipmentStateChanged();
    Task<> Follow();
    Task<> Unfollow();
    /*  No button is shown until the server has answered, well or badly.  */
    Task<> ChangeRelation(Task<> change);
    void ShowRelation();

    Inject<IPlayerProfileManager> playerProfile{this}; /* the owner's */
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IFriendsManager> friendsManager{this};
    Inject<AvatarLoader> avatarLoader{this};
    Inject<Signals::EquipmentStateChanged> equipmentStateChanged{this};

    Property<std::string> name{this, "Name"}, avatar{this, "Avatar"};
    Property<int> level{this, "Level"};
    Property<bool> hasAvatar{this, "HasAvatar"}, needHelp{this, "NeedHelp"}, isLoading{this, "IsLoading"};
    Property<bool> canBeFollowed{this, "CanBeFollowed"}, canBeUnfollowed{this, "CanBeUnfollowed"};
    Property<bool> isSocialNetworksFriend{this, "IsSocialNetworksFriend"};
    Operation follow_{this, "Follow", &GymOwnerViewModel::Follow};
    Operation unfollow_{this, "Unfollow", &GymOwnerViewModel::Unfollow};
    std::shared_ptr<Player> player_;
};

class GymOwnerHudElement : public HudElement {
    void OnElementShown(bool shown) override;

    Inject<GymOwner> gymOwner{this};
};

/*  The server is told as the visit ends, and only if the player has changed his mind. A pause may be the end, too.  */
class LikesPanelViewModel : public MediatedView {
    void OnWake() override;
    void OnStart() override { AskServer().Detach(); }
    void OnDestroyed() override { TellServer().Detach(); }
    Task<> AskServer();
    Task<> TellServer();
    int Likes() const { return likesOfOthers() + alreadyLiked(); }
    bool HasLikes() const { return Likes() > 0; }

    Inject<Game> game{this};
    Inject<GymOwner> gymOwner{this};
    Inject<IServerApi> serverApi{this};
    Inject<Signals::ApplicationPausedSignal> applicationPaused{this};
    Inject<Signals::GymLiked> gymLiked{this};

    Property<bool> likesAvailable{this, "LikesAvailable"}, alreadyLiked{this, "AlreadyLiked"};
    Property<int> likesOfOthers{this, "LikesOfOthers"};
    Computed<int> likes{this, "Likes", &LikesPanelViewModel::Likes, likesOfOthers, alreadyLiked};
    Computed<bool> hasLikes{this, "HasLikes", &LikesPanelViewModel::HasLikes, likesOfOthers, alreadyLiked};
    std::shared_ptr<Player> owner_; /* when the visit ends, the GymOwner may know the next one already */
    bool alreadyLikedOnStart_ = false;
};

}
