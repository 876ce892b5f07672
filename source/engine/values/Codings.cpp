/*
 * Converts between bytes and text forms, each direction in one pass over the input. The decoders
 * for UTF-16, Base64 and hexadecimal return none when the input can't be read, while FromPercent
 * copies what it doesn't recognise. Both hexadecimal and percent decoding rest on HexValue, and
 * Base64Value serves both Base64 alphabets, so a reader needn't know which form was written.
 */
#include "engine/values/Codings.h"

#include "engine/values/Texts.h"

#include <array>

namespace engine {

namespace {
constexpr std::string_view base64Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Gives 0 to 63, or -1 for a character outside both alphabets. The table is built at compile time;
// the cast to unsigned char keeps bytes from 0x80 up from becoming negative indexes.
int Base64Value(char letter) {
    static constexpr auto values = [] {
        std::array<int8_t, 256> table{};
        table.fill(-1);
        for (size_t at = 0; at < base64Letters.size(); ++at)
            table[static_cast<unsigned char>(base64Letters[at])] = static_cast<int8_t>(at);
        table['-'] = 62;
        table['_'] = 63;
        return table;
    }();
    return values[static_cast<unsigned char>(letter)];
}

int HexValue(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    // Setting bit 0x20 turns 'A' (0x41) into 'a' (0x61), so one comparison covers both cases.
    const char letter = static_cast<char>(digit | 0x20);
    return letter >= 'a' && letter <= 'f' ? letter - 'a' + 10 : -1;
}
}

Bytes ToUtf16(std::string_view text) {
    Bytes bytes;
    bytes.reserve(text.size() * 2);
    const auto put = [&bytes](char32_t unit) {
        bytes.push_back(static_cast<uint8_t>(unit));
        bytes.push_back(static_cast<uint8_t>(unit >> 8));
    };
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        if (character < 0x10000) {
            put(character);
        } else {
            // Beyond 16 bits a character takes two units: U+1F600 less 0x10000 is 0xF600, whose
            // upper ten bits give 0xD83D and lower ten 0xDE00.
            put(0xD800 + ((character - 0x10000) >> 10));
            put(0xDC00 + ((character - 0x10000) & 0x3FF));
        }
    }
    return bytes;
}

std::optional<std::string> FromUtf16(ByteView bytes) {
    if (bytes.size() % 2 != 0) return std::nullopt;
    const auto unit = [bytes](size_t at) -> char32_t {
        // Past the end it gives 0, which is no low surrogate, so a high surrogate in the last
        // place is not taken for a pair.
        return at + 1 < bytes.size() ? bytes[at] | bytes[at + 1] << 8 : 0;
    };
    std::string text;
    text.reserve(bytes.size() / 2);
    for (size_t at = 0; at < bytes.size(); at += 2) {
        char32_t character = unit(at);
        const char32_t next = unit(at + 2);
        const bool isPair = character >= 0xD800 && character < 0xDC00 && next >= 0xDC00 && next < 0xE000;
        if (isPair) {
            // Undoes the split in ToUtf16: 0xD83D and 0xDE00 give 0x10000 + 0xF400 + 0x200 =
            // 0x1F600. The extra step skips the second unit.
            character = 0x10000 + ((character - 0xD800) << 10) + (next - 0xDC00);
            at += 2;
        }
        AppendCharacter(text, character);
    }
    return text;
}

std::string ToBase64(ByteView bytes, Base64 form) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t at = 0; at < bytes.size(); at += 3) {
        const size_t count = std::min<size_t>(3, bytes.size() - at);
        uint32_t bits = 0;
        // Missing bytes count as zero, and count + 1 letters are written. The single byte 0x4D
        // becomes 0x4D0000, whose first two groups of six bits are 19 and 16: "TQ", then "==" in
        // the standard form.
        for (size_t part = 0; part < 3; ++part) bits = bits << 8 | (part < count ? bytes[at + part] : 0);
        for (size_t letter = 0; letter <= count; ++letter) text += base64Letters[bits >> (18 - 6 * letter) & 63];
        if (form == Base64::Standard) text.append(3 - count, '=');
    }
    if (form == Base64::Standard) return text;
    for (char& letter : text) letter = letter == '+' ? '-' : letter == '/' ? '_' : letter;
    return text;
}

std::optional<Bytes> FromBase64(std::string_view text) {
    // Removes two signs at most; a third stays and is refused as an unknown letter.
    for (int padding = 0; padding < 2 && text.ends_with('='); ++padding) text.remove_suffix(1);
    // One letter left over holds six bits, too few for a byte.
    if (text.size() % 4 == 1) return std::nullopt;
    Bytes bytes;
    bytes.reserve(text.size() / 4 * 3 + 2);
    uint32_t bits = 0;
    int count = 0;
    for (const char letter : text) {
        const int value = Base64Value(letter);
        if (value < 0) return std::nullopt;
        bits = bits << 6 | static_cast<uint32_t>(value);
        count += 6;
        if (count < 8) continue;
        count -= 8;
        // Bits already written stay above count and fall away in the cast. "TQ" gives 1232 in
        // twelve bits; shifted by the four left over, that is 77, or 0x4D. Those last four bits
        // are dropped.
        bytes.push_back(static_cast<uint8_t>(bits >> count));
    }
    return bytes;
}

std::string ToHex(ByteView bytes) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    for (const uint8_t byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

std::optional<Bytes> FromHex(std::string_view text) {
    if (text.size() % 2 != 0) return std::nullopt;
    Bytes bytes;
    for (size_t at = 0; at < text.size(); at += 2) {
        const int high = HexValue(text[at]), low = HexValue(text[at + 1]);
        // Either digit being -1 refuses the whole text, so no partial result gets out.
        if (high < 0 || low < 0) return std::nullopt;
        bytes.push_back(static_cast<uint8_t>(high << 4 | low));
    }
    return bytes;
}

std::string ToPercent(std::string_view text) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string coded;
    for (const char sign : text) {
        // Works on bytes, so a character of several UTF-8 bytes becomes several codes: "é" is
        // "%C3%A9".
        const auto byte = static_cast<unsigned char>(sign);
        const char letter = static_cast<char>(byte | 0x20);
        const bool isPlain = (letter >= 'a' && letter <= 'z') || (sign >= '0' && sign <= '9') || sign == '-' ||
                             sign == '.' || sign == '_' || sign == '~';
        if (isPlain) {
            coded += sign;
        } else {
            coded += '%';
            coded += digits[byte >> 4];
            coded += digits[byte & 15];
        }
    }
    return coded;
}

std::string FromPercent(std::string_view text) {
    std::string plain;
    for (size_t at = 0; at < text.size(); ++at) {
        // Needs two hexadecimal digits after the sign, so "100%" and "%4" pass through unchanged.
        // Decoded signs are not read again: "%2541" gives "%41".
        const bool isCode =
            text[at] == '%' && at + 2 < text.size() && HexValue(text[at + 1]) >= 0 && HexValue(text[at + 2]) >= 0;
        plain += isCode ? static_cast<char>(HexValue(text[at + 1]) << 4 | HexValue(text[at + 2])) : text[at];
        if (isCode) at += 2;
    }
    return plain;
}

}
