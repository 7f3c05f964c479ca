#!/usr/bin/env python3
"""Fails on the one trap of routines that the compiler falls into silently: g++ 12 destroys what a lambda or a braced
record holds twice when it is made inside a co_await expression.

usage: check_routines.py <src> <folder>
"""
import pathlib
import re
import sys

IGNORED = re.compile(r'//[^\n]*|/\*.*?\*/|"(?:\\.|[^"\\\n])*"|\'(?:\\.|[^\'\\\n])+\'', re.S)
PAIRS = {"(": ")", "[": "]", "{": "}"}


def end_of_group(text, start):
    """Behind the bracket that closes the one at `start`."""
    depth = 0
    for i in range(start, len(text)):
        depth += (text[i] in PAIRS) - (text[i] in PAIRS.values())
        if depth == 0:
            return i + 1
    return len(text)


def traps(text):
    """The places of values that are made and destroyed within a co_await expression."""
    for match in re.finditer(r"\bco_await\b", text):
        i, depth = match.end(), 0
        while i < len(text) and not (depth == 0 and text[i] in ";,)]}"):
            before = text[match.end() : i].rstrip()[-1:]
            if text[i] == "[" and not re.match(r"[\w)\]]", before):  # a lambda
                captures = text[i + 1 : end_of_group(text, i) - 1].split(",")
                if any(not re.match(r"\s*(&|this\s*$|$)", capture) for capture in captures):
                    yield i
                i = end_of_group(text, text.index("{", end_of_group(text, i)))
                continue
            if text[i] == "{" and text[i + 1] != "}":
                yield i
                i = end_of_group(text, i)
                continue
            depth += (text[i] in PAIRS) - (text[i] in PAIRS.values())
            i += 1


def main():
    src, folder = pathlib.Path(sys.argv[1]), sys.argv[2]
    wrong = 0
    for source in sorted((src / folder).rglob("*")):
        if source.suffix not in (".h", ".cpp"):
            continue
        text = source.read_text(encoding="utf-8")
        if "co_await" not in text:
            continue
        text = IGNORED.sub(lambda match: re.sub(r"[^\n]", " ", match[0]), text)
        for place in traps(text):
            line = text.count("\n", 0, place) + 1
            print(f"{source}:{line}: g++ destroys this twice: make it in a line before co_await, or capture by reference")
            wrong += 1
    sys.exit(1 if wrong else 0)


main()
