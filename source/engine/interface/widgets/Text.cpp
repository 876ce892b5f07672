/*
 * Supplies a label's words and size to its rectangle, whose content it is while awake. Shown keeps
 * the words in the present language, and Block joins them with style, line limit and marks for the
 * measuring.
 */
#include "engine/interface/widgets/Text.h"

#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Texts.h"

namespace engine {

const std::string& Text::Shown() const {
    // Looked up again only when the version of the texts has moved on, so a new language takes
    // effect at the next reading.
    if (shownIn_ != Texts::Version()) {
        shown_ = text().InLanguage();
        shownIn_ = Texts::Version();
    }
    return shown_;
}

void Text::WordsChanged() {
    // Must come before SizeChanged, so that a measuring it leads to finds the new words.
    shownIn_ = 0;
    SizeChanged();
}

TextBlock Text::Block(const FontSet& fonts) const { return {Shown(), fonts.Style(style()), lines(), HasMarks()}; }

void Text::OnWake() {
    if (Rectangle* const rectangle = GetObject().GetRectangle()) rectangle->SetContent(this);
}
void Text::OnDestroyed() {
    if (Rectangle* const rectangle = GetObject().GetRectangle()) rectangle->SetContent(nullptr);
}

// Without a current look there are no fonts to measure with, and the label asks for no room.
float Text::Width() const {
    InterfaceLook* const look = InterfaceLook::Current();
    return look ? static_cast<float>(look->texts.Measure(Block(look->fonts)).width) : 0;
}
float Text::HeightFor(float width) const {
    InterfaceLook* const look = InterfaceLook::Current();
    return look ? static_cast<float>(look->texts.Fit(Block(look->fonts), width).height) : 0;
}

void Converter<Align>::Read(const Json& from, Align& into, Reading&) { into.point = ReadPoint(from); }
Json Converter<Align>::Write(const Align& value, Writing&) { return value.point ? WriteJson(*value.point) : Json(); }

}
