/*
 * Sells one skip for all unfinished visitors together. Eligible decides whom it covers, and the
 * price, the promised rewards and the ids are all drawn from it, so they agree as long as nothing
 * changes in between. SkipAll picks anew, keeps those whose ids it was given, takes the money, and
 * only then completes the quests and collects the rewards.
 */
#include "game/features/visitors/SkipAllFeature.h"

#include "game/core/saves/SaveSignals.h"
#include "game/features/sport/ISportClub.h"
#include "game/features/visitors/PersonVisitor.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
bool WantsPlaceInSportClub(const PersonVisitor& visitor) {
    return visitor.VisitorQuest() && visitor.VisitorQuest()->ShouldBecomeSportsman();
}
bool IsDone(const PersonVisitor& visitor) {
    return visitor.VisitorQuest() && visitor.VisitorQuest()->Completed() && !visitor.VisitorQuest()->Claimed();
}
}

std::vector<Handle<PersonVisitor>> SkipAllFeature::Visitors() const {
    std::vector<Handle<PersonVisitor>> visitors;
    for (const auto& [id, person] : personManager->Persons())
        if (auto* const visitor = dynamic_cast<PersonVisitor*>(person.get())) visitors.emplace_back(visitor);
    return visitors;
}

std::vector<Handle<PersonVisitor>> SkipAllFeature::Eligible() const {
    const std::vector<Handle<PersonVisitor>> visitors = Visitors();
    // With 3 free places, one finished visitor and three unfinished ones who all want to join, 2
    // places remain after the first loop. The first two unfinished ones in the order of Persons
    // are eligible and the third is not. Those who do not want a place use none up.
    int places = sportClub->FreePlaces();
    for (const Handle<PersonVisitor>& visitor : visitors) // those who are done join first
        places -= IsDone(*visitor) && WantsPlaceInSportClub(*visitor);
    std::vector<Handle<PersonVisitor>> eligible;
    for (const Handle<PersonVisitor>& visitor : visitors)
        if (visitor->CanSkipAll() && (!WantsPlaceInSportClub(*visitor) || places-- > 0)) eligible.push_back(visitor);
    return eligible;
}

int SkipAllFeature::SumOverEligible(int (*value)(const PersonVisitor&)) const {
    int sum = 0;
    for (const Handle<PersonVisitor>& visitor : Eligible()) sum += value(*visitor);
    return sum;
}

std::optional<Cost> SkipAllFeature::SkipCostForAllVisitors() const {
    const int total = SumOverEligible([](const PersonVisitor& visitor) { return visitor.SkipAllCost(); });
    return total > 0 ? std::optional(Cost(Cost::BucksOnly, total)) : std::nullopt;
}

int SkipAllFeature::TotalSkipExpGain() const {
    // The quest needs no null check here, since CanSkipAll lets nobody through without an open
    // one.
    return SumOverEligible(
        [](const PersonVisitor& visitor) { return visitor.VisitorQuest()->GetBaseExperienceReward().baseReward; });
}

int SkipAllFeature::TotalSkipCoinsGain() const {
    // A future sportsman counts as no coins, though his experience is in the other sum.
    return SumOverEligible([](const PersonVisitor& visitor) {
        const VisitorQuestLogic& quest = *visitor.VisitorQuest();
        return quest.ShouldBecomeSportsman() ? 0 : quest.GetBaseCoinsReward().baseReward.amount;
    });
}

std::vector<int> SkipAllFeature::VisitorsToSkip() const {
    std::vector<int> ids;
    for (const Handle<PersonVisitor>& visitor : Eligible()) ids.push_back(visitor->Id());
    return ids;
}

void SkipAllFeature::SkipAll(const std::vector<int>& ids, int agreedPrice) {
    std::vector<Handle<PersonVisitor>> skipped = Eligible();
    std::erase_if(skipped,
                  [&ids](const Handle<PersonVisitor>& visitor) { return !std::ranges::count(ids, visitor->Id()); });
    Cost cost(Cost::BucksOnly, 0);
    for (const Handle<PersonVisitor>& visitor : skipped) cost.value += visitor->SkipAllCost();
    // If 40 was agreed and the price is now 55, 40 is paid; if it has dropped to 30, 30 is paid.
    cost.value = std::min(cost.value, agreedPrice);
    // Nobody is touched before the payment succeeds. A sum of zero, as when all of them have gone,
    // ends it without a purchase.
    if (cost.value == 0 || !playerProfile->SpendMoney(cost.ToItemPrice(), {"Skip", "All"})) return;

    // Each handle is tested again, as a visitor may go while others are being skipped.
    for (const Handle<PersonVisitor>& visitor : skipped)
        if (visitor) visitor->SkipAll();
    personManager->SelectCharacterRequest(Constants::InvalidId);
    equipmentManager->DeselectEquipment();
    CollectAllVisitorRewards();
    saveRequested->Dispatch(SaveType::OnThisFrame);
    analytics->GameEvent("SkipAll", {{"Cost", cost.value},
                                     {"Level", playerProfile->Level()},
                                     {"Current RavUrora", wallet->GetAmountOf(CurrencyType::RavUrora)}});
}

/*  Whom the player keeps for a full sport club goes on waiting, and nothing is asked about him.  */
void SkipAllFeature::CollectAllVisitorRewards() {
    // Goes through all visitors, so those who had finished earlier pay too; ClaimQuestRequest
    // turns down the unfinished. The sport club is asked again for each one who wants to join, as
    // earlier claims may have filled it.
    for (const Handle<PersonVisitor>& visitor : Visitors())
        if (visitor && (!WantsPlaceInSportClub(*visitor) || sportClub->AcceptsTransfers()))
            visitor->ClaimQuestRequest(/*forceClaim=*/false);
}

}
