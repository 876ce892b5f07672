#!/usr/bin/python3
"""Writes the music of music/*.json as standard MIDI files beside them, and
tracks.json with what each is for and its exact length. format.md tells how the
notes are written."""
import json, pathlib, re, struct

MUSIC = pathlib.Path(__file__).resolve().parents[3] / "content" / "Sounds" / "music"
TICKS = 480                                             # of a quarter note
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
LENGTHS = {"w": 4.0, "h": 2.0, "q": 1.0, "e": 0.5, "s": 0.25}
QUALITIES = {"": (0, 4, 7), "m": (0, 3, 7), "6": (0, 4, 7, 9), "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10),
             "7": (0, 4, 7, 10), "7sus": (0, 5, 7, 10), "add9": (0, 4, 7, 2), "m9": (0, 3, 7, 10, 2),
             "9": (0, 4, 7, 10, 2)}
DRUMS = {"kick": 36, "stick": 37, "snare": 38, "clap": 39, "hat": 42, "openhat": 46, "lowtom": 45, "hightom": 48,
         "crash": 49, "ride": 51, "tambourine": 54, "bongo": 60, "lowbongo": 61, "conga": 63, "lowconga": 64,
         "maracas": 70, "woodblock": 76, "lowwoodblock": 77, "triangle": 81, "shaker": 82}
STROKES = {"X": 18, "x": 0, "o": -22}


def number(name):
    """The MIDI number of a note such as Bb4."""
    return STEPS[name[0]] - (name[1] == "b") + 12 * (int(name[-1]) + 1)


def chord(name):
    """Root and notes of a chord, as pitch classes."""
    root, quality = re.fullmatch(r"([A-G]b?)(.*)", name).groups()
    root = number(root + "0") % 12
    return root, [(root + step) % 12 for step in QUALITIES[quality]]


def bars(lines):
    return [bar.split() for bar in "|".join(lines).split("|")]


def read_notes(lines, start, where):
    """Written notes: (start, length, pitch) in quarters."""
    notes, tied = [], False
    for index, bar in enumerate(bars(lines)):
        time = start + 4.0 * index
        for token in bar:
            match = re.fullmatch(r"(-|[A-G]b?\d)([whqes])(\.?)(~?)", token)
            if not match:
                raise ValueError(f"{where}, bar {index + 1}: {token}?")
            length = LENGTHS[match[2]] * (1.5 if match[3] else 1.0)
            if tied:
                notes[-1][1] += length
            elif match[1] != "-":
                notes.append([time, length, number(match[1])])
            tied = match[4] == "~"
            time += length
        if time != start + 4.0 * (index + 1):
            raise ValueError(f"{where}, bar {index + 1} has {time - start - 4.0 * index} beats")
    return notes


def strokes(figure, start):
    """The strokes of a one-bar figure: (start, length, sign); a dot holds on, a dash is silence."""
    step = 4.0 / len(figure)
    for match in re.finditer(r"([^.\-])\.*", figure):
        yield start + step * match.start(), step * len(match[0]), match[1]


