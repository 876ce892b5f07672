/*
 * Checks how repeated log texts are noticed, first on RepeatedTexts alone with made-up frames and
 * times, then through Debug in a running world. RepeatedTexts counts how closely a text follows
 * itself and reports it once; Debug turns such a report into two extra lines ahead of the message.
 */
#include "engine/Play.h"

#include "game/core/framework/Debug.h"
#include "game/core/framework/RepeatedTexts.h"

#include <thread>

namespace Quillfen::Liftora {
namespace {

using engine::HasSubstr;

/*  How many calls it takes until a text that comes in every so many frames is reported; 0 if none of 1000 is.  */
int CallsUntilReport(RepeatedTexts& texts, std::string_view text, int framesBetween, double frameSeconds = 1.0 / 60) {
    for (int call = 1; call <= 1000; ++call)
        if (texts.Count(text, {{int64_t{call} * framesBetween, call * framesBetween * frameSeconds}})) return call;
    return 0;
}

TEST(RepeatedTextsTest, ReportsWhatComesTooOftenOnce) {
    // Calls up to two frames apart are reported at the eleventh; three frames apart, not within
    // 1000.
    const std::pair<int, int> table[] = {{0, 11}, {1, 11}, {2, 11}, {3, 0}, {100, 0}};
    for (const auto& [framesBetween, calls] : table) {
        RepeatedTexts texts;
        EXPECT_EQ(CallsUntilReport(texts, "Hello", framesBetween), calls) << framesBetween;
        EXPECT_EQ(CallsUntilReport(texts, "Hello", framesBetween), 0) << framesBetween;
    }
    RepeatedTexts texts;
    EXPECT_EQ(CallsUntilReport(texts, "slow", 2, /*frameSeconds=*/0.5), 0);
    EXPECT_EQ(CallsUntilReport(texts, "[Saves] Save was not performed. Blockers: Initial", 1), 0);
    for (int call = 0; call < 20; ++call) EXPECT_FALSE(texts.Count("from elsewhere", {}));
}

TEST(RepeatedTextsTest, ForgetsTheOldestOf51) {
    RepeatedTexts texts;
    CallsUntilReport(texts, "first", 1);
    for (int other = 0; other < 50; ++other) texts.Count(std::to_string(other), {{1, 0}});
    EXPECT_EQ(CallsUntilReport(texts, "first", 1), 0);
    // This is the 51st other text. "first" is dropped although it was counted again just before,
    // so age goes by arrival, not by last use.
    texts.Count("one more", {{1, 0}});
    EXPECT_EQ(CallsUntilReport(texts, "first", 1), 11);
}

using DebugTest = PlayTest;

TEST_F(DebugTest, LinesSayWhenAndPatternsAreCounted) {
    Debug::Start();
    Frames(3);
    Debug::Log("[Saves] {0} of {1}", 3, "many");
    Debug::LogWarning("{as it is}");
    // Joined at once, so that the line is in the log before it is read below.
    std::thread([] { Debug::LogError("far away"); }).join();
    EXPECT_THAT(log.lines[0], testing::MatchesRegex(" \\[Saves\\] 3 of many \\(rt = [0-9.]+s, fr = 3\\)"));
    EXPECT_THAT(log.lines[1], HasSubstr(" {as it is} (rt = "));
    EXPECT_THAT(log.lines[2], HasSubstr("fr = between frames)"));

    log.lines.clear();
    for (int call = 0; call < 11; ++call) Debug::Log("call {0}", call);
    EXPECT_EQ(log.lines[10], "Encountered 10 mes/frame messages. First frame: 3. Last: 3");
    EXPECT_EQ(log.lines[11], "Excessive logs of \"call {0}\"");
    EXPECT_THAT(log.lines[12], HasSubstr("call 10"));
}

}
}
