#include "engine/files/Files.h"
#include "game/Common.h"

#include <regex>
#include <set>

namespace Quillfen::Liftora {

namespace {

std::set<std::string> FindAll(const std::string& text, const char* pattern) {
    const std::regex wanted(pattern);
    return {std::sregex_token_iterator(text.begin(), text.end(), wanted, 1), {}};
}

TEST(StandInsTest, TheListNamesThoseThatThereAre) {
    std::set<std::string> inCode;
    for (const auto& file : std::filesystem::recursive_directory_iterator("source"))
        if (file.path().string().ends_with("StandIns.h")) inCode.merge(FindAll(*ReadText(file), R"(class (\w+) : )"));

    std::set<std::string> listed;
    for (const std::string& names : FindAll(*ReadText("docs/stand-ins.md"), R"(StandIns\.h` \|([^|]*))"))
        listed.merge(FindAll(names, R"(`(\w+)`)"));
    EXPECT_THAT(listed, testing::ContainerEq(inCode));
}

}

}
