/*
 * Checks that command line words become the right options, and that a wrong word or value throws
 * an error whose message shows a right one.
 */
#include "game/app/Options.h"

namespace Quillfen::Liftora {
namespace {

using testing::HasSubstr;

Options Read(std::vector<std::string> words) { return Options::Read(words); }

TEST(OptionsTest, SayWhatIsAskedFor) {
    const Options options =
        Read({"--headless", "--for", "2.5", "--size", "640x360", "--folder", "/tmp/a b", "--picture", "x.png"});
    EXPECT_TRUE(options.isHeadless);
    EXPECT_EQ(options.seconds, 2.5);
    EXPECT_EQ(options.width, 640);
    EXPECT_EQ(options.height, 360);
    EXPECT_EQ(options.folder, "/tmp/a b");
    // Headless alone implies a limit of 60 seconds, as nobody could close a window; without any
    // words there is no limit.
    EXPECT_EQ(Read({"--headless"}).seconds, 60);
    EXPECT_FALSE(Read({}).seconds);
}

TEST(OptionsTest, AWrongOneSaysWhatIsRight) {
    // Each case pairs the wrong words with a piece of advice that the message must contain.
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"--hedless"}, "--help"},           {{"--for"}, "needs a value"},    {{"--for", "soon"}, "--for 5"},
        {{"--for", "-1"}, "--for 5"},        {{"--size", "big"}, "1280x720"}, {{"--size", "1x1"}, "1280x720"},
        {{"--window", "Shop"}, "--picture"},
    };
    for (const auto& [words, right] : cases)
        EXPECT_THAT([&] { Read(words); }, testing::ThrowsMessage<OptionError>(HasSubstr(right))) << words[0];
}

}
}
