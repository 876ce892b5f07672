#!/usr/bin/env python3
"""Writes Zida's gym, the saved game that every player visits as her friend.

    python3 make_demo.py && python3 check.py

The lists below say what stands where and who is there. demo_rest.json holds the rest of her game: level, money,
storage, fruit trees and all that a visitor does not see. Change either as you like. From them come savegame_demo.json,
which people can read, and savegame_demo.txt, the same document in the bytes of a saved game.
"""
import csv
import json
import math
from datetime import datetime, timedelta
from pathlib import Path

DATA = Path(__file__).resolve().parents[3] / "content" / "Saves"
TABLES = DATA.parent / "BalanceTables"
WORLD = DATA.parent.parent / "look" / "world"

# Piece, cell x and y, heading; then, as needed: +upgrades, @slot of the room that it fills, "help" (broken, and a
# friend may mend it), or who trains on it and which of its three exercises.
# A visitor's first lesson looks for the first treadmill: it is the one that needs help.
CLUB = """
treadmill          7 35 2 help
treadmill          1 35 2 +3 Leo 3
treadmill          4 35 2 +1
treadmill         10 35 2 +2 @start_treadmill
elliptical        13 35 2 +1 Amina 2
elliptical        16 35 2
ski_trainer       19 36 2
exercise_bike      1 30 2 +2
exercise_bike      4 30 2
spin_bike          7 30 2 +1 Kenji 3
spin_bike         10 30 2
rowing_machine    13 28 2 +2 Freya 2
rowing_machine    16 28 2
stair_climber     19 30 2 +1
light_column      10 26 2
light_column      20 26 2
towel_shelf       13 26 2

squat_rack        23 36 2 +2 Kwame 3
squat_rack        28 36 2 help
barbell_frame     34 35 2 +1
bench_press       23 31 2 +3 @start_bench
bench_press       28 31 2 +1 Bruno 2
dumbbells         36 29 1 +3 @start_dumbbells Ines 3
dumbbells         36 25 1
kettlebells       36 21 1
cable_tower       23 27 2 +1
leg_press         28 25 2
leg_extension     32 25 2 +1
butterfly_machine 23 22 2
hip_trainer       28 20 2
calf_machine      32 20 2
sit_up_bench      25 17 2 +2
potted_palm       38 33 2

climbing_tower    35 15 1 Mateo 1
punching_bag      31 15 1 +2 Zuri 2
punching_bag      31 12 1
speed_ball        28 14 1
pull_up_bar       33  5 2 +1
dip_station       33  8 1

yoga_mat           1  7 2 +1 Tomas 1
yoga_mat           4  7 2
yoga_mat           7  7 2
reformer_bed       1 13 2
trampoline         4 13 2 help
gym_rings          8 13 2 Mina 1
ball_rack          4 18 2
battle_ropes       1 20 2 Hugo 2
push_sled          5 20 2

fountain          16 17 2
round_rug         21  6 2
fruit_table       21  6 2
rest_bench        25  6 1
rest_bench        21 10 2
rest_bench        10 20 3
rest_bench        22 14 2
ficus_tree        13 22 2
ficus_tree        20 21 2
ficus_tree        28  4 2
golden_runner     14 11 2
golden_dumbbell   27 10 2
crystal_globe     12  8 2
discus_statue     31  2 2
music_box         28 17 2
floor_lamp        19 11 2
aquarium          38  6 1
trophy_shelf      38 10 1
snack_machine     37  1 2
water_cooler      38  4 1
bonsai_garden     23  1 2
rock_garden        0  3 2
potted_palm       35  0 2
potted_palm       18  1 2
potted_palm        1  1 2
"""

# Gender, race, head, torso, legs, build, name. The numbers are places in the lists of costumes.json.
PEOPLE = """
Female White 4 11  7 Normal Zida
Male   Black 7  0  0 Normal Leo Mensah
Female Black 8 30  2 Normal Amina Diallo
Male   White 3  5  3 Normal Kenji Ito
Female White 3 28 15 Strong Freya Larsen
Male   Black 6  4  1 Strong Kwame Adeyemi
Male   White 2 29  2 Strong Bruno Bianchi
Female White 9 31 16 Normal Ines Santos
Male   White 1  2  3 Normal Mateo Lopez
Female Black 5  3  0 Strong Zuri Mwangi
Male   White 0 30  1 Fat    Tomas Horvat
Female White 6  9  6 Normal Mina Park
Male   White 8  9  6 Fat    Hugo Laurent
Female Black 1  1  3 Normal Naomi Clark
Male   White 5  3  0 Normal Emil Jensen
Female White 0  4  2 Normal Clara Weber
Male   Black 9  1  2 Fat    Jamal Campbell
Female White 7 19 11 Strong Astrid Jensen
Male   Black 4 23 13 Strong Kofi Okafor
Female White 2 26 14 Strong Elena Popescu
"""

