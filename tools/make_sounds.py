#!/usr/bin/env python3
"""Makes the game's sounds: small melodies for wood, bells and paper, each as loud to the ear as its kind should be.

usage: make_sounds.py <output folder>

To change a sound, change its line in SOUNDS. All notes belong to C major, so that sounds which meet go together.
A phone's speaker plays little below 400 Hz: a sound needs a note from A4 up to be heard there.
"""
import array
import math
import pathlib
import random
import sys
import wave

RATE = 44100

# Instruments: partials as (times the frequency, loudness, times the decay), and seconds until they sound in full.
WOOD = [(1, 1, 1), (3.93, .22, .3), (9.2, .06, .12)], .002
BELL = [(1, 1, 1), (2, .35, .7), (3.01, .18, .5), (4.98, .07, .3)], .004
SOFT = [(1, 1, 1), (2, .12, .8), (3, .04, .5)], .03

# How loud each kind is, in the loudness units of broadcasting.
BUTTON, TILE, ANSWER, PARTY = -27, -24, -22, -19


def note(instrument, name, at=0, decay=.08, loudness=1):
    """`decay` is how long it takes to fade to a third."""
    pitch = 12 * int(name[-1]) + "C D EF G A B".index(name[0]) + 12
    return instrument, 440 * 2 ** ((pitch - 69) / 12), at, decay, loudness


def paper(at=0, seconds=.1, loudness=.3, brightness=.3):
    """A rustle, or a knock when it is short."""
    return None, brightness, at, seconds, loudness


SOUNDS = {
    "button_click": (BUTTON, [note(WOOD, "G5", decay=.022), paper(seconds=.006, loudness=.15)]),
    "button_play": (BUTTON, [note(WOOD, "C5", decay=.05), note(WOOD, "G5", .08, .09)]),
    "button_switch": (BUTTON, [note(WOOD, "E5", decay=.02), note(WOOD, "A5", .045, .03)]),
    "letter_placement": (TILE, [note(WOOD, "C5", decay=.035), paper(seconds=.012, loudness=.5)]),
    "bot_placement": (TILE, [note(WOOD, "A4", decay=.04), paper(seconds=.012, loudness=.35, brightness=.15)]),
    "checker_move": (TILE, [paper(seconds=.2, loudness=.25, brightness=.12), note(WOOD, "D5", .17, .03, .8)]),
    "page_turn": (TILE, [paper(seconds=.5, loudness=.3, brightness=.2), paper(.42, .16, .5, .3),
                         note(WOOD, "C4", .56, .02, .25)]),
    "letter_success": (ANSWER, [note(BELL, "E5", decay=.12), note(BELL, "G5", .06, .16, .7)]),
    "letter_negative": (ANSWER, [note(SOFT, "F5", decay=.07), note(SOFT, "B4", .1, .1)]),
    "word_success": (ANSWER, [note(BELL, "C5", decay=.14), note(BELL, "E5", .08, .16), note(BELL, "G5", .16, .3)]),
    "coin": (ANSWER, [note(BELL, "B5", decay=.03, loudness=.7), note(BELL, "E6", .035, .07)]),
    "deck_bonus": (PARTY, [note(BELL, name, i * .055, .12 + .03 * i, .8)
                           for i, name in enumerate(["G5", "A5", "C6", "D6", "E6", "G6"])]),
    "level_complete": (PARTY, [note(BELL, name, i * .1, .2 if i < 4 else .4)
                               for i, name in enumerate(["C5", "D5", "E5", "G5", "C6"])]),
    "win": (PARTY, [note(BELL, "G4", decay=.15), note(BELL, "C5", .13, .15), note(BELL, "E5", .26, .2)]
            + [note(BELL, name, .42, .45, .6) for name in ("C4", "G4", "E5", "G5", "C6")]),
    # The star rises after 0.6 seconds and lands after 1.4.
    "star_fly": (ANSWER, [paper(seconds=.5, loudness=.12, brightness=.1)]
                 + [note(BELL, name, .6 + i * .11, .1, .45) for i, name in enumerate(["G5", "C6", "E6", "D6", "C6", "A5"])]
                 + [note(WOOD, "C5", 1.4, .05), note(BELL, "G6", 1.4, .2, .6)]),
    "month_complete": (PARTY, [note(WOOD, name, i * .06, .09, .8)
                               for i, name in enumerate("C4 E4 G4 A4 C5 D5 E5 G5 A5 C6".split())]
                       + [note(BELL, "E6", .62, .25, .6)]),
    "cup": (PARTY, [note(BELL, name, i * .12, .14) for i, name in enumerate(["G4", "G4", "C5", "E5"])]
            + [note(BELL, name, .6, .5, .55) for name in ("C4", "G4", "C5", "E5", "G5")]
            + [note(BELL, name, .85 + i * .08, .18, .3) for i, name in enumerate(["C6", "E6", "G6"])]),
    "lose": (PARTY, [note(SOFT, "E5", decay=.22, loudness=.8), note(SOFT, "D5", .2, .22, .8), note(SOFT, "C5", .4, .25)]
             + [note(SOFT, name, .64, .4, .5) for name in ("A3", "E4", "A4")]),
}


