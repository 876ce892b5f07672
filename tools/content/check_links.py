#!/usr/bin/env python3
"""Checks that the game's files fit together: each name that one of them uses and another defines.

    python3 check_links.py

Prints one line for each name that leads nowhere and ends with 1 when there is any. check.py and
texts/check.py test what the tables and texts say by themselves.
"""
import csv
import json
import re
import struct
import sys
from pathlib import Path

import check

DATA = Path(__file__).resolve().parents[2] / "content"
LOOK = DATA.parent / "look"
FONTS = Path("/usr/share/fonts")

problems, notes = [], []


def meet(place, asked, offered, what):
    """Every name that a place asks for must be among the offered ones."""
    for name in dict.fromkeys(asked):
        if name not in offered:
            problems.append(f"{place}: no {what} {name!r}")


def document(path):
    return json.loads((LOOK / path).read_text(encoding="utf-8"))


def folder(path):
    """Every document below a folder, by its file's name."""
    found = {}
    for file in sorted((LOOK / path).rglob("*.json")):
        if file.stem in found:
            problems.append(f"{file.relative_to(LOOK)}: a second file with this name")
        found[file.stem] = json.loads(file.read_text(encoding="utf-8"))
    return found


def inside(value, name):
    """Every value of a member, wherever it stands in a document."""
    if isinstance(value, dict):
        if name in value:
            yield value[name]
        value = list(value.values())
    if isinstance(value, list):
        for entry in value:
            yield from inside(entry, name)


class Game:
    """All files that speak of each other."""

    def __init__(self):
        self.tables = check.load()
        self.languages, rows = check.csv_rows((DATA / "BalanceTables/Localization.csv").read_text(encoding="utf-8"))
        self.texts = {cells[0]: cells[1:] for _, cells in rows}
        palette = document("palette.json")
        self.colors = palette["colors"]
        meet("palette.json, finishes", sum(palette["finishes"].values(), []), self.colors, "colour")
        self.recipes = folder("world/recipes")
        self.estate, self.race = document("world/estate.json"), document("world/race.json")
        self.clips = folder("people/clips")
        self.categories = document("people/clips.json")["categories"]
        self.skeleton, self.clothes = document("people/skeleton.json"), document("people/costumes.json")
        self.tokens = document("interface/tokens.json")
        with open(LOOK / "interface" / "icons.csv", encoding="utf-8", newline="") as file:
            self.icons = list(csv.DictReader(file))

    def motion(self, number):
        """The clip that an exercise's number plays."""
        return next(clips_in(self.categories["Equipment"]["clips"].get(str(number))), None)


# -------------------------------------------------------------------- the world


def slots_of(game, name):
    """Colours that whoever uses a recipe may paint."""
    recipe = game.recipes.get(name, {"shapes": []})
    found = set(recipe.get("slots", {}))
    for shape in recipe["shapes"]:
        if "use" in shape:
            found |= slots_of(game, shape["use"])
    return found


def check_shapes(game, place, shapes, slots=()):
    colors = [*game.colors, *slots]
    meet(place, inside(shapes, "use"), game.recipes, "recipe")
    meet(place, inside(shapes, "color"), colors, "colour")
    for shape in shapes:
        if "paint" in shape:
            meet(place, shape["paint"], slots_of(game, shape["use"]), f"slot of {shape['use']}")
            meet(place, shape["paint"].values(), colors, "colour")


def check_recipes(game):
    for name, recipe in game.recipes.items():
        slots, parts = recipe.get("slots", {}), recipe.get("parts", {})
        check_shapes(game, name, recipe["shapes"], slots)
        meet(name, slots.values(), game.colors, "colour")
        moving = {shape["in"] for shape in recipe["shapes"] if "in" in shape}
        moving |= {part["in"] for part in parts.values() if "in" in part}
        meet(name, inside(recipe.get("motions", {}), "part"), moving, "shape in the part")
        meet(name, inside(parts, "follow"), ("hands", "hand_l", "hand_r"), "place to follow")
        meet(name, inside(recipe, "clip"), game.clips, "clip")


