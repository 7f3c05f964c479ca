#!/usr/bin/env python3
"""Checks a word list (assets/words/<language>.tsv) and counts its pairs.

usage: check_words.py FILE...     exits with 1 when a list has a fault
"""
import collections
import os
import re
import sys
import unicodedata

AZ = "ABCDEFGHIJKLMNOPQRSTUVWXYZ"
# language: (letters of an answer, regions, endings that leave the stem the same)
LANGUAGES = {
    "en": (AZ, ("us", "gb"), "S ES D ED R ER ERS ING INGS LY Y N EN EST".split()),
    "fr": (AZ, (), "S E ES X R ER EZ ENT ANT".split()),
    "de": (AZ + "ÄÖÜ", (), "E EN N ER ES S T ST TE".split()),
}
HEADER = ["word", "clue", "difficulty", "region"]
SHORTEST, LONGEST = 2, 9
LONGEST_CLUE, LONGEST_CLUE_WORD = 20, 10


def plain(text):
    """Upper case without accents, as an answer is written."""
    text = unicodedata.normalize("NFD", text.upper())
    return "".join(c for c in text if not unicodedata.combining(c))


def too_wide(word):
    """A clue's word is never broken. One more letter fits where enough of them are narrow."""
    narrow = sum(c in "iljtfrI" for c in word) - sum(c in "mwMW" for c in word)
    return len(word) > LONGEST_CLUE_WORD + (narrow >= 3)


def stems(word, endings):
    found = {word}
    for end in endings:
        rest = word[: -len(end)]
        if word.endswith(end) and len(rest) >= 3:
            found.add(rest)
            if len(rest) > 3 and rest[-1] == rest[-2]:
                found.add(rest[:-1])  # RUNN(ING) -> RUN
            if rest[-1] == "I":
                found.add(rest[:-1] + "Y")  # CRI(ED) -> CRY
            elif len(end) > 1:
                found.add(rest + "E")  # MAK(ING) -> MAKE
    return found


def gives_away(word, clue, endings):
    """The word of the clue that tells the answer, or None."""
    for told in re.findall(r"[^\W\d_]+", plain(clue)):
        if len(word) > 3 and word in told:
            return told
        if len(word) > 2 and stems(word, endings) & stems(told, endings):
            return told
        if told == word:
            return told
        # one half of a compound: RAINCOAT, 'Coat for wet days'
        if 4 <= len(told) <= len(word) - 3 and (word.startswith(told) or word.endswith(told)):
            return told
    return None


def check(path):
    language = os.path.basename(path).split(".")[0]
    letters, regions, endings = LANGUAGES[language]
    faults = []
    rows = []
    with open(path, encoding="utf-8", newline="") as file:
        lines = file.read().split("\n")
    if lines.pop() != "":
        faults.append((len(lines) + 1, "last line has no end"))
    if not lines or lines[0].split("\t") != HEADER:
        faults.append((1, "header is not " + " ".join(HEADER)))

    for number, line in enumerate(lines[1:], 2):
        def fault(text):
            faults.append((number, f"{text}: {line!r}"))

        columns = line.split("\t")
        if len(columns) != 4:
            fault("not 4 columns")
            continue
        word, clue, difficulty, region = columns
        if not SHORTEST <= len(word) <= LONGEST or set(word) - set(letters):
            fault("word has wrong letters or length")
        if difficulty not in ("1", "2", "3"):
            fault("difficulty is not 1, 2 or 3")
        if region and region not in regions:
            fault("unknown region")
        if not clue or clue != " ".join(clue.split()) or not clue.isprintable():
            fault("clue is empty or has stray blanks")
        if clue[:1].islower() or re.search(r"[^.]\.$", clue):
            fault("clue starts small or ends with a full stop")
        if len(clue) > LONGEST_CLUE:
            fault(f"clue has {len(clue)} characters")
        if language == "en" and re.search(r"\w's\b", clue):
            fault("clue has a possessive")
        if any(too_wide(w) for w in re.findall(r"[^\W\d_]+", clue)):
            fault("clue has a long word")
        told = gives_away(plain(word), clue, endings)
        if told:
            fault(f"{told} gives the answer away")
        if rows and (word, clue) < rows[-1][0:2]:
            fault("not sorted")
        rows.append((word, clue, region, number))

    for view in regions or ("",):  # what a player of one region gets to see
        answers = {}
        for word, clue, region, number in rows:
            if region not in ("", view):
                continue
            other = answers.setdefault((len(word), clue.lower()), word)
            if other is not word:
                what = "pair is there twice" if other == word else f"same clue as {other}"
                faults.append((number, f"{what}: {word} {clue!r}"))

    for number, text in sorted(set(faults)):
        print(f"{path}:{number}: {text}")
    report(path, rows, regions)
    return not faults


def report(path, rows, regions):
    lengths = range(SHORTEST, LONGEST + 1)
    print(f"{path}: {len(rows)} pairs, {len({r[0] for r in rows})} words")
    print("length     " + "".join(f"{n:6}" for n in lengths) + "   all")
    for view in regions or ("",):
        seen = [r for r in rows if r[2] in ("", view)]
        for what, items in (("pairs", [r[0] for r in seen]), ("words", {r[0] for r in seen})):
            count = collections.Counter(map(len, items))
            print(f"{view:3}{what:8}" + "".join(f"{count[n]:6}" for n in lengths) + f"{len(items):6}")


if __name__ == "__main__":
    if len(sys.argv) < 2:
        sys.exit(__doc__)
    sys.exit(0 if all([check(path) for path in sys.argv[1:]]) else 1)
