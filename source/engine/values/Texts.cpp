/*
 * Reads, writes, cuts and compares UTF-8 texts. TakeValid is the one decoder: TakeCharacter turns
 * its failures into U+FFFD, and Repaired feeds the results to AppendCharacter, the encoder. The
 * functions that give a string_view only narrow the one they got, so its bytes must live as long
 * as the result.
 */
#include "engine/values/Texts.h"

#include <algorithm>
#include <optional>

namespace engine {

namespace {
constexpr char32_t markForBroken = 0xFFFD;

// Bytes after the first of a character have the form 10xxxxxx.
bool IsInsideCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) == 0x80; }
/*  None for bytes that are no character; they are taken off all the same.  */
std::optional<char32_t> TakeValid(std::string_view& text) {
    const auto first = static_cast<unsigned char>(text[0]);
    text.remove_prefix(1);
    if (first < 0x80) return first;
    // How many bytes must follow. The first byte keeps 5, 4 or 3 bits of its own, which the mask
    // in the next line picks out. 0xC3 0xA9 gives 3, then 3 * 64 + 41 = 233, "é".
    const size_t more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    char32_t character = first & (0x3F >> more);
    for (size_t at = 0; at < more; ++at) {
        // The byte that does not fit stays in the text, since it may begin the next character:
        // 0xC3 followed by "A" loses only the 0xC3.
        if (text.empty() || !IsInsideCharacter(text[0])) return std::nullopt;
        character = character << 6 | (static_cast<unsigned char>(text[0]) & 0x3F);
        text.remove_prefix(1);
    }
    // The least value that needs so many bytes. Anything smaller was written longer than
    // necessary, which UTF-8 forbids, as it does the surrogates from 0xD800 to 0xDFFF.
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    const bool isHalf = character >= 0xD800 && character < 0xE000;
    const bool isWrong = first < 0xC0 || first >= 0xF8 || character < least[more] || character > 0x10FFFF || isHalf;
    return isWrong ? std::nullopt : std::optional(character);
}

// Touches A to Z alone, whatever the locale, so the bytes of longer characters stay whole.
char LowerLetter(char sign) { return sign >= 'A' && sign <= 'Z' ? static_cast<char>(sign + 32) : sign; }
}

std::string_view FirstCharacters(std::string_view text, size_t count) {
    // Counts only bytes that begin a character and cuts before the first one too many. Of "été"
    // with a count of 1, the cut comes at byte 2, behind both bytes of "é".
    for (size_t at = 0; at < text.size(); ++at)
        if (!IsInsideCharacter(text[at]) && count-- == 0) return text.substr(0, at);
    return text;
}

std::string_view WithoutLastCharacter(std::string_view text) {
    while (!text.empty() && IsInsideCharacter(text.back())) text.remove_suffix(1);
    // What is left at the end is the character's first byte, or nothing if the text was empty.
    if (!text.empty()) text.remove_suffix(1);
    return text;
}

char32_t TakeCharacter(std::string_view& text) { return TakeValid(text).value_or(markForBroken); }

void AppendCharacter(std::string& text, char32_t character) {
    // Surrogates and values beyond the last character have no UTF-8 form; the mark keeps the
    // result valid.
    if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = markForBroken;
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    // The first byte takes the highest bits with a mark for the length, each further one six bits:
    // 0x20AC becomes 0xE2 0x82 0xAC.
    const int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    constexpr int marks[] = {0, 0xC0, 0xE0, 0xF0};
    text += static_cast<char>(marks[more] | static_cast<int>(character >> (6 * more)));
    for (int at = more - 1; at >= 0; --at) text += static_cast<char>(0x80 | (character >> (6 * at) & 0x3F));
}

bool IsUtf8(std::string_view text) {
    while (!text.empty())
        if (text[0] >= 0)
            text.remove_prefix(1);
        else if (!TakeValid(text))
            return false;
    return true;
}

std::string Repaired(std::string_view text) {
    // Each turn takes at least one byte, so this ends on any input; valid text comes out
    // unchanged.
    std::string whole;
    while (!text.empty()) AppendCharacter(whole, TakeCharacter(text));
    return whole;
}

bool IsSameWithoutCase(std::string_view a, std::string_view b) {
    // Given both ends, std::equal finds texts of different length unequal instead of reading past
    // the shorter.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char x, char y) { return LowerLetter(x) == LowerLetter(y); });
}

std::string LowerCase(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), LowerLetter);
    return lower;
}

// From tab to carriage return the codes are adjacent, with the line feed among them.
bool IsBlank(char sign) { return sign == ' ' || (sign >= '\t' && sign <= '\r'); }

std::string_view Trimmed(std::string_view text) {
    while (!text.empty() && IsBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && IsBlank(text.back())) text.remove_suffix(1);
    return text;
}

}
