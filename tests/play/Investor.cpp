/*
 * Plays a customer who spends his coins by taps and drags on the screen. Each call of Invest lists
 * his wishes afresh in order of rank, walks down the list and tries at most one. A wish carries
 * its price in coins and a function that carries it out; that function judges its success by
 * comparing the game's state before and after, not by the taps. Between calls he remembers when to
 * look again, which wishes he has given up for now, and at which club size the floor was full.
 * Invest has to be called repeatedly, as some calls only clear the screen.
 */
#include "play/Investor.h"

#include "engine/interface/Screen.h"
#include "engine/interface/binding/Cell.h"
#include "game/core/config/DataTables.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/equipment/EquipmentUpgradeInfo.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/shop/catalog/view/ShopItemViewModels.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Chores.h"
#include "play/Club.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/Regular.h"
#include "play/Staff.h"

namespace Quillfen::Liftora {

namespace {
/*  While he saves for something, this share of his coins may go into smaller things; and of his gems, this share into
    what a purchase lacks besides coins.  */
constexpr float shareBesides = 0.15f, shareOfGems = 0.25f;

bool IsMachine(const EstateType& type) { return type.itemType == EstateType::Subtype::Training; }
int CoinsIn(const ItemPrice& price) { return price.AmountOf(CurrencyType::Coins); }

int OwnedPieces(Playthrough& play, int kind) { return PiecesOf(play).GetEquipmentsCount({.estateTypeID = kind}); }

/*  Whether his things and a few gems pay for all but the coins.  */
bool HasTheRest(Playthrough& play, const ItemPrice& price) {
    // Coins are left out because callers weigh them separately. With 40 gems, a lack worth up to
    // 10 is accepted; where nothing is lacking the price is 0 and passes even without gems.
    const int gems = play.Gym().Get<IStorage>().GetExtraBucksPrice(price, nullptr, /*includeCoins=*/false);
    return float(gems) <= shareOfGems * float(GemsOf(play));
}

// Finds the card by the item bound to its cell. Null means that no cell shows the item at present,
// and BuyInShop then scrolls on.
SceneObject* ShopCardOf(const ShopItem& item) {
    for (Cell* const cell : World::FindAll<Cell>())
        if (const auto* const card = dynamic_cast<const ShopItemViewModel*>(cell->entry.GetObject()))
            if (card->Item()->Id() == item.Id()) return &cell->GetObject();
    return nullptr;
}

std::vector<const EstateShopItem*> OpenItems(Playthrough& play, ShopItemType type) {
    std::vector<const EstateShopItem*> open;
    // Items without a coin price are left out, so callers may dereference Price() without asking
    // again.
    for (const EstateShopItem* item : play.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<EstateShopItem>())
        if (item->Type() == type && !item->GetLock().IsLocked() && item->Price() && CoinsIn(*item->Price()) > 0)
            open.push_back(item);
    return open;
}
}

/*  A new room comes first: his next round there builds it.  */
int Investor::CoinsBesidesRooms() const {
    int free = CoinsOf(play_);
    // Only holds coins back for rooms not yet built, and buys nothing. With 10000 coins and two
    // rooms at 8000 each, the first leaves 2000; the second would leave less than nothing, so 15%
    // of 2000 remains, which is 300.
    for (const RoomType type : {RoomType::JuiceBar, RoomType::SportClub}) {
        Room& room = RoomOf(play_, type);
        const std::optional<Cost> cost = room.GetExpandCost();
        if (room.ExpandLevel() == 0 && !room.Skippable() && cost && HasTheRest(play_, cost->ToItemPrice()))
            free = std::max(free - cost->value, static_cast<int>(shareBesides * float(free)));
    }
    return free;
}

bool Investor::Invest() {
    if (play_.Now() < nextLook_) return false;
    int free = CoinsBesidesRooms();
    for (const Wish& wish : Wishes()) {
        // A name that was never given up gets a default DateTime here, which has to lie before
        // Now() for the wish to be tried.
        if (play_.Now() < givenUpUntil_[wish.name]) continue;
        // The first wish that is too dear cuts what the later ones may cost. With 1000 coins and a
        // wish of 1200, free falls to 150: a later wish of 120 is bought, one of 200 is not. The
        // share is taken from all his coins, so further dear wishes don't shrink it again.
        if (wish.coins > free) {
            free = std::min(free, static_cast<int>(shareBesides * float(CoinsOf(play_))));
            continue;
        }
        // Nothing is bought yet, but true makes the caller come back, and the wish isn't given up.
        if (!IsFree()) return true;
        // A failure also returns true; on the next call this name is passed over and the following
        // wish gets its chance.
        if (!wish.fulfil()) givenUpUntil_[wish.name] = play_.Now() + TimeSpan::FromMinutes(5);
        return true;
    }
    // Reached only when no wish could be tried. Listing them searches the whole club and shop, so
    // he rests for 20 seconds.
    nextLook_ = play_.Now() + TimeSpan::FromSeconds(20);
    return false;
}

/*  Otherwise he makes room on the screen, for the next time.  */
bool Investor::IsFree() {
    // Every purchase begins from this state: the shop button in sight, the club in view and no
    // window on top.
    if (play_.Reads("Hud.Shop") && ClubView(play_).IsActivated() && !GUIRoot::Windows().TopWindow()) return true;
    if (GUIRoot::Windows().TopWindow() || ClubView(play_).IsActivated())
        play_.PressBack(); // something is selected
    else
        Regular(play_).PanTo(ClubView(play_).HomeFocusPosition());
    // Even if the way is clear now, the answer is false; the next call checks again with a fresh
    // list.
    play_.Wait(0.5);
    return false;
}

void Investor::LeaveAll() {
    PressBackWhile(play_, [this] {
        return GUIRoot::Windows().TopWindow() || PiecesOf(play_).IsInEditMode() || PiecesOf(play_).HasSelection();
    });
}

// ---------------------------------------------------------------------------------------------------------- his wishes

std::vector<Investor::Wish> Investor::Wishes() {
    // Counted once, so that new machines and copies are ranked by the same numbers.
    const std::map<int, int> waiting = WaitingGuests();
    std::vector<Wish> wishes;
    AddNewThings(wishes, waiting);
    // Upgrades are added twice. One that guests want may stand in both places, but under the same
    // name, so giving it up counts for both.
    AddUpgrades(wishes, /*wantedOnly=*/true);
    AddDecor(wishes);
    AddCopies(wishes, waiting);
    AddUpgrades(wishes, /*wantedOnly=*/false);
    return wishes;
}

void Investor::AddNewThings(std::vector<Wish>& wishes, const std::map<int, int>& waiting) {
    std::vector<std::pair<bool, Wish>> things; /* those that guests wait for come first, then the cheap ones */
    for (const EstateShopItem* item : OpenItems(play_, ShopItemType::Equipment))
        if (OwnedPieces(play_, item->Id()) == 0)
            things.push_back({!waiting.contains(item->Id()),
                              {item->Name(), CoinsIn(*item->Price()), [this, item] { return BuyMachine(*item); }}});
    if (const std::optional<int> price = PriceOfNextTrainer(play_))
        things.push_back({true, {"trainer", *price, [this] { return HireTrainer(play_); }}});
    if (const std::optional<Cost> cost = RoomOf(play_, RoomType::Club).GetExpandCost();
        cost && HasTheRest(play_, cost->ToItemPrice()))
        things.push_back({true, {"block", cost->value, [this] { return BuyBlock(); }}});

    // Sorted by flag and price alone, because a Wish has no order of its own.
    std::ranges::sort(things, {}, [](const auto& thing) { return std::pair(thing.first, thing.second.coins); });
    for (auto& [isLess, wish] : things) wishes.push_back(std::move(wish));
}

/*  He doesn't think of decor before he has had some, or its lesson.  */
void Investor::AddDecor(std::vector<Wish>& wishes) {
    if (!play_.Gym().Get<ILogicTutorial>().IsRunningOrFinished("DecorTutorialSequence") &&
        !PiecesOf(play_).FindEquipment({.equipmentType = EstateType::Subtype::Decor}))
        return;
    if (play_.Gym().Get<RoomCapacity>().IsMaxStyleLevel(RoomType::Club)) return;
    const EstateShopItem* best = nullptr;
    // Coins for each point of style: 300 coins for 6 points cost 50 each and win over 100 coins
    // for 1 point.
    const auto costOfPoint = [](const EstateShopItem& item) {
        return float(CoinsIn(*item.Price())) / float(item.Estate().style);
    };
    for (const EstateShopItem* item : OpenItems(play_, ShopItemType::Decor))
        if (OwnedPieces(play_, item->Id()) < item->Estate().maxInStock && play_.Now() >= givenUpUntil_[item->Name()] &&
            (!best || costOfPoint(*item) < costOfPoint(*best)))
            best = item;
    // Compared by size, so the ban ends by itself as soon as the club has grown.
    if (best && fullAtSize_ != RoomOf(play_, RoomType::Club).SizeInCells())
        wishes.push_back({best->Name(), CoinsIn(*best->Price()), [this, best] { return BuyIfItFits(*best); }});
}

void Investor::AddCopies(std::vector<Wish>& wishes, const std::map<int, int>& waiting) {
    if (fullAtSize_ == RoomOf(play_, RoomType::Club).SizeInCells()) return;
    std::vector<std::pair<int, const EstateShopItem*>> busy;
    for (const EstateShopItem* item : OpenItems(play_, ShopItemType::Equipment)) {
        const int owned = OwnedPieces(play_, item->Id());
        // The count is negated so that the plain sort puts the busiest kind first: 3 waiting and 1
        // waiting become -3 and -1.
        if (owned > 0 && owned < item->Estate().maxInStock && waiting.contains(item->Id()))
            busy.push_back({-waiting.at(item->Id()), item});
    }
    std::ranges::sort(busy);
    for (const auto& [guests, item] : busy)
        wishes.push_back({item->Name(), CoinsIn(*item->Price()), [this, item = item] { return BuyIfItFits(*item); }});
}

void Investor::AddUpgrades(std::vector<Wish>& wishes, bool wantedOnly) {
    std::map<int, int> wanted; /* the highest upgrade that guests ask for, by the kind of machine */
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_))
        for (const VisitorQuestObjectiveData& wish : guest->OpenObjectives())
            if (wish.exercise) {
                // Takes in all guests, not only the idle ones that WaitingGuests looks at.
                int& highest = wanted[wish.exercise->equipment->id];
                highest = std::max(highest, wish.equipmentUpgradeLevel);
            }

    std::vector<Wish> upgrades;
    std::map<int, int> best; /* the highest that he has */
    for (const auto& [id, piece] : PiecesOf(play_).Equipments())
        best[piece->GetEstateType().id] = std::max(best[piece->GetEstateType().id], piece->UpgradeLevel());
    for (const auto& [id, piece] : PiecesOf(play_).Equipments()) {
        const EstateType& type = piece->GetEstateType();
        if (!IsMachine(type) || piece->State() != EquipmentState::Idle) continue;
        // Of several copies only the most advanced goes on. If guests want level 3 and he has
        // copies at 1 and 2, the one at 2 is upgraded; once it reaches 3, none is. A kind that
        // nobody asks for reads as 0 and is skipped.
        if (wantedOnly && (best[type.id] >= wanted[type.id] || piece->UpgradeLevel() < best[type.id])) continue;
        const EquipmentUpgrades info = PiecesOf(play_).GetEquipmentUpgradeInfo(id);
        if (info.state != UpgradeAvailabilityState::EquipmentAvailable || !HasTheRest(play_, info.next->Price()))
            continue;
        // The name holds the piece's id, so a failure bars this piece and not its whole kind. The
        // handle makes the wish fail if the piece has gone meanwhile.
        upgrades.push_back({Format("upgrade of {0}", id), info.next->costAmount,
                            [this, piece = Handle(piece.get())] { return piece && Upgrade(*piece); }});
    }
    std::ranges::sort(upgrades, {}, &Wish::coins);
    std::ranges::move(upgrades, std::back_inserter(wishes));
}

