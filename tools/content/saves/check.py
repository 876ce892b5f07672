#!/usr/bin/env python3
"""Checks Zida's gym: that the game can read it, and that a player could have built it.

    python3 check.py

Prints one line for each fault and ends with 1 when there is any.
"""
import csv
import json
import re
import sys
from collections import Counter
from datetime import datetime
from itertools import combinations
from pathlib import Path

DATA = Path(__file__).resolve().parents[3] / "content" / "Saves"
TABLES = DATA.parent / "BalanceTables"
LESSON = DATA.parent / "machines" / "Scenarios" / "Tutorials" / "General" / "ZidaGymTutorialSequence.json"
WORLD = DATA.parent.parent / "look" / "world"

# Every record of a saved game: "member kind". A member with "?" may be left out, a kind with "~" may be null, [] is a
# list, {} a map, 0-3 an enumeration that is written as its number. "A < B" has the members of B before its own.
FORMS = """
Save: header Header, GrowthFund? Fund, PlayerProfile? Player, TutorialSave? Tutorials, Rewarder? Rewarder,
    VisitorQuests? Visits, DailyQuests? Dailies, JuiceQuests? Orders, DailyBonus? Bonus, InAppPurchases? Purchases,
    Shopping? Shopping, Wallet? Wallet, Legal? Legal, Storage? Storage, ProteinBankOffer? Bank, DynamicBank? Deals,
    WheelOfFortuneData? Wheel, Rooms? Rooms, Equipment? Equipment, Characters? Characters, RankAchievements? Ranks,
    JuiceBarData? JuiceBar, SportAgencyData? Agency, LaneQuestPersistentData? Lanes, SportShopSaveData? SportShop,
    SpecialOffers? Offers, InGameNews? News, Personas? Personas
Header: saveDate date, serializationVersion int
Timer: secondsTotal float, secondsToFinish float
Cell: x int, y int
Cost: type CostType, value int, level int, resources {Resource int}

Player: data Profile, adverticementsData Ads~
Profile: fitPoints int, level int, experience int, experienceFract float, alreadyRateUs bool, alreadyShowAds bool,
    wasConnectToFacebook bool
Ads: curPeriodTimeLeft float, videoWatchedCount int
Wallet: accounts [Account]
Account: currency Currency, amount int, spent int
Storage: resources {Resource int}, capacityIdx int
Tutorials: finishedTutorials [text]
Legal: IsUnder16 bool, TermsOfUseAccepted bool, LastAcceptedTermsOfUseVersion int,
    PersonalDataProcessingConsentGiven bool

Rewarder: DelayRewards {text RewardData}
RewardData: Amount int
CurrencyRewardData < RewardData: Currency Money, SpendingInfo Spending~, IsInApp bool
ResourcesRewardData < RewardData: TypeId Resource~, Info Spending~, Force bool
ExpRewardData < RewardData:
StyleRewardData < RewardData:
CareerExpRewardData < RewardData:
Money: Amount int
Coins < Money:
RavUrora < Money:
Platinum < Money:
SkipIts < Money:
Spending: ItemType text~, ItemId text~
Bonus: data BonusDay~, items [BonusItem~]~
BonusDay: dayNumber int, acceptedByUser bool
BonusItem: data BonusReward
BonusReward: reward Cost, claimed bool

Quest: claimed bool, deleted bool, type 0-3, iterationsDone int, timer Timer~, isNew bool, shouldBecomeSportsman bool
Task: iterationsDone int, iterationsGoal int
Visits: questsData [VisitorQuest], questsObjectiveData [VisitorTasks]
VisitorQuest < Quest: visitorId int, activeCoinsMultiplier float
VisitorTasks: visitorId int, data VisitorTask
VisitorTask < Task: type VisitorTaskType, exerciseType Stat, exercise Exercise~, equipmentUpgradeLevel int,
    accumulatedExperienceReward int, accumulatedCoinsReward int
Dailies: questsData [DailyQuest], lastClaimed {DailyKind float}
DailyQuest < Quest: dailyQuestType 0-9, iterationsGoal int, relatedId int, exercise Exercise~, equipment Piece~,
    complexity float, rewardCoins int, rewardExp int, rewardResource {Resource int}, Grade int
Orders: questsData [JuiceQuest], questsObjectiveData [JuiceTasks]
JuiceQuest < Quest: juicerId int
JuiceTasks: juicerId int, data JuiceTask
JuiceTask < Task: juiceId Resource, amount int
Ranks: currentRank int, tasksData [RankTask]
RankTask: task RankRow, stepsCompleted int, claimed bool, reported? bool
RankRow: rank int, type 0-25, goal int, id int, reward int, parameter text~

Rooms: roomsData {RoomType Room}
Room: currentSize Cell, blocks [Block]~, expandLevel int, expandUnlockTimer Timer~
Block: coordinates Cell, floorTiles [int]~, defaultWall int, walls {number int}~
Equipment: equipmentData [Equip]
Equip: id int, estateType Piece, placement Placement, state? EquipmentState, roomName RoomType,
    staticEquipmentName? text, editable? bool, occupantCharacterId? int, assemblyTotalTime? float,
    assemblyEndTime? date, health int, upgradeLevel? int
Placement: Position Cell, Heading 0-3

Characters: personsData [PersonData], sportsmenStorageLevel int
PersonData: appearance Appearance, exerciseEndTime date, exerciseInitiator Initiator, exerciseTotalTime float,
    heading float, id int, level int, name text~, position Cell, roomName RoomType, spawnTime date, state PersonState,
    workoutEquipmentId int, workoutExercise Exercise~
PersonVisitorData < PersonData: visitorQuestData VisitorQuest~
PersonTrainerClientData < PersonVisitorData:
PersonTrainerData < PersonData: experience int, clientIds [int], expFract float, manualLevel int
PersonSportsmanData < PersonData: sportsmanType Grade, currentSportExerciseId int
PersonJuicerData < PersonData: juiceQuestData JuiceQuest~
Appearance: bodyParts [BodyPart], gender? Gender, race Race, visibleMood? Mood, bodyType Build, viewType View
BodyPart: meshIdx int, clothesIdx int
Personas: list [Persona]
Persona: appearance Appearance, id int, name text, type text, data PersonaData~
PersonaData:
CareeristSerializedData < PersonaData: stats {Stat int}, statsLevels {Stat [int]}, exp Leveled, energy Energy,
    exercise? CareerExercise, sequence? CareerProgram
Leveled: Value int, Level int, ExpFract float, LevelManual int
Energy: val int, attime date~
CareerExercise: eqId int~, exId Exercise, time date
CareerProgram: exercises [Exercise], time date, eqId? int

JuiceBar: orderSlotsAvailable int, orders [JuiceOrder], fruitTrees {text FruitTree}
JuiceOrder: id Resource, time Timer
FruitTree: unlocked bool, maxFruitsRegenTimer Timer~, numFruits int
Agency: slotsSell [SellSlot], slotsBuy [BuySlot], timerBuySlots Timer
SellSlot: _sportsmanId int, state SellState, sportsmanType Grade, name text~, timer Timer~, complete bool
BuySlot: type Grade, name text, gender Gender, cost Cost, isSold bool
Lanes: firstEnter bool, questDatas [LaneQuest], objectiveDatas [[LaneTask]], questState LaneState,
    questStateTimer Timer~, isLastProgressAccumulationFailed bool
LaneQuest < Quest: questTypeId text~, rewards [LaneReward], isQuestClaimed bool
LaneReward: rewardType LaneRewardType, itemId Resource~, count int
LaneTask < Task: sportsmanType Grade
SportShop: cooldownTimers {number Timer}, stackInfosData {number Stack}
Stack: count int, stackSize int

Shopping: purchasedWalls [int], purchasedFloors [int], newItems [NewItem], sportResTimers {text Timer}
NewItem: category ShopItemType, id int
Purchases: purchaseHistory [Purchase], pendingPurchases [text]~
Purchase: inAppId text, platform text, store text, purchaseDate date, transactionId text, appVersion text,
    moneySpent float
Offers: offers [Offer]
Offer: info any, state OfferState, pending bool
News: News [NewsEntry]
NewsEntry: Id text, Message? [Letter], Date date, IsAcquired bool, FullSerialization bool, ShowOnstartup bool,
    CurrenciesReward? [Gift]
Letter: Language text, Text text
Gift: type Currency, amount int
Fund: GrowthFundUnitSaveData [FundUnit], GrowthFundSaveData FundPremium
FundUnit: Id text, IsCollected bool
FundPremium: PremiumIsBought bool
Bank: SaveData BankData, Template BankTemplate
BankData: CurrentCurrencyAmount int, OfferEndTime date, ReachedMilestones [int], OfferState 0-6,
    TemplatesCooldownAfterCompletion {text date}, Id text~
BankTemplate: UnlockLevel int, RewardMilestones [int]~, CompleteMilestonesRewardMultipliers [int]~,
    OfferActionValue int, BasicOfferRewardAmount int, TimeForCompletion text, RepeatInterval text,
    ClaimButtonCondition ClaimBy, BasicOfferRewardType Currency, InteractableOfferActions [text]~, HudIconId int,
    ActionIconId int, InAppId text~, DescriptionTextId text~
Deals: SaveData DealsData
DealsData: CollectedOneTimeItems [text], DailyItemReadyToCollect bool, DailyAdItemReadyToCollect bool,
    FreeItemCollectedToday bool, AdItemCollectedToday bool, FirstPurchaseCompleted bool
Wheel: spinsMade int, viewsMade int, timer Timer~, freeTimer Timer~
"""
TYPES = """
Quillfen.Liftora.Data.Person, Liftora: PersonVisitorData PersonTrainerClientData PersonTrainerData
Quillfen.Liftora.JuiceBar, Liftora: PersonJuicerData
Quillfen.Liftora.Sport, Liftora: PersonSportsmanData
Quillfen.Liftora.Modules.Career.Persons, Liftora.Career: CareeristSerializedData
Quillfen.Liftora.Modules.Career.Persons.Reward.Data, Liftora.Career: CareerExpRewardData
Quillfen.Liftora.Rewards.Data.Types, Liftora: CurrencyRewardData ResourcesRewardData ExpRewardData StyleRewardData
Quillfen.Liftora.Currencies, Liftora.Currencies: Coins RavUrora Platinum SkipIts
"""
NAMES = """
CostType: None CoinsOnly BucksOnly ResourcesOnly ResourcesAndCoins
Currency: Coins RavUrora Platinum SkipIts
VisitorTaskType: Exercise Stats None
Stat: Cardio Torso Arms Legs Unknown
DailyKind: Stats Exercise ExerciseTier ExerciseTotal Equipment VisitorQuest BackPack ClaimDailyReward VideoAd BuyEquip
RoomType: Club SportClub JuiceBar JuiceCafe City Unused
EquipmentState: Idle WorkPending Working Waiting Repairing Assembling AssemblyComplete Broken BrokenHelpRequested
    BrokenHelpReceived Locked
PersonState: Entering Idle WorkoutPending Workout Leaving Sentenced ExerciseComplete InQueue Refused
Initiator: Player Trainer Auto DebugAutoPlay
Gender: Male Female
Race: White Black
Mood: Good Neutral Sad
Build: Fat Normal Strong
View: Gym Premium Street SportClub Trainer TrainerClient
SellState: Empty Locked Sell
LaneState: Tutorial ProgressAccumulation WaitForNewQuests
LaneRewardType: Coin Platinum FitPoints Resource Experience Ravurora
ShopItemType: None Equipment Interior Decor SportEquipment SportResources Bank Floor Walls GrowthFund ProteinBankOffer
    DynamicBank
OfferState: Waiting Activated Purchased Outdated Suspended
ClaimBy: IAP Ad
"""


