#!/usr/bin/python3
"""Measures how the effects and the music sound.

    ./measure.py          all of them
    ./measure.py FOLDER   compares the effects that the game has written there as WAV files with those of play.py

Prints one line for each fault and ends with 1 when there is any. Needs python3-numpy, fluidsynth and
timgm6mb-soundfont."""
import json, pathlib, sys, tempfile, wave
from concurrent.futures import ThreadPoolExecutor
sys.dont_write_bytecode = True
import numpy as np
import make_midi, play

DATA = pathlib.Path(__file__).resolve().parents[3] / "content" / "Sounds"
LOUDNESS = {"gym": -23.4, "race": -22.0}         # of all of a track, in LUFS
problems = []


def effect_sound(name, group, samples):
    peak = np.abs(samples).max()
    heard = play.loudness(samples)
    power = np.abs(np.fft.rfft(samples)) ** 2
    pitch = np.fft.rfftfreq(len(samples), 1.0 / play.RATE)
    if abs(heard - group["loudness"]) > 1.5:
        problems.append(f"{name}: {heard:.1f} LUFS, its group has {group['loudness']} (play.py --level)")
    if peak > 0.7:
        problems.append(f"{name}: a peak of {peak:.2f} leaves no room for other sounds")
    if max(abs(samples[0]), abs(samples[-1]), abs(samples.mean())) > 0.002 * peak:
        problems.append(f"{name}: does not begin, end and rest at 0, so it clicks")
    if np.abs(np.diff(samples)).max() > 0.45 * peak:
        problems.append(f"{name}: a jump of {np.abs(np.diff(samples)).max() / peak:.2f} of its peak clicks")
    if power[pitch > 4000].sum() > 0.05 * power.sum():
        problems.append(f"{name}: shrill, {power[pitch > 4000].sum() / power.sum():.0%} lies above 4000 Hz")
    if power[pitch > 500].sum() < 0.2 * power.sum():
        problems.append(f"{name}: a phone hardly plays it, {power[pitch < 500].sum() / power.sum():.0%} lies below 500 Hz")


def effects():
    data = json.loads((DATA / "effects.json").read_text())
    for name, number, samples in play.effects():
        group = data["groups"][data["effects"][name]["group"]]
        effect_sound(f"{name}-{number + 1}", group, samples)


def music_sound(name, piece, midi):
    with tempfile.TemporaryDirectory() as folder:
        path = pathlib.Path(folder) / "track.wav"
        play.render_music(path, midi)
        with wave.open(str(path)) as file:
            sound = np.frombuffer(file.readframes(-1), "<i2").reshape(-1, 2) / 32768.0
    size = 1 << 16
    blocks = sound[:play.count(piece.seconds) // size * size].T.reshape(2, -1, size)
    power = sum(2.0 * (np.abs(play.heard(block, size)) ** 2).sum() for side in blocks for block in side)
    heard, wanted = -0.691 + 10.0 * np.log10(power / size / blocks[0].size), LOUDNESS[piece.song["for"]]
    if abs(heard - wanted) > 1.2:
        problems.append(f"{name}: {heard:.1f} LUFS instead of {wanted}")
    if np.abs(sound).max() > 0.7:
        problems.append(f"{name}: a peak of {np.abs(sound).max():.2f} leaves no room for the effects")


def music():
    with ThreadPoolExecutor() as pool:
        list(pool.map(lambda item: music_sound(*item, make_midi.MUSIC / f"{item[0]}.mid"), make_midi.pieces()))


def compare(folder):
    for name, number, samples in play.effects():
        path = folder / f"{name}-{number + 1}.wav"
        if not path.exists():
            problems.append(f"{path.name} is missing")
            continue
        with wave.open(str(path)) as file:
            other = np.frombuffer(file.readframes(-1), "<i2") / 32767.0
        if len(other) != len(samples):
            problems.append(f"{path.name} has {len(other)} samples instead of {len(samples)}")
            continue
        off = np.sqrt(((other - samples) ** 2).mean() / (samples ** 2).mean())
        if off > 0.01:
            problems.append(f"{path.name} differs by {off:.1%}")


if __name__ == "__main__":
    if len(sys.argv) > 1:
        compare(pathlib.Path(sys.argv[1]))
    else:
        effects()
        music()
    print("\n".join(problems), end="\n" if problems else "")
    sys.exit(bool(problems))
