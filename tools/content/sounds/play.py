#!/usr/bin/python3
"""Renders the game's sounds to WAV files, to be listened to.

    ./play.py                 everything, into the folder `wav`
    ./play.py tap claim -o x  only these, into the folder `x`
    ./play.py --level         writes into effects.json the gains that make each effect as loud as its group

Effects follow format.md and need python3-numpy; music is played by fluidsynth
through the font of timgm6mb-soundfont."""
import argparse, json, pathlib, re, subprocess, sys, wave
import numpy as np
sys.dont_write_bytecode = True
import make_midi

DATA = pathlib.Path(__file__).resolve().parents[3] / "content" / "Sounds"
FONT = "/usr/share/sounds/sf2/TimGM6mb.sf2"
RATE = 44100
TOP = 8000.0                    # no partial above this
TAIL = 0.2                      # seconds that the room rings on
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def count(seconds):
    return int(seconds * RATE + 0.5)


def hertz(pitch, notes=()):
    """A number is in hertz, "C5" is a note, "#2" the second note of the variant."""
    if isinstance(pitch, (int, float)):
        return float(pitch)
    if pitch[0] == "#":
        pitch = notes[int(pitch[1:]) - 1]
    step = STEPS[pitch[0]] - (pitch[1] == "b")
    return 440.0 * 2 ** ((step + 12 * (int(pitch[-1]) + 1) - 69) / 12)


def white(length, seed):
    out, x = np.empty(length), seed
    for i in range(length):
        x = (x * 1664525 + 1013904223) & 0xFFFFFFFF
        out[i] = x / 2147483648.0 - 1.0
    return out


def noise(corner, seed):
    """White noise, band-passed and then low-passed at a corner that may move."""
    f = 2.0 * np.sin(np.pi * np.minimum(corner, 7000.0) / RATE)
    out = np.empty(len(corner))
    low = band = low2 = band2 = 0.0
    for i, (x, k) in enumerate(zip(white(len(corner), seed).tolist(), f.tolist())):
        low += k * band
        band += k * (x - low - band)
        low2 += k * band2
        band2 += k * (band - low2 - 1.2 * band2)
        out[i] = low2
    return out


def voice(v, waves, notes, seed):
    attack, hold, fall = v.get("attack", 0.002), v.get("hold", 0.0), v["fall"]
    t = np.arange(count(attack + hold + fall)) / RATE
    first = hertz(v["pitch"], notes)
    last = hertz(v.get("to", v["pitch"]), notes)
    pitch = first * (last / first) ** np.minimum(t / v.get("slide", attack + hold + fall), 1.0)
    u = np.minimum(t / attack, 1.0)
    rise = u * u * (3.0 - 2.0 * u)

    def envelope(speed):
        return rise * np.clip(1.0 - np.maximum(t - attack - hold, 0.0) * speed / fall, 0.0, 1.0) ** 4

    if v["wave"] == "noise":
        return v["gain"] * noise(pitch, seed) * envelope(1.0)
    phase = np.concatenate(([0.0], np.cumsum(pitch)[:-1])) / RATE
    out = np.zeros(len(t))
    for ratio, amount, speed in waves[v["wave"]]:
        top = ratio * max(first, last)
        if top < TOP:
            amount /= 1.0 + (top / v.get("dark", 4000.0)) ** 2
            out += amount * np.sin(2.0 * np.pi * ratio * phase) * envelope(speed)
    return v["gain"] * out


def comb(x, delay, back):
    y = x.copy()
    for i in range(delay, len(y), delay):
        y[i:i + delay] += back * y[i - delay:i][:len(y) - i]
    return y


def room(x):
    soft, s = np.empty(len(x)), 0.0
    for i, value in enumerate(x.tolist()):
        s += 0.3 * (value - s)
        soft[i] = s
    y = sum(comb(soft, d, 0.62) for d in (1117, 1277, 1423, 1553)) / 4.0
    for delay in (211, 83):                          # all-pass: echoes become a cloud
        late = np.concatenate((np.zeros(delay), y))[:len(y)]
        y = comb(late - 0.6 * y, delay, 0.6)
    return y


