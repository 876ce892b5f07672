"""Plays the shipped program as a stranger would: with a real mouse, in a real window, on a virtual display.

He sees nothing but pixels. He follows the first lesson to its end, pans and zooms, quits, and must find his coins at
the next start. If he fails, what he saw last is in build/mouse.ppm.

    python3 tools/play_by_mouse.py build/release/liftora
"""
import os
import re
import subprocess
import sys
import tempfile
import time
from pathlib import Path

WIDTH, HEIGHT = 1280, 720
# Places in the first view of a new gym.
FLOOR = (640, 560)
COINS = (902, 28, 982, 54)
EXPERIENCE = (104, 46)
PATIENCE = 300  # seconds for the whole lesson, on a busy machine without a graphics card


class Screen:
    """A virtual display whose pixels can be read."""

    def __init__(self, folder):
        reader, writer = os.pipe()
        self.server = subprocess.Popen(
            ["Xvfb", "-displayfd", str(writer), "-screen", "0", f"{WIDTH}x{HEIGHT}x24", "-fbdir", folder, "-nocursor"],
            pass_fds=[writer], stderr=subprocess.DEVNULL)
        os.close(writer)
        self.environment = dict(os.environ, DISPLAY=":" + os.read(reader, 16).decode().strip(), SDL_VIDEODRIVER="x11",
                                SDL_AUDIODRIVER="dummy", LANG="en_US.UTF-8")
        self.file = Path(folder, "Xvfb_screen0")
        self.pixels = b""

    def look(self):
        self.pixels = self.file.read_bytes()[-WIDTH * HEIGHT * 4:]

    def color(self, x, y):
        blue, green, red = self.pixels[(y * WIDTH + x) * 4:][:3]
        return red, green, blue

    def row(self, y, left=0, right=WIDTH):
        line = self.pixels[(y * WIDTH + left) * 4:(y * WIDTH + right) * 4]
        return zip(line[2::4], line[1::4], line[0::4])

    def band(self, is_wanted, shortest):
        """Middle, height and length of the highest run of such colours that is long enough."""
        for y in range(0, HEIGHT, 4):
            if run := re.search(b"\1{%d,}" % shortest, bytes(is_wanted(*color) for color in self.row(y))):
                return (run.start() + run.end()) // 2, y, run.end() - run.start()
        return None

    def mouse(self, *words):
        subprocess.run(["xdotool", *map(str, words)], env=self.environment, check=True)

    def click(self, x, y):
        self.mouse("mousemove", x, y, "sleep", 0.1, "mousedown", 1, "sleep", 0.05, "mouseup", 1, "sleep", 0.7)

    def keep(self, file):
        rows = (bytes(part for color in self.row(y) for part in color) for y in range(HEIGHT))
        Path(file).write_bytes(b"P6 %d %d 255\n" % (WIDTH, HEIGHT) + b"".join(rows))


class Game:
    def __init__(self, program, screen, folder):
        self.log = Path(folder, "said.txt")
        with self.log.open("w") as log:
            self.process = subprocess.Popen([program, "--log", "--folder", Path(folder, "saves")], env=screen.environment,
                                            stdout=log, stderr=log)

    def has_said(self, pattern):
        expect(self.process.poll() is None, "the game has ended by itself")
        return re.search(pattern, self.log.read_text())

    def quit(self):
        self.process.terminate()
        expect(self.process.wait(30) == 0, "the game ends with a failure")
        troubles = re.findall(r"^(?:warning|error).*", self.log.read_text(), re.MULTILINE)
        expect(not troubles, "\n".join(troubles))


def expect(holds, otherwise):
    if not holds:
        raise AssertionError(otherwise)


def wait_until(what, is_so, seconds=90):
    end = time.monotonic() + seconds
    while not is_so():
        expect(time.monotonic() < end, f"he has waited in vain for {what}")
        time.sleep(0.2)


