#include "engine/records/Bson.h"

#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <bson/bson.h>

#include <cmath>
#include <limits>

namespace engine {

namespace {
constexpr int deepestBson = 200;
const int64_t unixStart = DateTime(1970, 1, 1).Ticks();

int64_t ToMilliseconds(DateTime moment) {
    const int64_t ticks = moment.Utc().Ticks() - unixStart;
    return ticks / TimeSpan::perMillisecond - (ticks % TimeSpan::perMillisecond < 0 ? 1 : 0);
}

DateTime FromMilliseconds(int64_t milliseconds) {
    static const int64_t first = ToMilliseconds(DateTime::least), last = ToMilliseconds(DateTime::most);
    if (milliseconds < first || milliseconds > last) throw JsonError("a date outside of all years");
    return milliseconds == last ? DateTime::most : DateTime(unixStart + milliseconds * TimeSpan::perMillisecond);
}

class BsonWriter {
public:
    explicit BsonWriter(const Json& document) {
        bson_init(&root_);
        try {
            PutAll(root_, document);
        } catch (...) {
            bson_destroy(&root_);
            throw;
        }
    }
    BsonWriter(const BsonWriter&) = delete;
    ~BsonWriter() { bson_destroy(&root_); }
    Bytes Written() const { return Bytes(bson_get_data(&root_), bson_get_data(&root_) + root_.len); }

private:
    void PutAll(bson_t& into, const Json& values) {
        char number[16];
        const char* name = nullptr;
        uint32_t index = 0;
        for (const Json& item : values.Elements()) {
            const size_t length = bson_uint32_to_string(index++, &name, number, sizeof number);
            Put(into, {name, length}, item);
        }
        for (const auto& [member, value] : values.Members()) Put(into, member, value);
    }

    void Put(bson_t& into, std::string_view name, const Json& value) {
        if (name.find('\0') != std::string_view::npos || !IsUtf8(name)) throw JsonError("a name that cannot be packed");
        const char* const key = name.data();
        const int length = static_cast<int>(name.size());
        bool fits = true;
        bson_t child;
        switch (value.GetKind()) {
        case Json::Kind::Null: fits = bson_append_null(&into, key, length); break;
        case Json::Kind::Flag: fits = bson_append_bool(&into, key, length, value.Flag()); break;
        case Json::Kind::Whole:
            if (std::in_range<int32_t>(value.Whole()))
                fits = bson_append_int32(&into, key, length, static_cast<int32_t>(value.Whole()));
            else
                fits = bson_append_int64(&into, key, length, value.Whole());
            break;
        case Json::Kind::Number:
            if (!std::isfinite(value.Number())) throw JsonError(Format("\"{0}\" is not a finite number", name));
            fits = bson_append_double(&into, key, length, value.Number());
            break;
        case Json::Kind::Text: {
            const std::string& text = value.Text();
            const std::string repaired = IsUtf8(text) ? "" : Repaired(text);
            const std::string& good = repaired.empty() ? text : repaired;
            fits = bson_append_utf8(&into, key, length, good.data(), static_cast<int>(good.size()));
            break;
        }
        case Json::Kind::Date: fits = bson_append_date_time(&into, key, length, ToMilliseconds(value.Date())); break;
        case Json::Kind::List:
        case Json::Kind::Map:
            fits = value.IsList() ? bson_append_array_begin(&into, key, length, &child)
                                  : bson_append_document_begin(&into, key, length, &child);
            if (!fits) break;
            PutAll(child, value);
            fits = value.IsList() ? bson_append_array_end(&into, &child) : bson_append_document_end(&into, &child);
            break;
        }
        if (!fits) throw JsonError("too large to be packed");
    }

    bson_t root_;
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
    const uint32_t end = at.len - 1; // the reader itself does not tell the end from damage
    uint32_t next = at.next_off;
    for (; bson_iter_next(&at); next = at.next_off) {
        if (!IsUtf8(bson_iter_key(&at))) throw JsonError("a name that is not UTF-8");
        Json value = UnpackedValue(at, depth);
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
    return BsonWriter(document).Written();
}

Json FromBson(ByteView bytes) {
    bson_iter_t at;
    if (bytes.empty() || !bson_iter_init_from_data(&at, bytes.data(), bytes.size()))
        throw JsonError("not a packed document");
    return Unpacked(at, false, 0);
}

}