def check_places(game):
    t = game.tables
    pieces = {row["locNameId"]: row for row in t["Equipment"]}
    meet("estate.json", inside(game.estate, "recipe"), game.recipes, "recipe")
    meet("estate.json", inside(game.estate, "locked"), game.recipes, "recipe")
    stands = {}
    for room in game.estate["rooms"]:
        for slot in room.get("slots", []):
            stands[slot["recipe"]] = slot
            meet(f"estate.json, {room['name']}", [slot["recipe"]], pieces, "piece of Equipment")
    for row in t["SportEquipShop"]:
        stage = row["requiredUpgradeLevel"]
        if stands.get(row["name"], {}).get("stage") != stage:
            problems.append(f"estate.json, SportClub: no place for {row['name']} in stage {stage}")
    meet("estate.json, Club", (row["locNameId"] for row in t["Equipment"] if row["id"] in (1, 5, 7)), stands,
         "place for the first")
    meet("race.json", inside(game.race, "recipe"), game.recipes, "recipe")
    for level in game.race["levels"].values():
        meet("race.json", (level["ground"], level["track"]), game.colors, "colour")
        meet("race.json", [level["light"]], document("world/light.json")["variants"], "light")
    events = t["career_events"]["Items"]
    meet("career_events", (row["MiniGame"] for row in events), [game.race["scene"]], "scene")
    meet("career_events", (row["MiniGameLevel"] for row in events), game.race["levels"], "race")


def check_pieces(game):
    t = game.tables
    for key in ("EquipmentShop", "DecorShop", "SportEquipShop"):
        meet(key, (row["mesh_prefab"] for row in t[key]), game.recipes, "recipe")
    for what, offered in (("recipe", game.recipes), ("text", game.texts)):
        meet("Equipment", (row["locNameId"] for row in t["Equipment"]), offered, what)
    meet("fruitTrees", (row["Name"] for row in t["fruitTrees"]), game.recipes, "recipe")
    meet("juiceRecipes", (row["id"] for row in t["juiceRecipes"]), game.recipes, "recipe")
    for key, form in (("FloorShop", "floor_{:02}"), ("WallShop", "wall_{:02}")):
        paints = {form.format(row["id"]) for row in t[key]}
        meet(key, paints, game.recipes, "recipe")
        meet(form[:-5], (name for name in game.recipes if re.fullmatch(form[:-5] + r"\d+", name)), paints,
             f"row in {key} for")
    meet("FloorShop", (f"tile_{row['id']:02}" for row in t["FloorShop"]), game.recipes, "recipe")
    for row in t["WallShop"]:
        paint, swatch = (game.recipes.get(f"{kind}_{row['id']:02}", {}) for kind in ("wall", "swatch"))
        meet(f"swatch_{row['id']:02}", paint.get("slots", {}).values(), swatch.get("slots", {}).values(), "colour")
    actions = {row["id"]: row for row in t["_actions"]}
    for row in t["Equipment"]:
        name = row["locNameId"]
        recipe = game.recipes.get(name, {})
        work = [actions[row[column]] for column in ("ex1", "ex2", "ex3") if row[column] in actions]
        if row["ItemType"] in ("Training", "Sport", "Chair", "ActiveDecor"):
            meet(name, ["working_point", "approach_point"], recipe.get("points", {}), "point")
        if work:
            meet(name, [recipe.get("clip")], [game.motion(action["character anim"]) for action in work],
                 "exercise with the clip")
        moves = "work" in recipe.get("motions", {}) or any(
            "follow" in part or "show" in part for part in recipe.get("parts", {}).values())
        if work and moves and all(action["equipment anim"] < 0 for action in work):
            problems.append(f"_actions: {name} moves, but no exercise of it has an 'equipment anim' of 0 or more")
        if row["ItemType"] == "Training":
            wide, deep = recipe.get("size", [1, 1])
            meet(name, [f"repair_{wide}x{deep}"], game.recipes, "marker")


