/*  The serializer: reads and writes values as JSON documents. Saves, configuration, messages to the game server and
    tables have their own rules:

        Serializer saves(Rules::Save);
        saves.Give<IExerciseProvider>(exercises);              // what converters look things up in
        const Json file = saves.Write(wallet);
        saves.Read(file, wallet, "savegame");                  // throws JsonError with the place

    |        | Save                | Configuration       | Server                 | Table                     |
    | null   | reads as "none"     | keeps what is there | keeps what is there    | an empty cell keeps it    |
    | none   | is written as null  | is written as null  | is left out            |                           |
    | dates  | native              | texts               | texts                  | texts                     |
    | "$type"| read, written       | read, written       | ignored, never written |                           |
    | names  | exact first, then without regard to case                          | exact; values in any case |

    A value that cannot be read fails the whole document, unless its field has a rule for that.  */
#pragma once

#include "engine/objects/TypeKey.h"
#include "engine/records/ValueType.h"

#include <exception>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

enum class Rules : uint8_t { Save, Configuration, Server, Table };

/*  A converter throws this for what counts as "none": the member keeps its value, with a log line, and all goes on.  */
class NoValue : public JsonError {
public:
    using JsonError::JsonError;
};

struct ObjectType;
class Unread;

class Serializer {
public:
    explicit Serializer(Rules rules)
        : rules_(rules) {}
    /*  A serializer with the rules of configuration and no look-ups, for settings and single values.  */
    static const Serializer& Plain();

    /*  Provides a look-up service that converters fetch with Get. It must outlive the serializer.  */
    template <class T> Serializer& Give(T& lookup) {
        using Plain = std::remove_const_t<T>;
        lookups_.emplace_back(KeyOf<Plain>(), const_cast<Plain*>(&lookup));
        return *this;
    }
    template <class T> T& Get() const {
        if (T* const given = Find<T>()) return *given;
        throw JsonError("nothing was given to look up " + std::string(TypeName<T>()));
    }
    /*  Returns null if no such look-up was given.  */
    template <class T> T* Find() const { return static_cast<T*>(Lookup(KeyOf<std::remove_const_t<T>>())); }
    Rules GetRules() const { return rules_; }
    /*  Turns on a warning for every member or column that no field reads, which is usually a typo.  */
    Serializer& TellUnread() {
        tellsUnread_ = true;
        return *this;
    }
    bool TellsUnread() const { return tellsUnread_; }

    /*  The document's name is for log lines.  */
    template <class T> void Read(const Json& from, T& into, std::string_view document = {}) const {
        ReadValue(from, &into, valueType<T>, document);
    }
    template <class T> Json Write(const T& value) const { return WriteValue(&value, valueType<T>); }

private:
    void ReadValue(const Json& from, void* into, const ValueType& type, std::string_view document) const;
    Json WriteValue(const void* value, const ValueType& type) const;
    void* Lookup(TypeKey key) const;

    Rules rules_;
    bool tellsUnread_ = false;
    std::vector<std::pair<TypeKey, void*>> lookups_;
};

/*  The objects of a document that was read, by the "$id" that they had there.  */
class References {
public:
    struct Known {
        std::weak_ptr<void> object;
        const ObjectType* type;
    };
    void Set(const Json& id, Known known) { known_.insert_or_assign(id.Text(), std::move(known)); }
    const Known* Find(const Json& id) const {
        const auto found = known_.find(id.Text());
        return found == known_.end() || found->second.object.expired() ? nullptr : &found->second;
    }

private:
    std::unordered_map<std::string, Known> known_;
};

/*  The state of one read, passed to converters: look-ups, the current path and the known "$id"s.  */
class Reading {
public:
    Reading(const Serializer& serializer, std::string_view document)
        : serializer_(serializer)
        , document_(document) {}
    Reading(const Reading&) = delete;

    Rules GetRules() const { return serializer_.GetRules(); }
    template <class T> T& Get() const { return serializer_.Get<T>(); }
    template <class T> T* Find() const { return serializer_.Find<T>(); }

    template <class T> void Read(const Json& from, T& into) { Read(from, &into, valueType<T>); }
    void Read(const Json& from, void* into, const ValueType& type) { type.read(type, from, into, *this); }
    /*  Reads a member of a map. If it is missing or null, `into` keeps its value.  */
    template <class T> void Member(const Json& from, std::string_view name, T& into) {
        const Json& member = from[name];
        if (!member.IsNull()) ReadAt({name}, member, &into, valueType<T>);
    }
    /*  Logs a warning that names the document and the current path.  */
    void Warn(std::string_view what) const;
    void TellUnread(std::string_view name) const;
    /*  Logs an error that the caller has caught, with its path and what is done about it.  */
    void Forgive(const std::exception& error, std::string_view consequence);

    /*  What becomes of items that cannot be read, where their list or map is a member of a record.  */
    struct BrokenItems {
        std::string_view member;
        Unread* keeper; /* none: they are left out */
    };
    /*  Where a value stands in the one around it: under a name, or as one of a list.  */
    struct Place {
        std::string_view name;
        size_t index = 0;
        const BrokenItems* broken = nullptr;
    };
    /*  A scope that extends the current path. An exception that leaves it records the path for its message.  */
    class Step {
    public:
        Step(Reading& reading, Place place);
        Step(const Step&) = delete;
        ~Step();

    private:
        friend class Reading;
        Reading& reading_;
        const Place place_;
        const Step* const around_;
        const int errors_;
    };
    void ReadAt(Place place, const Json& from, void* into, const ValueType& type);
    /*  Returns false instead of throwing, and logs the error, its path and the consequence.  */
    bool TryAt(Place place, const Json& from, void* into, const ValueType& type, std::string_view consequence);
    /*  Reads an item of the current list or map. Returns false if the item is broken and must be dropped.  */
    bool ReadItem(Place place, const Json& from, void* into, const ValueType& type);
    const std::shared_ptr<References>& GetReferences();

private:
    friend class Serializer;
    std::string Where() const;
    void Warn(std::string_view where, std::string_view what) const;

    const Serializer& serializer_;
    std::string_view document_;
    const Step* step_ = nullptr;
    std::shared_ptr<References> references_;
    std::string failedAt_; /* where the error arose that is on its way up */
};

/*  The state of one write, passed to converters: look-ups and the "$id"s given so far.  */
class Writing {
public:
    explicit Writing(const Serializer& serializer)
        : serializer_(serializer) {}
    Writing(const Writing&) = delete;

    Rules GetRules() const { return serializer_.GetRules(); }
    template <class T> T& Get() const { return serializer_.Get<T>(); }
    template <class T> Json Write(const T& value) { return Write(&value, valueType<T>); }
    Json Write(const void* value, const ValueType& type) { return type.write(type, value, *this); }

    /*  Returns the "$id" for an address and name, giving out the next one ("1", "2", …) if it has none yet.  */
    Json Identify(const void* owner, std::string_view name);
    /*  Returns null if no "$id" has been given for them yet.  */
    Json IdOf(const void* owner, std::string_view name) const;

private:
    const Serializer& serializer_;
    std::map<std::pair<const void*, std::string_view>, std::string> ids_;
};

}
