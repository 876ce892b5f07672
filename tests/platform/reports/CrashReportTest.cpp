#include "platform/reports/CrashReport.h"

#include "engine/files/TestFolder.h"
#include "platform/reports/CrashMetadata.h"

#include <csignal>

namespace platform {
namespace {

TEST(CrashReportTest, ACrashLeavesItsStackAndWhereTheGameStood) {
    const TestFolder folder;
    const auto crash = [&] {
        CrashMetadata::Set("GameState", "Loading");
        ReportCrashesIn(folder.Path());
        std::abort();
    };
    EXPECT_EXIT(crash(), testing::KilledBySignal(SIGABRT), "");
    EXPECT_THAT(ReadText(folder / "crash.txt").value_or(""),
                testing::AllOf(testing::HasSubstr("Signal: ABRT"), testing::HasSubstr("abort"),
                               testing::HasSubstr("GameState: Loading")));
}

}
}
