/*  Draws single widgets: surfaces, texts and icons as the tokens of the interface want them. Who walks through the tree
    tells what holds there.  */
#pragma once

#include "engine/drawing/interface/InterfaceBrush.h"
#include "engine/drawing/interface/PictureStore.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/text/TextLayout.h"

namespace engine {

class Icon;
class Text;
class WidgetSurface;

/*  What an object's surroundings give it.  */
struct Surroundings {
    std::string_view color = "sky"; /* what "C" stands for */
    bool isColored = false;         /* it stands on a surface of that colour */
    bool isOnBar = false;           /* partly on that colour, partly on the pale track */
    float depth = 0;                /* of a button that is pressed, 0 to 1 */
    bool isPointedAt = false;       /* a button under the mouse */
    bool isEdited = false;          /* somebody types into it */
    bool isSelected = false;        /* what is typed next replaces it */
    bool isRightToLeft = false;
    bool isMirrored = false; /* arrows point the other way */
};

class WidgetPainter {
public:
    /*  All have to outlive it.  */
    WidgetPainter(InterfaceLook& look, IconStyles& icons, PictureStore& pictures, InterfaceBrush& brush)
        : look_(look)
        , icons_(icons)
        , pictures_(pictures)
        , brush_(brush) {}

    /*  Where something is drawn between surface and border, the border comes later.  */
    void Draw(const WidgetSurface& surface, const Area& box, const Surroundings& around, bool hasBorder);
    void DrawBorder(const WidgetSurface& surface, const Area& box, const Surroundings& around);
    void Draw(const Text& text, const Area& box, const Surroundings& around);
    void Draw(const Icon& icon, const Area& box, const Surroundings& around);

    /*  How many units a pressed button moves.  */
    float PressedDown() const { return look_.Motion("press").down; }
    static bool IsColored(const WidgetSurface& surface);
    Border BorderOf(const WidgetSurface& surface, const Surroundings& around) const;

private:
    Color Find(std::string_view name, std::string_view given) const;
    void DrawTail(float side, const Vector2& at, const Area& box, const Color& color);
    void DrawMedal(std::string_view name, const Vector2& middle, float size, const std::string& number);
    void DrawLayer(const MedalLayer& layer, const Vector2& middle, float size, const std::string& number);
    void DrawGlyph(GlyphId glyph, const Vector2& middle, float side, const Color& color);
    void DrawEmoji(GlyphId glyph, const Vector2& middle, float side);
    void DrawMark(const Vector2& start, float width, const Color& color);
    void DrawCaret(const Vector2& corner, float align, const Color& color);
    void DrawCaption(const std::string& text, const TextStyle& style, const Vector2& middle, const Ink& ink);
    void DrawPicture(const Icon& widget, const IconStyle& icon, const Area& box);

    void DrawCropped(const GlyphPicture& picture, const Area& box, float radius);

    InterfaceLook& look_;
    IconStyles& icons_;
    PictureStore& pictures_;
    InterfaceBrush& brush_;
    TextLayout layout_; /* of the text at hand; its memory is used again */
};

}