def table(name, *keys):
    with open(TABLES / f"{name}.csv", encoding="utf-8", newline="") as file:
        rows = csv.DictReader(line for line in file if not line.startswith("#"))
        return {" ".join(row[key] for key in keys): row for row in rows}


def document(path):
    return json.loads(path.read_text(encoding="utf-8"))


def entries(text):
    """ "Name: words" by name; a line that begins with blanks goes on with the one before."""
    lines = re.sub(r"\n +", " ", text).strip().splitlines()
    return dict(line.split(":", 1) for line in lines if line)


PIECES, EXERCISES = table("Equipment", "id"), table("_actions", "id")
RECIPES = {file.stem: document(file) for file in WORLD.glob("recipes/*/*.json")}
SCENE = {room["name"]: room for room in document(WORLD / "estate.json")["rooms"]}
WORDS = {name: words.split() for name, words in entries(NAMES).items()}
WORDS["Grade"] = [f"Sportsman_{number}" for number in range(13)]
WORDS["Resource"] = list(document(TABLES / "storage_balance.json")["Resources"])
MEMBERS, BASES = {}, {}
for title, words in entries(FORMS).items():
    title, _, base = title.partition(" < ")
    BASES[title] = [title, *BASES.get(base, [])]
    own = dict(word.split(" ", 1) for word in words.strip().split(", ") if word)
    MEMBERS[title] = {**MEMBERS.get(base, {}), **own}

