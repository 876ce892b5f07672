#include "engine/interface/widgets/Text.h"

#include "engine/interface/Place.h"
#include "engine/interface/Texts.h"

namespace engine {

const std::string& Text::Shown() const {
    if (shownIn_ != Texts::Version()) {
        shown_ = text().InLanguage();
        shownIn_ = Texts::Version();
    }
    return shown_;
}

void Text::WordsChanged() {
    shownIn_ = 0;
    SizeChanged();
}

void Converter<Align>::Read(const Json& from, Align& into, Reading&) { into.point = ReadPoint(from); }
Json Converter<Align>::Write(const Align& value, Writing&) { return value.point ? WriteJson(*value.point) : Json(); }

}
