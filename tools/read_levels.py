#!/usr/bin/env python3
"""Prints levels as text, or checks them against the rules that the game and its players rely on.

usage: read_levels.py LOCALE[:daily|:events] [PLACE...]   prints those levels, counted from 1; all without a place
       read_levels.py --check                             measures every catalog; exits with 1 when one has a fault
"""
import collections
import glob
import os
import statistics
import struct
import sys
import zipfile
import zlib

PROJECT = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
FOLDERS = {"prod": f"{PROJECT}/assets", "daily": f"{PROJECT}/services/pools", "events": f"{PROJECT}/services/pools"}
MAIN_LEVELS = {"en_us": 500, "en_gb": 500, "fr_fr": 300, "de_de": 300}
POOL_LEVELS = {"daily": 366, "events": 240}
WORD_PAUSE, SHORT_WORD_PAUSE, CLUE_PAUSE = 20, 10, 100
FEWEST_OPEN, MOST_PICTURES, MOST_SHARED = 27, 3, 4
FIRST_STEPS, GENTLE_LEVELS = 5, 20  # levels that are all easy ones, and those without a clue of the hardest mark


class Record:
    """Decodes a binary record by its own description into dictionaries of field index to value."""

    NUMBERS = {200: "?", 201: "B", 202: "<h", 203: "<H", 204: "<i", 205: "<I", 206: "<q", 207: "<Q", 213: "<f"}

    def __new__(cls, data):
        self = super().__new__(cls)
        self.data, self.at = data, 19
        form, _, _, _, length, _, _ = struct.unpack_from("<BHHIHII", data)
        assert form == 1, "unknown format"
        classes = {}
        while self.at < 19 + length:
            number, count = self.number("B"), self.number("B")
            classes[number] = [(self.number("B"), self.type()) for _ in range(count)]
        self.classes = classes
        value = self.value((self.number("B"),))
        assert self.at == len(data), "bytes left over"
        return value

    def number(self, form):
        (value,) = struct.unpack_from(form, self.data, self.at)
        self.at += struct.calcsize(form)
        return value

    def type(self):
        kind = self.number("B")
        return (kind,) + tuple(self.type() for _ in range({209: 1, 210: 1, 211: 2}.get(kind, 0)))

    def value(self, kind):
        if kind[0] < 200:
            return {index: self.value(type) for index, type in self.classes[kind[0]]}
        if kind[0] in self.NUMBERS:
            return self.number(self.NUMBERS[kind[0]])
        if kind[0] == 212:
            return chr(self.number("<H"))
        count = self.number("<H")
        if kind[0] == 208:
            self.at += count
            return self.data[self.at - count : self.at].decode("utf-8")
        return [self.value(kind[1]) for _ in range(count)]