# Who stands or strolls about: cell x and y, the direction of the eyes in degrees; then a trainer's clients,
# the machine that a guest would like, or an athlete's grade. Who sits at the bar: the seat, and the juice ordered.
TRAINER = ("Zida", 11, 18, 220, ["Mina", "Hugo"])
GUESTS = [("Naomi", 17, 14, 80, "leg_press"), ("Emil", 19, 14, 260, "yoga_mat")]
ATHLETES = [("Astrid", 8, 7, 150, "Sportsman_4"), ("Kofi", 9, 11, 200, "Sportsman_8"),
            ("Elena", 5, 6, 120, "Sportsman_11")]
JUICERS = {"bar_seat_1": ("Clara", "Juice_03"), "bar_seat_3": ("Jamal", "Juice_01")}

# The club has 4 x 4 blocks of 5 x 5 floor tiles, all open.
FLOORS = [(1, 0, 0, 20, 20), (2, 0, 13, 11, 20), (11, 11, 10, 20, 20), (5, 0, 0, 6, 12)]  # floor, the tiles from .. to
WALLS = {(0, 3): 2, (1, 3): 2, (2, 3): 3, (3, 3): 3, (3, 2): 3}  # block: wall; the others have wall 1
PAINTED = {(0, 3): {("Full", 3, 0): 1, ("Full", 3, 1): 1}}  # block: {(border, quarter turns, segment): wall}

# ---------------------------------------------------------------- how the game writes it

NEVER, ENDLESS, ENDLESS_SECONDS = "0001-01-01T00:00:00Z", "9999-12-31T23:59:59.9999999Z", 3.4028234663852886e38
BORDERS = ["Back", "Full", "InnerCorner", "OuterCorner", "GapLeft", "GapRight"]
KINDS = {  # by what people wear
    "Gym": "Quillfen.Liftora.Data.Person.PersonVisitorData, Liftora",
    "Trainer": "Quillfen.Liftora.Data.Person.PersonTrainerData, Liftora",
    "TrainerClient": "Quillfen.Liftora.Data.Person.PersonTrainerClientData, Liftora",
    "SportClub": "Quillfen.Liftora.Sport.PersonSportsmanData, Liftora",
}
JUICER = "Quillfen.Liftora.JuiceBar.PersonJuicerData, Liftora"


def table(name, key):
    with open(TABLES / f"{name}.csv", encoding="utf-8", newline="") as file:
        return {row[key]: row for row in csv.DictReader(file)}


def document(path):
    return json.loads(path.read_text(encoding="utf-8"))


def date(moment):
    return moment.isoformat() + "Z"


def seconds(duration):
    """ "1h 5m" as 3900."""
    return sum(int(part[:-1]) * {"d": 86400, "h": 3600, "m": 60, "s": 1}[part[-1]] for part in duration.split())


def cell(x, y):
    return {"x": x, "y": y}


