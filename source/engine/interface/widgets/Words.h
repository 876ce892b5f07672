/*  What a text shows, before the player's language has had its say: a key of the localisation, a text that stays as it
    is, or a number. Files write "idOk", "=Ok" and 12500; a text or number of the running program is shown as it is.  */
#pragma once

#include "engine/objects/Value.h"

namespace engine {

class Words {
public:
    Words() = default;
    static Words Key(std::string key) { return {Kind::Key, std::move(key), 0}; }
    /*  Words that are shown letter for letter, so they may be anybody's: a player's name, or news from a server.  */
    static Words Plain(std::string text) { return {Kind::Plain, std::move(text), 0}; }
    /*  A text of the game's own, in which <color=…> colours what it encloses.  */
    static Words Marked(std::string text) { return {Kind::Marked, std::move(text), 0}; }
    static Words Number(double number) { return {Kind::Number, {}, number}; }
    /*  A value that a binding delivers.  */
    static Words From(const Value& value);

    bool IsEmpty() const { return kind_ != Kind::Number && text_.empty(); }
    bool HasMarks() const { return kind_ != Kind::Plain; }
    /*  The words as the player reads them.  */
    std::string InLanguage() const;
    bool operator==(const Words&) const = default;

private:
    friend struct Converter<Words>;
    enum class Kind : uint8_t { Plain, Marked, Key, Number };
    Words(Kind kind, std::string text, double number)
        : kind_(kind)
        , text_(std::move(text))
        , number_(number) {}

    Kind kind_ = Kind::Plain;
    std::string text_;
    double number_ = 0;
};

template <> struct Converter<Words> {
    static void Read(const Json& from, Words& into, Reading&);
    static Json Write(const Words& value, Writing&);
};

}
