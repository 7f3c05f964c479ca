#!/usr/bin/env python3
"""Turns the drawing of an award into its two bundles of one picture each, byte for byte the same each time.

usage: pack_pictures.py <drawing.svg> <folder>
"""
import pathlib
import subprocess
import sys
import zipfile

HEIGHTS = {"thumbnail": 360, "full_screen": 960}  # in pixels


def main():
    drawing, folder = sys.argv[1], pathlib.Path(sys.argv[2])
    folder.mkdir(parents=True, exist_ok=True)
    for kind, height in HEIGHTS.items():
        png = subprocess.run(["rsvg-convert", "--height", str(height), drawing], check=True, stdout=subprocess.PIPE)
        with zipfile.ZipFile(folder / kind, "w") as bundle:
            bundle.writestr(zipfile.ZipInfo("picture.png"), png.stdout)


main()
