/*  A CSV reader: the first line names the columns, the others hold as many cells. Cells may be quoted,
    and then hold commas, line breaks and doubled quotes. Lines that are empty or begin with "#" do not count. Blanks
    around a cell are cut off, and "\n" in it is a line break.

        Csv table(text);                            // reads from the text, which must outlive it
        const size_t price = table.Column("price").value();
        while (table.Next()) Use(table.Cells()[price]);

    A malformed row throws a CsvError that names the line.  */
#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class CsvError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class Csv {
public:
    explicit Csv(std::string_view text);

    /*  The names in the header line; empty for an empty text.  */
    const std::vector<std::string>& Columns() const { return columns_; }
    std::optional<size_t> Column(std::string_view name) const;

    /*  Goes to the next row, if there is one.  */
    bool Next();
    /*  The row's cells, one a column; they last until the next row.  */
    std::span<const std::string_view> Cells() const { return cells_; }
    /*  The line in which the row begins, from 1.  */
    int Line() const { return rowLine_; }
    /*  Makes an error about a cell of this row: "line 7, price: …".  */
    CsvError Fault(size_t column, std::string_view what) const;

private:
    bool GoToRow();
    /*  Returns whether another cell follows in the row. A cell that needs unescaping is stored in `kept`.  */
    bool TakeCell(std::string_view& cell, std::string& kept);
    void TakeQuoted(std::string_view& cell, std::string& kept);
    [[noreturn]] void Fail(std::string_view what) const;

    std::string_view left_;
    int line_ = 1;
    int rowLine_ = 1;
    std::vector<std::string> columns_;
    std::vector<std::string_view> cells_;
    std::vector<std::string> kept_;
};

}
