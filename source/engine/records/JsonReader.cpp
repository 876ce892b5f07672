/*
 * Parses JSON by recursive descent: ReadValue looks at the next sign and hands over to the method
 * for that kind, which moves at_ past what it has read. Lists and maps that are still open share
 * the two stacks items_ and pairs_. Each container remembers where its own part begins and cuts it
 * off when it closes, so inner ones are always gone before the outer one goes on. Any error leaves
 * through Fail, which works out line and column from at_, so at_ must stand at the faulty place
 * when it is called.
 */
#include "engine/records/JsonReader.h"

#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>
#include <sstream>
#include <unordered_map>

namespace engine {

namespace {
// Each level takes several calls on the stack, so the depth is bounded: 200 open containers pass,
// the next one fails.
constexpr int deepest = 200;

bool IsDigit(char sign) { return sign >= '0' && sign <= '9'; }

/*  What has come since the first, in a container of just that size.  */
template <class List> List TakeFrom(List& list, size_t first) {
    // For [1, [2, 3], 4] the inner list starts at 1, takes 2 and 3 and leaves only the 1 of the
    // outer list, to which it is then added as one item.
    const auto begin = list.begin() + static_cast<std::ptrdiff_t>(first);
    List taken(std::make_move_iterator(begin), std::make_move_iterator(list.end()));
    list.erase(begin, list.end());
    return taken;
}

/*  Keeps the later value of a name that stands twice, in the earlier place.  */
void JoinRepeated(Json::Pairs& members) {
    // Up to this many members, comparing names one by one needs no hash table. That search ends at
    // the member itself at the latest.
    constexpr size_t few = 16;
    std::unordered_map<std::string_view, size_t> places;
    std::vector<size_t> repeated;
    for (size_t at = 0; at < members.size(); ++at) {
        // The views in `places` point into the members, so names must neither move nor vanish
        // during this loop; only values are moved.
        const std::string_view name = members[at].first;
        size_t first = 0;
        if (members.size() > few)
            first = places.try_emplace(name, at).first->second;
        else
            while (members[first].first != name) ++first;
        if (first == at) continue;
        members[first].second = std::move(members[at].second);
        // Positions are added in rising order, which the binary search below relies on. For a:1,
        // b:2, a:3 the value 3 moves to place 0 and place 2 is noted, which leaves a:3, b:2.
        repeated.push_back(at);
    }
    if (repeated.empty()) return;
    // Counts along with erase_if, which hands over the members from front to back without their
    // positions.
    size_t at = 0;
    std::erase_if(members, [&](const Json::Pair&) { return std::ranges::binary_search(repeated, at++); });
}
}

Json JsonReader::Read() {
    Json read = ReadValue();
    SignAfterBlanks();
    // Compares with the end instead of testing the sign, because Sign() gives 0 for a zero byte in
    // the text too.
    if (at_ != end_) Fail("the document should end here");
    return read;
}

Json JsonReader::ReadValue() {
    switch (SignAfterBlanks()) {
    case '{': return ReadMap();
    case '[': return ReadList();
    case '"': return ReadText();
    case 't': return ReadWord("true", true);
    case 'f': return ReadWord("false", false);
    case 'n': return ReadWord("null", {});
    default: return ReadNumber();
    }
}

template <class Call> void JsonReader::ReadItems(char close, const Call& readItem) {
    if (++depth_ > deepest) Fail(Format("nested deeper than {0}", deepest));
    ++at_;
    if (SignAfterBlanks() != close) {
        // After a comma another item must follow, so a trailing comma fails within readItem. Take
        // has already skipped the blanks when the closing sign is checked.
        do readItem();
        while (Take(','));
        if (Sign() != close) Fail(Format("',' or '{0}' is expected", std::string(1, close)));
    }
    ++at_;
    --depth_;
}

Json JsonReader::ReadList() {
    const size_t first = items_.size();
    // ReadValue finishes before the push, so nested lists have already taken their items off the
    // stack.
    ReadItems(']', [&] { items_.push_back(ReadValue()); });
    return Json::List(TakeFrom(items_, first));
}

Json JsonReader::ReadMap() {
    const size_t first = pairs_.size();
    ReadItems('}', [&] {
        if (SignAfterBlanks() != '"') Fail("a name in quotes is expected");
        std::string name = ReadText();
        if (!Take(':')) Fail("':' is expected");
        Json value = ReadValue();
        pairs_.emplace_back(std::move(name), std::move(value));
    });
    Json::Pairs members = TakeFrom(pairs_, first);
    JoinRepeated(members);
    return Json::Map(std::move(members));
}

Json JsonReader::ReadWord(std::string_view word, Json value) {
    if (!std::string_view(at_, end_).starts_with(word)) Fail("a value is expected");
    at_ += word.size();
    return value;
}

Json JsonReader::ReadNumber() {
    const char* const first = at_;
    if (Sign() == '-') ++at_;
    if (!IsDigit(Sign())) Fail("a value is expected");
    // A leading 0 stands alone: of "012" only the 0 is read, and the caller then fails at the 1.
    if (*at_ == '0')
        ++at_;
    else
        SkipDigits();
    const char* const endOfWhole = at_;
    if (Sign() == '.') {
        ++at_;
        SkipDigits();
    }
    if (Sign() == 'e' || Sign() == 'E') {
        ++at_;
        if (Sign() == '+' || Sign() == '-') ++at_;
        SkipDigits();
    }
    int64_t whole = 0;
    // Digits alone become a Whole. If they exceed 64 bits, from_chars reports it and the number is
    // read as floating instead, with less precision.
    if (at_ == endOfWhole && std::from_chars(first, at_, whole).ec == std::errc()) return whole;
    double number = 0;
    if (std::from_chars(first, at_, number).ec == std::errc()) return number;
    // It is either too large or too near to 0, which only a stream tells apart.
    std::istringstream(std::string(first, at_)) >> number;
    // A stream gives the largest double for an overflow and something close to 0 for an underflow.
    // So 1e999 fails, while 1e-999 is accepted.
    if (std::abs(number) > 1) Fail("no number is so large");
    return number;
}

void JsonReader::SkipDigits() {
    if (!IsDigit(Sign())) Fail("a digit is expected");
    while (IsDigit(Sign())) ++at_;
}

std::string JsonReader::ReadText() {
    ++at_;
    std::string text(ReadPlainText());
    // ReadPlainText stops only at a quote or a backslash, so there is a sign to read here. The
    // step also passes the closing quote, which ends the loop.
    while (*at_++ == '\\') {
        AppendCharacter(text, ReadEscaped());
        text += ReadPlainText();
    }
    return text;
}

/*  Reads up to the next backslash or the end of the text.  */
std::string_view JsonReader::ReadPlainText() {
    const char* const first = at_;
    bool isAscii = true;
    for (; at_ != end_ && *at_ != '"' && *at_ != '\\'; ++at_) {
        if (*at_ >= 0 && *at_ < ' ') Fail("a text goes on to its quote, and has line ends as \\n");
        isAscii = isAscii && *at_ > 0;
    }
    if (at_ == end_) Fail("a text has no end");
    const std::string_view text(first, at_);
    // Each piece between escapes is checked by itself, so an escape cannot stand inside a UTF-8
    // sequence. Plain ASCII skips the check.
    if (!isAscii && !IsUtf8(text)) Fail("the text before this is not in UTF-8");
    return text;
}

/*  What a backslash stands for.  */
char32_t JsonReader::ReadEscaped() {
    const char sign = Sign();
    // At the end Sign() is 0, which falls to the default case and fails without stepping beyond
    // the text.
    if (at_ != end_) ++at_;
    switch (sign) {
    case '"':
    case '\\':
    case '/': return static_cast<char32_t>(sign);
    case 'b': return '\b';
    case 'f': return '\f';
    case 'n': return '\n';
    case 'r': return '\r';
    case 't': return '\t';
    case 'u': break;
    default: Fail("nothing is written with a backslash and this");
    }
    const char32_t first = ReadHexadecimal();
    if (first < 0xD800 || first > 0xDFFF) return first;
    const bool isPair = first < 0xDC00 && std::string_view(at_, end_).starts_with("\\u"); // a character in two halves
    if (isPair) at_ += 2;
    // Without a valid first half this is 0 and fails the range check, so a lone half of either
    // sort is refused.
    const char32_t second = isPair ? ReadHexadecimal() : 0;
    if (second < 0xDC00 || second > 0xDFFF) Fail("the other half of a character is missing");
    // Each half carries ten bits: D83D and DE00 give 0x10000 + 0xF400 + 0x200 = 0x1F600.
    return 0x10000 + ((first - 0xD800) << 10) + (second - 0xDC00);
}

char32_t JsonReader::ReadHexadecimal() {
    constexpr int digits = 4;
    uint32_t code = 0;
    // The length is checked first, as from_chars would otherwise read beyond the end. It must also
    // stop exactly after four digits, so "12G4" fails.
    if (end_ - at_ < digits || std::from_chars(at_, at_ + digits, code, 16).ptr != at_ + digits)
        Fail("four hexadecimal digits are expected");
    at_ += digits;
    return code;
}

char JsonReader::SignAfterBlanks() {
    while (at_ != end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t')) ++at_;
    return Sign();
}

bool JsonReader::Take(char sign) {
    if (SignAfterBlanks() != sign) return false;
    ++at_;
    return true;
}

void JsonReader::Fail(std::string_view what) const {
    const std::string_view before(begin_, at_);
    // With no line end, rfind gives the largest size_t, and subtracting it wraps around to size +
    // 1. Columns thus start at 1 on every line and count bytes, not characters.
    const size_t lineEnd = before.rfind('\n'); // none: one before the first
    throw JsonError(
        Format("line {0}, column {1}: {2}", std::ranges::count(before, '\n') + 1, before.size() - lineEnd, what));
}

}
