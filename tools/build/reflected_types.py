#!/usr/bin/env python3
"""Writes the source file that registers every class with a REFLECT line in one folder's headers.

usage: reflected_types.py <src> <folder> <output.cpp>
"""
import pathlib
import re
import sys

NAMESPACE = re.compile(r"^(?:inline )?namespace ([\w:]+) \{")
REFLECT = re.compile(r"^\s+REFLECT\(\s*([\w:]+)")


def reflected(header):
    namespaces = []
    before = ("", "")  # the formatter leaves a namespace of one line without its closing comment
    for line in header.read_text(encoding="utf-8").splitlines():
        if match := NAMESPACE.match(line):
            namespaces.append(match[1])
        elif line.startswith("}  // namespace") or (line == "}" and NAMESPACE.match(before[0])):
            namespaces.pop()
        elif match := REFLECT.match(line):
            yield "::".join([*namespaces, match[1]])
        before = (before[1], line)


def own_files(folder, pattern):
    """Without those of another layer inside."""
    inner = [file.parent for file in folder.glob("*/**/CMakeLists.txt")]
    return sorted(file for file in folder.rglob(pattern) if not any(layer in file.parents for layer in inner))


def main():
    src, folder, output = pathlib.Path(sys.argv[1]), sys.argv[2], pathlib.Path(sys.argv[3])
    # All headers, as a field may be a handle to a class that its own header only declares.
    includes, names = ['#include "engine/base/Registration.h"'], []
    for header in own_files(src / folder, "*.h"):
        if header.name != "pch.h":
            includes.append(f'#include "{header.relative_to(src)}"')
            names += reflected(header)
    lines = includes + ["", "namespace {"]
    lines += [f"const engine::Registered<{name}> type{i};" for i, name in enumerate(names)]
    lines += ["}", ""]
    text = "\n".join(lines)
    if not output.exists() or output.read_text(encoding="utf-8") != text:
        output.parent.mkdir(parents=True, exist_ok=True)
        output.write_text(text, encoding="utf-8")
    else:
        output.touch()


main()
