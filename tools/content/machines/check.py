#!/usr/bin/env python3
"""Checks every machine in this folder against format.md, actions.csv, names.csv and the rest of the game's content.

    python3 check.py

Prints one line for each fault and ends with 1 when there is any. walk.py reads the files through the same functions.
"""
import csv
import json
import sys
from pathlib import Path

DATA = Path(__file__).resolve().parents[3] / "content" / "machines"
TABLES = DATA.parent / "BalanceTables"
LOOK = DATA.parent.parent / "look"
FOLDERS = ("Scenarios/Tutorials/General", "Tutorials.Trainer", "Tutorials.Career", "Tutorials.WheelOfFortune",
           "Scenarios/CutScenes", "Trees", "Race")
HEAD = {"tutorial": {"Mode", "priority", "blockHud", "blockSave", "isBlocking"},
        "scene": {"id", "SwitchCameraOnStart", "film"}, "machine": set()}
LONGEST_WAIT = 60  # seconds that a lesson may wait for the player while it blocks something
EASES = ("even", "soft", "stop", "go", "cut")


def table(path):
    """The rows of a CSV file as records; lines that begin with # are remarks."""
    with open(path, encoding="utf-8", newline="") as file:
        return list(csv.DictReader(line for line in file if line.strip() and not line.startswith("#")))


class Action:
    def __init__(self, row):
        self.moves, self.who, self.taps, self.story = row["moves"], row["who"], row["taps"], row["story"]
        self.takes = float(row["takes"] or 0)
        pairs = [word.split(":") for word in row["parameters"].split()]
        self.kinds = {name: kind.rstrip("?") for name, kind in pairs}
        self.needed = [name for name, kind in pairs if not kind.endswith("?")]


ACTIONS = {row["action"]: Action(row) for row in table(DATA / "actions.csv")}
NAMES = {}
for row in table(DATA / "names.csv"):
    NAMES.setdefault(row["kind"], {})[row["name"]] = row
TEXTS = {row["id"]: row["English"] for row in table(TABLES / "Localization.csv")}
PIECES = {int(row["id"]): row["locNameId"] for row in table(TABLES / "Equipment.csv")}


def read(path):
    return json.loads(path.read_text(encoding="utf-8"))


def files():
    return [path for folder in FOLDERS for path in sorted((DATA / folder).glob("*.json")) if path.name != "rules.json"]


def kind_of(machine):
    return next((kind for kind in HEAD if machine.get("class") in NAMES[kind]), None)


class Known:
    """What the parameters may name."""
    zones = {zone["name"] for room in read(LOOK / "world/estate.json")["rooms"] for zone in room.get("zones", [])}
    tags = read(LOOK / "layers.json")["tags"]
    races = {event["Id"]: event for event in read(TABLES / "career_events.json")["Items"]}
    scenes = {read(path).get("id") for path in files() if "CutScenes" in str(path)}
    clips = {path.stem for path in (LOOK / "people/clips").glob("*.json")}
    recipes = {path.stem for path in (LOOK / "world/recipes").rglob("*.json")}


def is_number(value):
    return isinstance(value, (int, float)) and not isinstance(value, bool)


def fits(kind, value):
    """Whether a constant is what a parameter of this kind takes."""
    if kind in ("point2", "point3"):
        return isinstance(value, list) and len(value) == int(kind[-1]) and all(map(is_number, value))
    if kind in NAMES:
        return value in NAMES[kind]
    return {
        "flag": lambda: isinstance(value, bool),
        "whole": lambda: is_number(value) and value == int(value),
        "number": lambda: is_number(value),
        "numbers": lambda: isinstance(value, list) and all(map(is_number, value)),
        "pieces": lambda: isinstance(value, list) and all(piece in PIECES for piece in value),
        "piece": lambda: value in PIECES,
        "key": lambda: value in TEXTS,
        "dialog": lambda: value + "Header" in TEXTS and value + "Message" in TEXTS,
        "zone": lambda: value in Known.zones,
        "tag": lambda: value in Known.tags,
        "race": lambda: value in Known.races,
        "scene": lambda: value in Known.scenes,
        "list": lambda: isinstance(value, list),
        "any": lambda: True,
    }[kind]()


