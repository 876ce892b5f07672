/*
 * Checks which addresses reach the system, by reading the log instead of opening anything. The
 * first test runs each opener under a log of its own; the second plays frames to see whether an
 * app link or the website is opened last.
 */
#include "engine/LogLines.h"
#include "engine/Play.h"

#include "game/core/util/AppOrWebsiteOpener.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {
namespace {

/*  Without a window, the log says what would be opened.  */
TEST(LinksTest, OnlyWholeWebAndMailAddressesAreHandedOver) {
    const auto page = [](const char* prefix, const char* id) {
        return [=] { AppOrWebsiteOpener{prefix, id}.OpenWebsite(); };
    };
    const std::pair<std::function<void()>, std::vector<std::string>> cases[] = {
        {page("https://pages.example/", "pg/gym/notes/"), {"[Links] https://pages.example/pg/gym/notes/"}},
        {page("https://pages.example/", ""), {}},
        {page("", "gym"), {}},
        {page("file:///", "bin/sh"), {"[Links] file:///bin/sh is neither a web nor a mail address"}},
        {[] { OpenMail("help@gym.example", "Lost; v.1", "a&cc=b+ä\n"); },
         {"[Links] mailto:help@gym.example?subject=Lost%3B%20v.1&body=a%26cc%3Db%2B%C3%A4%0A"}},
        {[] { OpenMail("", "Lost", "Help"); }, {}},
    };
    for (const auto& [open, lines] : cases) {
        const LogLines log;
        open();
        EXPECT_EQ(log.lines, lines);
    }
}

using AppLinksTest = PlayTest;

TEST_F(AppLinksTest, TheBrowserGetsWhatNoAppHasTakenOver) {
    for (const bool takesOver : {false, true}) {
        // Both rounds share the fixture's log.
        log.lines.clear();
        Task<bool> opened = AppOrWebsiteOpener{"https://pages.example/", "gym", "fb://page/?id=", true}.OpenAsync();
        // Lost focus is the sign that an app took the link. If focus stays, the website follows
        // within the 70 frames and the result is false.
        engine.SetFocus(!takesOver);
        Frames(70);
        EXPECT_EQ(opened.Result(), takesOver);
        EXPECT_EQ(log.lines.back(), takesOver ? "[Links] fb://page/?id=gym" : "[Links] https://pages.example/gym");
    }
}

}
}
