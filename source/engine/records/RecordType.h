/*  What a plain record says of itself, once and beside itself. Saves, configuration, tables, messages, templates and
    bindings all go by it.

        struct AccountSaveModel {
            CurrencyType currency = CurrencyType::None;
            int amount = 0;
            static void Describe(RecordType& record) {
                record.Field("currency", &AccountSaveModel::currency);
                record.Field("amount", &AccountSaveModel::amount).OmitWhen(0);
            }
        };

    Members are written and read in the order in which they are described. A record that extends another one describes
    that one's members first: Base::Describe(record).  */
#pragma once

#include "engine/records/Convert.h"

#include <bit>
#include <cstddef>
#include <functional>
#include <memory>
#include <type_traits>

namespace engine {

class RecordType;

template <class T>
concept Described = requires(RecordType& record) {
    T::Describe(record);
};

/*  A value that the description names, without its kind.  */
struct DeclaredValue {
    std::shared_ptr<const void> value;
    void (*assign)(void* into, const void* value) = nullptr;
    bool (*equal)(const void* a, const void* b) = nullptr;
};

struct RecordField {
    std::string_view name;
    std::string_view column; /* in tables, when it has another name there */
    const ValueType* type = nullptr;
    std::ptrdiff_t offset = 0;
    DeclaredValue omitWhen, whenAbsent, otherwise;
    /*  For what is computed.  */
    std::function<ValueRef(const void* record)> get;
    std::function<void(void* record, const Json& from, Reading& reading)> set;

    ValueRef Of(const void* record) const;
};

/*  The rules of one member, told behind its description.  */
template <class M> class FieldRules {
public:
    explicit FieldRules(RecordField& field)
        : field_(field) {}

    /*  Its column in tables, when that has another name.  */
    FieldRules& Column(std::string_view name) {
        field_.column = name;
        return *this;
    }
    /*  Not written when it has this value.  */
    FieldRules& OmitWhen(const M& value = M()) {
        field_.omitWhen = {std::make_shared<const M>(value), nullptr, [](const void* a, const void* b) {
                               return *static_cast<const M*>(a) == *static_cast<const M*>(b);
                           }};
        return *this;
    }
    /*  Takes this value when the document lacks the member; without it, it keeps the constructor's.  */
    FieldRules& WhenAbsent(const M& value) {
        field_.whenAbsent = Assigned(value);
        return *this;
    }
    /*  Takes this value, with a log line, when what stands there cannot be read; without it, the record fails.  */
    FieldRules& Otherwise(const M& value) {
        field_.otherwise = Assigned(value);
        return *this;
    }
    /*  Read and written by a converter of its own.  */
    template <class With> FieldRules& As() {
        field_.type = &valueType<M, With>;
        return *this;
    }

private:
    static DeclaredValue Assigned(const M& value) {
        return {std::make_shared<const M>(value),
                [](void* into, const void* from) { *static_cast<M*>(into) = *static_cast<const M*>(from); }, nullptr};
    }

    RecordField& field_;
};

class RecordType {
public:
    template <class C, class M>
    requires std::is_object_v<M> FieldRules<M> Field(std::string_view name, M C::*member) {
        return FieldRules<M>(Add(name, valueType<M>, std::bit_cast<std::ptrdiff_t>(member) + OffsetOf<C>()));
    }
    /*  A member that is no variable: an operation gives it and another one takes it.  */
    template <class C, class M> void Computed(std::string_view name, M (C::*get)() const, void (C::*set)(M)) {
        RecordField& field = Add(name, valueType<M>, OffsetOf<C>());
        field.get = [get](const void* owner) {
            return ValueRef(std::make_shared<const M>((static_cast<const C*>(owner)->*get)()), valueType<M>);
        };
        field.set = Setter(set);
    }
    /*  An operation that takes the cell of a table's column, after all members have been filled.  */
    template <class C, class M> void Cell(std::string_view column, void (C::*set)(M)) {
        Add(column, valueType<std::remove_cvref_t<M>>, OffsetOf<C>()).set = Setter(set);
    }

    std::string_view Name() const { return key_->name; }
    const std::vector<RecordField>& Fields() const { return fields_; }
    const RecordField* Find(std::string_view name) const;

    void Read(const Json& from, void* into, Reading& reading) const;
    Json Write(const void* record, Writing& writing) const;

private:
    template <class T> friend const RecordType& RecordOf();
    using Throw = void (*)(void* record);

    RecordType(TypeKey key, void (*describe)(RecordType&), Throw throwRecord);
    RecordField& Add(std::string_view name, const ValueType& type, std::ptrdiff_t offset);
    const RecordField* FieldFor(std::string_view name, size_t expected) const;

    template <class C, class M> static auto Setter(void (C::*set)(M)) {
        return [set](void* owner, const Json& from, Reading& reading) {
            std::remove_cvref_t<M> value{};
            reading.Read(from, value);
            (static_cast<C*>(owner)->*set)(std::move(value));
        };
    }
    /*  Where the part of a base class lies in the record. Only the language's handlers know this of a class that is not
        known here: they catch a pointer to the record as one to its base.  */
    template <class C> std::ptrdiff_t OffsetOf() {
        if (const auto known = KnownOffset(KeyOf<C>())) return *known;
        alignas(std::max_align_t) std::byte place[1];
        try {
            throw_(place);
        } catch (C* base) {
            return bases_.emplace_back(KeyOf<C>(), reinterpret_cast<std::byte*>(base) - place).second;
        } catch (...) {}
        NoBase(KeyOf<C>());
    }
    std::optional<std::ptrdiff_t> KnownOffset(TypeKey base) const;
    [[noreturn]] void NoBase(TypeKey base) const;
    void ReadField(const RecordField& field, const Json* from, void* into, Reading& reading) const;

    TypeKey key_;
    Throw throw_;
    std::vector<std::pair<TypeKey, std::ptrdiff_t>> bases_;
    std::vector<RecordField> fields_;
};

template <class T> const RecordType& RecordOf() {
    static const RecordType type(KeyOf<T>(), &T::Describe, [](void* record) { throw static_cast<T*>(record); });
    return type;
}

template <Described T> struct Converter<T> {
    static void Read(const Json& from, T& into, Reading& reading) { RecordOf<T>().Read(from, &into, reading); }
    static Json Write(const T& value, Writing& writing) { return RecordOf<T>().Write(&value, writing); }
    static ValueRef Part(const T& value, std::string_view name) {
        const RecordField* const field = RecordOf<T>().Find(name);
        return field ? field->Of(&value) : ValueRef();
    }
};

}
