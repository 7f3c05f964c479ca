#!/usr/bin/env python3
"""Packs a folder of assets into one bundle, byte for byte the same each time.

usage: pack_bundle.py <folder> <bundle>
"""
import pathlib
import sys
import zipfile

PACKED_ALREADY = {".png", ".jpg", ".ogg"}


def main():
    folder, bundle = pathlib.Path(sys.argv[1]), pathlib.Path(sys.argv[2])
    names = sorted(path.relative_to(folder).as_posix() for path in folder.rglob("*") if path.is_file())
    if not names:
        sys.exit(f"{folder} has no files")
    with zipfile.ZipFile(bundle, "w") as archive:
        for name in names:
            entry = zipfile.ZipInfo(name, date_time=(1980, 1, 1, 0, 0, 0))
            entry.create_system = 3  # whatever the machine
            entry.external_attr = 0o644 << 16
            packed = zipfile.ZIP_STORED if pathlib.Path(name).suffix in PACKED_ALREADY else zipfile.ZIP_DEFLATED
            archive.writestr(entry, (folder / name).read_bytes(), packed, compresslevel=9)


main()
