#!/usr/bin/env python3
"""Plays the race many times and prints the chances, with the numbers of Race/rules.json.

    python3 race_model.py [races]

A thumb is a mean time between two taps, how unevenly it taps, and how much faster it taps on the last 40 metres.
Form is 0 for a talent who just meets what the event asks, 1 for one who has trained all of it further.
"""
import json
import random
import sys
from pathlib import Path

RULES = json.loads((Path(__file__).resolve().parents[3] / "content" / "machines" / "Race" / "rules.json").read_text(encoding="utf-8"))
STEP = 0.1  # seconds

THUMBS = {
    "hammers away": (0.17, 0.3, 1.0),
    "first time": (0.55, 0.18, 1.0),
    "plays by itself": (RULES["thumb"]["tempo"], RULES["thumb"]["wobble"], 1.0),
    "attentive": (0.44, 0.08, 1.1),
    "musician": (0.42, 0.045, 1.3),
}


def between(pair, share):
    return pair[0] + (pair[1] - pair[0]) * share


class Runner:
    """The player's talent. The game calls tap() when the thumb comes down and step() every frame."""

    def __init__(self, form, level):
        self.form, self.level = form, level
        self.place = self.speed = self.rhythm = self.puffing = self.since = 0.0
        self.breath, self.gaps = 1.0, []
        self.stumbles = 0

    def tap(self):
        gap, self.since = self.since, 0.0
        if self.puffing > 0:
            return
        if gap < RULES["tempo"]["too_fast"]:
            self.breath -= RULES["breath"]["wild"]
            self.rhythm *= 1 - RULES["run"]["learn"]
            return
        if gap < RULES["tempo"]["asleep"]:
            if self.gaps:
                mean = sum(self.gaps) / len(self.gaps)
                even = max(0.0, 1 - abs(gap - mean) / mean / RULES["run"]["even"])
                self.rhythm += RULES["run"]["learn"] * (even - self.rhythm)
            self.gaps = (self.gaps + [gap])[-RULES["run"]["taps"]:]

    def step(self, time):
        run, tempo, air = RULES["run"], RULES["tempo"], RULES["breath"]
        self.since += time
        if self.since > tempo["asleep"]:
            self.rhythm, self.gaps = self.rhythm * (1 - time), []
        beat = sum(self.gaps) / len(self.gaps) if self.gaps else 2 * tempo["calm"]
        top = between(run["speed"], self.form)
        if self.puffing > 0:
            self.puffing -= time
            goal = top * run["stand"]
        else:
            goal = top * (run["stand"] + (1 - run["stand"]) * self.rhythm)
            goal *= min(tempo["most"], (tempo["calm"] / beat) ** tempo["power"])
            load = max(0.0, tempo["calm"] / beat - air["from"]) * between(air["ease"], self.form)
            self.breath = min(1.0, self.breath + (air["gain"] - air["cost"] * load) * time)
            if self.breath <= 0:
                self.puffing, self.breath = air["puff"], air["back"]
        self.speed += (goal - self.speed) * min(1.0, time / run["swing"])
        before, self.place = self.place, self.place + self.speed * time
        every = self.level.get("hurdles")
        if every and int(self.place / every) > int(before / every) and self.rhythm < RULES["hurdle"]["needs"]:
            self.speed *= RULES["hurdle"]["keeps"]
            self.stumbles += 1


def rival_time(rival, level, chance):
    """A rival runs its own race: a speed drawn before the start, and a start and an end that are its habit."""
    speed = chance.gauss(rival["speed"], rival["spread"]) * level["rivals"]
    parts = 20
    return sum(level["distance"] / parts / (speed * between((rival["start"], rival["end"]), (part + 0.5) / parts))
               for part in range(parts))


def race(form, level, thumb, chance):
    """One race: the place from 1 to 4, and the seconds."""
    tempo, wobble, sprint = thumb
    runner, time, next_tap = Runner(form, level), 0.0, 0.3
    while runner.place < level["distance"] and time < 120:
        runner.step(STEP)
        time += STEP
        if time >= next_tap:
            # the tap falls between two steps: give it its exact moment
            late = time - next_tap
            runner.since -= late
            runner.tap()
            runner.since = late
            pace = tempo / (sprint if level["distance"] - runner.place < 40 else 1)
            next_tap += max(0.09, chance.gauss(pace, pace * wobble))
    return 1 + sum(rival_time(rival, level, chance) < time for rival in RULES["rivals"]), time, runner.stumbles


def main():
    races = int(sys.argv[1]) if len(sys.argv) > 1 else 200
    chance = random.Random(7)
    forms = (0, 0.5, 1)
    for name, level in RULES["levels"].items():
        print(f"\n{name}: first places in 100 (mean place), by form")
        print(" " * 18 + "".join(f"{form:>13}" for form in forms) + "    seconds")
        for thumb, how in THUMBS.items():
            cells, seconds = "", []
            for form in forms:
                results = [race(form, level, how, chance) for _ in range(races)]
                wins = sum(place == 1 for place, *_ in results) * 100 / races
                cells += f"{wins:7.0f} ({sum(place for place, *_ in results) / races:.1f})"
                seconds += [time for _, time, _ in results]
            print(f"{thumb:<18}{cells}    {min(seconds):.0f} to {max(seconds):.0f}")


if __name__ == "__main__":
    main()
