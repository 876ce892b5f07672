/*
 * Reads a value that holds JSON, an object or a list. Items and Plain answer with an empty list or
 * null JSON for the other kinds, so callers need not check the kind first.
 */
#include "engine/objects/Value.h"

namespace engine {

bool Value::IsNone() const { return !IsList() && Plain().IsNull() && !GetObject(); }

const Value::List& Value::Items() const& {
    static const List none;
    const List* const list = std::get_if<List>(&value_);
    return list ? *list : none;
}

const Json& Value::Plain() const& {
    static const Json none;
    const Json* const plain = std::get_if<Json>(&value_);
    return plain ? *plain : none;
}

Object* Value::GetObject() const {
    if (const auto* const handle = std::get_if<Handle<Object>>(&value_)) return handle->Get();
    const auto* const shared = std::get_if<Shared<Object>>(&value_);
    return shared ? shared->get() : nullptr;
}

bool Value::IsTrue() const {
    const Json& plain = Plain();
    if (IsList() || plain.IsList()) return Items().size() + plain.Size() > 0;
    // The text "0" is therefore true, while the number 0 is false.
    if (plain.IsText()) return !plain.Text().empty();
    return plain.IsNumber() ? plain.Number() != 0 : plain.Flag(!IsNone());
}

std::string Value::Text() const {
    if (const Object* const object = GetObject()) return ClassName(*object);
    if (IsList()) return std::to_string(Items().size()) + " values";
    return Plain().IsText() ? Plain().Text() : Plain().Write();
}

bool Value::operator==(const Value& other) const {
    if (IsList() || other.IsList()) return IsList() && other.IsList() && Items() == other.Items();
    // A part that is not held reads as null, so a null handle equals an empty value, and a handle
    // equals a shared pointer to the same object.
    return GetObject() == other.GetObject() && Plain() == other.Plain();
}

}
