#!/usr/bin/python3
"""Checks the effects and the music against format.md. Prints one line for each fault and ends with 1 when there is any."""
import json, pathlib, re, sys
sys.dont_write_bytecode = True
import make_midi

DATA = pathlib.Path(__file__).resolve().parents[3] / "content" / "Sounds"
ASKED = ("windowOpen", "claim", "newVisitor", "levelUp", "visitorSelection", "equipSelection", "breakPiggyBank")
SCALES = {"F major": {0, 2, 4, 5, 7, 9, 10}, "D minor": {0, 2, 4, 5, 7, 9, 10}}
RANGES = {4: (28, 100), 8: (60, 108), 9: (79, 108), 11: (53, 89), 12: (45, 96), 24: (40, 83), 27: (40, 86),
          32: (28, 60), 33: (28, 60), 45: (36, 96), 46: (24, 103), 48: (28, 96), 60: (41, 77), 73: (60, 96)}

# What an object must have, and what it may have besides.
MEMBERS = {
    "effects.json": ("waves groups effects", ""),
    "group": ("loudness apart most about", ""),
    "effect": ("group when gain voices", "room notes run apart most"),
    "voice": ("wave pitch fall gain", "to slide at attack hold dark"),
    "piece": ("title for about key tempo parts voicings figures sections form", "swing versions"),
    "part": ("instrument loud", "reads plays octave from to middle volume side room chorus length"),
}
problems = []


def members(place, thing, kind):
    must, may = (set(words.split()) for words in MEMBERS[kind])
    for name in sorted(must - set(thing)):
        problems.append(f"{place}: no {name!r}")
    for name in sorted(set(thing) - must - may):
        problems.append(f"{place}: {name!r} means nothing")


def effects():
    data = json.loads((DATA / "effects.json").read_text())
    members("effects.json", data, "effects.json")
    for name, group in data["groups"].items():
        members(f"group {name}", group, "group")
    for name in set(ASKED) - set(data["effects"]):
        problems.append(f"effects.json: the game asks for {name!r}")
    for name, sound in data["effects"].items():
        members(name, sound, "effect")
        if sound.get("group") not in data["groups"]:
            problems.append(f"{name}: no group {sound.get('group')!r}")
        counts = {len(notes) for notes in sound.get("notes", [[]])}
        pitches = [pitch for notes in sound.get("notes", []) for pitch in notes]
        for number, voice in enumerate(sound.get("voices", []), 1):
            members(f"{name}, voice {number}", voice, "voice")
            if min(voice.get(key, 1) for key in ("attack", "fall", "slide")) <= 0:
                problems.append(f"{name}, voice {number}: attack, fall and slide take some time")
            if voice.get("wave") not in {"noise", *data["waves"]}:
                problems.append(f"{name}, voice {number}: no wave {voice.get('wave')!r}")
            pitches += [voice[key] for key in ("pitch", "to") if key in voice]
        for pitch in pitches:
            if isinstance(pitch, str) and not re.fullmatch(r"[A-G]b?\d", pitch) and not (
                    re.fullmatch(r"#[1-9]", pitch) and int(pitch[1]) <= min(counts)):
                problems.append(f"{name}: no pitch {pitch!r}")


def music_notes(name, piece):
    """Wrong notes: outside the scale or the instrument, half a step above a chord, struck while they still sound."""
    for part, notes in piece.parts.items():
        about, last = piece.song["parts"][part], {}
        if about.get("reads") == "drums":
            continue
        low, high = RANGES.get(about["instrument"], (24, 100))
        for time, length, pitch, _ in sorted(notes):
            end = time + length * about.get("length", 0.95)
            place = f"{name}, {part}, bar {int(time / 4) + 1}, beat {time % 4 + 1:g}, note {pitch}"
            if pitch % 12 not in SCALES[piece.song["key"]]:
                problems.append(f"{place}: not in {piece.song['key']}")
            if not low <= pitch <= high:
                problems.append(f"{place}: the instrument has {low} to {high}")
            if last.get(pitch, 0) > time + 1e-6:
                problems.append(f"{place}: still sounds from before")
            if "versions" in piece.song and int(time / 4) != int((end - 1e-6) / 4):
                problems.append(f"{place}: crosses a bar line, where versions change")
            last[pitch] = end
            starts = [start for start, _ in piece.chords] + [piece.beats]
            for (start, chord), stop in zip(piece.chords, starts[1:]):
                if min(stop, time + length) - max(start, time) >= 0.75 and about.get("reads") != "root":
                    if any((pitch - tone) % 12 == 1 for tone in make_midi.chord(chord)[1]) and part_is_written(piece, part):
                        problems.append(f"{place}: half a step above a note of {chord}")


def part_is_written(piece, part):
    line = piece.song["parts"][part].get("plays", part)
    return any(isinstance(section.get(line), list) for section in piece.song["sections"].values())


def music():
    before = len(problems)
    for path in sorted(make_midi.MUSIC.glob("*.json")):
        song = json.loads(path.read_text())
        if path.name != "tracks.json":
            members(path.name, song, "piece")
            for part, about in song.get("parts", {}).items():
                members(f"{path.name}, {part}", about, "part")
            for name, section in song.get("sections", {}).items():
                for line in set(section) - set(song["parts"]) - {"chords", "like", "loud"}:
                    problems.append(f"{path.name}, {name}: no part {line!r}")
    if len(problems) > before:
        return
    try:
        pieces = dict(make_midi.pieces())
    except ValueError as fault:
        return problems.append(f"music/{fault}")
    tracks = json.loads((make_midi.MUSIC / "tracks.json").read_text())["tracks"]
    if {track["file"]: track["seconds"] for track in tracks} != {f"{n}.mid": round(p.seconds, 3) for n, p in pieces.items()}:
        problems.append("music/tracks.json is old: run make_midi.py")
    for name, piece in pieces.items():
        midi = make_midi.MUSIC / f"{name}.mid"
        if not midi.exists() or midi.read_bytes() != piece.midi():
            problems.append(f"music/{name}.mid is old: run make_midi.py")
        music_notes(name, piece)


if __name__ == "__main__":
    effects()
    music()
    print("\n".join(problems), end="\n" if problems else "")
    sys.exit(bool(problems))
