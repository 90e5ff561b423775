#!/usr/bin/python3
"""Packs a mod's folder into one file that can be handed around: `pack_mod.py FOLDER FILE`.

Players add the file with "Add mod file" in the settings, or put it into their folder `Mods`.
"""
import json
import os
import struct
import sys
import zlib
from pathlib import Path

MAGIC = 0xDA7ABA5E
RECORD, IMAGE, TEXTS, WAV, OGG = range(1, 6)
KINDS = {".json": RECORD, ".png": IMAGE, ".jpg": IMAGE, ".jpeg": IMAGE, ".xml": TEXTS, ".wav": WAV, ".ogg": OGG}
DATABASE_SETTINGS = 102


def number(value):
    return struct.pack("<i", value)


def block(data):
    return number(len(data)) + data


def list_files(folder):
    """In the game's order, because the first of two records with the same id counts."""
    for place, folders, names in os.walk(folder):
        folders.sort()
        yield from (Path(place, name) for name in sorted(names))


def read_text(file):
    return file.read_bytes().removeprefix(b"\xef\xbb\xbf")


def read_record(file):
    try:
        return json.loads(read_text(file))
    except ValueError as error:
        sys.exit(f"{file}: {error}")


def signature(folder, files):
    for file in files:
        if file.name == "id":
            lines = [line for line in read_text(file).decode().splitlines() if line]
            if len(lines) == 2:
                return lines
    return [folder.name, folder.name]


def scramble(data):
    """As the game does with its saved games. The last byte is a checksum."""
    state = 521288629 ^ len(data)
    result = bytearray(data + bytes([sum(data) & 255]))
    for i in range(len(result)):
        state = (18000 * (state & 0xFFFF) + (state >> 16)) & 0xFFFFFFFF
        result[i] ^= state & 255
    return bytes(result)


def pack(folder):
    files = list(list_files(folder))
    records = [read_record(file) for file in files if file.suffix.lower() == ".json"]
    if not records:
        sys.exit(f"{folder} has no records")
    settings = {"DatabaseVersion": 1}
    for record in reversed(records):
        if isinstance(record, dict) and record.get("ItemType") == DATABASE_SETTINGS:
            settings = record

    content = number(0)
    content += b"".join(block(line.encode()) for line in signature(folder, files))
    content += number(settings.get("DatabaseVersion", 0)) + number(settings.get("DatabaseVersionMinor", 0))
    parts = [content]
    for file in files:
        kind = KINDS.get(file.suffix.lower())
        if kind is None:
            continue
        name = b"" if kind == RECORD else block((file.name if kind == IMAGE else file.stem).encode())
        data = read_text(file) if kind in (RECORD, TEXTS) else file.read_bytes()
        parts.append(bytes([kind]) + name + block(data))
    return struct.pack("<I", MAGIC) + scramble(zlib.compress(b"".join(parts)))


if len(sys.argv) != 3 or not Path(sys.argv[1]).is_dir():
    sys.exit(__doc__)
Path(sys.argv[2]).write_bytes(pack(Path(sys.argv[1]).resolve()))