def effect(sound, waves, variant=0):
    """One variant of one effect, as samples from -1 to 1."""
    notes = sound["notes"][variant] if "notes" in sound else ()
    parts = [(count(v.get("at", 0.0)), voice(v, waves, notes, 1 + 7 * i + variant))
             for i, v in enumerate(sound["voices"])]
    mix = np.zeros(max(at + len(p) for at, p in parts) + count(TAIL))
    for at, p in parts:
        mix[at:at + len(p)] += p
    mix += sound.get("room", 0.25) * room(mix)
    tail = count(TAIL)
    mix[-tail:] *= (1.0 - np.arange(tail) / tail) ** 2
    return sound["gain"] * mix


def effects():
    """Every variant of every effect: name, number, samples."""
    data = json.loads((DATA / "effects.json").read_text())
    for name, sound in data["effects"].items():
        for i in range(len(sound.get("notes", [0]))):
            yield name, i, effect(sound, data["waves"], i)


def heard(samples, size):
    """The spectrum of what the ear makes of a sound, after ITU-R BS.1770."""
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(size, 1.0 / RATE) / 48000.0)
    return (np.fft.rfft(samples, size)
            * (1.53512485958697 - 2.69169618940638 * z + 1.19839281085285 * z * z)
            / (1 - 1.69065929318241 * z + 0.73248077421585 * z * z)
            * (1 - z) ** 2 / (1 - 1.99004745483398 * z + 0.99007225036621 * z * z))


def loudness(samples):
    """Of a sound's loudest 0.2 seconds, in LUFS."""
    power = np.fft.irfft(heard(samples, 1 << len(samples).bit_length()))[:len(samples)] ** 2
    width = count(0.2)
    total = np.cumsum(np.concatenate((np.zeros(width), power)))
    return -0.691 + 10.0 * np.log10(max((total[width:] - total[:-width]).max() / width, 1e-12))


def level():
    """Sets every effect's gain so that the mean of its variants is as loud as its group."""
    path = DATA / "effects.json"
    text, data, found = path.read_text(), json.loads(path.read_text()), {}
    for name, _, samples in effects():
        found.setdefault(name, []).append(loudness(samples))
    for name, values in found.items():
        sound = data["effects"][name]
        gain = sound["gain"] * 10 ** ((data["groups"][sound["group"]]["loudness"] - np.mean(values)) / 20.0)
        text = re.sub(rf'(?<=\n)("{name}": .*?"gain": )[\d.]+', rf"\g<1>{gain:.3f}", text, count=1)
    path.write_text(text)


def write_wav(path, samples):
    with wave.open(str(path), "wb") as out:
        out.setnchannels(1), out.setsampwidth(2), out.setframerate(RATE)
        out.writeframes((np.clip(samples, -1, 1) * 32767).astype("<i2").tobytes())


def render_music(path, midi):
    subprocess.run(["fluidsynth", "-ni", "-q", "-g", "0.56", "-r", str(RATE), "-F", str(path), FONT, str(midi)],
                   check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)


if __name__ == "__main__":
    args = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    args.add_argument("names", nargs="*")
    args.add_argument("-o", "--out", type=pathlib.Path, default=DATA / "wav")
    args.add_argument("--level", action="store_true")
    args = args.parse_args()
    if args.level:
        raise SystemExit(level())
    args.out.mkdir(parents=True, exist_ok=True)
    for name, number, samples in effects():
        if not args.names or name in args.names:
            write_wav(args.out / f"{name}-{number + 1}.wav", samples)
    for midi in make_midi.write_all(args.out):
        if not args.names or midi.stem in args.names:
            render_music(midi.with_suffix(".wav"), midi)
        midi.unlink()
