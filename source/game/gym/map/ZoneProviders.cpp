/*
 * Gathers what the signs report from the managers of the gym and the player. The gym lists one
 * icon per waiting person or broken piece and leaves the counting to ShowStatusIcons; the other
 * zones here override Refresh and fill a face of their own. Taps on those open a window directly
 * or go through an opener found in the world.
 */
#include "game/gym/map/ZoneProviders.h"

#include "engine/objects/World.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/achievements/IRankAchievements.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/quests/QuestData.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/gym/world/Openers.h"
#include "game/gym/world/StorageOpener.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

namespace {
/*  Null for somebody who needs nothing of the player.  */
const char* StatusIconOf(const Person& person) {
    const auto* const visitor = dynamic_cast<const IPersonVisitorInfo*>(&person);
    if (!visitor) return nullptr;
    // Idle is tested before the quest is asked for, so an idle visitor gets this icon with or
    // without one.
    if (person.State() == PersonState::Idle) return Icons::GlobalView::NewClient;
    const VisitorQuestData* const quest = visitor->GetVisitorQuestData();
    if (person.State() != PersonState::ExerciseComplete || !quest) return nullptr;
    // A visitor who has finished an exercise but still has an objective looks like a new client;
    // the rewards below are for those with none left.
    if (visitor->CurrentObjective()) return Icons::GlobalView::NewClient;
    // This comes before the look at the quest, so a trainer's client gets the same icon whatever
    // the quest brings.
    if (dynamic_cast<const IPersonTrainerClientInfo*>(&person)) return Icons::GlobalView::TrainerWorkComplete;
    return quest->shouldBecomeSportsman ? Icons::GlobalView::AthletRewardAvailable
                                        : Icons::GlobalView::CoinsRewardAvailable;
}

template <class Opener> void ClickOpener() {
    // If the world holds no such opener, the tap does nothing.
    if (Opener* const opener = World::FindFirst<Opener>()) opener->TryClick();
}
}

std::vector<std::string> GymZoneInfoProvider::GetStatusIcons() const {
    // Repeats are wanted: three broken pieces give three equal entries, which the sign shows as
    // one picture with a 3.
    std::vector<std::string> icons;
    for (const auto& [id, person] : personManager->Persons())
        if (const char* const icon = StatusIconOf(*person)) icons.emplace_back(icon);
    for (const auto& [id, piece] : equipmentManager->Equipments())
        if (piece->IsBroken()) icons.emplace_back(Icons::GlobalView::BrokenEquipment);
    return icons;
}

void HqZoneInfoProvider::Refresh() {
    // Show also makes the face empty at a count of 0, and then the sign has its title alone.
    ShowFace<ZoneWithTextTemplate>().Show(Icons::GlobalView::GotAchievements, achievements->CountUnclaimedTasks());
}

void HqZoneInfoProvider::OnSignClicked() { windowRequest->Dispatch(WindowTypes::HQ()); }

void MailBoxZoneInfoProvider::Refresh() {
    ShowFace<ZoneWithTextTemplate>().Show(Icons::GlobalView::MailBox, newsProvider->UnacquiredCount());
}

void MailBoxZoneInfoProvider::OnSignClicked() { ClickOpener<NewsOpener>(); }

void StorageZoneInfoProvider::Refresh() {
    const std::optional<Cost> upgrade = storage->CapacityUpgradeCost();
    auto& face = ShowFace<StorageZone>();
    // The cost is empty when there is no upgrade to buy; testing it first keeps it from being read
    // then.
    face.isUpgradeAvailable.Set(upgrade && playerProfile->CanSpend(upgrade->ToItemPrice()));
    face.isFull.Set(storage->IsFull());
    face.text.Set(PrintHelper::OutOf(storage->CountTotal(), storage->Capacity()));
}

void StorageZoneInfoProvider::OnSignClicked() { ClickOpener<StorageOpener>(); }

}