std::map<int, int> Investor::WaitingGuests() const {
    std::map<int, int> waiting;
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_, PersonState::Idle)) {
        // Somebody for whom a piece is found isn't waiting for a purchase.
        if (PieceFor(play_, *guest)) continue;
        for (const VisitorQuestObjectiveData& wish : guest->OpenObjectives())
            if (wish.exercise) ++waiting[wish.exercise->equipment->id];
    }
    return waiting;
}

// ------------------------------------------------------------------------------------------------------- his purchases

bool Investor::BuyMachine(const EstateShopItem& item) {
    const Buying result = BuyInShop(item);
    // Selling a spare counts as success though the machine isn't bought yet: the wish is not given
    // up, and a later call can use the freed floor.
    return result == Buying::Done || (result == Buying::NoRoom && SellSpareCopy());
}

/*  Buys a decoration or a further copy. He does without it when the floor is full, until the club has grown.  */
bool Investor::BuyIfItFits(const EstateShopItem& item) {
    const Buying result = BuyInShop(item);
    // Keeps both AddDecor and AddCopies quiet until the size changes.
    if (result == Buying::NoRoom) fullAtSize_ = RoomOf(play_, RoomType::Club).SizeInCells();
    return result == Buying::Done;
}

Investor::Buying Investor::BuyInShop(const EstateShopItem& item) {
    const bool isDecor = item.Type() == ShopItemType::Decor;
    // Taken before the first tap, since only a higher count proves the purchase.
    const int before = OwnedPieces(play_, item.Id());
    play_.Tap("Hud.Shop");
    play_.Tap(isDecor ? "shopTabDecor" : "shopTabEquipment");
    play_.Wait(0.6);
    const Vector2 middle = Screen::Current().Size() / 2.0f;
    for (int drags = 0; drags < 40; ++drags) { // the last machine is the thirtieth card
        const SceneObject* const card = ShopCardOf(item);
        if (card && TapIfInReach(play_, card->Child("Foot/Buy"), 1)) break;
        // Drags the card towards the middle, or scrolls on if it isn't there yet. On a screen 1920
        // wide, a card at 1500 asks for -540; a missing one asks for -960, which the clamp cuts to
        // -672 so that the finger stays on the screen.
        const float way = card ? middle.x - Spot(*card).Pixel().x : -middle.x;
        play_.Drag(middle, middle + Vector2(std::clamp(way, -0.7f * middle.x, 0.7f * middle.x), 0), 0.3);
        play_.Wait(0.2);
    }
    if (play_.Reads("EquipmentPlacementNoFreeSpaceMessage")) {
        play_.PressBack();
        play_.Wait(0.5);
        return Buying::NoRoom;
    }
    // Buying only puts the piece up for placement; it has to be confirmed before the count is
    // read.
    TapIfInReach(play_, play_.Find("PlacementIcon(Clone)/Confirm"));
    if (OwnedPieces(play_, item.Id()) > before) return Buying::Done;
    LeaveAll();
    return Buying::Failed;
}

