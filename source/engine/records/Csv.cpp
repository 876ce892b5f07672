/*
 * Reads rows straight from the text: left_ is what remains, and each step cuts its part off the
 * front. The constructor takes the header row, then each Next looks for a row with GoToRow and
 * fills cells_ through TakeCell. Cells are views of the text where possible; those with doubled
 * quotes or backslashes are rebuilt in kept_, which the next row overwrites. Malformed rows end in
 * Fail, which throws.
 */
#include "engine/records/Csv.h"

#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {
bool IsWordSign(char sign) {
    // Bit 0x20 turns a capital into its small letter, so one range covers both cases.
    const char letter = static_cast<char>(sign | 0x20);
    return (letter >= 'a' && letter <= 'z') || (sign >= '0' && sign <= '9') || sign == '_';
}

/*  Takes a number of so many digits off the text.  */
std::optional<char32_t> TakeCode(std::string_view& text, size_t least, size_t most, int base) {
    unsigned code = 0;
    const char* const from = text.data();
    const auto [end, fault] = std::from_chars(from, from + std::min(most, text.size()), code, base);
    const auto digits = static_cast<size_t>(end - from);
    // The text stays untouched unless at least `least` digits were read.
    if (fault != std::errc() || digits < least) return std::nullopt;
    text.remove_prefix(digits);
    return code;
}

/*  What follows a backslash. None when nothing is written so.  */
std::optional<char32_t> TakeEscape(std::string_view& text) {
    if (text.empty()) return std::nullopt;
    constexpr std::string_view names = "nrtabefv", meanings = "\n\r\t\a\b\x1B\f\v";
    const char sign = text[0];
    if (sign >= '0' && sign <= '7') {
        const auto code = TakeCode(text, 1, 3, 8);
        // Three octal digits reach 777, which is 511; the mask leaves 255.
        return code ? std::optional(*code & 0xFF) : std::nullopt;
    }
    // Punctuation after a backslash stands for itself, while an unknown letter, as in "\q", gives
    // none further down.
    if (!IsWordSign(sign)) return TakeCharacter(text);
    text.remove_prefix(1);
    if (const size_t at = names.find(sign); at != std::string_view::npos) return meanings[at];
    if (sign == 'x') return TakeCode(text, 2, 2, 16);
    if (sign == 'u') {
        const auto code = TakeCode(text, 4, 4, 16);
        const bool isHalf = code && *code >= 0xD800 && *code < 0xDC00 && text.starts_with("\\u");
        if (!isHalf) return code;
        text.remove_prefix(2);
        const auto other = TakeCode(text, 4, 4, 16);
        return other ? std::optional(0x10000 + ((*code - 0xD800) << 10) + (*other - 0xDC00)) : std::nullopt;
    }
    // Clearing bit 0x20 makes a capital, so "\cj" and "\cJ" both give 74 - 64 = 10. At the end of
    // the text '0' fails the range check.
    const char letter = text.empty() ? '0' : static_cast<char>(text[0] & ~0x20);
    if (sign != 'c' || letter < 'A' || letter > 'Z') return std::nullopt;
    text.remove_prefix(1);
    return letter - 64;
}

std::optional<std::string> Unescaped(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        const size_t escape = std::min(text.find('\\'), text.size());
        plain += text.substr(0, escape);
        text.remove_prefix(escape);
        if (text.empty()) break;
        text.remove_prefix(1);
        const auto meant = TakeEscape(text);
        if (!meant) return std::nullopt;
        AppendCharacter(plain, *meant);
    }
    return plain;
}
}

Csv::Csv(std::string_view text)
    : left_(text) {
    if (left_.starts_with("\xEF\xBB\xBF")) left_.remove_prefix(3);
    if (!GoToRow()) return;
    std::string_view cell;
    std::string kept;
    for (bool more = true; more;) {
        more = TakeCell(cell, kept);
        if (Column(cell)) Fail(Format("the column \"{0}\" stands twice", cell));
        // The name is copied, because the next cell may overwrite `kept`.
        columns_.emplace_back(cell);
    }
    cells_.resize(columns_.size());
    // The size never changes after this, so views in cells_ of these strings stay valid while a
    // row is in use.
    kept_.resize(columns_.size());
}