# -------------------------------------------------------------------- the people


def clips_in(answer):
    """The clips of an answer in clips.json: a name, a name with its speed, or several, however nested."""
    if isinstance(answer, str):
        yield answer
    elif isinstance(answer, (dict, list)):
        parts = (part for key, part in answer.items() if key != "of") if isinstance(answer, dict) else answer
        for part in parts:  # "of" names the value by which it is chosen
            yield from clips_in(part)


def check_people(game):
    t, clothes = game.tables, game.clothes
    joints = {joint["name"] for joint in game.skeleton["joints"]}
    for name, clip in game.clips.items():
        things = clip.get("things", {})
        tracks = {re.sub(r"^reach\.", "", track) for track in clip["tracks"]}
        meet(f"clip {name}", tracks - {f"{bend}{side}" for bend in ("elbow", "knee") for side in "RL"},
             joints | set(things), "joint or thing")
        meet(f"clip {name}", [*clip.get("in", {}).values(), *inside(things, "in")], joints | set(things), "carrier")
        for thing in things.values():
            check_shapes(game, f"clip {name}", thing.get("shapes", []))
            meet(f"clip {name}", [thing["use"]] if "use" in thing else [], game.recipes, "recipe")
    answers = {name for group in game.categories.values() for key in ("any", "clips", "by_speed")
               for name in clips_in(group.get(key))}
    answers.add("sitting_for_portrait")  # the renderer's own
    meet("clips.json", answers, game.clips, "clip")
    meet("clips", game.clips, answers, "number in clips.json for")
    meet("_actions", (str(row["character anim"]) for row in t["_actions"]), game.categories["Equipment"]["clips"],
         "number in clips.json")

    for name, temper in clothes["tempers"].items():
        meet(f"costumes.json, {name}", (piece for pieces in temper.values() for piece in pieces), clothes["face"],
             "piece of the face")
        meet(f"costumes.json, {name}", ("always", "Good", "Neutral", "Sad"), temper, "list for")
    meet("costumes.json, heads", (head["temper"] for head in clothes["heads"]), clothes["tempers"], "temper")
    for part, cuts in (("heads", "hair"), ("torsos", "tops"), ("legs", "bottoms")):
        for number, entry in enumerate(clothes[part]):
            place = f"costumes.json, {part} {number}"
            meet(place, [entry["hair" if part == "heads" else "cut"]], clothes[cuts], f"entry of {cuts}")
            meet(place, entry.get("with", []), clothes["extras"], "extra")
            meet(place, [entry["shoes"]] if "shoes" in entry else [], clothes["shoes"], "shoes")
            known = {**clothes["slots"], **next(iter(clothes["tints"].values())), **entry["colours"]}
            for color in entry["colours"].values():
                while color not in game.colors and color in known:
                    color = known[color]
                meet(place, [color.split("*")[0]], game.colors, "colour")
    count = {("Torso", gender): len(clothes["torsos"]) for gender in check.GENDER}
    count |= {("Legs", gender): len(clothes["legs"]) for gender in check.GENDER}
    count |= {("Head", gender): sum(head["gender"] == gender for head in clothes["heads"]) for gender in check.GENDER}
    for row in t["costumes"]:
        part = row["Part Type"], row["Gender"]
        meet(f"costumes, {row['line']}", [row["Mesh Id" if part[0] == "Head" else "Texture Id"]], range(count[part]),
             part[0].lower())
    for row in t["sportCostumes"]:
        meet(f"sportCostumes, {row['line']}", [row["costumeId"]], range(count[row["bodyPart"], row["gender"]]),
             row["bodyPart"].lower())
    looks = document("people/looks.json")
    for name, look in looks.items():
        for part, kind in (("head", "Head"), ("torso", "Torso"), ("legs", "Legs")):
            meet(f"looks.json, {name}", [look[part]], range(count[kind, look["gender"]]), part)
    for path in sorted((LOOK / "interface/templates").rglob("*.json")):
        meet(path.name, re.findall(r'"portrait:(\w+)"', path.read_text(encoding="utf-8")), looks, "look of")


