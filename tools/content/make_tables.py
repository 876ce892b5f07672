#!/usr/bin/env python3
"""Writes the tables whose numbers follow from a few dials.

Run it after turning a dial, then check.py, then simulate.py. It writes the
files named in main() and no others; every other table is edited by hand.
"""
import csv
import io
import json
import sys
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[2]
TABLES = PROJECT / "content" / "BalanceTables"

# ---------------------------------------------------------------- the dials

LEVELS = 60                 # highest player level
BLOCK_CELLS = 100           # cells in one block of the club's floor (10 x 10)
START_BLOCKS = 4            # blocks of a new club; the levels that open the other twelve:
BLOCK_LEVELS = [5, 7, 9, 11, 14, 17, 20, 24, 28, 33, 39, 46]

TIER_SECONDS = [(12, 60), (60, 300), (300, 1500)]     # first and last piece
TIER_COINS = [8, 19, 56]    # coins of one exercise on a piece of level 1
EXP_PER_COIN = 0.36         # experience paid with each coin of an exercise


def pay_factor(level):
    """How much better a piece of this level pays than one of level 1."""
    return 1 + 0.085 * (level - 1) + 0.0022 * (level - 1) ** 2


def income(level):
    """Coins a player of this level earns in a minute of play (measured)."""
    return 45 + 4 * (level - 1) + 0.76 * (level - 1) ** 2


def minutes_for_level(level):
    """Minutes of play that a level is meant to last."""
    early = [0.8, 0.8, 1.2, 2, 2.4, 4.5, 6, 6, 6, 6.5, 7, 7, 8.2, 8.4, 8.6, 9, 13.5, 20, 30]
    return early[level - 1] if level <= len(early) else 14 + 2.6 * (level - 10) + 0.022 * (level - 10) ** 2


# experience that a player of this level earns in a minute of play, as the regular of tests/play has it
EXP_RATE = {1: 9, 5: 32, 10: 48, 15: 88, 20: 113, 30: 178, 40: 266, 50: 372, 60: 440}


def exp_rate(level):
    """The same between these levels."""
    above = min(known for known in EXP_RATE if known >= min(level, LEVELS))
    below = max(known for known in EXP_RATE if known <= level)
    share = (level - below) / max(1, above - below)
    return EXP_RATE[below] + share * (EXP_RATE[above] - EXP_RATE[below])


def minutes_for_piece(level):
    """Minutes of play that the first copy of a training piece costs."""
    return 1.6 + 0.3 * (level - 1) + 0.045 * (level - 1) ** 2


def early_discount(level):
    """In the first hours things are cheap: new hands earn half of what the regular does, and wait for each purchase.

    They are cheapest at level 14, when the club, its trainers and the sport club all ask for money at once.
    """
    return 0.7 if level < 14 else min(1, 0.55 + 0.075 * (level - 14))


def minutes_for_quest(level):
    """Minutes of play that a daily quest pays: the most in the first hours, when there are few."""
    return min(1.2, max(0.4, 1.5 - 0.05 * level))


COPY_PRICE = [1, 1.6, 2.4, 3.5]           # price of each further copy
UPGRADE_PRICE = [1.2, 3.5, 9]           # coins of upgrades 1 to 3, in first copies
UPGRADE_PLATINUM = [1, 1, 2]
DECOR_MINUTES_PER_POINT = 0.35          # minutes of play for one point of style
DECOR_COPY_PRICE = [1, 1.4, 2, 3]
EXPAND_SHARE = 0.7                      # of the coins of a level, for a block that it opens

# ------------------------------------------------------------- the catalogue

