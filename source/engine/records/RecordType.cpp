/*
 * Turns a record's description into a list of fields with byte offsets, and reads and writes JSON
 * by walking that list. The constructor runs the description, which fills the list through Add and
 * AddBase; reading and writing then only consult it. Read first matches members to fields and then
 * fills them through ReadField, while Write takes each value from RecordField::Of and hands it to
 * its converter. RecordLink makes this reachable from a plain ValueType.
 */
#include "engine/records/RecordType.h"

#include "engine/records/SavedTypes.h"
#include "engine/values/Format.h"
#include "engine/values/Texts.h"

#include <algorithm>
#include <stdexcept>

namespace engine {

// For a computed field the offset leads to the object that owns the accessors, not to a member, so
// get and set receive that owner.
ValueRef RecordField::Of(const void* record) const {
    const void* const place = static_cast<const std::byte*>(record) + offset;
    return get ? get(place) : ValueRef(place, *type);
}
void RecordField::Read(const Json& from, void* record, Reading& reading) const {
    void* const place = static_cast<std::byte*>(record) + offset;
    set ? set(place, from, reading) : reading.Read(from, place, *type);
}

// The record stands in bases_ at offset 0 before describe runs, because OffsetOf must already find
// it for the record's own members.
RecordType::RecordType(TypeKey key, void (*describe)(RecordType&), Throw throwRecord)
    : key_(key)
    , throw_(throwRecord)
    , bases_{{key, 0}} {
    describe(*this);
}

// A member pointer carries the class that declares the member, so an inherited member is looked up
// under its base. With that base at 16 and the member 4 bytes into it, Field stores 20.
std::ptrdiff_t RecordType::OffsetOf(TypeKey owner) const {
    for (const auto& [base, offset] : bases_)
        if (base == owner) return offset;
    throw std::logic_error(Format("{0} describes a member of {1}: it must Extend<{1}>() first", Name(), owner->name));
}

RecordField& RecordType::Add(std::string_view name, const ValueType& type, std::ptrdiff_t offset) {
    if (Find(name)) throw std::logic_error(Format("{0} describes \"{1}\" twice", Name(), name));
    // The reference holds only until the next field is added, which may move the elements.
    RecordField& field = fields_.emplace_back();
    field.name = name;
    field.type = &type;
    field.offset = offset;
    return field;
}

void RecordType::AddBase(TypeKey base, void* (*cast)(Throw, void*)) {
    alignas(std::max_align_t) std::byte place[1];
    void* const found = cast(throw_, place);
    if (!found) throw std::logic_error(Format("{0} does not extend {1}", Name(), base->name));
    // The base's offset is the distance from the address handed to the cast to the one that came
    // back.
    bases_.emplace_back(base, static_cast<std::byte*>(found) - place);
}

const RecordField* RecordType::Find(std::string_view name) const {
    const auto found = std::ranges::find(fields_, name, &RecordField::name);
    return found == fields_.end() ? nullptr : &*found;
}

// `expected` is the index after the last match, so members that come in the described order are
// found without a search.
const RecordField* RecordType::FieldFor(std::string_view name, size_t expected) const {
    if (expected < fields_.size() && fields_[expected].name == name) return &fields_[expected];
    if (const RecordField* const exact = Find(name)) return exact;
    const auto found =
        std::ranges::find_if(fields_, [name](const auto& field) { return IsSameWithoutCase(field.name, name); });
    return found == fields_.end() ? nullptr : &*found;
}

void RecordType::Read(const Json& from, void* into, Reading& reading) const {
    if (from.IsNull()) return;
    if (!from.IsMap()) Unexpected(from, "a map");
    if (Unread* const keeper = KeeperOf(into)) *keeper = Unread();
    std::vector<const Json*> given(fields_.size());
    size_t expected = 0;
    for (const auto& [name, value] : from.Members()) {
        const RecordField* const field = FieldFor(name, expected);
        if (!field) {
            if (name == "$type")
                CheckType(value, reading);
            else
                reading.TellUnread(name);
            continue;
        }
        const auto index = static_cast<size_t>(field - fields_.data());
        // "Amount" after "amount" is skipped, but "amount" after "Amount" replaces it.
        if (given[index] && name != field->name) continue; // the exact name holds
        given[index] = &value;
        expected = index + 1;
    }
    // Filling waits until all members are matched, so it follows the described order whatever the
    // document's order, and a setter can use fields described before its own. Fields that were not
    // given stay untouched.
    for (size_t index = 0; index < fields_.size(); ++index)
        if (given[index]) ReadField(fields_[index], *given[index], into, reading);
    if (afterReading_) afterReading_(static_cast<std::byte*>(into));
}

void RecordType::CheckType(const Json& name, const Reading& reading) const {
    if (reading.GetRules() == Rules::Server) return;
    const ObjectType* const type = SavedTypes::Find(name.Text());
    if (!type || type->value->name != Name()) throw JsonError(Format("\"{0}\" does not fit here", name.Text()));
}

void RecordType::ReadField(const RecordField& field, const Json& from, void* record, Reading& reading) const {
    if (from.IsNull() && reading.GetRules() != Rules::Save) return;
    const Reading::BrokenItems broken{field.name, reading.GetRules() == Rules::Save ? KeeperOf(record) : nullptr};
    // The step only points to `broken`, which must therefore live until the field is read;
    // ReadItem finds it there.
    const Reading::Place step{field.name, 0, field.skipsBroken || broken.keeper ? &broken : nullptr};
    if (!field.takeOtherwise) {
        // The step stands outside the try block, so the path still ends in this field when Forgive
        // logs the error. Errors other than NoValue pass on and fail the record.
        const Reading::Step inside(reading, step);
        try {
            field.Read(from, record, reading);
        } catch (const NoValue& error) { reading.Forgive(error, "what is there stays"); }
        return;
    }
    void* const place = static_cast<std::byte*>(record) + field.offset;
    if (!reading.TryAt(step, from, place, *field.type, "the usual value is taken")) field.takeOtherwise(place);
}

Unread* RecordType::KeeperOf(const void* record) const {
    if (!keeper_) return nullptr;
    return reinterpret_cast<Unread*>(static_cast<std::byte*>(const_cast<void*>(record)) + *keeper_);
}

Json RecordType::Write(const void* record, Writing& writing) const {
    Json written = Json::Map();
    Json::Pairs& members = written.Members();
    members.reserve(fields_.size() + 1);
    // The "$id" is given out before the members are written, so it is already known to whatever
    // they contain.
    if (hasIdentity_) members.emplace_back("$id", writing.Identify(record, Name()));
    const Unread* const keeper = KeeperOf(record);
    for (const RecordField& field : fields_) {
        const ValueRef value = field.Of(record);
        if (!value) continue;
        // A list whose only item could not be read is now empty and might be omitted; the kept
        // item would then be lost with it.
        const bool hasUnread = keeper && keeper->Has(field.name);
        if (!hasUnread && field.isOmitted && field.isOmitted(value.Value())) continue;
        Json member = writing.Write(value.Value(), *field.type);
        if (hasUnread) keeper->WriteInto(member, field.name, writing);
        if (member.IsNull() && writing.GetRules() == Rules::Server) continue;
        members.emplace_back(field.name, std::move(member));
    }
    return written;
}

// The record's description is fetched by a function, so it is built at first use and not when the
// constant ValueType is made.
void RecordLink::Read(const ValueType& type, const Json& from, void* into, Reading& reading) {
    static_cast<const RecordLink*>(type.details)->record().Read(from, into, reading);
}
Json RecordLink::Write(const ValueType& type, const void* value, Writing& writing) {
    return static_cast<const RecordLink*>(type.details)->record().Write(value, writing);
}
ValueRef RecordLink::Part(const ValueType& type, const void* value, std::string_view name) {
    const RecordField* const field = static_cast<const RecordLink*>(type.details)->record().Find(name);
    return field ? field->Of(value) : ValueRef();
}

}
