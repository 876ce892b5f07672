#!/usr/bin/env python3
"""Checks the game's texts. Run it after every change; it prints what is wrong and where.

    python3 check.py

BalanceTables/Localization.csv holds every text, keys.csv what the program asks for: the key, the
kind of place it stands in, and how many arguments it is given.
"""
import json
import re
import sys
from pathlib import Path

PROJECT = Path(__file__).resolve().parents[3]
DATA = PROJECT / "content" / "texts"
TABLES = DATA.parent / "BalanceTables"
ENGLISH = "English"

# The longest text that fits, in characters, by the kind of place (keys.csv). Phones are narrow.
LONGEST = {
    "button": 16, "title": 30, "label": 34, "format": 34, "name": 26, "word": 16, "quest": 46, "phrase": 34,
    "note": 60, "tip": 90, "hint": 115, "text": 120, "letter": 260, "legal": 8000,
}

# Texts that the balance tables ask for: file, column or JSON member, and how the key is made of its value.
ASKED_BY_TABLES = [
    ("Equipment.csv", "locNameId", "{}"),
    ("_actions.csv", "locNameId", "{}"),
    ("LevelRequirementForExercise.csv", "locNameId", "{}"),
    ("sportsmen.csv", "locNameId", "{}"),
    ("rankReward.csv", "name", "{}"),
    ("juiceRecipes.csv", "loc_id", "{}"),
    ("fruitTrees.csv", "Name", "JuiceBarFruitTree_{}"),
    ("personsPhrases.csv", "locId", "{}"),
    ("ResourceShop.csv", "id", "resource_{}_name"),
    ("ResourceShop.csv", "id", "resource_{}_description"),
    ("EquipmentShop.json", "name", "{}"),
    ("DecorShop.json", "name", "{}"),
    ("SportEquipShop.json", "name", "{}"),
    ("SportEquipShop.json", "sportEquipRoomLocId", "{}"),
    ("SportResourceShop.json", "name", "{}"),
    ("Bank_*.json", "name", "{}"),
    ("offers*.json", "localisationHeaderKey", "{}"),
    ("ProteinBankOfferConfig.json", "DescriptionTextId", "{}"),
    ("DynamicBankConfig.json", "ItemName", "{}"),
    ("DynamicBankConfig.json", "ButtonLabel", "{}"),
    ("career_events.json", "Id", "{}EventTitle"),
    ("career_events.json", "Id", "{}EventDescription"),
]

# Texts whose keys are made in ways that a search does not find: the loading screen takes every tip, "id" goes before
# the names of stats, and the letter stands in public_news.json.
ASKED_BY_OTHERS = r"LoadingTipMessage\d+|idUnknown|Letter\.Welcome"

problems = []


def problem(place, message):
    problems.append(f"{place}: {message}")


def fields_of(path):
    """The rows of a table as the game reads them, each with its line number. Escapes are kept."""
    text = path.read_text(encoding="utf-8").replace("\r\n", "\n")
    if not text.endswith("\n"):
        text += "\n"
    at, line = 0, 1
    while at < len(text):
        start = line
        if text[at] in "#\n":                       # a comment or an empty line
            at, line = text.index("\n", at) + 1, line + 1
            continue
        row, ended = [], False
        while not ended:
            while text[at] in " \t":
                at += 1
            if text[at] == '"':
                field = ""
                while True:
                    close = text.find('"', at + 1)
                    if close < 0:
                        sys.exit(f"{path.name}, line {start}: a quote is never closed")
                    field += text[at + 1:close]
                    if text[close + 1:close + 2] != '"':
                        break
                    field, at = field + '"', close + 1
                line += field.count("\n")
                at = close + 1
                while text[at] in " \t":
                    at += 1
                if text[at] not in ",\n":
                    sys.exit(f"{path.name}, line {start}: text after a closing quote")
            else:
                end = min(text.index("\n", at), text.find(",", at) % (len(text) + 1))
                field, at = text[at:end], end
                if '"' in field:
                    problem(f"{path.name}, line {start}", "a quote inside a field that is not quoted")
            row.append(field.strip())
            ended = text[at] == "\n"
            at += 1
        line += 1
        yield start, row


def table(path):
    """Header names, and the rows as (line, {column: cell})."""
    rows = fields_of(path)
    try:
        _, header = next(rows)
    except StopIteration:
        sys.exit(f"{path.name}: no header row")
    if len(set(header)) != len(header):
        sys.exit(f"{path.name}: the header names a column twice")
    found = []
    for line, row in rows:
        if len(row) != len(header):
            sys.exit(f"{path.name}, line {line}: {len(row)} fields, the header has {len(header)}")
        found.append((line, dict(zip(header, row))))
    return header, found


def texts(path, languages):
    """One table of texts as {key: row}, with every rule that holds for a single row checked."""
    name = path.name
    header, rows = table(path)
    for column in ["id", *languages]:
        if column not in header:
            sys.exit(f"{name}: no column '{column}'")
    found = {}
    for line, row in rows:
        place = f"{name}, line {line}, {row['id'] or 'no id'}"
        if row["id"] in found:
            problem(place, "the key stands here twice")
        found[row["id"]] = row
        for column, cell in row.items():
            if not cell:
                problem(place, f"'{column}' is empty")
            if re.search(r'\\(?![nrt\\"])', cell.replace("\\\\", "")):
                problem(place, f"'{column}' has an escape that the game does not know")
            if re.search(r"[{}]", re.sub(r"\{\d\}", "", cell)):
                problem(place, f"'{column}' has a stray brace")
        placeholders = {column: sorted(re.findall(r"\{\d\}", row[column])) for column in languages}
        for column in languages:
            if placeholders[column] != placeholders[ENGLISH]:
                problem(place, f"'{column}' has the placeholders {placeholders[column]}, "
                               f"{ENGLISH} has {placeholders[ENGLISH]}")
    return found


