/*
 * Reads and writes smart pointers whose class is known only at run time, through the function
 * tables in PointerType and ObjectType. Read empties the pointer, then leaves it so for null,
 * links it to an object read earlier for "$ref", or makes a new object and fills it. Write takes
 * the same three forms the other way round. Objects are handled by the address where the whole
 * object begins, and OffsetIn gives the way from there to the declared base.
 */
#include "engine/records/Pointers.h"

#include "engine/records/Convert.h"
#include "engine/records/SavedTypes.h"
#include "engine/values/Format.h"

namespace engine {

const ObjectType& PointerType::TypeIn(const Json& from, const Reading& reading) const {
    // Under the Server rules the document cannot choose the class: "$type" is ignored and the
    // declared one is made. If that cannot be constructed, reading fails.
    const Json* const name = reading.GetRules() == Rules::Server ? nullptr : from.Find("$type");
    const ObjectType* const type = name ? SavedTypes::Find(name->Text()) : declared;
    if (!type) throw JsonError(name ? Format("\"{0}\" is no saved type", name->Text()) : "a \"$type\" is missing");
    return *type;
}

void PointerType::Refer(const Json& id, void* into, Reading& reading) const {
    const References::Known* const known = reading.GetReferences()->Find(id);
    // Read has already emptied the pointer, so it stays empty after this warning.
    if (!known) return reading.Warn(Format("nothing that was read has the \"$id\" {0}; none is taken", id.Text()));
    const auto object = known->object.lock();
    if (!share) throw JsonError("what stands here has only one holder");
    // The pointer shares ownership of the whole object but points to its base part.
    share(into, object, static_cast<std::byte*>(object.get()) + OffsetIn(*known->type));
}

std::ptrdiff_t PointerType::OffsetIn(const ObjectType& made) const {
    if (&made == declared) return 0;
    alignas(std::max_align_t) std::byte place[1];
    // No object is made: the address is thrown as the made type and caught as the declared one,
    // which shifts it to the base. If that base lies 8 bytes in, the result is 8.
    void* const as = cast(made.throwAs, place);
    if (!as) throw JsonError(Format("{0} does not fit here", made.value->name));
    return static_cast<std::byte*>(as) - place;
}

void PointerType::Read(const ValueType& type, const Json& from, void* into, Reading& reading) {
    const auto& details = *static_cast<const PointerType*>(type.details);
    details.share ? details.share(into, nullptr, nullptr) : details.own(into, nullptr);
    if (from.IsNull()) return;
    if (const Json* const id = from.Find("$ref")) return details.Refer(*id, into, reading);

    const ObjectType& made = details.TypeIn(from, reading);
    // Comes before anything is made, since it throws for a class that does not fit and a raw
    // object would then be lost.
    const std::ptrdiff_t offset = details.OffsetIn(made);
    if (details.own) {
        void* const object = made.make();
        // The pointer owns the object before its content is read, so an error in there still frees
        // it.
        details.own(into, static_cast<std::byte*>(object) + offset);
        return reading.Read(from, object, *made.value);
    }
    const std::shared_ptr<void> object = made.share();
    details.share(into, object, static_cast<std::byte*>(object.get()) + offset);
    // Registered before the content is read, so that parts inside the object can refer back to it.
    if (const Json* const id = from.Find("$id")) reading.GetReferences()->Set(*id, {object, &made});
    reading.Read(from, object.get(), *made.value);
}

std::pair<const ObjectType*, std::string_view> PointerType::TypeOf(const Held& held) const {
    // The declared class needs no entry among the saved types, and its empty name tells Write to
    // leave out "$type".
    if (declared && *declared->kind == *held.kind) return {declared, {}};
    const SavedTypes::SavedType* const saved = SavedTypes::Of(*held.kind);
    if (!saved) throw JsonError(DottedName(*held.kind) + " has no name in the table of saved types");
    return {saved->type, saved->name};
}

Json PointerType::Write(const ValueType& type, const void* value, Writing& writing) {
    const auto& details = *static_cast<const PointerType*>(type.details);
    const Held held = details.get(value);
    if (!held.object) return {};
    const auto [kind, name] = details.TypeOf(held);
    // The address of the whole object is the same through whichever base a pointer holds it, so it
    // can stand for its identity.
    const Json id = writing.IdOf(held.object, kind->value->name);
    if (!id.IsNull()) return Json::Map({{"$ref", id}});
    Json written = writing.Write(held.object, *kind->value);
    if (!name.empty() && writing.GetRules() != Rules::Server) written.Insert(0, "$type", name);
    return written;
}

ValueRef PointerType::Part(const ValueType& type, const void* value, std::string_view name) {
    const auto& details = *static_cast<const PointerType*>(type.details);
    const Held held = details.get(value);
    // Looks in the actual class, so members that only a derived class has are found too; an empty
    // pointer has no parts.
    return held.object ? ValueRef(held.object, *details.TypeOf(held).first->value).Find(name) : ValueRef();
}

}
