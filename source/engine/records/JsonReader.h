/*  Reads a JSON text into a tree of values. A game start reads some five hundred of them, so it goes over the text once
    and makes each list and map in its final size.

        Json document = JsonReader(text).Read();  // throws JsonError: "line 3, column 7: a value is expected"  */
#pragma once

#include "engine/records/Json.h"

namespace engine {

class JsonReader {
public:
    explicit JsonReader(std::string_view text)
        : begin_(text.data())
        , at_(begin_)
        , end_(begin_ + text.size()) {}

    Json Read();

private:
    Json ReadValue();
    Json ReadList();
    Json ReadMap();
    template <class Call> void ReadItems(char close, const Call& readItem);
    Json ReadWord(std::string_view word, Json value);
    Json ReadNumber();
    void SkipDigits();
    std::string ReadText();
    std::string_view ReadPlainText();
    char32_t ReadEscaped();
    char32_t ReadHexadecimal();

    /*  The sign at which it stands; 0 at the end.  */
    char Sign() const { return at_ == end_ ? '\0' : *at_; }
    char SignAfterBlanks();
    bool Take(char sign);
    [[noreturn]] void Fail(std::string_view what) const;

    const char *begin_, *at_, *end_;
    int depth_ = 0;
    Json::Items items_; /* of the lists that are being read, one after the other */
    Json::Pairs pairs_; /* of the maps */
};

}