# ----------------------------------------------------------------- the interface


def check_icons(game):
    t, tokens = game.tables, game.tokens
    medals = set(tokens["medals"]) - {"about"}
    names = {"medal": {*medals, *(f"{pile}/{medal}" for pile in medals for medal in medals if "pile" in pile)},
             "model": game.recipes, "text": game.texts, "portrait": document("people/looks.json")}
    for icon in game.icons:
        place = f"icons.csv, {icon['set']} {icon['key']}"
        for end in ("", "2"):
            font = icon["font" + end]
            if font in names:
                meet(place, [icon[("code" if font in ("text", "portrait") else "glyph") + end]], names[font], font)
            elif font:
                meet(place, [font], ("icons", "pictures", "display"), "font")
            meet(place, filter(None, [icon["tint" + end]]), tokens["colors"], "colour")
        meet(place, filter(None, [icon["plate"]]), tokens["colors"], "colour")

    def want(place, kind, asked, column="key"):
        meet(place, map(str, asked), {icon[column] for icon in game.icons if icon["set"] == kind}, f"icon of {kind}")

    numbers = [(icon["set"], icon["index"]) for icon in game.icons if icon["index"]]
    meet("icons.csv", (number for number in numbers if numbers.count(number) > 1), (), "index of its own for")
    want("_actions", "exercise", (row["icon_id"] for row in t["_actions"]), "index")
    pictures = {icon["key"]: int(icon["index"]) for icon in game.icons if icon["set"] == "exercise"}
    machines = {row[column]: row["locNameId"] for row in t["Equipment"] for column in ("ex1", "ex2", "ex3")}
    for table in ("_actions", "LevelRequirementForExercise"):
        for row in t[table]:
            if machine := machines.get(row["id"]):
                meet(f"{table}, {row['locNameId']}", [row["icon_id"]], [pictures.get(machine)],
                     f"icon of {machine} with the index")
    want("resources", "resource", check.RESOURCES)
    want("currencies", "currency", check.CURRENCY)
    want("sportsmen", "sportsman", (row["id"] for row in t["sportsmen"]))
    want("RankAchievement", "achievement", (row["type"] for row in t["RankAchievement"]), "index")
    want("offers", "offer", (row["view"] for row in t["offers"] if "view" in row))
    want("estate.json", "zone", inside(game.estate["places"], "zone"))
    languages = check.csv_rows((DATA / "BalanceTables/LocalizationLanguages.csv").read_text(encoding="utf-8"))
    want("LocalizationLanguages", "language", (cells[languages[0].index("iconId")] for _, cells in languages[1]))
    bank, fund, piggy = t["DynamicBankConfig"], t["GrowthFundPremiumConfig"], t["ProteinBankOfferConfig"]
    want("the banks", "bank pack", [3, 9, fund["IconId"], piggy["ShopBankTextureId"], *inside(bank, "InAppIconId"),
                                    *(row["id"] for row in t["Bank_"])], "index")
    for member in ("MainIconId", "TitleIconId", "PackageMainIconId", "IconFrom", "IconTo"):
        want("DynamicBankConfig", "bank icon", inside(bank, member), "index")
    want("ProteinBankOfferConfig", "piggy bank", inside(piggy, "HudIconId"), "index")
    want("ProteinBankOfferConfig", "piggy action", inside(piggy, "ActionIconId"), "index")
    rewards = json.loads((DATA / "GrowthFund" / "GrowthFundData.json").read_text(encoding="utf-8"))
    want("GrowthFundData", "growth fund", (path.rsplit("/", 1)[-1] for path in inside(rewards, "SpritePath")))