# id, name, level, stats of the hardest exercise (cardio, torso, arms, legs),
# then name, character motion and equipment motion of the three exercises; with
# the equipment motion -1 the piece stands still
TRAINING = [
    (1, "treadmill", 1, (10, 0, 0, 3), ("walk", "jog", "sprint"), (0, 1, 2), (0, 1, 2)),
    (5, "bench_press", 1, (0, 10, 3, 0), ("light", "full", "heavy"), (3, 3, 4), (0, 0, 0)),
    (7, "dumbbells", 2, (0, 0, 10, 0), ("curls", "lifts", "pyramid"), (5, 6, 5), (0, 0, 0)),
    (3, "leg_extension", 3, (0, 0, 0, 11), ("easy", "slow", "full"), (7, 7, 7), (0, 0, 0)),
    (2, "exercise_bike", 4, (12, 0, 0, 4), ("easy", "hills", "race"), (8, 8, 9), (0, 0, 1)),
    (4, "sit_up_bench", 5, (0, 12, 0, 0), ("crunches", "sit_ups", "weighted"), (10, 10, 10), (-1, -1, -1)),
    (6, "punching_bag", 6, (0, 0, 13, 0), ("jabs", "combos", "round"), (11, 12, 12), (0, 1, 1)),
    (8, "squat_rack", 8, (0, 0, 0, 14), ("free", "bar", "deep"), (13, 14, 14), (-1, 0, 0)),
    (9, "rowing_machine", 9, (14, 0, 5, 0), ("lake", "river", "regatta"), (15, 15, 16), (0, 0, 1)),
    (10, "yoga_mat", 11, (0, 15, 0, 5), ("stretch", "balance", "sun_flow"), (17, 18, 19), (-1, -1, -1)),
    (11, "pull_up_bar", 12, (0, 0, 16, 0), ("hang", "pull_ups", "wide_grip"), (20, 21, 21), (-1, -1, -1)),
    (12, "leg_press", 14, (0, 0, 0, 17), ("warm_up", "steady", "full"), (22, 22, 22), (0, 0, 0)),
    (13, "elliptical", 15, (18, 0, 6, 0), ("glide", "climb", "storm"), (23, 23, 24), (0, 0, 1)),
    (14, "cable_tower", 17, (0, 19, 6, 0), ("pull_down", "cross", "chop"), (25, 26, 26), (0, 1, 1)),
    (15, "stair_climber", 18, (0, 0, 0, 20), ("stroll", "tower", "summit"), (27, 27, 28), (0, 0, 1)),
    (16, "butterfly_machine", 20, (0, 21, 0, 0), ("open", "hug", "wings"), (29, 29, 29), (0, 0, 0)),
    (17, "kettlebells", 22, (0, 0, 22, 7), ("swing", "clean", "flow"), (30, 30, 31), (0, 0, 0)),
    (18, "spin_bike", 24, (24, 0, 0, 8), ("beat", "sprints", "stage"), (8, 9, 9), (0, 1, 1)),
    (19, "dip_station", 26, (0, 25, 8, 0), ("knee_lift", "dips", "slow_dips"), (32, 33, 33), (-1, -1, -1)),
    (20, "calf_machine", 28, (0, 0, 0, 27), ("toes", "pulses", "tower"), (34, 34, 34), (0, 0, 0)),
    (21, "climbing_tower", 30, (0, 0, 28, 9), ("ladder", "holds", "overhang"), (35, 35, 36), (-1, -1, -1)),
    (22, "reformer_bed", 32, (0, 30, 0, 10), ("glide", "bridge", "long_stretch"), (37, 37, 37), (0, 0, 0)),
    (23, "battle_ropes", 34, (31, 0, 10, 0), ("waves", "slams", "thunder"), (38, 38, 39), (0, 0, 1)),
    (24, "hip_trainer", 36, (0, 0, 0, 33), ("inward", "outward", "marathon"), (58, 58, 58), (0, 0, 0)),
    (25, "trampoline", 39, (35, 0, 0, 11), ("bounce", "star_jumps", "high_jumps"), (40, 40, 41), (0, 0, 1)),
    (26, "barbell_frame", 42, (0, 37, 0, 12), ("lift", "push", "clean"), (55, 56, 57), (0, 0, 0)),
    (27, "speed_ball", 45, (0, 0, 39, 0), ("rhythm", "rolls", "hurricane"), (61, 61, 62), (0, 1, 1)),
    (28, "ski_trainer", 48, (41, 0, 13, 0), ("trail", "forest", "summit"), (42, 42, 43), (0, 0, 1)),
    (29, "gym_rings", 52, (0, 0, 43, 0), ("hold", "swing", "cross"), (60, 44, 60), (0, 0, 0)),
    (30, "push_sled", 56, (0, 0, 0, 46), ("track", "load", "full_load"), (45, 45, 45), (0, 0, 0)),
]

