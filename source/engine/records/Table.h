/*  Reads a CSV table into records. A column fills the field or setter of exactly its name. An empty
    cell leaves what the constructor set.

        std::vector<Costume> costumes = Table(text).Rows<Costume>();
        Map<int, Exercise> exercises = Table(text).ById<int, Exercise>();             // by the column "id"
        Map<RoomStep, RoomPrice> prices = Table(text).ByKey<RoomStep, RoomPrice>();   // by a record of the same row

    Of rows with the same key the last one holds. Where records refer to each other, they are Shared<Exercise>. One
    broken cell ends the whole table in a CsvError, which names the line and the column.  */
#pragma once

#include "engine/records/Csv.h"
#include "engine/records/RecordType.h"

#include <span>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Table {
public:
    /*  Pass a serializer with Rules::Table if converters need look-ups. The table's name is
        for log lines.  */
    explicit Table(std::string_view text, const Serializer& serializer = PlainCells(), std::string_view name = {});

    template <class T> std::vector<T> Rows() {
        std::vector<T> rows;
        const Binding record = Bind(RecordIn<T>());
        TellUnread();
        while (csv_.Next()) ReadRow(record, Begin(rows.emplace_back()));
        return rows;
    }
    template <class K, class T> Map<K, T> ById() {
        Map<K, T> rows;
        const size_t id = IdColumn();
        const Binding record = Bind(RecordIn<T>());
        TellUnread();
        while (csv_.Next()) {
            K key{};
            ReadKey(id, &key, valueType<K>);
            ReadRow(record, Begin(rows.Set(key, T())));
        }
        return rows;
    }
    template <Described K, class T> Map<K, T> ByKey() {
        Map<K, T> rows;
        const Binding record = Bind(RecordIn<T>());
        const Binding keys = Bind(RecordOf<K>());
        TellUnread();
        while (csv_.Next()) {
            K key{};
            ReadRow(keys, &key);
            ReadRow(record, Begin(rows.Set(key, T())));
        }
        return rows;
    }

private:
    struct Bound {
        const RecordField* field;
        size_t column;
    };
    using Binding = std::vector<Bound>;

    template <class T> static const RecordType& RecordIn() {
        if constexpr (Described<T>)
            return RecordOf<T>();
        else
            return RecordOf<std::remove_const_t<typename T::element_type>>();
    }
    template <class T> static void* Begin(T& row) { return &row; }
    template <class T> static void* Begin(Shared<T>& row) {
        const std::shared_ptr<void> made = ShareObject<std::remove_const_t<T>>();
        row = std::static_pointer_cast<T>(made);
        return made.get();
    }

    static const Serializer& PlainCells();
    Binding Bind(const RecordType& record);
    size_t IdColumn();
    void TellUnread() const;
    void ReadRow(const Binding& binding, void* into);
    void ReadKey(size_t column, void* into, const ValueType& type);

    Csv csv_;
    Reading reading_;
    std::vector<bool> isRead_; /* by column */
};

}
