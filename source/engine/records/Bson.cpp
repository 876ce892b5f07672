/*
 * Packs a Json map into BSON and unpacks it again. Writing is done by hand: BsonWriter appends
 * everything to one buffer, with PutAll, Put and PutValue calling each other for nested values.
 * Reading walks the bytes with libbson's iterator, and Unpacked and UnpackedValue recurse in the
 * same way. What cannot be carried over throws JsonError, so a caller gets a whole document or
 * none.
 */
#include "engine/records/Bson.h"

#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <bson/bson.h>

#include <bit>
#include <cmath>
#include <cstring>
#include <limits>

namespace engine {

namespace {
// Bounds the recursion while reading, and with it the use of the stack. The outermost document has
// depth 0, so 200 levels inside it are accepted and the next one throws.
constexpr int deepestBson = 200;
const int64_t unixStart = DateTime(1970, 1, 1).Ticks();

int64_t ToMilliseconds(DateTime moment) {
    const int64_t ticks = moment.Utc().Ticks() - unixStart;
    // Division cuts towards zero, so moments before 1970 need one less to be rounded down: one
    // tick before it gives 0 - 1 = -1, while exactly one millisecond before it gives -1 with no
    // remainder to correct.
    return ticks / TimeSpan::perMillisecond - (ticks % TimeSpan::perMillisecond < 0 ? 1 : 0);
}

DateTime FromMilliseconds(int64_t milliseconds) {
    static const int64_t first = ToMilliseconds(DateTime::least), last = ToMilliseconds(DateTime::most);
    // The check comes before the multiplication below, which could otherwise overflow on damaged
    // data.
    if (milliseconds < first || milliseconds > last) throw JsonError("a date outside of all years");
    // Packing dropped the ticks below the last millisecond, so that millisecond is read as
    // DateTime::most itself.
    return milliseconds == last ? DateTime::most : DateTime(unixStart + milliseconds * TimeSpan::perMillisecond);
}

/*  Each value is its type, its name and its bytes, numbers with the lowest byte first.  */
class BsonWriter {
public:
    Bytes bytes;

    // Lists and maps share this layout: a length that counts itself, the entries and a closing
    // zero. A list names its entries "0", "1" and so on. An empty map takes 4 + 1 = 5 bytes, and
    // its length says 5.
    void PutAll(const Json& values) {
        const size_t begin = bytes.size();
        PutNumber<int32_t>(0); // the length, known at the end
        uint32_t index = 0;
        for (const Json& item : values.Elements()) Put(std::to_string(index++), item);
        for (const auto& [name, value] : values.Members()) Put(name, value);
        bytes.push_back(0);
        const auto length = static_cast<int32_t>(bytes.size() - begin);
        if (bytes.size() > largest) throw JsonError("too large to be packed");
        // The place is found by its index, since the buffer may have moved while the entries were
        // added.
        std::memcpy(&bytes[begin], &length, sizeof length);
    }

private:
    static constexpr size_t largest = std::numeric_limits<int32_t>::max();
    // PutNumber copies numbers as they lie in memory, which gives the byte order of BSON on such
    // devices alone.
    static_assert(std::endian::native == std::endian::little);

    void Put(std::string_view name, const Json& value) {
        // Names are stored without a length and end at their first zero byte, so one inside a name
        // would cut it short.
        if (name.find('\0') != std::string_view::npos || !IsUtf8(name)) throw JsonError("a name that cannot be packed");
        if (value.IsNumber() && !std::isfinite(value.Number()))
            throw JsonError(Format("\"{0}\" is not a finite number", name));
        // The type stands before the name but is known after the value is written, so a zero holds
        // its place. It is kept as an index because the buffer grows meanwhile; the assignment
        // evaluates PutValue first and looks up the byte afterwards.
        const size_t type = bytes.size();
        bytes.push_back(0);
        PutText(name);
        bytes[type] = static_cast<uint8_t>(PutValue(value));
    }