# id, name, level, style; a price in RavUrora makes a collector's piece
DECOR = [
    (101, "potted_palm", 5, 3, 0), (102, "water_cooler", 5, 4, 0),
    (103, "wall_mirror", 6, 4, 0), (104, "floor_lamp", 7, 5, 0),
    (105, "rest_bench", 8, 6, 0), (106, "towel_shelf", 9, 7, 0),
    (107, "round_rug", 10, 7, 0), (108, "fruit_table", 11, 9, 0),
    (109, "music_box", 12, 11, 0), (110, "golden_dumbbell", 12, 24, 25),
    (111, "ficus_tree", 14, 12, 0), (112, "trophy_shelf", 16, 15, 0),
    (113, "aquarium", 18, 19, 0), (114, "neon_sign", 20, 21, 0),
    (115, "ball_rack", 22, 22, 0), (116, "discus_statue", 24, 28, 0),
    (117, "snack_machine", 27, 31, 0), (118, "rock_garden", 30, 36, 0),
    (119, "golden_runner", 30, 80, 90), (120, "fountain", 33, 43, 0),
    (121, "light_column", 37, 48, 0), (122, "bonsai_garden", 41, 56, 0),
    (123, "crystal_globe", 45, 150, 200), (124, "runner_statue", 48, 70, 0),
    (125, "waterfall_wall", 53, 85, 0),
]

# id, name, kind, level, style, first exercise: the pieces that the rooms bring
FIXTURES = [
    (141, "glass_door", "Door", 1, 2, -1), (142, "double_door", "Door", 1, 5, -1),
    (143, "folding_door", "Door", 1, 3, -1),
    (151, "waiting_chair", "Chair", 1, 0, -1), (152, "lounge_chair", "Chair", 1, 0, -1),
    (161, "wall_screen", "AdvertisingTV", 1, 0, -1), (162, "floor_screen", "AdvertisingTV", 1, 0, -1),
    (171, "bar_stool", "ActiveDecor", 1, 0, 901),
]

# id, name, player level, sport club stage, price in minutes of play,
# its exercises as (motion, stats)
SPORT = [
    (185, "road_trainer", 13, 1, 8, [(8, (20, 0, 0, 0)), (9, (22, 0, 0, 0))]),
    (186, "skate_ramp", 15, 1, 18, [(46, (0, 0, 0, 24))]),
    (187, "boxing_ring", 20, 2, 30, [(12, (0, 0, 26, 0))]),
    (188, "fight_mat", 22, 2, 40, [(47, (0, 28, 0, 0)), (47, (0, 30, 0, 0))]),
    (189, "ping_pong_table", 28, 3, 55, [(48, (0, 0, 32, 0))]),
    (190, "tennis_cannon", 31, 3, 70, [(49, (0, 0, 34, 0))]),
    (191, "pelota_wall", 35, 3, 85, [(67, (0, 0, 36, 0))]),
    (192, "gymnastics_floor", 39, 3, 100, [(59, (0, 38, 0, 0))]),
    (193, "hoop_stage", 44, 3, 120, [(50, (0, 40, 0, 0))]),
    (194, "juggling_podium", 49, 3, 140, [(51, (0, 0, 42, 0))]),
]

# ------------------------------------------------------------------- helpers


def nice(value):
    """A price as a shop would write it: two leading digits, 0 or 5 at the end."""
    value = max(1, value)
    if value < 20:
        return int(round(value))
    step = 10 ** (len(str(int(value))) - 2)
    if step == 1:
        step = 5
    return int(round(value / step) * step)


def duration(seconds):
    seconds = int(seconds)
    parts = [(86400, "d"), (3600, "h"), (60, "m"), (1, "s")]
    out = []
    for size, letter in parts:
        if seconds >= size:
            out.append(f"{seconds // size}{letter}")
            seconds %= size
    return " ".join(out) or "0s"


def write_csv(key, header, rows):
    text = io.StringIO()
    writer = csv.writer(text, lineterminator="\n")
    writer.writerow(header)
    writer.writerows(rows)
    (TABLES / f"{key}.csv").write_text(text.getvalue(), encoding="utf-8")


