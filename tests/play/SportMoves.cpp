/*
 * Plays the sport club by touch: a move reads the game's logic to see whether something can be
 * done, then pans the camera, taps the thing in the world and presses the buttons that follow.
 * CareForSportClub tries its moves in a fixed order and stops at the first that returns true. From
 * those moves true means that there was something to do, even if a later button was out of reach.
 * No state is kept here between calls, so the next call decides afresh from the game.
 */
#include "play/SportMoves.h"

#include "engine/interface/Screen.h"
#include "engine/interface/binding/Cell.h"
#include "game/core/config/DataTables.h"
#include "game/features/sport/SportsmanTrainingLogic.h"
#include "game/features/sport/view/SportsmenView.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/SportItems.h"
#include "game/shop/catalog/view/ShopItemViewModels.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Athletes.h"
#include "play/Regular.h"

#include <set>

namespace Quillfen::Liftora {

namespace {
// Wait after a tap, so that what it opens is there before the next step looks for it.
constexpr double windowSeconds = 0.7;

void PanTo(Playthrough& play, const Vector3& point) { Regular(play).PanTo({point.x, 0, point.z}); }

/*  False if something stands before it.  */
bool GoAndTap(Playthrough& play, const SceneObject& thing) {
    // Panning comes before TryReach, which works with the pixels of the current camera and refuses
    // those off the screen.
    PanTo(play, thing.transform.Position());
    const std::optional<Vector2> pixel = Spot(thing).TryReach();
    if (pixel) play.Tap(*pixel);
    play.Wait(windowSeconds);
    return pixel.has_value();
}

// Accepts null, so the result of Find can be passed on unchecked. A button that is absent, covered
// or off the screen gives false without a tap or a wait.
bool Press(Playthrough& play, const SceneObject* button) {
    if (!button || !Spot(*button).TryReach()) return false;
    play.Tap(*button);
    play.Wait(windowSeconds);
    return true;
}
bool Press(Playthrough& play, std::string_view path) { return Press(play, play.Find(path)); }

template <class Item> std::vector<Item*> ItemsOf(Playthrough& play) {
    return play.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<Item>();
}

// Looks at lock and coins only. Room for the item is checked by the callers: BuyMachine asks
// CanPlaceMore, TrainAthlete asks the storage.
bool CanBuy(Playthrough& play, const ShopItem& item) {
    return !item.GetLock().IsLocked() && item.Price()->AmountOf(CurrencyType::Coins) <= CoinsOf(play);
}

bool PressBuyOf(Playthrough& play, const ShopItem& item) {
    const Vector2 middle = Screen::Current().Size() / 2.0f;
    for (const Cell* const cell : World::FindAll<Cell>()) {
        const auto* const card = dynamic_cast<const ShopItemViewModel*>(cell->entry.GetObject());
        // Cards are matched by the address of their item, so two items that look alike are not
        // confused.
        if (!card || &*card->Item() != &item) continue;
        for (int drags = 0; drags < 10; ++drags) { // as far as the last of ten cards
            if (Press(play, cell->GetObject().Child("Foot/Buy"))) return true;
            // Pulls the card towards the middle of the screen. At a width of 1000 the finger goes
            // from 500 to 750 for a card on the left, and from 500 to 250 for one on the right.
            play.Drag(middle, Vector2(Spot(*cell).Pixel().x < middle.x ? 1.5f : 0.5f, 1) * middle, 1);
        }
    }
    return false;
}

bool BuildHall(Playthrough& play) {
    Room& club = RoomOf(play, RoomType::SportClub);
    const std::optional<Cost> cost = club.GetExpandCost();
    // An expansion under way with time left makes both flags false, so the move gives way to the
    // next one. At zero time left the hall waits for a tap on its icon.
    const bool isBuilt = club.Skippable() && club.TimeLeft() <= 0;
    const bool isAffordable =
        cost && !club.Skippable() && cost->value <= CoinsOf(play) &&
        play.Gym().Get<IPlayerProfileManager>().CanSpend(cost->ToItemPrice(), /*forceRavUrora=*/true);
    if (!isBuilt && !isAffordable) return false;

    const Handle<IRoomView> view = play.Gym().Get<IRoomManager>().GetView(RoomType::SportClub);
    constexpr float hallWidth = 6;
    // Moves one hall width along x per level: at level 2 the camera goes 12 units beyond the focus
    // position.
    PanTo(play, view->HomeFocusPosition() + Vector3(hallWidth * static_cast<float>(club.ExpandLevel()), 0, 0));
    for (const OverheadUIIcon* const icon : World::FindAll<OverheadUIIcon>())
        if (dynamic_cast<IRoomView*>(icon->Owner()) == view.Get() && Press(play, &icon->GetObject())) break;
    // A finished hall needs just the tap on its icon, while a new one has to be confirmed.
    if (!isBuilt) Press(play, "Unlock");
    return true;
}

bool BuyMachine(Playthrough& play) {
    for (const SportEquipShopItem* const item : ItemsOf<SportEquipShopItem>(play)) {
        if (!CanBuy(play, *item) || !item->CanPlaceMore()) continue;
        if (GoAndTap(play, ActorOf(play, PieceOf(play, item->Id())).Look().GetObject()) && PressBuyOf(play, *item)) {
            // Adds to the wait inside Press, which gives the placement icon 1.4 seconds to appear.
            play.Wait(windowSeconds);
            Press(play, "PlacementIcon(Clone)/Confirm");
        }
        return true;
    }
    return false;
}

bool TrainAthlete(Playthrough& play) {
    std::vector<SportExercise> bestFirst = DataTables::Instance().sportExercises;
    // Reverses a copy, so the shared table keeps its order while its last exercises are tried
    // first.
    std::ranges::reverse(bestFirst);
    for (const SportExercise& exercise : bestFirst) {
        const Equipment& machine = PieceOf(play, exercise.equipmentId);
        if (!machine.IsUsable() || BenchOf(play).CountAvailable(exercise.trainFrom) == 0) continue;
        const auto supplies = ItemsOf<SportResourceShopItem>(play);
        // The search result is dereferenced at once, so the shop must hold an item for the
        // commodity of any exercise that gets this far.
        const SportResourceShopItem& supply =
            **std::ranges::find(supplies, exercise.needCommodity, &SportResourceShopItem::commodityType);
        // Coins and storage room matter only when the supply has run out; with one in stock the
        // exercise goes ahead without them.
        const bool mustShop = supply.Count() == 0;
        if (mustShop && (!CanBuy(play, supply) || play.Gym().Get<IStorage>().IsFull())) continue;

        const char* const card = exercise.exerciseTier == 0 ? "First/buyButton" : "Second/buyButton";
        // With the supply in stock this one press of the card is enough. Otherwise it leads to the
        // shop, and the card is pressed again once the supply is bought and the shop closed.
        if (!GoAndTap(play, ActorOf(play, machine).Look().GetObject()) || !Press(play, card) || !mustShop) return true;
        if (Press(play, "ConfirmWithBucks/btnShop") && PressBuyOf(play, supply) && Press(play, "XShop/BtnClose"))
            Press(play, card);
        return true;
    }
    return false;
}

bool VisitBoard(Playthrough& play) {
    if (!BoardOf(play).CanUseMyFeature()) return false;
    const LaneQuestLogic& quests = BoardOf(play).CurrentLaneQuest();
    const auto isReady = [&](int at) {
        return !quests.GetQuest(at)->Claimed() && quests.GetQuest(at)->GetSporsmenShortage().empty();
    };
    std::optional<int> ready;
    // The last ready quest wins: if 0 and 2 are ready, 2 is sent. During a cooldown or with a full
    // storage none is picked.
    for (int at = 0; !quests.IsCooldown() && at < quests.QuestsCount(); ++at)
        if (isReady(at) && !play.Gym().Get<IStorage>().IsFull()) ready = at;
    // A cooldown that has run out is also worth a visit; then the board is tapped and nothing is
    // sent.
    if (!ready && !(quests.IsCooldown() && quests.CurrentStateTimer().SecondsToFinish() <= 0)) return false;

    if (GoAndTap(play, *World::Find("QuestBoard")) && ready && Press(play, Format("Names/item_{0}", *ready)))
        Press(play, "SportLaneQuest/Send");
    return true;
}

/*  One whom no machine can make better and no open cup asks for; or anybody, when the bench is full.  */
std::optional<SportsmanType> SpareAthlete(Playthrough& play) {
    const auto isNeeded = [&](SportsmanType grade) {
        for (const SportExercise& exercise : DataTables::Instance().sportExercises)
            if (exercise.trainFrom == grade && !PieceOf(play, exercise.equipmentId).IsLocked()) return true;
        int wanted = 0;
        for (const auto& quest : BoardOf(play).CurrentLaneQuest().GetQuestList())
            for (const auto& objective : quest->Objectives())
                if (!quest->Claimed() && objective->GetSportsmanType() == grade) wanted += objective->IterationsGoal();
        // An equal count is still needed: when open cups ask for 3, all 3 available are kept, and
        // with 4 the grade has one to spare.
        return BenchOf(play).CountAvailable(grade) <= wanted;
    };
    for (const PersonSportsman* const athlete :
         BenchOf(play).GetSportsmen({.states = {PersonState::Idle, PersonState::ExerciseComplete}}))
        if (!BenchOf(play).AcceptsTransfers() || !isNeeded(athlete->GetSportsmanType()))
            return athlete->GetSportsmanType();
    return std::nullopt;
}

bool VisitAgency(Playthrough& play) {
    if (!AgencyOf(play).GetCanUseMyFeature().CanUse()) return false;
    const auto& slots = AgencyOf(play).SlotsSell();
    const bool hasCoins = std::ranges::any_of(slots, &SportAgencySellSlot::complete);
    // A sale needs a free slot, so without one no spare athlete is sought and only finished sales
    // are a reason to go.
    const auto spare = std::ranges::any_of(slots, &SportAgencySellSlot::IsFree) ? SpareAthlete(play) : std::nullopt;
    if (!hasCoins && !spare) return false;

    if (!GoAndTap(play, *World::FindWithTag("SportAgency").at(0))) return true;
    Press(play, "tabBtn_sell");
    // Ends when no claim button can be reached, so it relies on a claim taking its button away.
    while (Press(play, "Slots/btnClaim")) {}
    // An empty spare equals no grade, so a visit made just for the coins sells nobody.
    for (const SportsmenViewItem* const cell : World::FindAll<SportsmenViewItem>())
        if (cell->Line().sportsmanType == spare && Press(play, &cell->GetObject())) Press(play, "Slots/btnSell");
    return true;
}

}

// The order is the priority: halls and machines get the coins before supplies do, and cups and
// training get the athletes before the agency.
bool CareForSportClub(Playthrough& play) {
    return BuildHall(play) || BuyMachine(play) || VisitBoard(play) || TrainAthlete(play) || VisitAgency(play);
}

bool LengthenBench(Playthrough& play) {
    const LogicSportsmen& bench = BenchOf(play);
    if (bench.AcceptsTransfers() || !bench.CanExpand() ||
        !play.Gym().Get<IPlayerProfileManager>().CanSpend(bench.GetExpandCost().ToItemPrice()))
        return false;
    PanTo(play, play.Gym().Get<IRoomManager>().GetView(RoomType::SportClub)->HomeFocusPosition());
    // Unlike the moves above, this returns true only if the last button was pressed.
    return Press(play, "Places/Athletes") && Press(play, "Foot/Longer") && Press(play, "BuyWithResourcesView/btnBuy");
}

bool BuyAthlete(Playthrough& play) {
    const LaneQuestLogic& cups = BoardOf(play).CurrentLaneQuest();
    if (!AgencyOf(play).GetCanUseMyFeature().CanUse() || !BenchOf(play).AcceptsTransfers() || cups.IsCooldown())
        return false;
    // A set, because several cups may lack the same grade and the number missing plays no part.
    std::set<SportsmanType> missing;
    for (const auto& cup : cups.GetQuestList())
        for (const SportsmanCostUnit& grade : cup->GetSporsmenShortage())
            if (!cup->Claimed()) missing.insert(grade.type);
    const std::vector<SportAgencyBuySlot>& offers = AgencyOf(play).SlotsBuy();
    const auto wanted = std::ranges::find_if(offers, [&](const SportAgencyBuySlot& offer) {
        return !offer.isSold && missing.contains(offer.type) && IsTrifle(offer.cost.value, CoinsOf(play));
    });
    // The offer's index doubles as its row number, so the third offer is bought at
    // Buy/item_2/btnBuy.
    return wanted != offers.end() && GoAndTap(play, *World::FindWithTag("SportAgency").at(0)) &&
           Press(play, "tabBtn_buy") && Press(play, Format("Buy/item_{0}/btnBuy", wanted - offers.begin()));
}

}
