/*
 * Runs the two panels of a visit: one about the gym's owner, one about the likes. Showing the HUD
 * element hands the current owner to the owner panel, which copies his data into bound properties
 * and from then on works on the shared player_. Following and unfollowing both pass through one
 * method that hides the buttons while it waits. The likes panel asks the server once at the start,
 * lets the player change his mind locally, and sends the difference when the application pauses or
 * the panel is destroyed.
 */
#include "game/features/friends/VisitPanels.h"

#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/GymOwner.h"
#include "game/features/friends/FriendSignals.h"
#include "game/features/friends/IFriendsManager.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/server/IServerApi.h"
#include "game/services/social/AvatarLoader.h"

namespace Quillfen::Liftora {

void GymOwnerHudElement::OnElementShown(bool shown) {
    if (shown) GetObject().Get<GymOwnerViewModel>()->Setup(gymOwner->Owner()).Detach();
}

void GymOwnerViewModel::OnWake() {
    equipmentStateChanged->AddListener(this, [this](auto...) { OnEquipmentStateChanged(); });
}

void GymOwnerViewModel::OnEquipmentStateChanged() {
    // One finished repair is not enough: the flag stays until no equipment is left in the state
    // BrokenHelpRequested.
    if (!needHelp() || equipmentManager->GetEquipmentsCount({.states = {EquipmentState::BrokenHelpRequested}}) > 0)
        return;
    player_->needHelp = false; // also in the list of friends
    needHelp.Set(false);
}

Task<> GymOwnerViewModel::Setup(std::shared_ptr<Player> owner) {
    // Set before the check for the same owner, so the level is refreshed at each showing. A level
    // of 0 or less gives way to the one from playerProfile.
    level.Set(owner->level > 0 ? owner->level : playerProfile->Level());
    // Stores the new owner and compares him with the previous one in one step; for the same object
    // the name and the avatar are not loaded again.
    if (std::exchange(player_, owner) == owner) co_return;
    name.Set(owner->name);
    needHelp.Set(owner->needHelp);
    ShowRelation();
    avatar.Set(co_await avatarLoader->RefreshAvatarFor(*owner));
    hasAvatar.Set(!avatar().empty());
}

Task<> GymOwnerViewModel::Follow() {
    if (canBeFollowed()) co_await ChangeRelation(friendsManager->Follow(player_));
}

Task<> GymOwnerViewModel::Unfollow() {
    if (canBeUnfollowed()) co_await ChangeRelation(friendsManager->Unfollow(player_));
}

Task<> GymOwnerViewModel::ChangeRelation(Task<> change) {
    isLoading.Set(true);
    // With isLoading set this turns both buttons off, so a second click fails the check in
    // Follow() or Unfollow().
    ShowRelation();
    co_await change;
    isLoading.Set(false);
    ShowRelation();
}

void GymOwnerViewModel::ShowRelation() {
    isSocialNetworksFriend.Set(player_->type == PlayerType::Friend);
    // Someone of type Friend gets neither button, since following is for a Stranger and
    // unfollowing for a Followee.
    canBeFollowed.Set(!isLoading() && player_->type == PlayerType::Stranger && friendsManager->CanAddMoreFollowers());
    canBeUnfollowed.Set(!isLoading() && player_->type == PlayerType::Followee);
}

// --------------------------------------------------------------------------------------------------------------- likes

void LikesPanelViewModel::OnWake() {
    applicationPaused->AddListener(this, [this](bool isPaused) {
        if (isPaused) TellServer().Detach();
    });
}

Task<> LikesPanelViewModel::AskServer() {
    if (game->IsInMainMode() || gymOwner->Owner()->IsZida()) co_return;
    owner_ = gymOwner->Owner();
    const auto answer = co_await serverApi->GetLikesAsync(owner_->profileId);
    if (!answer.IsOk()) co_return;

    constexpr int mostShown = 999'999'999;
    alreadyLiked.Set(alreadyLikedOnStart_ = answer.result->liked);
    // The player's own like is taken out, because Likes() adds it again. With 5 likes including
    // his own, 4 are of others; if the server says 0 but liked, the clamp raises it to 1 and
    // leaves 0, not -1.
    likesOfOthers.Set(std::clamp<int>(answer.result->likes, alreadyLikedOnStart_, mostShown) - alreadyLikedOnStart_);
    likesAvailable.Set(true);
}

Task<> LikesPanelViewModel::TellServer() {
    const bool isLiked = alreadyLiked();
    if (isLiked == alreadyLikedOnStart_) co_return;
    // Must be set before the request is awaited: a pause followed by the end of the visit calls
    // this twice, and a second request would take the like back.
    alreadyLikedOnStart_ = isLiked;
    gymLiked->Dispatch({Likes(), owner_});
    const auto answer = co_await serverApi->LikeAsync(owner_->profileId);
    // Each request turns the like over, so the heart must show what the server knows.
    if (!answer.IsOk()) alreadyLiked.Set(alreadyLikedOnStart_ = !isLiked);
}

}