/*  The cheapest machine of which there is another one.  */
bool Investor::SellSpareCopy() {
    const Equipment* spare = nullptr;
    const auto priceOf = [](const Equipment& piece) { return CoinsIn(*piece.GetEstateType().price); };
    for (const auto& [id, piece] : PiecesOf(play_).Equipments())
        if (IsMachine(piece->GetEstateType()) && piece->CanSellOrStore() &&
            OwnedPieces(play_, piece->GetEstateType().id) > 1 && (!spare || priceOf(*piece) < priceOf(*spare)))
            spare = piece.get();
    return spare && Sell(*spare);
}

/*  What others hide from here he sees from another side.  */
bool Investor::Approach(const SceneObject& piece) {
    Regular(play_).PanTo(piece.transform.Position());
    // Three quarter turns and the first view make four sides. Each turn moves the picture, so he
    // centres on the piece again.
    for (int turns = 0; turns < 3 && !Spot(piece).TryReach(); ++turns) {
        play_.Pinch(1, 90);
        Regular(play_).PanTo(piece.transform.Position());
    }
    return Spot(piece).TryReach().has_value();
}

bool Investor::Sell(const Equipment& piece) {
    // The handle empties when the piece is gone, which is the proof of the sale; the plain
    // reference must not be used after that.
    const Handle<const Equipment> kept = &piece;
    const SceneObject& look = ActorOf(play_, piece).Look().GetObject();
    if (!Approach(look)) return false;
    play_.Hold(look, 1.8);
    play_.Wait(0.4);
    if (TapIfInReach(play_, play_.Find("PlacementIcon(Clone)/Sell")))
        TapIfInReach(play_, play_.Find("ConfirmWnd/btnConfirm"));
    LeaveAll();
    return !kept;
}

