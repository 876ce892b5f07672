/*
 * Checks how scenario names map to window types, where a name may also have no window at all.
 */
#include "game/features/tutorials/ScenarioWindowsHelper.h"

#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {
namespace {

TEST(ScenarioWindowsTest, ANameStandsForItsFirstKindOrForNone) {
    // HQ already has its window, and a second registration does not replace it.
    ScenarioWindowsHelper::Register(ScenarioWindowType::HQ, WindowTypes::XShop());
    EXPECT_TRUE(ScenarioWindowsHelper::Is(ScenarioWindowType::HQ, WindowTypes::HQ()));
    EXPECT_FALSE(ScenarioWindowsHelper::Is(ScenarioWindowType::HQ, WindowTypes::XShop()));
    EXPECT_FALSE(ScenarioWindowsHelper::Is(ScenarioWindowType::Settings, WindowTypes::Settings()));
    EXPECT_EQ(ScenarioWindowsHelper::ToRealType(ScenarioWindowType(63)), WindowTypes::DynamicBankWindow());
    // Is answers false for a name without a window, whereas asking for its type throws.
    EXPECT_THROW(ScenarioWindowsHelper::ToRealType(ScenarioWindowType::Settings), std::invalid_argument);
}

}
}