def layout(value, indent=0):
    """JSON with each short record on a line of its own."""
    line = json.dumps(value, ensure_ascii=False)
    if len(line) + indent <= 116 or not isinstance(value, (dict, list)):
        return line
    pad = " " * (indent + 2)
    if isinstance(value, dict):
        parts = [f"{pad}{json.dumps(name)}: {layout(member, indent + 2)}" for name, member in value.items()]
        return "{\n" + ",\n".join(parts) + "\n" + " " * indent + "}"
    return "[\n" + ",\n".join(pad + layout(member, indent + 2) for member in value) + "\n" + " " * indent + "]"


def write_json(key, value):
    (TABLES / f"{key}.json").write_text(layout(value) + "\n", encoding="utf-8")


def read_icons():
    """The number of each machine's picture, by the machine's name."""
    with open(PROJECT / "look" / "interface" / "icons.csv", encoding="utf-8", newline="") as file:
        icons = {icon["key"]: int(icon["index"]) for icon in csv.DictReader(file) if icon["set"] == "exercise"}
    missing = {"bar_stool", *(piece[1] for piece in TRAINING + SPORT)} - icons.keys()
    if missing:
        sys.exit("look/interface/icons.csv needs an icon of the set exercise for " + ", ".join(sorted(missing)))
    return icons


def between(first, last, level):
    """A value that grows from the piece of level 1 to the last piece."""
    share = (level - 1) / (TRAINING[-1][2] - 1)
    return first * (last / first) ** (share ** 0.75)


# -------------------------------------------------------------------- tables


def exercise_seconds(tier, level):
    seconds = between(*TIER_SECONDS[tier - 1], level)
    step = 5 if seconds < 120 else 30 if seconds < 900 else 300
    return max(10, round(seconds / step) * step)


def exercises():
    """_actions and LevelRequirementForExercise."""
    icons = read_icons()
    actions, needs = [], []
    for piece, name, level, stats, names, motions, moves in TRAINING:
        for tier in (1, 2, 3):
            key = f"{name}_{names[tier - 1]}"
            seconds = exercise_seconds(tier, level)
            coins = round(TIER_COINS[tier - 1] * pay_factor(level))
            exp = round(coins * EXP_PER_COIN)
            share = (0.25, 0.5, 1)[tier - 1]
            points = [max(1, round(value * share)) if value else 0 for value in stats]
            skip = "for_bucks_no_free" if seconds < 60 else "for_bucks"
            cardio, torso, arms, legs = points
            actions.append([piece * 10 + tier, key, icons[name], tier, motions[tier - 1], moves[tier - 1],
                            tier, duration(seconds), tier, coins, exp, tier,
                            torso, cardio, arms, legs, skip])
            needs.append([piece * 10 + tier, key, max(level, (1, 8, 11)[tier - 1]), tier, icons[name]])
    for piece, name, level, stage, minutes, work in SPORT:
        for tier, (motion, (cardio, torso, arms, legs)) in enumerate(work, 1):
            actions.append([piece * 10 + tier, f"{name}_{tier}", icons[name], tier, motion, 0, tier, "1h",
                             tier, 0, 0, tier, torso, cardio, arms, legs, "for_bucks"])
    # At the juice bar, sitting has no end of its own, drinking takes the time of the juice, and a guest who
    # has drunk waits a while for his pay to be collected.
    for number, key, motion, time in ((901, "bar_sit", 52, "0s"), (902, "bar_drink", 53, "10s"),
                                      (903, "bar_cheers", 54, "1m")):
        actions.append([number, key, icons["bar_stool"], 1, motion, -1, 0, time, 0, 0, 0, 0, 0, 1, 0, 0,
                        "for_bucks_no_free"])
    write_csv("_actions", ["id", "locNameId", "icon_id", "tier", "character anim", "equipment anim",
                           "workstation lvl", "duration", "energy cost", "profit coins", "profit exp", "FitPoints",
                           "Torso exp", "Cardio exp", "Arms exp", "Legs exp", "Interrupt option"], actions)
    write_csv("LevelRequirementForExercise", ["id", "locNameId", "level_required", "tier", "icon_id"], needs)