class Level:
    def __init__(self, path):
        with zipfile.ZipFile(path) as bundle:
            description = Record(bundle.read("assets/data/levelbundle.asset"))
            data = Record(bundle.read(description[3]))
            self.files = bundle.namelist()
        self.width, self.height = description[1], description[2]
        assert len(data[1]) == self.width * self.height - 1, "wrong number of cells"
        self.cells = {((i + 1) % self.width, (i + 1) // self.width): cell for i, cell in enumerate(data[1])}
        self.open = {(code % 256, code // 256) for code in data[2][0][2]}
        self.letters = {at for at in self.cells if self.letter(*at)}
        self.pictures = [cell[5] for cell in self.cells.values() if cell[5]]
        self.words = [("".join(self.letter(*cell) for cell in cells), clue) for clue, cells in self.clues()]

    def letter(self, x, y):
        """None for clue cells and outside of the grid."""
        letter = self.cells.get((x, y), {1: "\0"})[1]
        return None if letter == "\0" else letter

    def clues(self):
        """(clue, cells of its word) in the order of their cells. A picture's name stands in brackets."""
        for (x, y), cell in self.cells.items():
            direction, text, below = cell[2], f"[{cell[5]}]" if cell[5] else cell[3], cell[4]
            right, down = (1, 0), (0, 1)
            for step, clue in [[], [(right, text)], [(down, text)], [(right, text), (down, below)]][direction]:
                word, at = [], (x + step[0], y + step[1])
                while self.letter(*at):
                    word.append(at)
                    at = at[0] + step[0], at[1] + step[1]
                yield clue, word

    def text(self):
        def show(x, y):
            letter = self.letter(x, y) or "#"
            return letter if (x, y) in self.open else letter.lower()

        rows = [" ".join(show(x, y) for x in range(self.width)) for y in range(self.height)]
        return "\n".join(rows + [""] + [f"{word}: {clue}" for word, clue in self.words])

    def given(self):
        return 1 - len(self.open) / len(self.letters)

    def is_easy(self):
        """A quarter to a third of the letters are given, and most of them help two words."""
        through = collections.Counter(cell for _, cells in self.clues() for cell in cells)
        helped = [through[cell] for cell in self.letters - self.open]
        return 1 / 4 <= self.given() <= 1 / 3 and helped.count(2) > helped.count(1)

    def is_hard(self):
        return self.given() < 0.08

    def runs(self):
        """The cells of all that needs a clue: two letters in a row, or one next to the edge."""
        for x, y in self.letters:
            for step in ((1, 0), (0, 1)):
                before, run = (x - step[0], y - step[1]), [(x, y)]
                while (run[-1][0] + step[0], run[-1][1] + step[1]) in self.letters:
                    run.append((run[-1][0] + step[0], run[-1][1] + step[1]))
                if before not in self.letters and (len(run) > 1 or 0 in before):
                    yield run

    def faults(self):
        runs = sorted(self.runs())
        rules = {
            "a letter in the first row or column": any(0 in at for at in self.letters),
            "an open cell without a letter": self.open - self.letters,
            "a cell with neither letter nor clue": any(
                at not in self.letters and not cell[3] and not cell[5] for at, cell in self.cells.items()
            ),
            "clues and words don't match": runs != sorted(cells for _, cells in self.clues()),
            "a letter without a word": self.letters - {cell for run in runs for cell in run},
            "a word with nothing to play": any(not self.open & set(run) for run in runs),
            "a word twice": len(dict(self.words)) < len(self.words),
            "too many pictures": len(self.pictures) > MOST_PICTURES,
            "a picture is missing": any(f"{name}.png" not in self.files for name in self.pictures),
        }
        return [fault for fault, is_there in rules.items() if is_there]


def load(kind, locale):
    """(file, level) of each level, in catalog order."""
    with open(f"{FOLDERS[kind]}/catalogs/catalog_{kind}_{locale}.bytes", "rb") as file:
        catalog = Record(file.read())
    for level in catalog[3][1]:
        path = f"{FOLDERS[kind]}/levels/{catalog[1][1]}/{level[1]}/{level[2]}/level.bundle"
        with open(path, "rb") as file:
            assert zlib.crc32(file.read()) == level[3], f"wrong checksum: {path}"
        yield path, Level(path)


def returns(levels, things_of, pause):
    """How often something comes again too early."""
    count, last = 0, {}
    for place, level in enumerate(levels):
        for thing in things_of(level):
            count += thing in last and place - last[thing] <= pause
            last[thing] = place
    return count


def look(clue):
    """Equal for clues that a player takes for the same."""
    return " ".join(clue.upper().split()).rstrip(" !?")


def most_shared(levels):
    most, levels_of = 0, collections.defaultdict(list)
    for place, level in enumerate(levels):
        shared = collections.Counter(other for word, _ in level.words for other in levels_of[word])
        most = max([most, *shared.values()])
        for word, _ in level.words:
            levels_of[word].append(place)
    return most


def hard_clues(language):
    """(answer, look of the clue) of those with the hardest mark."""
    with open(f"{PROJECT}/assets/words/{language}.tsv", encoding="utf-8") as file:
        rows = [line.split("\t") for line in file]
    return {(word, look(clue)) for word, clue, difficulty, _ in rows if difficulty == "3"}


def measure(levels, wanted, has_tutorial, hardest):
    """(what, its value, whether that is good enough) for a catalog."""
    lengths = [len(word) for level in levels for word, _ in level.words]
    short = 100 * sum(length <= 3 for length in lengths) / len(lengths)
    pictured = 100 * sum(bool(level.pictures) for level in levels) / len(levels)
    texts = [clue for level in levels for word, clue in level.words if word[1:] and clue[0] != "["]
    median = statistics.median(map(len, texts))
    clues_back = returns(levels, lambda level: [look(clue) for _, clue in level.words], CLUE_PAUSE)
    words_back = returns(levels, lambda level: [word for word, _ in level.words if word[3:]], WORD_PAUSE)
    words_back += returns(levels, lambda level: [word for word, _ in level.words if word[1:]], SHORT_WORD_PAUSE)
    single = 100 * lengths.count(1) / len(lengths)
    shared = most_shared(levels)
    fewest_open = min(len(level.open) for level in levels[has_tutorial:])
    easy, hard = [level.is_easy() for level in levels], [level.is_hard() for level in levels]
    tens = range(FIRST_STEPS if has_tutorial else 0, len(levels) - 9)
    flat = sum(min(sum(easy[i : i + 10]), sum(hard[i : i + 10])) < 2 for i in tens)
    first = levels[:GENTLE_LEVELS] if has_tutorial else []
    too_hard = sum((word, look(clue)) in hardest for level in first for word, clue in level.words)
    return [
        ("levels", len(levels), len(levels) >= wanted),
        ("% pictured", round(pictured), pictured >= 50 and (bool(levels[0].pictures) or not has_tutorial)),
        ("clue length", round(median), median <= 14),
        ("% short", round(short, 1), short <= 30),
        ("% single letters", round(single, 1), single <= 5),
        ("clues back", clues_back, not clues_back),
        ("words back", words_back, not words_back),
        ("shared", shared, shared <= MOST_SHARED),
        ("fewest open", fewest_open, fewest_open >= FEWEST_OPEN),
        ("flat tens", flat, not flat),
        ("hard clues early", too_hard, not too_hard),
    ]


def check():
    faults, files = [], set()
    for locale, main_levels in MAIN_LEVELS.items():
        for kind in FOLDERS:
            name = f"{locale} {kind}"
            paths, levels = zip(*load(kind, locale))
            files.update(paths)
            faults += [f"{name}: level {i}: {fault}" for i, level in enumerate(levels, 1) for fault in level.faults()]
            rows = measure(levels, POOL_LEVELS.get(kind, main_levels), kind == "prod", hard_clues(locale[:2]))
            faults += [f"{name}: {value} {what}" for what, value, is_good in rows if not is_good]
            print(f"{name:13}", ", ".join(f"{value} {what}" for what, value, _ in rows))
    for folder in set(FOLDERS.values()):
        faults += [f"no catalog names {path}" for path in set(glob.glob(f"{folder}/levels/*/*/*/*")) - files]
    print("\n".join(faults + [f"{len(files)} levels read, {len(faults)} faults"]))
    return not faults


if __name__ == "__main__":
    if len(sys.argv) < 2:
        sys.exit(__doc__)
    if sys.argv[1] == "--check":
        sys.exit(0 if check() else 1)
    locale, _, kind = sys.argv[1].lower().replace("-", "_").partition(":")
    if locale not in MAIN_LEVELS or (kind or "prod") not in FOLDERS:
        sys.exit(f"There are no levels of {sys.argv[1]}.\n{__doc__}")
    places = set(map(int, sys.argv[2:]))
    for place, (path, level) in enumerate(load(kind or "prod", locale), 1):
        if not places or place in places:
            print(f"-- {place}: {os.path.relpath(path, PROJECT)}\n{level.text()}\n")
