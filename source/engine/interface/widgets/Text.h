/*  A label. The Typesetter measures it and breaks it into lines.  */
#pragma once

#include "engine/interface/Content.h"
#include "engine/interface/text/Typesetter.h"
#include "engine/interface/widgets/Widget.h"
#include "engine/interface/widgets/Words.h"

namespace engine {

/*  One of nine places, T TL L C …; without one the style decides.  */
struct Align {
    std::optional<Vector2> point; /* parts of the room, from the lower left */
    bool operator==(const Align&) const = default;
};
template <> struct Converter<Align> {
    static void Read(const Json& from, Align& into, Reading&);
    static Json Write(const Align& value, Writing&);
};

class Text final : public Widget, private Content {
public:
    WidgetSetting<Words> text{this, "text", &Text::WordsChanged};
    WidgetSetting<std::string> style{this, "style", &Text::SizeChanged, "body"};
    WidgetSetting<Align> align{this, "align", &Text::LookChanged};
    WidgetSetting<int> lines{this, "lines", &Text::SizeChanged}; /* at most; 0 leaves it to the style */
    WidgetSetting<std::string> ink{this, "ink", &Text::LookChanged};
    /*  Whether <color=…> colours the text or is shown as typed. Unless set, only keys
        and a template's own texts do.  */
    WidgetSetting<std::optional<bool>> marks{this, "marks", &Text::SizeChanged};

    /*  Shows a text as it is, whatever the language. Marks in it count only where the template says "marks".  */
    void SetText(std::string plain) { text.Set(Words::Plain(std::move(plain))); }
    /*  What the player reads.  */
    const std::string& Shown() const;
    bool HasMarks() const { return marks().value_or(text().HasMarks()); }
    /*  The block holds for the length of the call.  */
    TextBlock Block(const FontSet& fonts) const;

protected:
    void OnWake() override;
    void OnDestroyed() override;

private:
    void WordsChanged();
    bool IsEmpty() const override { return Shown().empty(); }
    float Width() const override;
    float HeightFor(float width) const override;
    bool IsText() const override { return true; }

    mutable std::string shown_;
    mutable uint32_t shownIn_ = 0; /* the language; 0 when the words have changed since */
};

}
