#!/usr/bin/env python3
"""Checks that a registered component which neither content nor code puts on an object says so in its comment, and that
no other one does. Prints one line for each fault."""
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parents[1]
SENTENCE = "Nothing shipped uses it yet."
COMMENT = re.compile(r"/\*.*?\*/|//[^\n]*", flags=re.S)
CLASS = re.compile(r"^(?:template <.*> )?(?:class|struct) (\w+)([^;{]*)\{", flags=re.M)

bases, comments, registered, used = {}, {}, {}, set()
for path in sorted([*(ROOT / "source").rglob("*.h"), *(ROOT / "source").rglob("*.cpp")]):
    text = path.read_text()
    code = COMMENT.sub("", text)
    for name, parents in CLASS.findall(code) + re.findall(r"^using (\w+) = ([^;]+);", code, flags=re.M):
        bases.setdefault(name, set()).update(re.findall(r"\w+", parents))
        used.update(re.findall(r"public (\w+)", parents))
    end = 0
    for found in CLASS.finditer(text):
        # Its own comment, or the one that opens the file.
        above = re.findall(r"^/\*.*?\*/", text[end:found.start()], flags=re.S | re.M)
        comments[found[1]] = " ".join(" ".join(above).split())
        end = found.end()
    registered.update(re.findall(r'\bRegister<(\w+)>\(\s*"([\w.]+)"', code))
    code = re.sub(r'\bRegister<\w+>\(\s*"[\w.]+"', "", code)
    used.update(re.findall(r'"(?:[\w.]+\.)?(\w+)"', code) + re.findall(r"\b(?:Add|GetOrAdd)<(?:\w+::)*(\w+)>", code))
for path in [*(ROOT / "look").rglob("*.json"), *(ROOT / "content").rglob("*.json")]:
    used.update(re.findall(r'"is": *"(?:[\w.]+\.)?(\w+)"', path.read_text()))

components = {"Component"}
while more := {name for name, parents in bases.items() if parents & components} - components:
    components |= more

faults = []
for name, written in sorted(registered.items()):
    is_used = name in used or written.split(".")[-1] in used
    if name in components and is_used == (SENTENCE in comments.get(name, "")):
        faults.append(f'{name} is used, but its comment says "{SENTENCE}"' if is_used else
                      f'{name}: nothing uses this component. Remove it, or end its comment with "{SENTENCE}"')
print(*faults, sep="\n", end="\n" if faults else "")
sys.exit(1 if faults else 0)
