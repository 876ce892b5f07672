/*  What this build cannot read of a document, kept to be written back as it was: nothing of the player's is lost when a
    save goes through an older or unfinished build.

        struct CharactersSaveModel {
            std::vector<Shared<PersonData>> persons;
            Unread unread;
            static void Describe(RecordType& record) {
                record.Field("personsData", &CharactersSaveModel::persons);
                record.Keep(&CharactersSaveModel::unread);          // persons that cannot be read
            }
        };

    Whole parts are kept as UnreadPart: Map<std::string, UnreadPart> components. "$id" and "$ref" in what is kept are
    given anew with each document and still lead to the same objects.  */
#pragma once

#include "engine/records/Serializer.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class UnreadPart {
public:
    UnreadPart() = default;
    UnreadPart(const Json& part, Reading& reading)
        : part_(part)
        , references_(reading.GetReferences()) {}

    /*  The part as it was read.  */
    const Json& Part() const { return part_; }
    Json Write(Writing& writing) const { return Renewed(part_, writing); }
    bool operator==(const UnreadPart&) const = default;

private:
    Json Renewed(const Json& part, Writing& writing) const;
    Json Reference(const Json& id, const Writing& writing) const;

    Json part_;
    std::shared_ptr<const References> references_;
};

template <> struct Converter<UnreadPart> {
    static void Read(const Json& from, UnreadPart& into, Reading& reading) { into = UnreadPart(from, reading); }
    static Json Write(const UnreadPart& value, Writing& writing) { return value.Write(writing); }
};

class Unread {
public:
    size_t Size() const { return items_.size(); }

    /*  An item of a list or map that is a member of the record: its key, or its place in the list.  */
    void Add(std::string_view member, std::string_view key, size_t at, UnreadPart part);
    bool Has(std::string_view member) const;
    void WriteInto(Json& written, std::string_view member, Writing& writing) const;
    bool operator==(const Unread&) const = default;

private:
    struct Item {
        std::string_view member;
        std::string key;
        size_t at;
        UnreadPart part;
        bool operator==(const Item&) const = default;
    };
    std::vector<Item> items_;
};

}
