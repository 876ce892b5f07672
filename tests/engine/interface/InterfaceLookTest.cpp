/*
 * Checks the sizes that widgets get from the tokens of the real look when their template gives
 * none or only one.
 */
#include "engine/interface/InterfaceLook.h"

#include "engine/interface/InterfaceTest.h"
#include "engine/interface/Rectangle.h"

namespace engine {
namespace {

TEST_F(InterfaceTest, WidgetsGetTheRoomTheirStyleAndWordsNeed) {
    InterfaceLook look(Json::ReadFile("look/interface/tokens.json"));
    EXPECT_THAT(log.lines, IsEmpty());
    const auto sizeOf = [this](const char* members) {
        const SceneObject& object = Show(members);
        // The size is read after one frame, when the layout has been done.
        Frames(1);
        return object.GetRectangle()->Size();
    };
    const Vector2 text = sizeOf(R"({"text": "=Collect", "style": "button"})");
    EXPECT_GT(text.x, 50);
    EXPECT_LT(text.y, 30);
    const char* const button =
        R"({"surface": "button", "row": 0, "children": [{"text": "=Collect", "style": "button"}]})";
    // A button is as wide as its words and 48 more: a text of 60 would make it 108 by 56.
    EXPECT_EQ(sizeOf(button), Vector2(text.x + 48, 56)) << "its pad and height";
    EXPECT_EQ(sizeOf(R"({"icon": "currency/Coins"})"), Vector2(32));
    // With only a width given, the icon stays square.
    EXPECT_EQ(sizeOf(R"({"icon": "currency/Coins", "width": 50})"), Vector2(50));
    EXPECT_EQ(sizeOf(R"({"surface": "bubble"})"), Vector2(68));
}

}
}