std::optional<size_t> Csv::Column(std::string_view name) const {
    const auto found = std::find(columns_.begin(), columns_.end(), name);
    return found == columns_.end() ? std::nullopt : std::optional(static_cast<size_t>(found - columns_.begin()));
}

bool Csv::Next() {
    if (!GoToRow()) return false;
    size_t count = 0;
    std::string_view beyond;
    std::string keptBeyond;
    for (bool more = true; more; ++count) {
        const bool hasColumn = count < columns_.size();
        // Surplus cells go into spares, so the row is read to its end and the error can give the
        // full count.
        std::string_view& cell = hasColumn ? cells_[count] : beyond;
        std::string& kept = hasColumn ? kept_[count] : keptBeyond;
        more = TakeCell(cell, kept);
        if (cell.find('\\') == std::string_view::npos) continue;
        // Unescaping follows splitting and trimming, so a comma written as "\x2C" does not end the
        // cell. The result is a separate string, because `cell` may be a view of `kept`.
        auto plain = Unescaped(cell);
        if (!plain) Fail(Format("nothing is written like the backslash in \"{0}\"", cell));
        kept = std::move(*plain);
        cell = kept;
    }
    if (count != columns_.size()) Fail(Format("{0} cells for {1} columns", count, columns_.size()));
    return true;
}

bool Csv::GoToRow() {
    while (!left_.empty()) {
        const size_t end = std::min(left_.find('\n'), left_.size());
        // Only a "#" in the first place makes a comment. A row that counts is left unread for
        // TakeCell.
        const bool counts = left_[0] != '#' && !Trimmed(left_.substr(0, end)).empty();
        rowLine_ = line_;
        if (counts) return true;
        left_.remove_prefix(std::min(end + 1, left_.size()));
        ++line_;
    }
    return false;
}

bool Csv::TakeCell(std::string_view& cell, std::string& kept) {
    const size_t start = std::min(left_.find_first_not_of(" \t"), left_.size());
    if (left_.substr(start).starts_with('"')) {
        left_.remove_prefix(start + 1);
        TakeQuoted(cell, kept);
    } else {
        cell = left_.substr(0, left_.find_first_of(",\n"));
        left_.remove_prefix(cell.size());
    }
    cell = Trimmed(cell);
    // A comma promises another cell even at the end of the text: "a," has two, the second empty.
    const bool more = left_.starts_with(',');
    if (!left_.empty() && !more) ++line_;
    if (!left_.empty()) left_.remove_prefix(1);
    return more;
}

// Pieces between doubled quotes are joined in `kept`: after the opening quote, a ""b"" c" leaves a
// "b" in it, and the last piece completes a "b" c. Without doubled quotes nothing is copied.
void Csv::TakeQuoted(std::string_view& cell, std::string& kept) {
    kept.clear();
    while (true) {
        const size_t end = left_.find('"');
        if (end == std::string_view::npos) Fail("a quote is never closed");
        cell = left_.substr(0, end);
        // Line breaks inside quotes advance line_, while rowLine_ stays where the row began.
        line_ += static_cast<int>(std::count(cell.begin(), cell.end(), '\n'));
        left_.remove_prefix(end + 1);
        if (!left_.starts_with('"')) break;
        kept.append(cell) += '"';
        left_.remove_prefix(1);
    }
    if (!kept.empty()) cell = kept.append(cell);
    left_.remove_prefix(std::min(left_.find_first_not_of(" \t\r"), left_.size()));
    if (!left_.empty() && left_[0] != ',' && left_[0] != '\n') Fail("text after a closing quote");
}

CsvError Csv::Fault(size_t column, std::string_view what) const {
    return CsvError(Format("line {0}, {1}: {2}", rowLine_, columns_.at(column), what));
}

void Csv::Fail(std::string_view what) const { throw CsvError(Format("line {0}: {1}", rowLine_, what)); }

}
