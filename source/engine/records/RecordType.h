/*  Reflection for plain records. A record lists its fields once, in Describe, and that list serves saves,
    configuration, tables, messages, templates and bindings.

        struct AccountSaveModel {
            CurrencyType currency = CurrencyType::None;
            int amount = 0;
            static void Describe(RecordType& record) {
                record.Field("currency", &AccountSaveModel::currency);
                record.Field("amount", &AccountSaveModel::amount).OmitWhen(0);
            }
        };

    Members are written and read in the order in which they are described. A record that extends another one describes
    that one's members first: record.Extend<Quest>().  */
#pragma once

#include "engine/records/Convert.h"
#include "engine/records/Pointers.h"
#include "engine/records/Unread.h"

#include <bit>
#include <cstddef>
#include <functional>
#include <memory>
#include <type_traits>

namespace engine {

class RecordType;

template <class T>
concept Described = requires(RecordType& record) { T::Describe(record); };

template <class M>
concept Variable = std::is_object_v<M>;

struct RecordField {
    std::string_view name;
    std::string_view column; /* in tables, when it has another name there */
    const ValueType* type = nullptr;
    std::ptrdiff_t offset = 0;
    std::function<bool(const void* value)> isOmitted;
    std::function<void(void* into)> takeOtherwise;
    bool skipsBroken = false;
    /*  The accessors of a computed field.  */
    std::function<ValueRef(const void* record)> get;
    std::function<void(void* record, const Json& from, Reading& reading)> set;

    ValueRef Of(const void* record) const;
    void Read(const Json& from, void* record, Reading& reading) const;
};

/*  Options of one field, chained after Field(…).  */
template <class M> class FieldRules {
public:
    explicit FieldRules(RecordField& field)
        : field_(field) {}

    /*  Its column in tables, when that has another name.  */
    FieldRules& Column(std::string_view name) {
        field_.column = name;
        return *this;
    }
    /*  The field is not written when it has this value.  */
    FieldRules& OmitWhen(const M& value = M()) {
        field_.isOmitted = [value](const void* each) { return *static_cast<const M*>(each) == value; };
        return *this;
    }
    /*  Takes this value, with a log line, when what stands there cannot be read; without it, the record fails.  */
    FieldRules& Otherwise(const M& value) {
        field_.takeOtherwise = [value](void* into) { *static_cast<M*>(into) = value; };
        return *this;
    }
    /*  Items of a list or map that cannot be read are left out, with a log line each.  */
    FieldRules& SkipBroken() {
        field_.skipsBroken = true;
        return *this;
    }
    /*  A converter of its own reads and writes the field.  */
    template <class With> FieldRules& As() {
        field_.type = &valueType<M, With>;
        return *this;
    }

private:
    RecordField& field_;
};

class RecordType {
public:
    template <class C, Variable M> FieldRules<M> Field(std::string_view name, M C::* member) {
        return FieldRules<M>(Add(name, valueType<M>, OffsetOf(KeyOf<C>()) + std::bit_cast<std::ptrdiff_t>(member)));
    }
    /*  Describes a field that is read through a getter and written through a setter.  */
    template <class C, class M> void Computed(std::string_view name, M (C::*get)() const, void (C::*set)(M)) {
        RecordField& field = Add(name, valueType<M>, OffsetOf(KeyOf<C>()));
        field.get = [get](const void* owner) {
            return ValueRef(std::make_shared<const M>((static_cast<const C*>(owner)->*get)()), valueType<M>);
        };
        field.set = Setter(set);
    }
    /*  Describes a table column that is passed to a setter, after all fields have been filled.  */
    template <class C, class M> void Cell(std::string_view column, void (C::*set)(M)) {
        RecordField& cell = cells_.emplace_back();
        cell.name = column;
        cell.offset = OffsetOf(KeyOf<C>());
        cell.set = Setter(set);
    }
    /*  Describes the members of the record that this one extends.  */
    template <class Base> void Extend() {
        AddBase(KeyOf<Base>(), &CatchAs<Base>);
        if constexpr (Described<Base>) Base::Describe(*this);
    }
    /*  The same object may stand in several places of a document: it gets an "$id", and later places refer to it.  */
    void HasIdentity() { hasIdentity_ = true; }
    /*  Keeps what a save holds in lists and maps of this record and this build cannot read.  */
    template <class C> void Keep(Unread C::* unread) {
        keeper_ = OffsetOf(KeyOf<C>()) + std::bit_cast<std::ptrdiff_t>(unread);
    }
    /*  Runs when all members have been read.  */
    template <class C> void AfterReading(void (C::*hook)()) {
        afterReading_ = [hook, offset = OffsetOf(KeyOf<C>())](std::byte* record) {
            (reinterpret_cast<C*>(record + offset)->*hook)();
        };
    }

    TypeKey Key() const { return key_; }
    std::string_view Name() const { return key_->name; }
    const std::vector<RecordField>& Fields() const { return fields_; }
    const std::vector<RecordField>& Cells() const { return cells_; }
    const RecordField* Find(std::string_view name) const;

    void Read(const Json& from, void* into, Reading& reading) const;
    Json Write(const void* record, Writing& writing) const;

private:
    template <class T> friend const RecordType& RecordOf();
    using Throw = void (*)(void* record);

    RecordType(TypeKey key, void (*describe)(RecordType&), Throw throwRecord);
    RecordField& Add(std::string_view name, const ValueType& type, std::ptrdiff_t offset);
    void AddBase(TypeKey base, void* (*cast)(Throw throwRecord, void* record));
    std::ptrdiff_t OffsetOf(TypeKey owner) const;
    const RecordField* FieldFor(std::string_view name, size_t expected) const;
    void ReadField(const RecordField& field, const Json& from, void* record, Reading& reading) const;
    void CheckType(const Json& name, const Reading& reading) const;
    Unread* KeeperOf(const void* record) const;

    template <class C, class M> static auto Setter(void (C::*set)(M)) {
        return [set](void* owner, const Json& from, Reading& reading) {
            std::remove_cvref_t<M> value{};
            reading.Read(from, value);
            (static_cast<C*>(owner)->*set)(std::move(value));
        };
    }

    TypeKey key_;
    Throw throw_;
    std::vector<std::pair<TypeKey, std::ptrdiff_t>> bases_; /* with their places in the record; itself first */
    std::vector<RecordField> fields_, cells_;
    std::function<void(std::byte* record)> afterReading_;
    std::optional<std::ptrdiff_t> keeper_; /* where its Unread lies */
    bool hasIdentity_ = false;
};

template <class T> const RecordType& RecordOf() {
    static const RecordType type(KeyOf<T>(), &T::Describe, &ThrowAs<T>);
    return type;
}

struct RecordLink {
    const RecordType& (*record)();
    static void Read(const ValueType& type, const Json& from, void* into, Reading& reading);
    static Json Write(const ValueType& type, const void* value, Writing& writing);
    static ValueRef Part(const ValueType& type, const void* value, std::string_view name);
};
template <Described T> struct Converter<T> {
    static constexpr RecordLink details{&RecordOf<T>};
    static constexpr ValueType type{TypeName<T>(), &RecordLink::Read, &RecordLink::Write, &RecordLink::Part, &details};
};

}