KINDS = {}  # the record by its full name in "$type"
for place, words in entries(TYPES).items():
    space, module = place.split(", ")
    KINDS |= {f"{space}.{name}, {module}": name for name in words.split()}

faults = []


def fault(where, rule):
    faults.append(f"{where}: {rule}")


# ---------------------------------------------------------------- what each member holds


def is_date(value):
    try:
        return bool(datetime.fromisoformat(re.sub(r"(\.\d{6})\d*", r"\1", value.removesuffix("Z"))))
    except (AttributeError, ValueError):
        return False


BASIC = {
    "any": lambda value: True,
    "int": lambda value: type(value) is int and abs(value) < 2**31,
    "float": lambda value: type(value) in (int, float),
    "bool": lambda value: type(value) is bool,
    "text": lambda value: type(value) is str,
    "number": lambda value: value.isdecimal(),  # as the name of a map's entry
    "date": is_date,
    "Piece": lambda value: str(value) in PIECES,
    "Exercise": lambda value: str(value) in EXERCISES,
}


def read(value, kind, where, known):
    """Tests a value against its kind; known tells the records that later ones may refer to."""
    if value is None and kind.endswith("~"):
        return
    kind = kind.removesuffix("~")
    if kind[0] == "[" and isinstance(value, list):
        for number, entry in enumerate(value):
            read(entry, kind[1:-1], f"{where}[{number}]", known)
    elif kind[0] == "{" and isinstance(value, dict):
        name_kind, entry_kind = kind[1:-1].split(" ", 1)
        for name, entry in value.items():
            read(name, name_kind, where, known)
            read(entry, entry_kind, f"{where}.{name}", known)
    elif kind in MEMBERS and isinstance(value, dict):
        read_record(value, kind, where, known)
    elif kind in WORDS:
        if value not in WORDS[kind]:
            fault(where, f"{value!r} is no {kind}")
    elif re.fullmatch(r"\d+-\d+", kind):
        if type(value) is not int or not int(kind.split("-")[0]) <= value <= int(kind.split("-")[1]):
            fault(where, f"{value!r} must be a number from {kind.replace('-', ' to ')}")
    elif kind not in BASIC or not BASIC[kind](value):
        fault(where, f"{value!r} must be {kind}")


