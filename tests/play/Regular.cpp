#include "play/Regular.h"

#include "engine/interface/Screen.h"
#include "engine/interface/binding/Cell.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/shop/catalog/view/ShopWindow.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Chores.h"
#include "play/Club.h"
#include "play/Goals.h"
#include "play/Guests.h"
#include "play/Neighbours.h"
#include "play/Pieces.h"
#include "play/Riches.h"
#include "play/SportMoves.h"
#include "play/StoreMoves.h"
#include "play/Talents.h"
#include "play/Windfalls.h"

namespace Quillfen::Liftora {

namespace {
constexpr double thinking = 1; /* seconds between two moves */

SceneObject* CardOf(const ShopItem& item) {
    for (Cell* const cell : World::FindAll<Cell>())
        if (const auto* const card = dynamic_cast<const ShopItemViewModel*>(cell->entry.GetObject()))
            if (card->Item()->Id() == item.Id()) return &cell->GetObject();
    return nullptr;
}
}

TimeSpan Regular::PlayToLevel(int level, TimeSpan longest) {
    return PlayUntil([&] { return play_.Level() >= level; }, longest);
}

TimeSpan Regular::PlayUntil(const std::function<bool()>& isDone, TimeSpan longest) {
    const DateTime begin = play_.Now();
    while (IsAway(play_) || !isDone()) {
        if (play_.Now() - begin > longest) {
            play_.Picture("stuck");
            throw std::runtime_error(Format("he is stuck at level {0}", play_.Level()));
        }
        pupil_.Follow() || GoHome(play_, !Pupil::Step().empty()) || CloseWindow() || TendTalent(play_) ||
            RunJuiceBar() || RunSportClub() || Collect() || CareForPiece() || BuyPiece() || SendGuest() || BuyBlock() ||
            SellSurplus(play_) || CollectDailyBonus(play_) || ReadLetters(play_) || CollectGrowthFund(play_) ||
            TendPiggy(play_) || SpinForFree(play_) || CollectDailyQuests(play_) || CollectAchievements(play_) ||
            MindTrainers(play_) || TakeDailyGift(play_);
        play_.Wait(thinking);
    }
    return play_.Now() - begin;
}

bool Regular::CloseWindow() {
    if (play_.IsMessageUp()) return play_.Tap("idNo"), true; // he has pressed Back once too often
    if (!GUIRoot::Windows().TopWindow()) return false;
    play_.Sees("LevelUp/Reward") ? play_.Tap("idCollect") : play_.PressBack();
    return true;
}

/*  A busy gym would never leave him the time, so he makes a round of the club every few minutes.  */
bool Regular::RunSportClub() {
    constexpr int mostMovesOfRound = 20;
    if (play_.Now() < nextSportRound_) return false;
    if (++sportMoves_ <= mostMovesOfRound && CareForSportClub(play_)) return true;
    if (std::exchange(sportMoves_, 0) > 1) PanTo(ClubView(play_).HomeFocusPosition()); // wherever it has left him
    nextSportRound_ = play_.Now() + TimeSpan::FromMinutes(4);
    return false;
}

bool Regular::Collect() {
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_, PersonState::ExerciseComplete))
        if (BringIntoReach(guest->GetActor()->GameObject())) return TapGuest(play_, *guest), true;
    return false;
}

bool Regular::CareForPiece() {
    for (const auto& [id, piece] : PiecesOf(play_).Equipments()) {
        const bool canRepair =
            piece->State() == EquipmentState::Broken && PiecesOf(play_).RepairResourcesAvailable() > 0;
        if (!canRepair && piece->State() != EquipmentState::AssemblyComplete) continue;
        const Handle icon = ActorOf(play_, *piece).GetOverheadUIIcon();
        if (!icon || !BringIntoReach(icon->GetObject())) continue;
        play_.Tap(*icon);
        if (canRepair) play_.Tap("RepairPanel.Buy");
        return true;
    }
    return false;
}

