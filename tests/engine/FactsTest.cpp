/*
 * Checks that codes become English names: the region is dropped for Portuguese but tells the two
 * kinds of Chinese apart, and "C" gives "Unknown".
 */
#include "engine/Facts.h"

#include <gtest/gtest.h>

using engine::Facts;

TEST(Facts, KnowLanguagesByTheirEnglishNames) {
    EXPECT_EQ(Facts::LanguageName("de"), "German");
    EXPECT_EQ(Facts::LanguageName("pt-BR"), "Portuguese");
    EXPECT_EQ(Facts::LanguageName("zh-TW"), "ChineseTraditional");
    EXPECT_EQ(Facts::LanguageName("zh-CN"), "ChineseSimplified");
    EXPECT_EQ(Facts::LanguageName("C"), "Unknown");
    EXPECT_FALSE(Facts::Current().platform.empty());
}