bool Investor::Upgrade(const Equipment& piece) {
    const int before = piece.UpgradeLevel();
    const SceneObject& look = ActorOf(play_, piece).Look().GetObject();
    if (!Approach(look) || !TapIfInReach(play_, &look, 1)) return false;
    // Each tap depends on the one before. The last one's result is ignored, because the level read
    // at the end decides.
    if (TapIfInReach(play_, play_.Find("ExerciseSelector/UpgradeAvailable")) && // a new level may come in between
        TapIfInReach(play_, play_.Find("UpgradeEquipment/UpgradeButtonAvailable")))
        TapIfInReach(play_, play_.Find("ConfirmWithBucks/btnConfirm"));
    LeaveAll();
    return piece.UpgradeLevel() > before;
}

/*  What hangs on the wall that the block would open has to go. False if something stays.  */
bool Investor::ClearWallOf(const UnblockableCell& sign) {
    // Stops at the first piece that stays; those sold before it remain sold. An id without a piece
    // counts as cleared.
    return std::ranges::all_of(ClubView(play_).GetExpandBlockingWallEquipment(sign.BlockCoords()), [this](int id) {
        const Equipment* const piece = PiecesOf(play_).FindEquipmentById(id);
        return !piece || (piece->CanSellOrStore() && Sell(*piece));
    });
}

