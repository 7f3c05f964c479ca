#!/usr/bin/env python3
"""Shows a save file, or any other binary record, as JSON.

    tools/read_save.py save/TutorialProgress_back01

A file describes itself: members appear by the indices that the record's table gives them.
"""
import json
import struct
import sys

NUMBERS = {201: "B", 202: "h", 203: "H", 204: "i", 205: "I", 206: "q", 207: "Q", 213: "f", 214: "Q"}
PARTS = {209: 1, 210: 1, 211: 2}  # types that follow: of the element, or of key and value


class Reader:
    def __init__(self, data):
        self.data, self.at, self.classes = data, 0, {}

    def take(self, size):
        self.at += size
        if self.at > len(self.data):
            sys.exit("The file ends too early")
        return self.data[self.at - size:self.at]

    def number(self, code):
        return struct.unpack("<" + code, self.take(struct.calcsize(code)))[0]

    def type(self):
        kind = self.number("B")
        return kind, [self.type() for _ in range(PARTS.get(kind, 0))]

    def describe(self, length):
        end = self.at + length
        while self.at < end:
            class_id, count = self.number("B"), self.number("B")
            fields = [(self.number("B"), self.type()) for _ in range(count)]
            self.classes.setdefault(class_id, fields)

    def value(self, kind, parts):
        if kind < 200:
            return {str(index): self.value(*field) for index, field in self.classes[kind]}
        if kind == 200:
            return self.number("B") == 1
        if kind == 208:
            return self.take(self.number("H")).decode()
        if kind == 212:
            return self.take(2).decode("utf-16-le", "replace")
        if kind in (209, 210):
            return [self.value(*parts[0]) for _ in range(self.number("H"))]
        if kind == 211:
            return {str(self.value(*parts[0])): self.value(*parts[1]) for _ in range(self.number("H"))}
        return self.number(NUMBERS[kind])


def read(data):
    reader = Reader(data)
    if reader.number("B") != 1:
        sys.exit("This is no record")
    container, version, _, description, _, content = reader.number("H"), reader.number("H"), reader.number("I"), \
        reader.number("H"), reader.number("I"), reader.number("I")
    reader.describe(description)
    root = reader.number("B")
    start = reader.at
    value = reader.value(root, [])
    if reader.at - start != content:
        sys.exit(f"The record takes {reader.at - start} bytes, not the {content} that the file tells")
    return {"container": container, "version": version, "class": root, "record": value}


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    with open(sys.argv[1], "rb") as file:
        print(json.dumps(read(file.read()), ensure_ascii=False, indent=2))
