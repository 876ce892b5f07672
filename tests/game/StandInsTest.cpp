#include "engine/files/Files.h"
#include "game/Common.h"

#include <regex>
#include <set>

namespace Quillfen::Liftora {

namespace {

std::set<std::string> FindAll(const std::string& text, const char* pattern) {
    const std::regex wanted(pattern);
    // Takes the first capture group of each match; the set drops repeats.
    return {std::sregex_token_iterator(text.begin(), text.end(), wanted, 1), {}};
}

TEST(StandInsTest, TheListNamesThoseThatThereAre) {
    std::set<std::string> inCode;
    for (const auto& file : std::filesystem::recursive_directory_iterator("source")) {
        if (file.path().extension() != ".h") continue;
        const std::string text = *ReadText(file);
        if (text.starts_with("/*  Stand-in")) inCode.merge(FindAll(text, R"(class (\w+) : )"));
    }

    const std::string page = *ReadText("docs/stand-ins.md");
    // Names after the Elsewhere heading do not count; without that heading the whole page would be
    // read.
    const std::set<std::string> listed = FindAll(page.substr(0, page.find("## Elsewhere")), R"(`(\w+)`)");
    EXPECT_THAT(listed, testing::ContainerEq(inCode));
}

}

}