def delivery(level, copy):
    # Early pieces come within the visit in which they are bought, since guests already wait for them; up to
    # level 7 within a minute or two, since there is little else to do.
    minutes = (0, 0.5, 5, 15)[copy]
    if level > 2:
        first = min(1.5, 0.2 * level - 0.3) + 0.16 * (level - 2) ** 3 / (level + 10)
        minutes = first * (1, 1.5, 2.5, 4)[copy] + (0, min(2, 0.2 * level), 5, 15)[copy]
        minutes = min(max(minutes, 1), 720)
    step = 0.5 if minutes < 2 else 1 if minutes < 20 else 5 if minutes < 90 else 30
    return duration(round(minutes / step) * step * 60)


def club_size(level, copy):
    """Cells the club needs before the next copy of a piece may be bought."""
    reached = START_BLOCKS + sum(opens <= level for opens in BLOCK_LEVELS)
    blocks = max(START_BLOCKS, reached + (-1, 1, 3)[copy])
    return min(blocks, START_BLOCKS + len(BLOCK_LEVELS)) * BLOCK_CELLS


def equipment():
    """Equipment: everything that can stand in a room."""
    rows = []
    for look, (piece, name, level, *_) in enumerate(TRAINING):
        trainer = 1 if level <= 9 else min(9, 1 + (level - 4) // 6)
        most = 4 if level <= 6 else 3 if level <= 20 else 2
        rows.append([piece, "Training", level, trainer, *[delivery(level, copy) for copy in range(4)],
                     *[club_size(level, copy) if copy + 2 <= most else -1 for copy in range(3)],
                     piece * 10 + 1, piece * 10 + 2, piece * 10 + 3, name, look, 0, 0, most])
    for look, (piece, name, level, style, bucks) in enumerate(DECOR):
        rows.append([piece, "Decor", level, 0, "0s", "0s", "0s", "0s", -1, -1, -1, -1, -1, -1,
                     name, look, 0, style, 1 if bucks else len(DECOR_COPY_PRICE)])
    looks = {}
    for piece, name, kind, level, style, first in FIXTURES:
        look = looks[kind] = looks.get(kind, -1) + 1
        rows.append([piece, kind, level, 0, "0s", "0s", "0s", "0s", -1, -1, -1, first, -1, -1,
                     name, look, 0, style, 0])
    for look, (piece, name, level, stage, minutes, work) in enumerate(SPORT):
        ids = [piece * 10 + 1 + i if i < len(work) else -1 for i in range(3)]
        time = duration(60 * (5 + 5 * (level - 13)))
        rows.append([piece, "Sport", level, 0, time, time, time, time, -1, -1, -1, *ids, name, look, 0, 0, 1])
    write_csv("Equipment", ["id", "ItemType", "level requirement", "trainer level requirement", "assemble time 1",
                            "assemble time 2", "assemble time 3", "assemble time 4", "gymSize for second",
                            "gymSize for third", "gymSize for fourth", "ex1", "ex2", "ex3", "locNameId",
                            "resourceId", "sellPrice", "style", "maxInStock"], rows)


def coins(amount):
    return {"currencies": {"Coins": nice(amount)}, "resources": {}, "level": 0}


def shops():
    """EquipmentShop, DecorShop, SportEquipShop and equipmentUpgrades."""
    rows, upgrades = [], []
    for piece, name, level, *_ in TRAINING:
        price = minutes_for_piece(level) * income(level)
        ladder = [coins(price * early_discount(level) * times) for times in COPY_PRICE]
        rows.append({"id": piece, "name": name, "mesh_prefab": name, "price": ladder[0], "multiprice": ladder})
        for step in range(3):
            upgrades.append([piece, step + 1, min(LEVELS, max((15, 24, 34)[step], level + (4, 9, 14)[step])),
                             nice(price * UPGRADE_PRICE[step] + 250 * (step + 1)), UPGRADE_PLATINUM[step]])
    write_json("EquipmentShop", rows)
    write_csv("equipmentUpgrades", ["Estate Type Id", "Upgrade Level", "Unlock Level", "Coins Cost",
                                    "Platinum Cost"], upgrades)

    rows = []
    for piece, name, level, style, bucks in DECOR:
        price = style * DECOR_MINUTES_PER_POINT * income(level) * early_discount(level)
        ladder = [coins(price * times) for times in DECOR_COPY_PRICE]
        if bucks:
            ladder = [{"currencies": {"RavUrora": bucks}, "resources": {}, "level": 0}]
        rows.append({"id": piece, "name": name, "mesh_prefab": name, "price": ladder[0], "multiprice": ladder})
    write_json("DecorShop", rows)

    rows = []
    for piece, name, level, stage, minutes, work in SPORT:
        price = coins(minutes * income(level))
        price["level"] = level
        rows.append({"id": piece, "name": name, "mesh_prefab": name, "price": price, "multiprice": [],
                     "requiredUpgradeLevel": stage, "sportEquipRoomLocId": f"sport_area_{stage}"})
    write_json("SportEquipShop", rows)


def expansions():
    """expand: the club's blocks and the stages of the other rooms."""
    rows = []
    for step in range(START_BLOCKS + 1):
        rows.append([step, "Club", 0, 0, 0, 0, 0, 0, "0s", 5 if step == 1 else 0])
    for number, level in enumerate(BLOCK_LEVELS):
        price = EXPAND_SHARE * minutes_for_level(level) * income(level)
        units = [0, 0, 0, 0]
        for unit in range(int(2 + 2 * number + 0.9 * number ** 2)):
            units[(number + unit) % 4] += 1
        rows.append([START_BLOCKS + 1 + number, "Club", nice(price), *units, 4 + 3 * number, "0s", level])
    rows += [
        [0, "JuiceBar", nice(5 * income(10)), 0, 0, 0, 0, 0, "5m", 10],
        [0, "SportClub", nice(6 * income(13)), 1, 1, 1, 1, 0, "10m", 13],
        [1, "SportClub", nice(35 * income(20)), 3, 3, 3, 3, 0, "4h", 20],
        [2, "SportClub", nice(70 * income(28)), 5, 5, 5, 5, 0, "8h", 28],
    ]
    write_csv("expand", ["Expand Level", "Room Name", "Cost", "Resource1", "Resource2", "Resource3", "Resource4",
                         "Add Style", "Duration", "Unlock Level"], rows)


def levels():
    """playerLevels: thresholds, level-up rewards and the pay of a daily quest."""
    presents = ["Expand_01", "Expand_02", "Expand_03", "Expand_04"]
    stores = ["Equip_01", "Storage_01", "Storage_02", "Equip_01", "Storage_03", "Storage_04"]
    rows, total = [], 0
    for level in range(1, LEVELS + 2):
        reward = nice(min(1.6 + 0.1 * level, 6) * income(level)) if level > 1 else 0
        first = presents[(level - 3) % 4] if level >= 3 else "None"
        second = stores[level % 6] if level >= 4 else "None"
        rows.append([total, reward, nice(minutes_for_quest(level) * income(level)),
                     nice(minutes_for_quest(level) * exp_rate(level)), level, first, second])
        total += max(6, nice(minutes_for_level(min(level, LEVELS)) * exp_rate(level)))
    write_csv("playerLevels", ["exp", "reward", "dailyquest_coins", "dailyquest_exp", "lvl", "resource_1",
                               "resource_2"], rows)


def career():
    """career_equips: what a training piece gives a careerist in a program, as fast as its longest exercise."""
    rows = []
    for piece, name, level, stats, *_ in TRAINING:
        main = max(range(4), key=lambda kind: stats[kind])
        stat = ("Cardio", "Torso", "Arms", "Legs")[main]
        minutes = 10 + 5 * (level // 8)
        rows.append({"Id": name, "EnergyCost": 2 + level // 15, "DurationMin": minutes,
                     "Effects": {stat: round(stats[main] * minutes * 60 / exercise_seconds(3, level))}})
    write_json("career_equips", {"Equips": rows})


def main():
    exercises()
    equipment()
    shops()
    expansions()
    levels()
    career()


if __name__ == "__main__":
    main()