class Check:
    def __init__(self, path):
        self.name, self.faults, self.machine = path.relative_to(DATA).as_posix(), [], read(path)
        self.kind = kind_of(self.machine)
        self.variables, self.written, self.used = self.machine.get("variables", {}), set(), set()
        if not self.kind:
            return self.say("no such class: %s", self.machine.get("class"))
        extra = set(self.machine) - HEAD[self.kind] - {"class", "about", "variables", "start", "on", "states"}
        if extra:
            self.say("unknown: %s", ", ".join(sorted(extra)))
        if self.kind == "tutorial" and self.machine.get("Mode") not in NAMES["mode"]:
            self.say("no Mode: it would never run")
        if "film" in self.machine:
            self.film(self.machine["film"])
        if "states" in self.machine:
            self.states = self.machine["states"]
            for name, state in self.states.items():
                self.state(name, state)
            self.ways()
            if self.kind != "machine":
                for name in set(self.variables) - self.used:
                    self.say("nobody uses $%s", name)
                for name in self.used - self.written:
                    self.say("nobody fills $%s", name)
            if self.kind == "tutorial":
                self.lesson()

    def say(self, text, *values):
        self.faults.append(f"{self.name}: " + text % values)

    # ------------------------------------------------------------ one state

    def actions(self, state):
        for name, *rest in state.get("do", []):
            if name in ACTIONS:
                yield name, ACTIONS[name], rest[0] if rest else {}

    def state(self, name, state):
        if set(state) - {"do", "then", "on", "after"}:
            self.say("%s: unknown: %s", name, set(state) - {"do", "then", "on", "after"})
        for entry in state.get("do", []):
            if entry[0] not in ACTIONS:
                self.say("%s: no action %s", name, entry[0])
        sent = set()
        for action, about, given in self.actions(state):
            for parameter in set(about.needed) - set(given):
                self.say("%s: %s lacks %s", name, action, parameter)
            for parameter, value in given.items():
                self.parameter(f"{name}: {action}", about.kinds.get(parameter), parameter, value)
                if about.kinds.get(parameter) == "event":
                    sent.add(value)
            if action == "Call":
                self.call(name, given)
        heard = set(state.get("on", {})) | set(self.machine.get("on", {}))
        outside = set(NAMES[self.kind][self.machine["class"]]["value"].split()) if self.kind == "machine" else set()
        for event in set(state.get("on", {})) - sent - outside:
            self.say("%s: nobody sends %s", name, event)
        for event in sent - heard:
            self.say("%s: %s leads nowhere", name, event)
        if "then" in state and any(about.moves == "event" for _, about, _ in self.actions(state)):
            self.say("%s: not all of its actions can be done, so it never goes on to %s", name, state["then"])
        if "after" in state and not (len(state["after"]) == 2 and is_number(state["after"][0])):
            self.say("%s: after is [seconds, state]", name)

    def parameter(self, place, kind, name, value):
        if kind is None:
            return self.say("%s has no %s", place, name)
        if kind == "event":
            return None
        if isinstance(value, str) and value.startswith("$"):
            self.used.add(value[1:])
            if value[1:] not in self.variables:
                self.say("%s: no variable %s", place, value)
            if kind == "out":
                self.written.add(value[1:])
        elif kind in ("out", "object"):
            self.say("%s: %s must be a variable", place, name)
        elif not fits(kind, value):
            self.say("%s: %s cannot be %s", place, name, json.dumps(value))
        return None

    def call(self, name, given):
        operation, values = NAMES["operation"].get(given.get("Operation")), given.get("With", [])
        if not operation:
            return
        wanted = operation["value"].split()
        if len(wanted) != len(values):
            self.say("%s: %s takes %s", name, given["Operation"], wanted or "nothing")
        for what, value in zip(wanted, values):
            if isinstance(value, str) and value.startswith("$"):
                self.parameter(f"{name}: {given['Operation']}", "any", what, value)
            elif what == "text" and value not in TEXTS or what == "clip" and value not in Known.clips:
                self.say("%s: no %s %s", name, what, value)

    # ---------------------------------------------------------- all together

    def exits(self, state):
        return [*state.get("on", {}).values(), *([state["then"]] if "then" in state else []),
                *([state["after"][1]] if "after" in state else [])]

    def ways(self):
        start, reached = self.machine.get("start"), set()
        ahead = [start, *self.machine.get("on", {}).values()]
        while ahead:
            name = ahead.pop()
            if name in reached:
                continue
            reached.add(name)
            if name in self.states:
                ahead += self.exits(self.states[name])
            else:
                self.say("no state %s", name)
        for name in set(self.states) - reached:
            self.say("%s: no way leads here", name)
        if self.kind == "machine":
            return
        ending = {name for name, state in self.states.items() if any(a.moves == "end" for _, a, _ in self.actions(state))}
        while True:
            more = {name for name, state in self.states.items() if set(self.exits(state)) & ending} - ending
            if not more:
                break
            ending |= more
        for name in set(self.states) - ending:
            self.say("%s: no way leads from here to an end", name)

    def lesson(self):
        blocks = {flag: self.machine.get(flag, True) for flag in ("blockSave", "isBlocking")}
        fills = False
        for name, state in self.states.items():
            actions = list(self.actions(state))
            fills |= any(action == "StartQueuesFillingStep" for action, _, _ in actions)
            waits = [action for action, about, _ in actions if about.who]
            shade = any(about.taps for _, about, _ in actions)
            free = {"WaitForWindowCloseStep", "ShowPersonModalDialogStep", "PerformLegacySequenceStep", "CheckMiniGameStep"}
            if (shade or any(blocks.values())) and set(waits) - free and "after" not in state:
                self.say("%s: %s could last for ever", name, waits[0])
            if shade and state.get("after", [0])[0] > LONGEST_WAIT / 2 or \
                    blocks["blockSave"] and state.get("after", [0])[0] > LONGEST_WAIT:
                self.say("%s: blocks for too long", name)
            if sum(action.startswith("Show") and action.endswith("HintStep") for action, _, _ in actions) > 1:
                self.say("%s: two sentences at once", name)
        if blocks["isBlocking"] and self.machine.get("Mode") == "MainGame" and not fills:
            self.say("no guest would come while it runs: StartQueuesFillingStep is missing")

    def film(self, film):
        last = max(time for time, _ in film["calls"])
        for name, thing in film["things"].items():
            if not ({"recipe", "camera"} & set(thing)) or thing.get("recipe", "car") not in Known.recipes:
                self.say("%s: neither a recipe nor a camera", name)
            times = [key[0] for key in thing["path"]]
            if times != sorted(times) or times[0] != 0 or times[-1] > last:
                self.say("%s: its times do not run from 0 to the end", name)
            if any(key[3] not in EASES for key in thing["path"] if len(key) > 3):
                self.say("%s: unknown way to move", name)
        if "SceneEnd" not in [call for _, call in film["calls"]]:
            self.say("the film never ends")


