/*
 * Runs a read or write of one document and keeps its state: the path to the current value, the
 * place of a failure and the "$id"s given out. Steps form a chain on the stack that mirrors the
 * nesting of the document. When an exception unwinds them, the innermost one saves the path, which
 * then goes into a log line if the error is forgiven or into the final JsonError if not.
 */
#include "engine/records/Serializer.h"

#include "engine/Log.h"
#include "engine/records/Unread.h"

#include <exception>

namespace engine {

const Serializer& Serializer::Plain() {
    static const Serializer plain(Rules::Configuration);
    return plain;
}

void Serializer::ReadValue(const Json& from, void* into, const ValueType& type, std::string_view document) const {
    Reading reading(*this, document);
    try {
        reading.Read(from, into, type);
    } catch (const std::exception& error) {
        // All steps are gone by now, so the path survives only in failedAt_. It is empty if the
        // error arose outside any step.
        if (reading.failedAt_.empty()) throw JsonError(error.what());
        throw JsonError(Format("{0}: {1}", reading.failedAt_, error.what()));
    }
}

Json Serializer::WriteValue(const void* value, const ValueType& type) const {
    Writing writing(*this);
    return writing.Write(value, type);
}

void* Serializer::Lookup(TypeKey key) const {
    for (const auto& [known, lookup] : lookups_)
        if (known == key) return lookup;
    return nullptr;
}

// The count of exceptions in flight lets the destructor tell a new failure from one that was
// already under way.
Reading::Step::Step(Reading& reading, Place place)
    : reading_(reading)
    , place_(place)
    , around_(reading.step_)
    , errors_(std::uncaught_exceptions()) {
    reading.step_ = this;
}
Reading::Step::~Step() {
    const bool isFailing = std::uncaught_exceptions() > errors_;
    // Only the innermost step finds failedAt_ empty; the outer ones must not overwrite its longer
    // path. Where() has to run before this step is unlinked.
    if (isFailing && reading_.failedAt_.empty()) reading_.failedAt_ = reading_.Where();
    reading_.step_ = around_;
}

void Reading::ReadAt(Place place, const Json& from, void* into, const ValueType& type) {
    const Step step(*this, place);
    Read(from, into, type);
}

// What was written to `into` before the failure is not undone here.
bool Reading::TryAt(Place place, const Json& from, void* into, const ValueType& type, std::string_view consequence) {
    try {
        ReadAt(place, from, into, type);
        return true;
    } catch (const std::exception& error) {
        Forgive(error, consequence);
        return false;
    }
}

bool Reading::ReadItem(Place place, const Json& from, void* into, const ValueType& type) {
    // Only the innermost step is asked, so the rule covers the field's direct items and not lists
    // nested in them.
    const BrokenItems* const broken = step_ ? step_->place_.broken : nullptr;
    if (!broken) {
        ReadAt(place, from, into, type);
        return true;
    }
    if (TryAt(place, from, into, type, broken->keeper ? "it is kept as it is" : "it is left out")) return true;
    if (broken->keeper) broken->keeper->Add(broken->member, place.name, place.index, UnreadPart(from, *this));
    return false;
}

const std::shared_ptr<References>& Reading::GetReferences() {
    if (!references_) references_ = std::make_shared<References>();
    return references_;
}

// Walks from the innermost step outwards and puts each part in front: "[2]", "coins[2]",
// "wallet.coins[2]".
std::string Reading::Where() const {
    std::string where;
    for (const Step* step = step_; step; step = step->around_) {
        const Place& place = step->place_;
        const std::string name = place.name.empty() ? Format("[{0}]", place.index) : std::string(place.name);
        where.insert(0, where.empty() || where[0] == '[' ? name : name + '.');
    }
    return where;
}

void Reading::Forgive(const std::exception& error, std::string_view consequence) {
    // Taking the path out also clears it; otherwise the next error would be reported at this old
    // place.
    const std::string where = failedAt_.empty() ? Where() : std::exchange(failedAt_, {});
    Warn(where, Format("{0}; {1}", error.what(), consequence));
}

void Reading::Warn(std::string_view what) const { Warn(Where(), what); }
void Reading::TellUnread(std::string_view name) const {
    if (serializer_.TellsUnread()) Warn(Format("nothing reads \"{0}\"", name));
}
void Reading::Warn(std::string_view where, std::string_view what) const {
    std::string line = "[Records] ";
    for (const std::string_view part : {document_, where})
        if (!part.empty()) line.append(part).append(": ");
    Log::Write(Log::Level::Warning, line.append(what));
}

// The name is part of the key because an object and its first member can share an address. It is
// held as a view, so its text must outlive the Writing.
Json Writing::Identify(const void* owner, std::string_view name) {
    return ids_.try_emplace({owner, name}, std::to_string(ids_.size() + 1)).first->second;
}
Json Writing::IdOf(const void* owner, std::string_view name) const {
    const auto found = ids_.find({owner, name});
    return found == ids_.end() ? Json() : Json(found->second);
}

}
