/*
 * Turns the text of a label into rows of labels and icons. OnStart copies the text, clears the
 * label and walks through the copy, cutting it at line breaks and at tokens between "@" signs. The
 * pieces go in reading order to InlineRows, which opens a row when a part needs one and closes it
 * when it has grown too wide. A size token draws nothing itself: it leaves a scale for the icon
 * that comes next. If the library has no icons, the label stays as it was.
 */
#include "game/ui/widgets/TextWithImage.h"

#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "engine/objects/World.h"
#include "game/core/framework/Debug.h"
#include "game/ui/widgets/TextIconsLibrary.h"

#include <charconv>

namespace Quillfen::Liftora {

namespace {
struct SizeToken {
    size_t length;
    float scale;
};

/*  Returns none unless the text begins with a whole one.  */
std::optional<SizeToken> ReadSizeToken(std::string_view text) {
    // "@iconSize150@" has its closing sign at 12 and its first digit at 9, which gives length 13
    // and scale 1.5. Without a digit before the closing sign it is no size token.
    if (!text.starts_with("@iconSize")) return std::nullopt;
    const size_t end = text.find('@', 1), digits = text.find_first_of("0123456789");
    int percent = 0;
    if (end == text.npos || digits > end) return std::nullopt;
    std::from_chars(text.data() + digits, text.data() + end, percent);
    return SizeToken{end + 1, static_cast<float>(percent) / 100};
}

/*  Adds labels and icons to rows, and begins a new row when one has become too wide.  */
class InlineRows {
public:
    InlineRows(SceneObject& container, const Text& style, float maxWidth)
        : container_(container)
        , style_(style)
        , maxWidth_(maxWidth) {}

    void AddText(std::string_view text) {
        // Nothing stands before a token that opens the text or directly follows another, and no
        // empty label is made for it.
        if (text.empty()) return;
        Text& label = AddPart("Text").Add<Text>();
        label.style.Set(style_.style());
        label.ink.Set(style_.ink());
        label.SetText(std::string(text));
        EndRowIfFull();
    }
    void AddIcon(std::string name, float side) {
        SceneObject& part = AddPart("Image");
        for (const char* const length : {"width", "height"}) part.GetRectangle()->SetMember(length, side);
        part.Add<Icon>().SetIcon(std::move(name));
        EndRowIfFull();
    }
    // Only forgets the row. The next part opens the new one, so a break at the very end leaves no
    // empty row behind.
    void EndRow() { row_ = nullptr; }

private:
    static SceneObject& AddRectangle(const char* name, SceneObject& parent) {
        SceneObject& object = World::Create(name, &parent);
        object.MakeRectangle();
        return object;
    }
    SceneObject& AddPart(const char* name) {
        if (!row_) {
            row_ = &AddRectangle("Line", container_);
            row_->GetRectangle()->SetMember("row", 0);
        }
        return AddRectangle(name, *row_);
    }
    void EndRowIfFull() {
        row_->GetRectangle()->LayOutNow();
        // The width is checked after the part has gone in, so a part is never split or moved to
        // the next row. A limit of 0 means that rows end only at line breaks.
        if (maxWidth_ > 0 && row_->GetRectangle()->Size().x >= maxWidth_) EndRow();
    }

    SceneObject& container_;
    const Text& style_;
    const float maxWidth_;
    SceneObject* row_ = nullptr;
};
}

void TextWithImage::OnStart() {
    const TextIconsLibrary library = TextIconsLibrary::Load();
    if (library.icons.empty()) return Debug::LogError("TextIconsLibrary not found");
    Text& source = *GetObject().Get<Text>();
    // The copy must outlive the loop: the label is emptied below, and all the string views point
    // into this string.
    const std::string whole = source.Shown();
    const float fontSize = InterfaceLook::Current()->fonts.Style(source.style()).size;
    constexpr float iconsPerFontSize = 1.25f;
    GetObject().GetRectangle()->LayOutNow();
    const float width = GetObject().GetRectangle()->Size().x;

    // The old children go before the container is made, or it would be destroyed with them.
    for (SceneObject* child : GetObject().Children()) child->Destroy();
    source.SetText({});
    SceneObject& container = World::Create("Text_Container", &GetObject());
    const Json align = source.align().point ? WriteJson(source.align()) : Json("C");
    container.MakeRectangle().SetMember("at", align);
    // The gap is only what exceeds one font size: spacing 1.5 at size 20 gives 10, spacing 1 gives
    // 0.
    container.GetRectangle()->SetMember("column",
                                        Json::Map({{"gap", (lineSpacing() - 1) * fontSize}, {"align", align}}));

    InlineRows rows(container, source, width / 2); // a part that begins in the left half has room to end
    std::string_view rest = whole;
    float iconScale = 1;
    for (size_t at = 0; (at = rest.find_first_of("@\n", at)) != rest.npos;) {
        const std::string_view token = rest.substr(at);
        const std::optional<SizeToken> size = ReadSizeToken(token);
        const int icon = library.GetIconIndex(token);
        // An "@" that begins no token is ordinary text. It stays in `rest`, and the search goes on
        // behind it.
        if (token[0] == '@' && !size && icon < 0) {
            ++at;
            continue;
        }
        // The search position goes back to 0, because `rest` is cut below to begin right after the
        // token.
        rows.AddText(rest.substr(0, std::exchange(at, 0)));
        if (size)
            iconScale = size->scale;
        else if (icon >= 0)
            rows.AddIcon(library.GetIcon(icon), std::exchange(iconScale, 1) * fontSize * iconsPerFontSize);
        else
            rows.EndRow();
        // A line break is one character long, a token as long as its text with both signs.
        rest = token.substr(size ? size->length : icon >= 0 ? library.GetIconTextLength(icon) : 1);
    }
    rows.AddText(rest);
}

}