def play(samples, part, chance):
    instrument, frequency, at, decay, loudness = part
    start = int(at * RATE)
    if instrument is None:
        value = 0
        for i in range(min(int(decay * RATE), len(samples) - start)):
            value += frequency * (chance.uniform(-1, 1) - value)
            samples[start + i] += loudness * value * math.sin(math.pi * i / (decay * RATE)) ** .5
        return
    partials, attack = instrument
    for times, share, life in partials:
        step, fade = 2 * math.pi * frequency * times / RATE, math.exp(-1 / (decay * life * RATE))
        level = loudness * share
        for i in range(min(int(7 * decay * life * RATE), len(samples) - start)):
            samples[start + i] += level * min(1, i / (attack * RATE)) * math.sin(step * i)
            level *= fade


def loudness(samples):
    """Of the loudest 0.2 seconds, weighted as the ear hears it: ITU-R BS.1770."""
    for b0, b1, b2, a1, a2 in ((1.53084123, -2.65098000, 1.16907908, -1.66365511, .71259543),
                               (1, -2, 1, -1.98916967, .98919904)):
        x1 = x2 = y1 = y2 = 0
        out = []
        for x in samples:
            y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2
            x1, x2, y1, y2 = x, x1, y, y1
            out.append(y)
        samples = out
    window = RATE // 5
    power = most = sum(y * y for y in samples[:window])
    for i in range(window, len(samples)):
        power += samples[i] ** 2 - samples[i - window] ** 2
        most = max(most, power)
    return -.691 + 10 * math.log10(most / window)


def make(name, wanted, parts):
    length = max(at + (decay if instrument is None else 5 * decay) for instrument, _, at, decay, _ in parts)
    samples = [0.0] * int(length * RATE)
    chance = random.Random(name)
    for part in parts:
        play(samples, part, chance)
    factor = 10 ** ((wanted - loudness(samples)) / 20)
    peak = factor * max(map(abs, samples))
    if peak > .7:
        sys.exit(f"{name} would be too loud for a moment ({peak:.2f}): let its parts begin softer")
    fade = RATE // 100
    for i in range(fade):
        samples[-1 - i] *= i / fade
    return array.array("h", (round(32767 * factor * sample) for sample in samples))


def write(path, wanted, parts):
    with wave.open(str(path), "wb") as file:
        file.setparams((1, 2, RATE, 0, "NONE", ""))
        file.writeframes(make(path.stem, wanted, parts).tobytes())


def main():
    output = pathlib.Path(sys.argv[1])
    output.mkdir(parents=True, exist_ok=True)
    for name, sound in SOUNDS.items():
        write(output / f"{name}.wav", *sound)


if __name__ == "__main__":
    main()
