/*
 * Feeds six feature entries to a FeaturesTester and asks it about six windows. The JSON goes
 * through Configured into local tables and from there into the shared DataTables, which must be
 * filled before the tester is created. The list is cleared right after, so the answers come from
 * what the tester took in by then.
 */
#include "engine/LogLines.h"
#include "game/core/config/Configured.h"

#include "game/core/config/DataTables.h"
#include "game/core/config/FeaturesTester.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {
namespace {

TEST(FeaturesTesterTest, TheFirstEntryOfAWindowNamesItsForm) {
    const LogLines log;
    DataTables tables;
    Configured(IRemoteConfiguration::Texts{{"features", R"([
        {"type": "window", "window": 7, "key": "unreadable"},
        {"type": "window", "window": "xshop", "key": "Wide"},
        {"type": "window", "window": "XShop", "key": "second"},
        {"type": "window", "window": "Quillfen.Liftora.View.UI.WindowTypes.HQ", "key": "tall"},
        {"type": "Window", "window": "RateUs", "key": "capital"},
        {"type": "window", "window": "NoWindow", "key": "none"}])"}})
        .Fill(tables);
    DataTables::Instance().features = tables.features;
    Context context;
    const Owned<FeaturesTester> tester = context.Create<FeaturesTester>();
    DataTables::Instance().features.clear();

    using namespace WindowTypes;
    // "xshop" matches XShop whatever the case, its key "Wide" comes back as "wide", and the later
    // "second" is ignored. RateUs stays at "default" because its entry's type is "Window" with a
    // capital.
    const std::pair<WindowType, std::string> cases[] = {
        {XShop(), "wide"},      {HQ(), "tall"},          {RateUs(), "default"},
        {LevelUp(), "default"}, {NoWindow(), "default"}, {WindowType(), "default"},
    };
    for (const auto& [window, key] : cases) {
        const size_t lines = log.lines.size();
        EXPECT_EQ(tester->GetWindowKey(window), key) << window.Name();
        EXPECT_EQ(tester->IsWindowTesting(window), key != "default") << window.Name();
        EXPECT_EQ(log.lines.size() > lines, key == "default") << window.Name();
    }
}

}
}
