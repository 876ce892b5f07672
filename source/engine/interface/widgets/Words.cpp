/*
 * Turns bound values and file entries into words, and words into what is read in the present
 * language. Only keys and numbers go through Texts.
 */
#include "engine/interface/widgets/Words.h"

#include "engine/interface/Texts.h"

namespace engine {

Words Words::From(const Value& value) {
    const Json& plain = value.Plain();
    if (plain.IsNumber()) return Number(plain.Number());
    if (plain.IsFlag()) return Plain(plain.Flag() ? "True" : "False");
    // A missing value gives an empty text, while one that is there but is no text, number or flag
    // is asked for its own.
    return Plain(plain.IsText() || !value.IsNone() ? value.Text() : std::string());
}

std::string Words::InLanguage() const {
    switch (kind_) {
    case Kind::Key: return Texts::Get(text_);
    case Kind::Number: return Texts::Number(number_);
    default: return text_;
    }
}

void Converter<Words>::Read(const Json& from, Words& into, Reading&) {
    if (from.IsNumber())
        into = Words::Number(from.Number());
    else if (!from.IsText())
        Unexpected(from, "a text");
    else if (from.Text().starts_with('='))
        into = Words::Marked(from.Text().substr(1));
    else
        into = Words::Key(from.Text());
}

Json Converter<Words>::Write(const Words& value, Writing&) {
    if (value.kind_ == Words::Kind::Number) return value.number_;
    return value.kind_ == Words::Kind::Key ? value.text_ : "=" + value.text_;
}

}