def read_record(value, kind, where, known):
    if "$ref" in value:
        if kind not in BASES.get(known.get(value["$ref"]), []) or len(value) > 1:
            fault(where, f"refers to no {kind} before it")
        return
    if "$type" in value:
        if kind not in BASES.get(KINDS.get(value["$type"]), []):
            return fault(where, f"{value['$type']!r} is no {kind}")
        kind = KINDS[value["$type"]]
    if "$id" in value:
        if value["$id"] in known:
            fault(where, f"a second record with the id {value['$id']}")
        known[value["$id"]] = kind
    elif "Quest" in BASES[kind]:
        fault(where, "a quest needs an id")
    names = {name.rstrip("?"): name for name in MEMBERS[kind]}
    for name, entry in value.items():
        if name in names:
            read(entry, MEMBERS[kind][names[name]], f"{where}.{name}", known)
        elif name[0] != "$":
            fault(where, f"{kind} has no member {name!r}")
    for name, full in names.items():
        if name == full and name not in value:
            fault(where, f"member {name!r} is missing")


# ---------------------------------------------------------------- the gym


def around(cells):
    return {(x + i, y + j) for x, y in cells for i in (-1, 0, 1) for j in (-1, 0, 1)}


class Piece:
    """A saved piece, with what the tables and the scene know of it."""

    def __init__(self, record, slots):
        self.record, self.kind = record, PIECES[str(record["estateType"])]
        self.name, self.room = self.kind["locNameId"], record["roomName"]
        self.slot = slots.pop((self.room, record.get("staticEquipmentName")), None)
        self.state, self.user = record.get("state", "Idle"), record.get("occupantCharacterId", -1)
        self.where = f"piece {record['id']} ({self.name})"
        recipe, at, heading = RECIPES[self.name], record["placement"]["Position"], record["placement"]["Heading"]
        self.floor, self.wall = recipe.get("floor", True), recipe.get("wall", False)
        wide, deep = recipe["size"][::-1] if heading % 2 else recipe["size"]
        self.cells = {(at["x"] + i, at["y"] + j) for i in range(wide) for j in range(deep)}
        right, front = [(0, -1), (-1, 0), (0, 1), (1, 0)][heading]
        self.behind = {(x + right, y + front) for x, y in self.cells} - self.cells


