/*
 * Renews the kept parts of a document when they are written again. WriteInto puts the items of one
 * member back among those already written, and Renewed copies each part, giving its "$id" a new
 * one and sending its "$ref" through Reference. Both use the references_ of the document that was
 * read.
 */
#include "engine/records/Unread.h"

#include "engine/records/Pointers.h"

#include <algorithm>

namespace engine {

Json UnreadPart::Renewed(const Json& part, Writing& writing) const {
    if (part.IsList()) {
        Json written = Json::List();
        for (const Json& item : part.Elements()) written.Add(Renewed(item, writing));
        return written;
    }
    if (!part.IsMap()) return part;
    if (const Json* const id = part.Find("$ref")) return Reference(*id, writing);
    Json written = Json::Map();
    for (const auto& [name, value] : part.Members()) {
        const bool isId = name == "$id";
        written.Members().emplace_back(name, isId ? writing.Identify(references_.get(), value.Text())
                                                  : Renewed(value, writing));
    }
    return written;
}

Json UnreadPart::Reference(const Json& id, const Writing& writing) const {
    // An id the reader knows follows its object. Another is sought under references_ and its old
    // text, the same pair by which Renewed identifies a kept "$id". Without a new id, null takes
    // the place of the "$ref".
    const References::Known* const known = references_->Find(id);
    const Json now = known ? writing.IdOf(known->object.lock().get(), known->type->value->name)
                           : writing.IdOf(references_.get(), id.Text());
    return now.IsNull() ? Json() : Json::Map({{"$ref", now}});
}

void Unread::Add(std::string_view member, std::string_view key, size_t at, UnreadPart part) {
    items_.push_back({member, std::string(key), at, std::move(part)});
}

bool Unread::Has(std::string_view member) const {
    return std::ranges::find(items_, member, &Item::member) != items_.end();
}

void Unread::WriteInto(Json& written, std::string_view member, Writing& writing) const {
    for (const Item& item : items_) {
        if (item.member != member) continue;
        // Places count from the list as read: an item from place 5 goes to the end if only 3 are
        // written.
        const size_t at = std::min(item.at, written.Size());
        if (written.IsList())
            written.Elements().insert(written.Elements().begin() + static_cast<std::ptrdiff_t>(at),
                                      item.part.Write(writing));
        else if (!written.Has(item.key))
            written.Insert(at, item.key, item.part.Write(writing));
    }
}

}
