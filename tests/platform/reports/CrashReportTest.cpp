/*
 * Lets a forked child crash and checks from the parent that the report names the signal, the stack
 * and the metadata set before.
 */
#include "platform/reports/CrashReport.h"

#include "engine/files/TestFolder.h"
#include "platform/reports/CrashMetadata.h"

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

namespace platform {
namespace {

TEST(CrashReportTest, ACrashLeavesItsStackAndWhereTheGameStood) {
    const TestFolder folder;
    // The child ends in abort and never reaches the expectations below. The parent waits for its
    // end before it reads the report.
    if (const pid_t child = fork(); child != 0) {
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGABRT);
    } else {
        CrashMetadata::Set("GameState", "Loading");
        ReportCrashesIn(folder.Path());
        std::abort();
    }
    EXPECT_THAT(ReadText(folder / "crash.txt").value_or(""),
                testing::AllOf(testing::HasSubstr("Signal: ABRT"), testing::HasSubstr("abort"),
                               testing::HasSubstr("GameState: Loading")));
}

}
}