    bson_type_t PutValue(const Json& value) {
        switch (value.GetKind()) {
        case Json::Kind::Null: return BSON_TYPE_NULL;
        case Json::Kind::Flag: return PutNumber(value.Flag()), BSON_TYPE_BOOL;
        case Json::Kind::Whole:
            // Numbers take four bytes where they fit and eight otherwise: 2147483647 is still an
            // INT32, 2147483648 an INT64.
            if (!std::in_range<int32_t>(value.Whole())) return PutNumber(value.Whole()), BSON_TYPE_INT64;
            return PutNumber(static_cast<int32_t>(value.Whole())), BSON_TYPE_INT32;
        case Json::Kind::Number: return PutNumber(value.Number()), BSON_TYPE_DOUBLE;
        case Json::Kind::Text: {
            // A text that is not UTF-8 is repaired, unlike a name, which is refused.
            const std::string repaired = IsUtf8(value.Text()) ? "" : Repaired(value.Text());
            const std::string& text = repaired.empty() ? value.Text() : repaired;
            // The length counts the closing zero: "ab" is stored as 3, then its two letters and
            // the zero.
            PutNumber(static_cast<int32_t>(text.size() + 1));
            return PutText(text), BSON_TYPE_UTF8;
        }
        case Json::Kind::Date: return PutNumber(ToMilliseconds(value.Date())), BSON_TYPE_DATE_TIME;
        case Json::Kind::List: return PutAll(value), BSON_TYPE_ARRAY;
        case Json::Kind::Map: return PutAll(value), BSON_TYPE_DOCUMENT;
        }
        throw std::logic_error("a kind of value that nobody packs");
    }

    template <class Number> void PutNumber(Number number) {
        const auto* const first = reinterpret_cast<const uint8_t*>(&number);
        bytes.insert(bytes.end(), first, first + sizeof number);
    }
    void PutText(std::string_view text) {
        bytes.insert(bytes.end(), text.begin(), text.end());
        bytes.push_back(0);
    }
};

Json Unpacked(bson_iter_t& at, bool isList, int depth);

Json UnpackedValue(const bson_iter_t& at, int depth) {
    switch (bson_iter_type(&at)) {
    case BSON_TYPE_NULL: return {};
    case BSON_TYPE_BOOL: return bson_iter_bool(&at);
    case BSON_TYPE_INT32: return bson_iter_int32(&at);
    case BSON_TYPE_INT64: return bson_iter_int64(&at);
    case BSON_TYPE_DOUBLE:
        if (!std::isfinite(bson_iter_double(&at))) throw JsonError("a number that is not finite");
        return bson_iter_double(&at);
    case BSON_TYPE_DATE_TIME: return FromMilliseconds(bson_iter_date_time(&at));
    case BSON_TYPE_UTF8: {
        uint32_t length = 0;
        const char* const text = bson_iter_utf8(&at, &length);
        const std::string_view read(text, length);
        if (!IsUtf8(read)) throw JsonError("a text that is not UTF-8");
        return read;
    }
    case BSON_TYPE_DOCUMENT:
    case BSON_TYPE_ARRAY: {
        bson_iter_t inside;
        if (!bson_iter_recurse(&at, &inside)) throw JsonError("a damaged part");
        return Unpacked(inside, bson_iter_type(&at) == BSON_TYPE_ARRAY, depth + 1);
    }
    default: throw JsonError("a kind of value that is unknown here");
    }
}

Json Unpacked(bson_iter_t& at, bool isList, int depth) {
    if (depth > deepestBson) throw JsonError(Format("nested deeper than {0}", deepestBson));
    Json read = isList ? Json::List() : Json::Map();
    // The last byte of a document is its closing zero, so the entries have to end exactly there.
    // In an empty document of 5 bytes the end is 4, and the first entry would start at 4 as well.
    const uint32_t end = at.len - 1; // the reader itself does not tell the end from damage
    // Remembers where the last good entry ended, because the iterator does not keep its place
    // after it has failed.
    uint32_t next = at.next_off;
    for (; bson_iter_next(&at); next = at.next_off) {
        if (!IsUtf8(bson_iter_key(&at))) throw JsonError("a name that is not UTF-8");
        Json value = UnpackedValue(at, depth);
        // A list goes by the order of its entries and ignores their names. A map keeps entries of
        // the same name side by side, as nothing looks for an earlier one.
        if (isList)
            read.Add(std::move(value));
        else
            read.Members().emplace_back(bson_iter_key(&at), std::move(value));
    }
    if (next != end) throw JsonError(Format("damaged at byte {0}", next));
    return read;
}
}

Bytes ToBson(const Json& document) {
    if (!document.IsMap()) throw JsonError("only a map can be packed");
    BsonWriter writer;
    writer.PutAll(document);
    return std::move(writer.bytes);
}

Json FromBson(ByteView bytes) {
    bson_iter_t at;
    // An empty view may have no data pointer, so it is turned away before the library sees it. The
    // library also compares the length in the document with the size given here.
    if (bytes.empty() || !bson_iter_init_from_data(&at, bytes.data(), bytes.size()))
        throw JsonError("not a packed document");
    return Unpacked(at, false, 0);
}

}
