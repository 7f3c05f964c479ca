#!/usr/bin/env python3
"""Fails when a folder's sources include a project folder that its layer() line does not name.

usage: check_includes.py <src> <folder> [<used folder>...]
"""
import pathlib
import re
import sys

INCLUDE = re.compile(r'^\s*#\s*include\s+"([^"]+)"')


def main():
    src, folder, used = pathlib.Path(sys.argv[1]), sys.argv[2], sys.argv[3:]
    allowed = tuple(f"{name}/" for name in [folder, *used])
    inner = [file.parent for file in (src / folder).glob("*/**/CMakeLists.txt")]  # layers of their own
    wrong = 0
    for source in sorted((src / folder).rglob("*")):
        if any(layer in source.parents for layer in inner):
            continue
        if source.suffix not in (".h", ".cpp"):
            continue
        for number, line in enumerate(source.read_text(encoding="utf-8").splitlines(), 1):
            match = INCLUDE.match(line)
            if match and not match[1].startswith(allowed):
                print(f"{source}:{number}: {folder} may not include {match[1]}; it may use: {', '.join(used) or 'nothing'}")
                wrong += 1
    sys.exit(1 if wrong else 0)


main()