def check_pages(game):
    """The descriptions: names of tokens and icons, and in quotation marks the words that the player reads."""
    known = set(re.findall(r'"([a-z][a-z.]*)":', (LOOK / "interface" / "tokens.json").read_text(encoding="utf-8")))
    known |= {icon[column] for icon in game.icons for column in ("glyph", "glyph2", "font")} | set(game.icons[0])
    known |= {path.name for path in (LOOK / "interface").iterdir()}
    said = {text[0].lower() for text in game.texts.values()}
    for page in ("layouts.md", "widgets.md"):
        text = (LOOK / "interface" / page).read_text(encoding="utf-8")
        meet(page, re.findall(r"`([a-z][a-z.-]*)`", text), known, "token, icon or file")
        meet(page, (word for word in re.findall(r'"([^"]+)"', text) if re.search("[a-z]{2}", word)
                    and word.lower() not in said), (), "text")


def characters(path):
    """The code points that a font can draw, from its table 'cmap'."""
    data = path.read_bytes()
    tables = {data[at:at + 4]: struct.unpack(">L", data[at + 8:at + 12])[0]
              for at in range(12, 12 + 16 * struct.unpack(">H", data[4:6])[0], 16)}
    start, found = tables[b"cmap"], set()
    for number in range(struct.unpack(">H", data[start + 2:start + 4])[0]):
        at = start + struct.unpack(">L", data[start + 8 + 8 * number:start + 12 + 8 * number])[0]
        form = struct.unpack(">H", data[at:at + 2])[0]
        if form == 4:
            count = struct.unpack(">H", data[at + 6:at + 8])[0] // 2
            ends = struct.unpack(f">{count}H", data[at + 14:at + 14 + 2 * count])
            firsts = struct.unpack(f">{count}H", data[at + 16 + 2 * count:at + 16 + 4 * count])
            found.update(code for first, end in zip(firsts, ends) if first != 0xFFFF for code in range(first, end + 1))
        elif form == 12:
            for group in range(struct.unpack(">L", data[at + 12:at + 16])[0]):
                first, end, _ = struct.unpack(">3L", data[at + 16 + 12 * group:at + 28 + 12 * group])
                found.update(range(first, end + 1))
    return found


def check_fonts(game):
    fonts, drawn = game.tokens["fonts"], {}
    for name, package in fonts["packages"].items():
        path = next(FONTS.rglob(name), None)
        if path:
            drawn[name] = characters(path)
        else:
            notes.append(f"{name} is not installed ({package}), its characters are not checked")
    display = {name for faces in fonts["sets"].values() for name in faces["display"]}
    for icon in game.icons:
        for end in ("", "2"):
            faces = {"icons": {fonts["icons"]}, "pictures": {fonts["pictures"]}, "display": display}.get(
                icon["font" + end], set())
            if faces and faces <= drawn.keys():
                meet(f"icons.csv, {icon['set']} {icon['key']}", icon["code" + end].split(),
                     {f"U+{code:04X}" for face in faces for code in drawn[face]}, "character")
    for column, language in enumerate(game.languages[1:]):
        said = {ord(char) for text in game.texts.values() for char in text[column]} - {10}
        for role in ("display", "strong", "text"):
            sets = [faces[role] for faces in fonts["sets"].values() if set(faces[role]) <= drawn.keys()]
            missing = [said.difference(*(drawn[face] for face in faces)) for faces in sets]
            if missing and all(missing):
                problems.append(f"Localization.csv, {language}: no {role} font has "
                                + " ".join(map(chr, sorted(min(missing, key=len)))))


RULES = [check_recipes, check_places, check_pieces, check_people, check_icons, check_pages, check_fonts]


def main():
    game = Game()
    for rule in RULES:
        rule(game)
    for line in dict.fromkeys([*check.faults, *problems]):
        print(line)
    for line in notes:
        print("note:", line)
    print(f"{len(game.recipes)} recipes, {len(game.clips)} clips, {len(game.icons)} icons, "
          f"{len(problems)} names that lead nowhere")
    return 1 if problems or check.faults else 0


if __name__ == "__main__":
    sys.exit(main())