bool Investor::BuyBlock() {
    const Room& club = RoomOf(play_, RoomType::Club);
    const int before = club.ExpandLevel();
    std::vector<UnblockableCell*> signs = World::FindAll<UnblockableCell>();
    std::ranges::stable_partition(signs, [this](const UnblockableCell* sign) { // he sells nothing that can stay
        return ClubView(play_).GetExpandBlockingWallEquipment(sign->BlockCoords()).empty();
    });
    // Panning and selling take time in which the sign may vanish, so the handle is asked again
    // before each tap.
    for (const Handle<const UnblockableCell> sign : signs) {
        if (!sign || !ClearWallOf(*sign)) continue;
        if (!Spot(*sign).TryReach()) Regular(play_).PanTo(sign->GetTransform().Position());
        // The first tap only ends a selection, if there is one.
        for (int taps = 0; taps < 2 && sign && !play_.Sees("BuyWithResourcesView"); ++taps)
            TapIfInReach(play_, &sign->GetObject(), 1.2);
        // This sign did not open its purchase view, so the next one is tried.
        if (!play_.Sees("BuyWithResourcesView")) continue;
        TapIfInReach(play_, play_.Find("BuyWithResourcesView/btnBuy"), 1.5);
        // One block at a time, whether or not the tap bought it; the level below tells.
        break;
    }
    LeaveAll();
    return club.ExpandLevel() > before;
}

}