class Gym:
    def __init__(self, save):
        self.save, self.level = save, save["PlayerProfile"]["data"]["level"]
        self.slots = {(name, slot["name"]): slot for name, room in SCENE.items() for slot in room.get("slots", [])}
        self.pieces = [Piece(record, self.slots) for record in save["Equipment"]["equipmentData"]]
        self.persons = save["Characters"]["personsData"]
        self.free = {name: self.open_cells(room) for name, room in save["Rooms"]["roomsData"].items()}

    def open_cells(self, room):
        """Where pieces may stand: inside the room's size and, if it is built of blocks, in one that was bought."""
        side = SCENE["Club"]["setup"]["expandStepOrBlockSize"]
        blocks = [tuple(block["coordinates"].values()) for block in room["blocks"]]
        cells = [(x, y) for x in range(room["currentSize"]["x"]) for y in range(room["currentSize"]["y"])]
        return {(x, y) for x, y in cells if not blocks or (x // side, y // side) in blocks}


def check_places(gym):
    """Pieces stand on open cells with a free one between them; what hangs on a wall has its back to one."""
    for piece in gym.pieces:
        if not piece.cells <= gym.free[piece.room]:
            fault(piece.where, "stands on cells that are not open")
        if piece.wall and piece.behind & gym.free[piece.room]:
            fault(piece.where, "must hang on a wall")
    for one, other in combinations(gym.pieces, 2):
        placed = any(piece.record.get("editable", True) for piece in (one, other))  # by the player, not by the scene
        near = around(one.cells) if one.floor and placed else one.cells
        if one.room == other.room and (one.floor and other.floor or one.wall and other.wall) and near & other.cells:
            fault(one.where, f"too near to {other.where}")


def check_shopping(gym):
    """The player could buy every piece and every upgrade, or it belongs to the room."""
    upgrades, count = table("equipmentUpgrades", "Estate Type Id", "Upgrade Level"), Counter()
    for piece in gym.pieces:
        kind, upgrade = piece.kind, piece.record.get("upgradeLevel", 0)
        level, most = int(kind["level requirement"]), int(kind["maxInStock"])
        count[piece.name] += 1
        if not piece.slot and (kind["ItemType"] not in ("Training", "Decor") or "staticEquipmentName" in piece.record):
            fault(piece.where, "is not for sale and belongs to no room")
        if not piece.slot and (level > gym.level or count[piece.name] > most):
            fault(piece.where, "is more than the shop sells at this level")
        if upgrade and int(upgrades[f"{kind['id']} {upgrade}"]["Unlock Level"]) > gym.level:
            fault(piece.where, "cannot have this upgrade yet")


def check_slots(gym):
    """The game puts back what belongs to its rooms."""
    for piece in gym.pieces:
        slot, (at, heading) = piece.slot, piece.record["placement"].values()
        if slot and (slot["recipe"], slot["editable"]) != (piece.name, piece.record.get("editable", True)):
            fault(piece.where, "is not what the room has in this place")
        if slot and not slot["editable"] and [*at.values(), heading] != [*slot["cell"], slot["heading"]]:
            fault(piece.where, "stands elsewhere in its room")
    for slot in gym.slots:
        fault(" ".join(slot), "needs a record, or it appears where something else may stand")


def check_people(gym):
    """Whoever trains and the machine know of each other; all others stand on free cells."""
    pieces, taken = {piece.record["id"]: piece for piece in gym.pieces}, {-1: None}
    busy = {(piece.room, cell) for piece in gym.pieces if piece.floor for cell in piece.cells}
    for title, records in ("piece", [piece.record for piece in gym.pieces]), ("person", gym.persons):
        if len({record["id"] for record in records}) < len(records):
            fault(title, "an id stands twice")
    for person in gym.persons:
        who, cell, piece = person["name"], tuple(person["position"].values()), pieces.get(person["workoutEquipmentId"])
        if cell not in gym.free[person["roomName"]] or not piece and (person["roomName"], cell) in busy:
            fault(who, f"cannot stand at {cell}")
        if bool(piece) != (person["state"] == "Workout"):
            fault(who, f"is {person['state']}, which the machine denies")
        if piece:
            taken[person["id"]] = piece
            if str(person["workoutExercise"]) not in (piece.kind["ex1"], piece.kind["ex2"], piece.kind["ex3"]):
                fault(who, "does an exercise of another machine")
    for piece in gym.pieces:
        if taken.get(piece.user) is not (piece if piece.state == "Working" else None):
            fault(piece.where, f"is {piece.state}, which its user denies")
        if piece.state.startswith("Broken") != (piece.record["health"] == 0):
            fault(piece.where, f"is {piece.state}, which its health denies")


def check_bonds(gym):
    """Trainers and clients, guests and quests belong together."""
    clients = [client for person in gym.persons for client in person.get("clientIds", []) if client != -1]
    quests = gym.save["VisitorQuests"]["questsData"] + gym.save["JuiceQuests"]["questsData"]
    owners = {quest["$id"]: quest.get("visitorId", quest.get("juicerId")) for quest in quests}
    for person in gym.persons:
        quest = person.get("visitorQuestData") or person.get("juiceQuestData")
        if quest and owners.pop(quest["$ref"]) != person["id"]:
            fault(person["name"], "has somebody else's quest")
        if clients.count(person["id"]) != ("PersonTrainerClientData" in person["$type"]):
            fault(person["name"], "needs one trainer as a client, and none otherwise")
    for quest in owners:
        fault(f"quest {quest}", "belongs to nobody who is there")


def check_paint(gym):
    """Floors and walls were bought, and every block has all its tiles."""
    shopping, club = gym.save["Shopping"], gym.save["Rooms"]["roomsData"]["Club"]
    floors, walls = set(shopping["purchasedFloors"]), set(shopping["purchasedWalls"])
    if not floors <= {row["id"] for row in document(TABLES / "FloorShop.json")}:
        fault("Shopping", "a floor that does not exist")
    if not walls <= {row["id"] for row in document(TABLES / "WallShop.json")}:
        fault("Shopping", "a wall that does not exist")
    for block in club["blocks"]:
        if len(block["floorTiles"]) != SCENE["Club"]["setup"]["floorTilesCount"] ** 2:
            fault(f"block {block['coordinates']}", "has too many or too few floor tiles")
        if not floors >= set(block["floorTiles"]) or not walls >= {block["defaultWall"], *block["walls"].values()}:
            fault(f"block {block['coordinates']}", "has a floor or a wall that was not bought")
    if club["expandLevel"] != len(club["blocks"]) + 1:
        fault("Club", "its level is the number of its blocks and one")


def check_rest(gym):
    """The visitor's lesson finds what it looks for; levels, lessons and trees are those of the tables."""
    wanted = int(re.search(r'"FetchEquipmentByIdStep", {"Id": (\d+)', LESSON.read_text(encoding="utf-8"))[1])
    first = next((piece for piece in gym.pieces if piece.record["estateType"] == wanted), None)
    if not first or first.slot or first.state != "BrokenHelpRequested":
        fault("Equipment", f"the first piece of kind {wanted} must be a bought one that asks for help")
    known, finished = table("../machines/names", "name"), gym.save["TutorialSave"]["finishedTutorials"]
    lessons = {row["value"] for row in known.values() if row["kind"] == "tutorial"} - {known[LESSON.stem]["value"]}
    if not lessons >= set(finished):
        fault("TutorialSave", "a lesson that does not exist, or the one of this gym, which would then never start")
    steps = [int(row["exp"]) for row in table("playerLevels", "lvl").values()]
    if not steps[gym.level - 1] <= gym.save["PlayerProfile"]["data"]["experience"] < steps[gym.level]:
        fault("PlayerProfile", "this experience belongs to another level")
    trees, grown = table("fruitTrees", "Name"), gym.save["JuiceBarData"]["fruitTrees"]
    if any(name not in trees or tree["numFruits"] > int(trees[name]["Max Fruits"]) for name, tree in grown.items()):
        fault("JuiceBarData", "a tree that does not exist, or more fruits than it bears")


def main():
    save = document(DATA / "savegame_demo.json")
    read(save, "Save", "save", {})
    if not faults:
        gym = Gym(save)
        for check in check_places, check_shopping, check_slots, check_people, check_bonds, check_paint, check_rest:
            check(gym)
    if json.loads((DATA / "savegame_demo.txt").read_bytes().decode("utf-16-le")) != save:
        fault("savegame_demo.txt", "differs from savegame_demo.json; run make_demo.py")
    for line in faults:
        print(line)
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
