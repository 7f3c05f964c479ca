#!/usr/bin/env python3
"""Turns an event's banner, resources or localization into its bundle, byte for byte the same each time.

usage: pack_looks.py <folder for the bundle's files> <bundle> <folder>...

A file of a later folder stands in for that of an earlier one, and a text for that text. services/events/README.md says
what becomes of each kind.
"""
import json
import pathlib
import re
import shutil
import subprocess
import sys

TOOLS = pathlib.Path(__file__).resolve().parents[1]
sys.path += [str(TOOLS), str(TOOLS / "build")]
import make_sounds
import texts

PICTURE = TOOLS / "build/picture.py"
LOCALES = ["en-US", "en-GB", "fr-FR", "de-DE"]  # in which the game has levels


# Each takes the files of one path, the earlier folders' first, writes what the program loads in their place, and answers
# what it has written.

def copy(sources, target, _name):
    return [shutil.copyfile(sources[-1], target)]


def draw(sources, target, _name):
    source = sources[-1]
    picture = target.with_suffix(".png")
    if not picture.exists() or picture.stat().st_mtime <= max(source.stat().st_mtime, PICTURE.stat().st_mtime):
        subprocess.run([sys.executable, PICTURE, source, picture], check=True)
    return [picture]


def play(sources, target, _name):
    source = sources[-1]
    sound = target.with_suffix(".wav")
    notes = compile(f"({source.read_text(encoding='utf-8')}\n)", source, "eval")
    make_sounds.write(sound, *eval(notes, dict(vars(make_sounds))))
    return [sound]


def languages_of_the_game():
    """Which of the device's languages each file of texts serves."""
    text = (TOOLS.parent / "assets/localization/files.json").read_text(encoding="utf-8")
    files = json.loads(re.sub(r"(?m)^\s*//.*", "", text))["FilesList"]
    return {file.pop("binaryFile").rpartition("/")[2]: file for file in files}


def translate(sources, target, name):
    given = {key: (source, text) for source in sources for key, text in texts.sections(source).items()}
    named = set(LOCALES).union(*(text for _, text in given.values()))
    languages = {code: file for code, file in languages_of_the_game().items() if code in named}
    translated = {key: texts.check(f"{source}: [{key}]", text, languages) for key, (source, text) in given.items()}
    content = {}
    for code, file in languages.items():
        file["file"] = f"{name}.{code}"
        items = [{"Key": key, "Value": values[code]} for key, values in translated.items()]
        content[target.with_suffix(f".{code}.txt")] = {"LocalizationList": items}
    content[target.with_suffix(".json")] = {"type": "LocalizationTextFiles", "FilesList": list(languages.values())}
    for path, value in content.items():
        path.write_text(json.dumps(value, ensure_ascii=False, indent=1), encoding="utf-8")
    return content


MAKERS = {".svg": draw, ".notes": play, ".ini": translate, ".md": lambda *_: []}


def main():
    unpacked, bundle, *folders = map(pathlib.Path, sys.argv[1:])
    sources = {}
    for folder in folders:
        for source in filter(pathlib.Path.is_file, folder.rglob("*")):
            sources.setdefault(source.relative_to(folder), []).append(source)
    for path in filter(lambda path: path.suffix == ".ini", sources):  # an event has its name also without its banner
        places = [place / path for folder in folders for place in (folder.parent / "banner", folder)]
        sources[path] = list(filter(pathlib.Path.is_file, places))
    made = set()
    for path, given in sources.items():
        (unpacked / path).parent.mkdir(parents=True, exist_ok=True)
        made.update(MAKERS.get(path.suffix, copy)(given, unpacked / path, path.with_suffix("").as_posix()))
    for left_over in set(filter(pathlib.Path.is_file, unpacked.rglob("*"))) - made:
        left_over.unlink()
    bundle.parent.mkdir(parents=True, exist_ok=True)
    subprocess.run([sys.executable, TOOLS / "pack_bundle.py", unpacked, bundle], check=True)


main()
