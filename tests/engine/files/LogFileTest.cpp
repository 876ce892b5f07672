/*
 * Checks that a LogFile keeps the lines of the current run and the one before, stays within its
 * size, and hands the log back when it goes.
 */
#include "engine/files/LogFile.h"

#include "engine/LogLines.h"
#include "engine/files/TestFolder.h"
#include "engine/values/Texts.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using namespace testing;

TEST(LogFileTest, KeepsThisRunAndTheLastAndNeverTooMuch) {
    const TestFolder folder;
    const LogLines outside;
    const auto run = [&](std::string_view name, int lines) {
        // It lives for one call of run, so each call counts as a run of the program.
        const LogFile log(folder.Path(), LogFile::Console::Troubles);
        for (int line = 0; line < lines; ++line) Log::Info("{0} {1}", name, line);
    };
    const auto kept = [&] { return std::string(TextOf(LogFile::ReadAll(folder.Path()))); };
    for (const std::string_view name : {"first", "second", "third"}) run(name, 2);
    EXPECT_EQ(kept(), "second 0\nsecond 1\nthird 0\nthird 1\n");

    run(std::string(1000, 'x'), 5000);
    // Two runs of at most the largest size, with 2000 bytes to spare, which is nearly two of these
    // long lines.
    EXPECT_LE(kept().size(), 2 * LogFile::largest + 2000);
    EXPECT_THAT(kept(), EndsWith("x 4999\n"));
    Log::Info("afterwards");
    EXPECT_THAT(outside.lines, ElementsAre("afterwards"));
}

}
}