class Piece:
    """A song with its form unfolded: chords and parts on one time line."""

    def __init__(self, song, version=1):
        self.song, self.version = song, version
        self.chords, self.parts, self.loud = [], {name: [] for name in song["parts"]}, []
        self.starts, time = [], 0.0
        sections = []
        for name in song["form"]:
            section = dict(song["sections"][name])
            while "like" in section:
                section = {**song["sections"][section.pop("like")], **section}
            sections.append((name, time, section))
            for index, bar in enumerate(bars(section["chords"])):
                for k, symbol in enumerate(bar):
                    self.chords.append((time + 4.0 * index + 4.0 * k / len(bar), symbol))
            time += 4.0 * len(bars(section["chords"]))
        self.beats = time
        self.seconds = time * 60.0 / song["tempo"]
        for name, start, section in sections:
            self.starts.append((start, name, section.get("loud", 0)))
            count = len(bars(section["chords"]))
            for part, about in song["parts"].items():
                line = section.get(about.get("plays", part))
                if not line or not about.get("from", 1) <= version <= about.get("to", 99):
                    continue
                if isinstance(line, list):
                    if len(bars(line)) != count:
                        raise ValueError(f"{name}.{part}: {len(bars(line))} bars for {count}")
                    self.parts[part] += [(time, length, pitch + 12 * about.get("octave", 0), 0)
                                         for time, length, pitch in read_notes(line, start, f"{name}.{part}")]
                else:
                    figures = line.split()
                    for bar in range(count):
                        self.play(part, figures[bar % len(figures)], start + 4.0 * bar)

    def chord_at(self, time):
        return [symbol for start, symbol in self.chords if start <= time % self.beats + 1e-6][-1]

    def play(self, part, name, start):
        """One bar of a part that follows the chords, or of the drums."""
        notes, reads = self.parts[part], self.song["parts"][part].get("reads", "voicing")
        figure = self.song["figures"][name]
        if reads == "drums":
            for drum, line in figure.items():
                for time, _, sign in strokes(line, start):
                    notes.append((time, 0.2, DRUMS[drum], STROKES[sign]))
            return
        for time, length, sign in strokes(figure, start):
            if reads == "root":
                notes.append((time, length, self.bass(time, length, sign), 0))
                continue
            up = 12 * self.song["parts"][part].get("octave", 0)
            voicing = [number(n) + up for n in self.song["voicings"][self.chord_at(time)].split()]
            for k, pitch in enumerate(voicing if sign == "*" else [voicing[int(sign) - 1]]):
                notes.append((time + 0.012 * k, length - 0.012 * k, pitch, 0))

    def bass(self, time, length, sign):
        root, tones = chord(self.chord_at(time))
        low = 33 + (root - 33) % 12
        if sign != "a":
            pitch = low + {"1": 0, "3": (tones[1] - root) % 12, "5": 7 if low < 39 else -5, "7": (tones[-1] - root) % 12, "8": 12}[sign]
            return pitch if pitch <= 50 else pitch - 12
        coming = 33 + (chord(self.chord_at(time + length))[0] - 33) % 12       # a step beside the next root
        side = 1 if low > coming else -1
        pitch = coming + side
        while pitch % 12 not in (0, 2, 4, 5, 7, 9, 10):
            pitch += side
        return pitch

    def strength(self, part, time, pitch, extra):
        """Loudness from the part, the section, the place in the bar and the height."""
        about = self.song["parts"][part]
        beat = time % 4.0
        accent = 7 if beat < 0.1 else 3 if abs(beat - 2.0) < 0.1 else 0 if beat % 1.0 < 0.1 else -6
        height = 0 if about.get("reads") == "drums" else (pitch - about.get("middle", pitch)) * 0.7
        loose = (int(time * 4) * 37 + pitch * 11) % 7 - 3
        section = [loud for start, _, loud in self.starts if start <= time + 1e-6][-1]
        return max(12, min(122, round(about["loud"] + accent + height + loose + extra + section)))

    def tick(self, time):
        """Swing: the second half of each beat comes a little late."""
        beat, part = divmod(time, 1.0)
        swing = self.song.get("swing", 0.5)
        part = part * 2.0 * swing if part < 0.5 else swing + (part - 0.5) * 2.0 * (1.0 - swing)
        return round((beat + part) * TICKS)

    def midi(self):
        end = round(self.beats * TICKS)
        tempo = round(60e6 / self.song["tempo"])
        tracks = [[(0, b"\xff\x51\x03" + tempo.to_bytes(3, "big")), (0, b"\xff\x58\x04\x04\x02\x18\x08")]]
        channels, drums = iter([c for c in range(16) if c != 9]), False
        for part, about in self.song["parts"].items():      # silent parts too: versions share their channels
            channel = 9 if about.get("reads") == "drums" else next(channels)
            events = []
            if channel != 9 or not drums:
                events = [(0, bytes((0xC0 + channel, about["instrument"])))]
                for control, key, usual in ((7, "volume", 100), (10, "side", 64), (91, "room", 40), (93, "chorus", 0)):
                    events.append((0, bytes((0xB0 + channel, control, about.get(key, usual)))))
            drums = drums or channel == 9
            for time, length, pitch, extra in sorted(self.parts[part]):
                on = self.tick(time)
                off = min(max(self.tick(time + length * about.get("length", 0.95)), on + 20), end - 1)
                events.append((on, bytes((0x90 + channel, pitch, self.strength(part, time, pitch, extra)))))
                events.append((off, bytes((0x80 + channel, pitch, 0))))
            tracks.append(sorted(events, key=lambda e: (e[0], e[0] and e[1][0] & 0xF0 == 0x90)))
        out = b"MThd" + struct.pack(">IHHH", 6, 1, len(tracks), TICKS)
        for events in tracks:
            data, last = b"", 0
            for time, event in events + [(end, b"\xff\x2f\x00")]:
                data += delta(time - last) + event
                last = time
            out += b"MTrk" + struct.pack(">I", len(data)) + data
        return out


def delta(value):
    out = bytes([value & 127])
    while value := value >> 7:
        out = bytes([value & 127 | 128]) + out
    return out


def pieces():
    """Every track: its name and its piece."""
    for path in sorted(MUSIC.glob("*.json")):
        song = json.loads(path.read_text())
        if "form" in song:
            for version in range(1, song.get("versions", 1) + 1):
                try:
                    piece = Piece(song, version)
                except (KeyError, ValueError, AttributeError) as fault:
                    raise ValueError(f"{path.name}: {'no ' if isinstance(fault, KeyError) else ''}{fault}") from None
                yield path.stem + (f"-{version}" if "versions" in song else ""), piece


def write_all(folder=MUSIC):
    written, lines = [], []
    for name, piece in pieces():
        written.append(folder / f"{name}.mid")
        written[-1].write_bytes(piece.midi())
        lines.append(json.dumps({"file": f"{name}.mid", "for": piece.song["for"], "title": piece.song["title"],
                                 "seconds": round(piece.seconds, 3)}))
    if folder == MUSIC:
        (folder / "tracks.json").write_text('{"tracks": [\n ' + ",\n ".join(lines) + "\n]}\n")
    return written


if __name__ == "__main__":
    for path in write_all():
        print(path.name, path.stat().st_size, "bytes")
