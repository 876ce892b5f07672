/*
 * Fills records from the rows of a CSV text. Bind matches a record's fields to columns once, and
 * ReadRow then applies that binding to the cells of the current row. Bind and IdColumn mark the
 * columns they use, so TellUnread is meaningful only after them.
 */
#include "engine/records/Table.h"

#include "engine/values/Format.h"

namespace engine {

// isRead_ takes its size from the columns, so csv_ must be built first.
Table::Table(std::string_view text, const Serializer& serializer, std::string_view name)
    : csv_(text)
    , reading_(serializer, name)
    , isRead_(csv_.Columns().size()) {}

const Serializer& Table::PlainCells() {
    static const Serializer plain(Rules::Table);
    return plain;
}

// Cells come after fields in the binding, and ReadRow keeps that order, so their setters see a
// filled record. The binding points into the record type's own lists, so that must outlive it.
// Columns that are absent are passed over unless nothing matches at all.
Table::Binding Table::Bind(const RecordType& record) {
    Binding binding;
    for (const auto* const fields : {&record.Fields(), &record.Cells()}) {
        for (const RecordField& field : *fields) {
            const auto column = csv_.Column(field.column.empty() ? field.name : field.column);
            if (!column || field.get) continue;
            binding.push_back({&field, *column});
            isRead_[*column] = true;
        }
    }
    if (binding.empty())
        throw CsvError(
            Format("No mapped fields or methods in a type '{0}', type cannot be parsed", DottedName(record.Key())));
    return binding;
}

size_t Table::IdColumn() {
    const auto column = csv_.Column("id");
    if (!column) throw CsvError("No key fields with a name 'id' in a file");
    isRead_[*column] = true;
    return *column;
}

void Table::TellUnread() const {
    for (size_t column = 0; column < isRead_.size(); ++column)
        if (!isRead_[column]) reading_.TellUnread(csv_.Columns()[column]);
}

void Table::ReadRow(const Binding& binding, void* into) {
    for (const auto& [field, column] : binding) {
        const std::string_view cell = csv_.Cells()[column];
        if (cell.empty()) continue;
        try {
            // Errors are thrown anew through Fault, which is given the column they arose in.
            field->Read(Json(cell), into, reading_);
        } catch (const std::exception& error) { throw csv_.Fault(column, error.what()); }
    }
}

// Unlike in ReadRow, an empty cell is an error here.
void Table::ReadKey(size_t column, void* into, const ValueType& type) {
    const std::string_view cell = csv_.Cells()[column];
    if (cell.empty()) throw csv_.Fault(column, "the row's key is missing");
    try {
        reading_.Read(Json(cell), into, type);
    } catch (const std::exception& error) { throw csv_.Fault(column, error.what()); }
}

}
