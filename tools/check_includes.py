#!/usr/bin/env python3
"""Checks that includes point down, as docs/architecture.md says. Prints one line for each that does not."""
import re
import sys
from functools import cache
from pathlib import Path

SOURCE = Path(__file__).resolve().parents[1] / "source"
LEVELS = ["engine", "platform", "game/Common.h", "game/core", "game/ui", "game/services", "game/player", "game/gym",
          "game/shop", "game/features", "game/app", "main.cpp"]
# These collect from everybody by their nature.
COLLECTORS = re.compile(r"game/core/config/DataTables\.|game/(core/saves/format/|ui/windows/GUIRoot|ui/hud/|"
                        r"services/notifications/).*\.cpp$")
SHARED_BY_FEATURES = "game/features/quests/"
# A feature's own lessons, the files with "Tutor" in their names, are built on these.
TUTORIALS = "game/features/tutorials/"


def level(path):
    return next(number for number, start in enumerate(LEVELS) if path.startswith(start))


def feature(path):
    return path.split("/")[2] if path.startswith("game/features/") else None


def extends(file, header):
    """A trainer's client is a kind of visitor."""
    return (feature(file), feature(header)) == ("trainers", "visitors")


@cache
def is_thin(header):
    """An interface, signals, events, or plain records: nothing with injected, set or bound members, and no component."""
    if re.search(r"/(I[A-Z]\w*|\w+Signals|\w+Events)\.h$", header):
        return True
    code = re.sub(r"/\*.*?\*/|//[^\n]*", "", (SOURCE / header).read_text(), flags=re.S)
    return not re.search(r"\{this\b|: public (\w*Component|\w*View|BasePresenter\w*|BaseLogicNested)\b", code)


def fault(file, header):
    if header == "game/core/config/DataTables.h" and file.endswith(".h"):
        return "only .cpp files include it"
    is_upward = level(header) > level(file)
    is_sideways = feature(file) and feature(header) not in (None, feature(file)) and not extends(file, header)
    if is_upward and (not file.startswith("game/") or header.startswith("game/app/")):
        return "that lies above it"
    if not is_upward and (not is_sideways or header.startswith(SHARED_BY_FEATURES)):
        return None
    if not is_upward and header.startswith(TUTORIALS) and "Tutor" in Path(file).name:
        return None
    if not COLLECTORS.match(file) and not is_thin(header):
        return "upwards and between features only interfaces, signals, events and plain records are included"


faults = []
for path in sorted([*SOURCE.rglob("*.h"), *SOURCE.rglob("*.cpp")]):
    file = str(path.relative_to(SOURCE))
    for header in re.findall(r'^#include "(.+)"', path.read_text(), flags=re.M):
        if why := fault(file, header):
            faults.append(f"source/{file} includes {header}: {why}")
print(*faults, sep="\n", end="\n" if faults else "")
sys.exit(1 if faults else 0)