def is_arrow(red, green, blue):
    """The gold of a lesson's arrow; the floor has more blue."""
    return red > 235 and 160 < green < 205 and blue < 105


def is_main_button(red, green, blue):
    """Its green; the walls' mint has more blue, grass and leaves have less."""
    return 50 < red < 105 and green > 178 and 20 < blue - red < 45


def before_arrow(screen, band):
    """A place before its tip. The band is the first long row of gold: the head of an arrow that points down, whose
    shaft is above it, or the shaft of one that points to the left."""
    middle, y, length = band
    points_down = is_arrow(*screen.color(middle, y - 12))
    return (middle, y + 88) if points_down else (middle - length // 2 - 70, y + 16)


def follow_lesson(screen):
    """One move: he clicks before an arrow's tip, or a green button. Where he is left to himself, he waits."""
    screen.look()
    if arrow := screen.band(is_arrow, 50):
        screen.click(*before_arrow(screen, arrow))
    elif button := screen.band(is_main_button, 120):
        screen.click(button[0], button[1] + 20)
    return False


def digits(screen):
    """The dark pixels of the coins' counter."""
    screen.look()
    left, top, right, bottom = COINS
    return [max(color) < 100 for y in range(top, bottom) for color in screen.row(y, left, right)]


def pan_and_zoom(screen):
    """The row of the ground that he has grabbed moves as far as the mouse."""
    x, y = FLOOR
    screen.look()
    before = list(screen.row(y))
    screen.mouse("mousemove", x, y, "sleep", 0.2, "mousedown", 1)
    for way in range(20, 201, 20):
        screen.mouse("sleep", 0.1, "mousemove", x - way, y)
    screen.mouse("sleep", 1, "mouseup", 1, "sleep", 1)
    screen.look()
    after = list(screen.row(y))
    moved = min(range(400), key=lambda way: sum(abs(after[at][2] - before[at + way][2]) for at in range(150, 800)))
    expect(abs(moved - 200) < 25, f"a drag of 200 pixels moves the ground by {moved}")

    def floor_share():
        screen.look()
        colors = (color for y in range(0, HEIGHT, 8) for color in screen.row(y))
        return sum(140 < red < 170 and 175 < green < 205 and 205 < blue < 232 for red, green, blue in colors)

    near = floor_share()
    screen.mouse("click", "--repeat", 12, "--delay", 150, 5)
    wait_until("the wheel to zoom out", lambda: floor_share() < near / 2, 20)


def play(program, screen, folder, games):
    games.append(game := Game(program, screen, folder))
    wait_until("the first lesson", lambda: game.has_said('Added save blocker "Tutorial"'))
    wait_until("the end of the first lesson",
               lambda: game.has_said('Removed save blocker "Tutorial"') or follow_lesson(screen), PATIENCE)
    time.sleep(4)  # the coins fly, and the counter counts
    earned = digits(screen)
    game.quit()

    games.append(game := Game(program, screen, folder))
    wait_until("the second start", lambda: game.has_said("All startup flow completed"))
    wait_until("the coins that he had", lambda: digits(screen) == earned, 30)
    red, _, blue = screen.color(*EXPERIENCE)
    expect(any(earned) and blue > red + 100, "no guest has paid")
    pan_and_zoom(screen)
    game.quit()


def main():
    with tempfile.TemporaryDirectory() as folder:
        screen, games, began = Screen(folder), [], time.monotonic()
        try:
            play(sys.argv[1], screen, folder, games)
            print(f"A real mouse has played the first lesson and found its coins again in {time.monotonic() - began:.0f} s")
        except AssertionError as failure:
            screen.look()
            screen.keep("build/mouse.ppm")
            sys.exit(f"{games[-1].log.read_text()[-3000:]}\nWith a real mouse: {failure}")
        finally:
            for process in [game.process for game in games] + [screen.server]:
                process.kill()
                process.wait()


main()