def members(document, name):
    """Every value of a member, wherever it stands in a JSON document."""
    if isinstance(document, dict):
        for key, value in document.items():
            if key == name and isinstance(value, str):
                yield value
            yield from members(value, name)
    elif isinstance(document, list):
        for value in document:
            yield from members(value, name)


def check_languages():
    header, rows = table(TABLES / "LocalizationLanguages.csv")
    for column in ("localizedName", "iconId", "languageId", "localizationId", "decimal point", "between thousands"):
        if column not in header:
            sys.exit(f"LocalizationLanguages.csv: no column '{column}'")
    languages = [row["localizationId"] for _, row in rows]
    if ENGLISH not in languages:
        sys.exit(f"LocalizationLanguages.csv: the game falls back on '{ENGLISH}', which is missing")
    return languages


def check_keys(known, languages):
    _, rows = table(DATA / "keys.csv")
    listed = {row["id"] for _, row in rows}
    for key in known:
        if key not in listed:
            problem(f"Localization.csv, {key}", "has no row in keys.csv")
    for line, row in rows:
        place, key = f"keys.csv, line {line}, {row['id']}", row["id"]
        if key not in known:
            problem(place, "no text")
            continue
        if row["kind"] not in LONGEST:
            problem(place, f"unknown kind '{row['kind']}'")
            continue
        for column in languages:
            text = known[key][column]
            if len(text) > LONGEST[row["kind"]]:
                problem(place, f"'{column}' has {len(text)} characters, "
                               f"a {row['kind']} takes {LONGEST[row['kind']]}: {text}")
            for number in re.findall(r"\{(\d)\}", text):
                if int(number) >= int(row["arguments"]):
                    problem(place, f"'{column}' wants {{{number}}}, the program gives {row['arguments']} arguments")


def check_tables(known):
    for pattern, name, form in ASKED_BY_TABLES:
        for path in sorted(TABLES.glob(pattern)):
            if path.suffix == ".csv":
                header, rows = table(path)
                values = [row[name] for _, row in rows] if name in header else []
            else:
                values = members(json.loads(path.read_text(encoding="utf-8")), name)
            for value in dict.fromkeys(values):
                if value and form.format(value) not in known:
                    problem(path.name, f"'{name}' asks for the text {form.format(value)}")


def check_use(known):
    """Every text is asked for: by its key, or by a key that the program makes, as in Format("Notification{0}Title")."""
    named, made = set(), [ASKED_BY_OTHERS]
    for top in ("source", "look", "content"):
        for path in (PROJECT / top).rglob("*.*"):
            if path.suffix not in (".h", ".cpp", ".json", ".csv") or path.name in ("Localization.csv", "keys.csv"):
                continue
            if path.parent.name == "samples":
                continue
            text = path.read_text(encoding="utf-8")
            named.update(re.findall(r"[\w.]+", text))
            if top == "source":
                made += [re.sub(r"\\{\d\\}", ".+", re.escape(key))
                         for key in re.findall(r'"((?:[\w.]|\{\d\})*\{\d\}(?:[\w.]|\{\d\})*)"', text)
                         if len(re.sub(r"\{\d\}", "", key)) >= 4]
    made += [re.escape(form).replace(r"\{\}", ".+") for _, _, form in ASKED_BY_TABLES if form != "{}"]
    asked = re.compile("|".join(made))
    for key in known:
        if key not in named and not asked.fullmatch(key):
            problem(f"Localization.csv, {key}", "nothing asks for this text")


def check_copies(known):
    """The few places that hold an English text a second time, because the game reads it there."""
    for line, row in table(TABLES / "personsPhrases.csv")[1]:
        if row["locId"] in known and row["phrase_text"] != known[row["locId"]][ENGLISH]:
            problem(f"personsPhrases.csv, line {line}", f"differs from the text {row['locId']}")
    for name, key in (("privacy_policy.txt", "PrivacyPolicyText"), ("terms_of_use.txt", "TermsOfUseText")):
        text = re.sub(r"^\d+\n", "", (TABLES / name).read_text(encoding="utf-8")).strip()
        if key in known and text != known[key][ENGLISH].replace("\\n", "\n").strip():
            problem(name, f"differs from the text {key}")


def check_news():
    """Letters to all players hold their texts themselves, one for each language by the device's name for it."""
    languages = [row["languageId"] for _, row in table(TABLES / "LocalizationLanguages.csv")[1]]
    for letter in json.loads((TABLES / "public_news.json").read_text(encoding="utf-8")):
        missing = set(languages) - {text["Language"] for text in letter["Message"] if text["Text"]}
        if missing:
            problem("public_news.json", f"the letter {letter['Id']} is not there in {', '.join(sorted(missing))}")


def main():
    languages = check_languages()
    known = texts(TABLES / "Localization.csv", languages)
    check_keys(known, languages)
    check_tables(known)
    check_use(known)
    check_copies(known)
    check_news()
    for line in problems:
        print(line)
    print(f"{len(known)} texts in {len(languages)} languages, {len(problems)} problems")
    return 1 if problems else 0


if __name__ == "__main__":
    sys.exit(main())
