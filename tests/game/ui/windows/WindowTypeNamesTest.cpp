/*
 * Reads kinds of windows from JSON by short or full name, and writes and rereads each to show that
 * nothing is lost.
 */
#include "game/ui/windows/WindowTypeNames.h"

#include "engine/objects/Setting.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {
namespace {

/*  A new feature declares its kind like this.  */
class Raffle : public WindowKind<Raffle> {};

TEST(WindowTypeNamesTest, TemplatesNameKindsOfWindows) {
    Object button;
    Setting<WindowType> opens{&button, "windowType"};
    const std::pair<const char*, WindowType> known[] = {
        {"Settings", WindowTypes::Settings()},
        {"Quillfen.Liftora.View.UI.WindowTypes.Trainers", WindowTypes::Trainers()},
        {"Raffle", Raffle()},
        {"", WindowType()},
    };
    for (const auto& [name, kind] : known) {
        opens.Read(Json(name));
        EXPECT_EQ(opens(), kind) << name;
        opens.Read(opens.Write());
        EXPECT_EQ(opens(), kind) << name;
    }
    // Case matters, and a kind such as Santa can exist in code while its name is refused here.
    for (const Json& wrong : {Json("settings"), Json("Santa"), Json("ShopWindowType"), Json(7)})
        EXPECT_THROW(opens.Read(wrong), JsonError);
}

}
}