class Gym:
    """Pieces, people and quests, which refer to each other."""

    def __init__(self, saved):
        self.saved = saved
        self.types, self.exercises = table("Equipment", "locNameId"), table("_actions", "id")
        self.recipes = {file.stem: document(file) for file in WORLD.glob("recipes/*/*.json")}
        self.looks = {words[6]: words for words in map(str.split, PEOPLE.strip().splitlines())}
        self.ids = {name: number for number, name in enumerate(self.looks)}
        self.pieces, self.persons, self.last_quest = [], {}, 0
        self.visits = {"questsData": [], "questsObjectiveData": []}
        self.orders = {"questsData": [], "questsObjectiveData": []}

    def place(self, room, name, x, y, heading, upgrades=0, slot=None, fixed=False, broken=False, user=None, exercise=1):
        """Only what differs from an idle piece in good order is written besides its place and health."""
        kind = self.types[name]
        piece = {"id": len(self.pieces), "estateType": int(kind["id"])}
        piece["placement"] = {"Position": cell(x, y), "Heading": heading}
        if broken or user:
            piece["state"] = "BrokenHelpRequested" if broken else "Working"
        piece["roomName"] = room
        if slot:
            piece["staticEquipmentName"] = slot
        if fixed:
            piece["editable"] = False
        if user:
            piece["occupantCharacterId"] = self.ids[user]
            self.train(user, piece, self.recipes[name], int(kind[f"ex{exercise}"]))
        piece["health"] = 0 if broken else 100 - 7 * piece["id"] % 37 if kind["ItemType"] == "Training" else 80
        if upgrades:
            piece["upgradeLevel"] = upgrades
        self.pieces.append(piece)

    def train(self, who, piece, recipe, exercise):
        """Puts somebody where the piece wants its user, looking where it turns people."""
        at, heading = piece["placement"]["Position"], piece["placement"]["Heading"]
        point, turn = recipe["points"]["working_point"], [180, 90, 0, 270][heading]
        wide, deep = recipe["size"][::-1] if heading % 2 else recipe["size"]
        (right, _, front), angle = point["at"], math.radians(turn)
        x = at["x"] + wide / 2 + 2 * (right * math.cos(angle) + front * math.sin(angle))
        y = at["y"] + deep / 2 + 2 * (front * math.cos(angle) - right * math.sin(angle))
        view = "TrainerClient" if who in TRAINER[4] else "Gym"
        person = self.enter(who, view, piece["roomName"], math.floor(x), math.floor(y), (turn + point["yaw"]) % 360)
        lasts = seconds(self.exercises[str(exercise)]["duration"])
        person["exerciseEndTime"] = date(self.saved + timedelta(seconds=lasts // 2)) if lasts else ENDLESS
        person["exerciseTotalTime"] = float(lasts) or ENDLESS_SECONDS
        person.update(state="Workout", workoutEquipmentId=piece["id"], workoutExercise=exercise)
        if piece["roomName"] == "Club":
            person["exerciseInitiator"] = "Trainer" if view == "TrainerClient" else "Player"
            self.visit(who, exercise)

    def enter(self, who, view, room, x, y, looks):
        gender, race, head, torso, legs, build, *name = self.looks[who]
        parts = [(int(head), 0), (0, int(torso)), (0, int(legs))]
        appearance = {"bodyParts": [{"meshIdx": mesh, "clothesIdx": clothes} for mesh, clothes in parts]}
        if gender != "Female":
            appearance["gender"] = gender
        self.persons[who] = {
            "$type": KINDS[view],
            "appearance": {**appearance, "race": race, "bodyType": build, "viewType": view},
            "exerciseEndTime": NEVER,
            "exerciseInitiator": "Player",
            "exerciseTotalTime": 0.0,
            "heading": float(looks),
            "id": self.ids[who],
            "level": 100,
            "name": " ".join(name),
            "position": cell(x, y),
            "roomName": room,
            "spawnTime": date(self.saved - timedelta(minutes=90 - 4 * self.ids[who])),
            "state": "Idle",
            "workoutEquipmentId": -1,
            "workoutExercise": None,
        }
        return self.persons[who]

    def quest(self, quests, kind, owner, task, **own):
        """A quest is written whole once, with a number of its own; elsewhere the number stands for it."""
        self.last_quest += 1
        quest = {"$id": str(self.last_quest), "claimed": False, "deleted": False, "type": kind, "iterationsDone": 0}
        quest |= {"timer": None, "isNew": False, "shouldBecomeSportsman": False}
        quests["questsData"].append({**quest, **owner, **own})
        quests["questsObjectiveData"].append({**owner, "data": task})
        return {"$ref": str(self.last_quest)}

    def visit(self, who, exercise):
        task = {"iterationsDone": 0, "iterationsGoal": 2, "type": "Exercise", "exerciseType": "Cardio"}
        task |= {"exercise": exercise, "equipmentUpgradeLevel": 0}
        task |= {"accumulatedExperienceReward": 0, "accumulatedCoinsReward": 0}
        quest = self.quest(self.visits, 0, {"visitorId": self.ids[who]}, task, activeCoinsMultiplier=0.0)
        self.persons[who]["visitorQuestData"] = quest

    def order(self, who, juice):
        task = {"iterationsDone": 0, "iterationsGoal": 1, "juiceId": juice, "amount": 1}
        quest = self.quest(self.orders, 3, {"juicerId": self.ids[who]}, task)
        self.persons[who].update({"$type": JUICER, "exerciseInitiator": "Auto", "juiceQuestData": quest})


def fill(gym):
    for name, x, y, heading, *more in filter(None, map(str.split, CLUB.splitlines())):
        own = {"broken": "help" in more}
        for word in more:
            if word[0] == "+":
                own["upgrades"] = int(word[1:])
            elif word[0] == "@":
                own["slot"] = word[1:]
            elif word.isdigit():
                own["exercise"] = int(word)
            elif word != "help":
                own["user"] = word
        gym.place("Club", name, int(x), int(y), int(heading), **own)
    used = [piece.get("staticEquipmentName") for piece in gym.pieces]
    for room in document(WORLD / "estate.json")["rooms"]:  # and what belongs to the rooms themselves
        for slot in room.get("slots", []):
            if slot["name"] not in used:
                user, _ = JUICERS.get(slot["name"], (None, None))
                own = {"slot": slot["name"], "fixed": not slot["editable"], "user": user}
                gym.place(room["name"], slot["recipe"], *slot["cell"], slot["heading"], **own)

    who, x, y, looks, clients = TRAINER
    trainer, places = gym.enter(who, "Trainer", "Club", x, y, looks), [gym.ids[client] for client in clients]
    trainer.update(level=10, experience=16000, clientIds=(places + 4 * [-1])[:4], expFract=1.0, manualLevel=10)
    for who, x, y, looks, wish in GUESTS:
        gym.enter(who, "Gym", "Club", x, y, looks)
        gym.visit(who, int(gym.types[wish]["ex1"]))
    for who, x, y, looks, grade in ATHLETES:
        gym.enter(who, "SportClub", "SportClub", x, y, looks).update(sportsmanType=grade, currentSportExerciseId=-1)
    for who, juice in JUICERS.values():
        gym.order(who, juice)


def rooms():
    def floor(x, y):
        return [number for number, left, low, right, high in FLOORS if left <= x < right and low <= y < high][-1]

    def block(x, y):
        tiles = [floor(x * 5 + i % 5, y * 5 + i // 5) for i in range(25)]
        painted = {str(BORDERS.index(border) | turns << 3 | segment << 5): wall
                   for (border, turns, segment), wall in PAINTED.get((x, y), {}).items()}
        return {"coordinates": cell(x, y), "floorTiles": tiles, "defaultWall": WALLS.get((x, y), 1), "walls": painted}

    def room(wide, deep, level, blocks=()):
        room = {"currentSize": cell(wide, deep), "blocks": list(blocks)}
        return {**room, "expandLevel": level, "expandUnlockTimer": None}

    club = room(39, 39, 17, [block(i // 4, i % 4) for i in range(16)])
    others = {"SportClub": room(36, 26, 3), "JuiceBar": room(24, 24, 1), "City": room(60, 60, 0)}
    return {"roomsData": {"Club": club, **others}}


def pretty(value, margin=""):
    """JSON with one thing a line, as far as it fits."""
    text = json.dumps(value, ensure_ascii=False)
    if len(margin) + len(text) <= 230 or not isinstance(value, (dict, list)):
        return text
    names = [f"{json.dumps(name)}: " for name in value] if isinstance(value, dict) else [""] * len(value)
    lines = [f"{margin}  {name}{pretty(entry, margin + '  ')}"
             for name, entry in zip(names, value.values() if isinstance(value, dict) else value)]
    first, last = "{}" if isinstance(value, dict) else "[]"
    return f"{first}\n" + ",\n".join(lines) + f"\n{margin}{last}"


def main():
    save = document(DATA / "demo_rest.json")  # its members stand in the order in which the game loads them
    gym = Gym(datetime.fromisoformat(save["header"]["saveDate"].rstrip("Z")))
    fill(gym)
    persons = sorted(gym.persons.values(), key=lambda person: person["id"])
    save |= {"VisitorQuests": gym.visits, "JuiceQuests": gym.orders}
    save |= {"Rooms": rooms(), "Equipment": {"equipmentData": gym.pieces}}
    save["Characters"] = {"personsData": persons, "sportsmenStorageLevel": 9}
    save["LaneQuestPersistentData"]["questDatas"][0]["$id"] = str(gym.last_quest + 1)
    (DATA / "savegame_demo.json").write_text(pretty(save) + "\n", encoding="utf-8")
    text = json.dumps(save, ensure_ascii=False, separators=(",", ":"))
    (DATA / "savegame_demo.txt").write_bytes(text.encode("utf-16-le"))


if __name__ == "__main__":
    main()