# ------------------------------------------- what the lessons promise of the tables

def promises():
    """Numbers that stand in a lesson and follow from the balance."""
    def amounts(name):
        return {given["Currency"]: given["Amount"] for state in read(general / f"{name}.json")["states"].values()
                for action, *rest in state["do"] if action == "AddCurrencyStep" for given in rest}

    general = DATA / FOLDERS[0]
    shop = read(TABLES / "EquipmentShop.json")
    states = read(general / "EquipTutorialSequence.json")["states"]
    place = states["FindMachine"]["do"][-1][1]["ItemIndex"]
    if shop[place]["id"] != 3:
        yield f"the shop's machine {place} is no longer the leg extension (EquipTutorialSequence)"
    if amounts("EquipTutorialSequence")["Coins"] < shop[place]["price"]["currencies"]["Coins"]:
        yield "the leg extension costs more than the lesson makes sure of (EquipTutorialSequence)"
    block = next(row for row in table(TABLES / "expand.csv") if row["Room Name"] == "Club" and int(row["Cost"]))
    prices = {row["id"]: int(row["bucks"]) for row in table(TABLES / "ResourceShop.csv")}
    gems = sum(int(block[f"Resource{number}"]) * prices[f"Expand_0{number}"] for number in (1, 2, 3, 4))
    given = amounts("ExpandTutorialSequence")
    if given["Coins"] < int(block["Cost"]) or given["RavUrora"] < gems:
        yield f"the first block costs {block['Cost']} coins and up to {gems} gems (ExpandTutorialSequence)"
    first = next(row["ex1"] for row in table(TABLES / "Equipment.csv") if row["id"] == "1")
    earned = next(int(row["profit exp"]) for row in table(TABLES / "_actions.csv") if row["id"] == first)
    if earned >= int(table(TABLES / "playerLevels.csv")[1]["exp"]):
        yield "the first guest brings level 2, and its celebration, into the middle of the lesson (InitialTutorialSequence)"
    rules = read(DATA / "Race/rules.json")["levels"]
    if set(rules) != set(read(LOOK / "world/race.json")["levels"]):
        yield "Race/rules.json has other levels than the tracks"
    for event in Known.races.values():
        level = rules[event["MiniGameLevel"]]
        weights = {stat: level[stat] for stat in ("Cardio", "Legs", "Torso", "Arms")}
        if abs(sum(weights.values()) - 1) > 1e-9:
            yield f"{event['Id']}: the weights of the stats do not add up to 1"
        others = [weight for stat, weight in weights.items() if stat not in event["Requirements"]]
        if others and min(weights[stat] for stat in event["Requirements"]) <= max(others):
            yield f"{event['Id']}: a stat that the event does not ask for counts as much as one that it does"


def main():
    faults, classes = [], {}
    for path in files():
        check = Check(path)
        faults += check.faults
        classes.setdefault(check.machine.get("class"), []).append(check.name)
    for kind in ("tutorial", "machine"):
        for name in NAMES[kind]:
            if len(classes.get(name, [])) != 1:
                faults.append(f"{name}: {len(classes.get(name, []))} files, not one")
    faults += promises()
    print(*faults, sep="\n", end="\n" if faults else "")
    return bool(faults)


if __name__ == "__main__":
    sys.exit(main())
