#!/usr/bin/env python3
"""Packs and unpacks saved games without any of the game's code, by the published formats and the lz4 and openssl programs.

    save_file.py unpack savegame.dat save.json
    save_file.py pack save.json savegame.dat
"""
import hashlib
import json
import os
import re
import struct
import subprocess
import sys
from datetime import datetime, timedelta
from pathlib import Path

KEYS = Path(__file__).resolve().parents[4] / "content/Keys"
KEY = hashlib.pbkdf2_hmac("sha1", (KEYS / "save.bytes").read_bytes(), (KEYS / "salt.bytes").read_bytes(), 1000, 16)
CHUNK = 1 << 20
LZ4_LEGACY = bytes.fromhex("02214c18")  # the lz4 program's simplest form: this mark, a block's length, the block
EPOCH, MILLISECOND = datetime(1970, 1, 1), timedelta(milliseconds=1)
NUMBERS = {0x01: "<d", 0x08: "<?", 0x09: "<q", 0x10: "<i", 0x12: "<q"}


def run(data, *command):
    return subprocess.run(command, input=data, stdout=subprocess.PIPE, check=True).stdout


def aes(data, vector, direction):
    return run(data, "openssl", "enc", "-aes-128-cbc", direction, "-K", KEY.hex(), "-iv", vector.hex())


def bson_value(value):
    if value is None:
        return 0x0A, b""
    if isinstance(value, (dict, list)):
        return (0x03, to_bson(value)) if isinstance(value, dict) else (0x04, to_bson(dict(enumerate(value))))
    if isinstance(value, str) and re.fullmatch(r"\d{4}-\d\d-\d\dT[\d:.]+Z", value):
        return 0x09, struct.pack("<q", (datetime.fromisoformat(value[:-1]) - EPOCH) // MILLISECOND)
    if isinstance(value, str):
        return 0x02, struct.pack("<i", len(value.encode()) + 1) + value.encode() + b"\0"
    kind = {bool: 0x08, float: 0x01, int: 0x10 if -2**31 <= value < 2**31 else 0x12}[type(value)]
    return kind, struct.pack(NUMBERS[kind], value)


def to_bson(members):
    body = b""
    for name, value in members.items():
        kind, data = bson_value(value)
        body += bytes([kind]) + str(name).encode() + b"\0" + data
    return struct.pack("<i", len(body) + 5) + body + b"\0"


def from_bson(data, at=0):
    members, at = {}, at + 4
    while kind := data[at]:
        end = data.index(0, at + 1)
        name, at = data[at + 1:end].decode(), end + 1
        value, size = None, 0
        if kind in NUMBERS:
            (value,), size = struct.unpack_from(NUMBERS[kind], data, at), struct.calcsize(NUMBERS[kind])
        elif kind == 0x02:
            size = 4 + struct.unpack_from("<i", data, at)[0]
            value = data[at + 4:at + size - 1].decode()
        elif kind in (0x03, 0x04):
            (size,), value = struct.unpack_from("<i", data, at), from_bson(data, at)
        if kind == 0x04:
            value = list(value.values())
        if kind == 0x09:
            value = (EPOCH + value * MILLISECOND).isoformat() + "Z"
        members[name], at = value, at + size
    return members


def varint(number):
    return bytes([number]) if number < 0x80 else bytes([number & 0x7F | 0x80]) + varint(number >> 7)


def take_varint(data):
    if data[0] < 0x80:
        return data[0], data[1:]
    higher, rest = take_varint(data[1:])
    return data[0] & 0x7F | higher << 7, rest


def pack(document):
    content, stream, vector = to_bson(document), b"", os.urandom(16)
    for chunk in (content[at:at + CHUNK] for at in range(0, len(content), CHUNK)):
        block = run(chunk, "lz4", "-lcq")[8:]
        is_shorter = len(block) < len(chunk)
        stream += varint(int(is_shorter)) + varint(len(chunk)) + (varint(len(block)) + block if is_shorter else chunk)
    return vector + aes(stream, vector, "-e")


def unpack(packed):
    stream, content = aes(packed[16:], packed[:16], "-d"), b""
    while stream:
        flags, stream = take_varint(stream)
        size, stream = take_varint(stream)
        if flags & 1:
            size, stream = take_varint(stream)
        payload, stream = stream[:size], stream[size:]
        content += run(LZ4_LEGACY + struct.pack("<i", size) + payload, "lz4", "-dcq") if flags & 1 else payload
    return from_bson(content)


if len(sys.argv) != 4 or sys.argv[1] not in ("pack", "unpack"):
    sys.exit(__doc__)
source, target = Path(sys.argv[2]).read_bytes(), Path(sys.argv[3])
target.write_bytes(pack(json.loads(source)) if sys.argv[1] == "pack" else json.dumps(unpack(source), indent=1).encode())