bool Regular::SendGuest() {
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_, PersonState::Idle)) {
        const Handle piece = guest ? PieceFor(play_, *guest) : nullptr;
        if (!piece || !BringIntoReach(guest->GetActor()->GameObject())) continue;
        if (!guest->IsSelected()) TapGuest(play_, *guest);
        play_.Wait(thinking / 2);
        if (!guest->IsSelected() || !BringIntoReach(ActorOf(play_, *piece).Look().GetObject())) continue;
        play_.Tap(ActorOf(play_, *piece).Look());
        play_.Wait(thinking / 2);
        const SceneObject* const exercise =
            play_.Find(Format("ExerciseSelector/Exercise{0}", ExerciseFor(*guest, *piece).tier));
        if (exercise && Spot(*exercise).TryReach()) play_.Tap(*exercise);
        return true;
    }
    return false;
}

bool Regular::BuyPiece() {
    for (const EstateShopItem* item : play_.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<EstateShopItem>()) {
        const std::optional<ItemPrice> price = item->Price();
        const int coins = price ? price->AmountOf(CurrencyType::Coins) : 0;
        const bool isDecor = item->Type() == ShopItemType::Decor;
        if ((!isDecor && item->Type() != ShopItemType::Equipment) || (isDecor && coins > CoinsOf(play_) / 2) ||
            item->GetLock().IsLocked() || coins == 0 || coins > CoinsOf(play_) ||
            PiecesOf(play_).FindEquipment({.estateTypeID = item->Id()}) || std::ranges::count(piecesTried_, item->Id()))
            continue;
        if (!play_.Reads("Hud.Shop")) { // he has strayed from the gym, or a panel is in the way
            PanTo(ClubView(play_).HomeFocusPosition());
            play_.Wait(thinking);
            if (!play_.Reads("Hud.Shop")) play_.PressBack();
            return true;
        }
        play_.Tap("Hud.Shop");
        play_.Tap(isDecor ? "shopTabDecor" : "shopTabEquipment");
        play_.Wait(thinking);
        piecesTried_.push_back(item->Id());
        const Vector2 middle = Screen::Current().Size() / 2.0f;
        for (int drags = 0; drags < 12; ++drags) {
            const SceneObject* const card = CardOf(*item);
            if (const SceneObject* const buy = card ? card->Child("Foot/Buy") : nullptr; buy && Spot(*buy).TryReach()) {
                play_.Tap(*buy);
                play_.Wait(thinking);
                if (play_.Sees("PlacementIcon(Clone)/Confirm")) play_.Tap("PlacementIcon(Clone)/Confirm");
                break;
            }
            Pan({card ? middle.x - Spot(*card).Pixel().x : -middle.x, 0});
        }
        return true;
    }
    return false;
}

bool Regular::BuyBlock() {
    const Room& club = RoomOf(play_, RoomType::Club);
    const std::optional<Cost> cost = club.GetExpandCost();
    if (!cost || cost->value > CoinsOf(play_) || std::exchange(blockTriedAt_, play_.Level()) == play_.Level())
        return false;
    piecesTried_.clear();
    if (play_.Sees("visitor/personName")) play_.PressBack(); // signs sleep while a guest is selected
    for (const UnblockableCell* sign : World::FindAll<UnblockableCell>()) {
        if (!Spot(*sign).TryReach()) continue;
        play_.Tap(*sign);
        play_.Wait(2 * thinking);
        if (play_.Sees("btnBuy")) play_.Tap(play_.Get("btnBuy"));
        return true;
    }
    return false;
}

bool Regular::BringIntoReach(const SceneObject& thing) {
    if (Spot(thing).TryReach()) return true;
    const Vector2 middle = Screen::Current().Size() / 2.0f;
    const Vector2 way = middle - Spot(thing).Pixel();
    if (glm::length(way) < 50) return false; // somebody stands before it
    const Handle<const SceneObject> kept = &thing;
    Pan(way);
    return kept && Spot(thing).TryReach();
}

void Regular::Pan(Vector2 way) {
    const Vector2 middle = Screen::Current().Size() / 2.0f;
    way = glm::clamp(way, -middle * 0.7f, middle * 0.7f);
    play_.PutFinger(middle - way / 2.0f);
    play_.MoveFinger(middle + way / 2.0f, 0.3);
    play_.Wait(0.2);
    play_.LiftFinger();
}

}
