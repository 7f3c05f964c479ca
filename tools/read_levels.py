#!/usr/bin/env python3
"""Prints levels as text, or checks them against the rules that the game and its players rely on.

usage: read_levels.py FOLDER LOCALE [PLACE...]    prints those levels of assets/catalogs, counted from 1; all without a place
       read_levels.py --check FOLDER              exits with 1 when a catalog or level file has a fault
"""
import glob
import os
import struct
import sys
import zipfile
import zlib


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
        self.width, self.height = description[1], description[2]
        assert len(data[1]) == self.width * self.height - 1, "wrong number of cells"
        self.cells = {((i + 1) % self.width, (i + 1) // self.width): cell for i, cell in enumerate(data[1])}
        self.open = {(code % 256, code // 256) for code in data[2][0][2]}

    def letter(self, x, y):
        """None for clue cells and outside of the grid."""
        letter = self.cells.get((x, y), {1: "\0"})[1]
        return None if letter == "\0" else letter

    def clues(self):
        """(clue, cells of its word) in the order of their cells."""
        for (x, y), cell in self.cells.items():
            direction, text, below = cell[2], cell[3], cell[4]
            for step, clue in {1: [((1, 0), text)], 2: [((0, 1), text)], 3: [((1, 0), text), ((0, 1), below)]}.get(direction, []):
                word, at = [], (x + step[0], y + step[1])
                while self.letter(*at):
                    word.append(at)
                    at = at[0] + step[0], at[1] + step[1]
                yield clue, word

    def words(self):
        return [("".join(self.letter(*cell) for cell in cells), clue) for clue, cells in self.clues()]

    def text(self):
        def show(x, y):
            letter = self.letter(x, y)
            if not letter:
                return "#" if self.cells.get((x, y), {3: ""})[3] else " "
            return letter if (x, y) in self.open else letter.lower()

        rows = [" ".join(show(x, y) for x in range(self.width)) for y in range(self.height)]
        return "\n".join(rows + [f"{word}: {clue}" for word, clue in self.words()])

    def faults(self):
        letters = {at for at in self.cells if self.letter(*at)}
        if any(x == 0 or y == 0 for x, y in letters):
            yield "a letter in the first row or column"
        if not self.open <= letters:
            yield "an open cell without a letter"
        runs = set()
        for x, y in letters:
            for step in ((1, 0), (0, 1)):
                run = [(x, y)]
                while (run[-1][0] + step[0], run[-1][1] + step[1]) in letters:
                    run.append((run[-1][0] + step[0], run[-1][1] + step[1]))
                if len(run) > 1 and (x - step[0], y - step[1]) not in letters:
                    runs.add(tuple(run))
        clued = [tuple(cells) for _, cells in self.clues()]
        if sorted(clued) != sorted(runs):
            yield "clues and words don't match"
        if letters - {cell for run in runs for cell in run}:
            yield "a letter without a word"
        for at, cell in self.cells.items():
            if at not in letters and not cell[3] and all(at):
                yield f"nothing in cell {at}"
        for cells in runs:
            if not self.open & set(cells):
                yield "a word with nothing to play"
        words = [word for word, _ in self.words()]
        if len(set(words)) < len(words):
            yield "a word twice"


def load(folder, catalog):
    """(id, version, level) of each level, in catalog order."""
    with open(catalog, "rb") as file:
        catalog = Record(file.read())
    for level in catalog[3][1]:
        path = f"{folder}/levels/{catalog[1][1]}/{level[1]}/{level[2]}/level.bundle"
        with open(path, "rb") as file:
            assert zlib.crc32(file.read()) == level[3], f"wrong checksum: {path}"
        yield level[1], level[2], Level(path)


def check(folder):
    count, faults, files = 0, [], set()
    for catalog in sorted(glob.glob(f"{folder}/catalogs/*.bytes")):
        recent = []
        for place, (number, version, level) in enumerate(load(folder, catalog), 1):
            count += 1
            files.add((number, version))
            words = {word for word, _ in level.words()}
            faults += [f"{catalog}: level {place}: {fault}" for fault in level.faults()]
            faults += [f"{catalog}: level {place}: {word} is back" for word in words & set().union(*recent[-20:])]
            recent.append(words)
    if len(files) != len(glob.glob(f"{folder}/levels/*/*/*/*")):
        faults.append("a level file that no catalog names")
    print("\n".join(faults + [f"{count} levels read, {len(faults)} faults"]))
    return count and not faults


if __name__ == "__main__":
    if len(sys.argv) == 3 and sys.argv[1] == "--check":
        sys.exit(0 if check(sys.argv[2]) else 1)
    if len(sys.argv) < 3:
        sys.exit(__doc__)
    folder, locale, places = sys.argv[1], sys.argv[2].lower().replace("-", "_"), set(map(int, sys.argv[3:]))
    for place, (number, version, level) in enumerate(load(folder, f"{folder}/catalogs/catalog_prod_{locale}.bytes"), 1):
        if not places or place in places:
            print(f"-- {locale} {place}: level {number}, version {version}\n{level.text()}\n")
