#!/usr/bin/env python3
"""Packs the game's texts into one binary file for each language.

usage: texts.py <folder of .ini files> <output folder>

Each section is a key with its text in every language; "*" stands for those that aren't named, and British English is
American English where nothing else is said. "\\n" breaks the line; "\\s" is a space that doesn't, and may come first.
"""
import configparser
import pathlib
import re
import struct
import sys

LANGUAGES = ["en-US", "en-GB", "fr-FR", "de-DE", "ar", "pt-BR", "pt-PT", "zh-Hans", "zh-Hant"]


def sections(path):
    file = configparser.ConfigParser(interpolation=None, delimiters=("=",), comment_prefixes=("#",))
    file.optionxform = str
    file.read(path, encoding="utf-8")
    return {key: dict(file[key]) for key in file.sections()}


def read(folder):
    texts = {}
    for path in sorted(folder.glob("*.ini")):
        for key, given in sections(path).items():
            if key in texts:
                sys.exit(f"{path}: [{key}] is in another file too")
            texts[key] = check(f"{path}: [{key}]", given, LANGUAGES)
    return texts


def check(place, given, languages):
    if unknown := given.keys() - {*LANGUAGES, "*"}:
        sys.exit(f"{place} has a text for {', '.join(unknown)}")
    texts = {}
    for language in languages:
        text = given.get(language) or given.get("*") or (given.get("en-US") if language == "en-GB" else None)
        texts[language] = (text or "").replace("\\n", "\n").replace("\\s", "\u00a0")
    if missing := [language for language in languages if not texts[language]]:
        sys.exit(f"{place} has no text for {', '.join(missing)}")
    places = {language: sorted(re.findall(r"{\d+", text)) for language, text in texts.items()}
    for language in languages:
        if places[language] != places["en-US"]:
            sys.exit(f"{place} has other places for values in {language} than in en-US")
    # French keeps some marks on the line of the word before them.
    texts["fr-FR"] = re.sub(" (?=[!?:;»])", "\u00a0", texts["fr-FR"])
    return texts


def pack(texts):
    """The container that LocalizationData describes."""
    def text(value):
        value = value.encode()
        return struct.pack("<H", len(value)) + value

    content = struct.pack("<H", len(texts)) + b"".join(text(key) + text(value) for key, value in texts.items())
    description = bytes([1, 1, 1, 210, 2, 2, 2, 1, 208, 2, 208])
    header = struct.pack("<BHHIHII", 1, 1, 1, 19, len(description), 19 + len(description), len(content))
    return header + description + b"\1" + content


def main():
    folder, output = pathlib.Path(sys.argv[1]), pathlib.Path(sys.argv[2])
    texts = read(folder)
    output.mkdir(parents=True, exist_ok=True)
    for language in LANGUAGES:
        (output / f"{language}.bytes").write_bytes(pack({key: all[language] for key, all in texts.items()}))


if __name__ == "__main__":
    main()
