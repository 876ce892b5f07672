/*
 * Turns signals about repairs, likes and followers into analytics events. Each handler adds the
 * player's level or other context at the moment of the signal and passes the event on at once;
 * nothing is stored between signals.
 */
#include "game/services/analytics/AnalyticEventsRouters.h"

#include "game/features/friends/FriendSignals.h"
#include "game/features/friends/IFriendsManager.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/network/Player.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

// Called by the base class once the injected members are in place, since the signals used here are
// such members.
void SocialEventsRouter::Subscribe() {
    fixHelpRequestShared->AddListener(this, &SocialEventsRouter::OnFixHelpRequestShared);
    fixHelpRequested->AddListener(this, &SocialEventsRouter::OnFixHelpRequested);
    fixHelpProvided->AddListener(this, &SocialEventsRouter::OnFixHelpProvided);
    gymLiked->AddListener(this, &SocialEventsRouter::OnGymLiked);
    followerChanged->AddListener(this, &SocialEventsRouter::OnFollowerChanged);
}

void SocialEventsRouter::OnFixHelpRequestShared() {
    analytics->GameEvent("Fix Help Requested Shared", {{"Level", playerProfile->Level()}});
}

void SocialEventsRouter::OnFixHelpRequested(int equipmentId) {
    analytics->GameEvent("Fix Help Requested", {{"Level", playerProfile->Level()}, {"Equipment ID", equipmentId}});
}

/*  Reports tell it from a request by the missing level.  */
void SocialEventsRouter::OnFixHelpProvided(int equipmentId) {
    analytics->GameEvent("Fix Help Requested", {{"Equipment ID", equipmentId}});
}

void SocialEventsRouter::OnGymLiked(GymLikeData like) {
    // A like without a profile keeps the parameter with a null value, so the event has the same
    // fields in both cases.
    const Json friendLevel = like.likedProfile ? Json(like.likedProfile->level) : Json();
    analytics->GameEvent("Gym Liked", {{"Level", playerProfile->OwnLevel()}, {"Friend Level", friendLevel}});
}

void SocialEventsRouter::OnFollowerChanged(std::shared_ptr<Player> player) {
    // A change to Friend is not reported. Of the other types, Followee counts as an added follower
    // and everything else as a removed one.
    if (player->type == PlayerType::Friend) return;
    analytics->GameEvent(player->type == PlayerType::Followee ? "Follower added" : "Follower removed",
                         {{"Level", playerProfile->OwnLevel()}, {"Total followers", friendsManager->TotalFollowers()}});
}

}
