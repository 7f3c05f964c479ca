#!/usr/bin/env python3
"""Turns an SVG file into the PNG that the program loads, dense enough for the sharpest screens.

The width and height of the SVG are its size in canvas units. `data-border` on its root names the parts that nine-slicing
keeps, in the same units: one number, or left, right, top and bottom. Both travel in the PNG, in a text chunk "sprite".

usage: picture.py <input.svg> <output.png>
"""
import pathlib
import struct
import subprocess
import sys
import xml.etree.ElementTree
import zlib

PIXELS_PER_UNIT = 3
LONGEST_SIDE = 4096


def chunk(kind, data):
    return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))


def main():
    source, output = map(pathlib.Path, sys.argv[1:])
    root = xml.etree.ElementTree.parse(source).getroot()
    try:
        size = [float(root.get(side)) for side in ("width", "height")]
    except (TypeError, ValueError):
        sys.exit(f"{source}: the svg element needs a width and a height in canvas units, without a unit")
    border = [float(part) for part in root.get("data-border", "0").split()]
    if len(border) == 1:
        border *= 4
    if len(border) != 4:
        sys.exit(f"{source}: data-border takes one number or four: left, right, top, bottom")

    density = min(PIXELS_PER_UNIT, LONGEST_SIDE / max(size))
    png = subprocess.run(["rsvg-convert", "--zoom", str(density), source], check=True, stdout=subprocess.PIPE).stdout
    header = 8 + 4 + 4 + 13 + 4  # signature and the first chunk, which must stay the first
    text = " ".join(f"{number:g}" for number in [density, *(part * density for part in border)])
    output.parent.mkdir(parents=True, exist_ok=True)
    output.write_bytes(png[:header] + chunk(b"tEXt", b"sprite\0" + text.encode()) + png[header:])


main()
