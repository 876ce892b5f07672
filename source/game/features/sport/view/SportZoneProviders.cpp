/*
 * Answers what the map asks about the sport club and the agency: whether they can be used, which
 * icons their signs carry and what a tap does. Nothing is cached; the answers are read from the
 * logic and the room manager at each call. A tap on the club's sign acts only while the club
 * cannot be used, while a tap on the agency's sign is handed to its opener in the world.
 */
#include "game/features/sport/view/SportZoneProviders.h"

#include "engine/objects/World.h"
#include "game/core/localization/Loc.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/agency/LogicSportAgency.h"
#include "game/features/sport/agency/SportAgencyOpener.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/view/RoomView.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

CanUseFeatureResult SportClubZoneInfoProvider::FeatureAvailable() const { return sportsmen->GetCanUseMyFeature(); }

const ITimedProcess* SportClubZoneInfoProvider::TimedProcess() const {
    return roomManager->Get(RoomType::SportClub).Skippable();
}

std::vector<std::string> SportClubZoneInfoProvider::GetStatusIcons() const {
    std::vector<std::string> icons;
    if (quests && !quests->CurrentLaneQuest().IsCooldown()) icons.emplace_back(Icons::GlobalView::LaneQuestsAvailable);
    // One icon for each sportsman who has finished, so two of the same grade give the same icon
    // twice.
    for (const PersonSportsman* const done : sportsmen->GetSportsmen({.states = {PersonState::ExerciseComplete}}))
        icons.push_back(GUICollections::GetSportsmanIcon(done->GetSportsmanType()));

    // Without a timed process no hall counts as ready. The expand level picks the icon, 1 for
    // boxing and 2 for tennis; other levels add none.
    const bool isHallReady = TimedProcess() && TimedProcess()->TimeLeft() <= 0;
    const int halls = roomManager->Get(RoomType::SportClub).ExpandLevel();
    if (isHallReady && halls == 1) icons.emplace_back(Icons::GlobalView::BoxingRoomIcon);
    if (isHallReady && halls == 2) icons.emplace_back(Icons::GlobalView::TennisRoomIcon);
    return icons;
}

void SportClubZoneInfoProvider::OnSignClicked() {
    const CanUseFeatureResult feature = FeatureAvailable();
    if (feature.CanUse()) return;
    // Relies on the order of the enumeration: AvailableForUnlock and what follows it lead to the
    // room, what precedes it gets the message with the needed level.
    if (feature.type >= CanUseFeatureResult::ResultType::AvailableForUnlock)
        return roomManager->TryTransitTo(RoomType::SportClub);
    if (auto* const view = dynamic_cast<RoomView*>(roomManager->GetView(RoomType::SportClub).Get()))
        view->ShowLockedView(Loc::Get("unlockSportClubMessage", feature.level));
}

CanUseFeatureResult SportAgencyZoneInfoProvider::FeatureAvailable() const { return sportAgency->GetCanUseMyFeature(); }

std::vector<std::string> SportAgencyZoneInfoProvider::GetStatusIcons() const {
    // The count becomes the length of the list: two complete slots give two equal icons, none
    // gives an empty list.
    const auto finished = std::ranges::count_if(sportAgency->SlotsSell(), &SportAgencySellSlot::complete);
    return std::vector<std::string>(finished, Icons::GlobalView::CoinsRewardAvailable);
}

void SportAgencyZoneInfoProvider::OnSignClicked() {
    if (const auto opener = World::FindFirst<SportAgencyOpener>()) opener->TryClick();
}

}
