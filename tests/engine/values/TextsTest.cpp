/*
 * Fixes how UTF-8 texts are cut, compared and decoded, and how bytes pass through Base64, hex,
 * percent and UTF-16 codings. Round trips show that nothing is lost, while literal results pin the
 * form that other programs read.
 */
#include "engine/values/Texts.h"
#include "engine/values/Codings.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Texts, AreCutInCharacters) {
    const std::string_view name = "Зида💪é";
    // These five characters take 12 bytes, two for each Cyrillic letter and four for the emoji, so
    // a cut by bytes would fail here.
    EXPECT_EQ(FirstCharacters(name, 5), "Зида💪");
    EXPECT_EQ(FirstCharacters(name, 0), "");
    EXPECT_EQ(FirstCharacters(name, 9), name);
    EXPECT_EQ(WithoutLastCharacter("Зида💪"), "Зида");
    EXPECT_EQ(WithoutLastCharacter(""), "");
}

TEST(Texts, CompareWithoutTheCaseOfPlainLetters) {
    EXPECT_TRUE(IsSameWithoutCase("Bank_Ä", "bANK_Ä"));
    // Case is folded for ASCII letters alone; other letters must match exactly.
    EXPECT_FALSE(IsSameWithoutCase("Ä", "ä"));
    EXPECT_FALSE(IsSameWithoutCase("a", "ab"));
    EXPECT_EQ(LowerCase("IAP_iOS[Z]"), "iap_ios[z]");
}

TEST(Texts, BrokenBytesBecomeTheMarkForThem) {
    for (const std::string_view broken :
         {"\xC3", "\x80", "\xC0\x80", "\xED\xA0\x80", "\xF8", "\xF4\x90\x80\x80", "\xE0\x80\x80"}) {
        std::string_view left = broken;
        EXPECT_EQ(TakeCharacter(left), 0xFFFDu) << ToHex(BytesOf(broken));
    }
}

TEST(Codings, GoThereAndBack) {
    Bytes all(256);
    for (size_t at = 0; at < all.size(); ++at) all[at] = static_cast<uint8_t>(at);
    // Sizes from 0 to 4 meet every remainder of a division by three, and with it every form of
    // Base64 padding.
    for (size_t size = 0; size < 5; ++size) {
        const Bytes some(all.end() - static_cast<std::ptrdiff_t>(size), all.end());
        EXPECT_EQ(FromBase64(ToBase64(some)), some);
        EXPECT_EQ(FromBase64(ToBase64(some, Base64::Address)), some);
    }
    EXPECT_EQ(FromHex(ToHex(all)), all);
    EXPECT_EQ(FromPercent(ToPercent(TextOf(all))), TextOf(all));
    EXPECT_EQ(FromUtf16(ToUtf16("a Ж 💪")), "a Ж 💪");
}

TEST(Codings, LookAsOthersExpectThem) {
    EXPECT_EQ(ToBase64(BytesOf("\xFB\xFF")), "+/8=");
    EXPECT_EQ(ToBase64(BytesOf("\xFB\xFF"), Base64::Address), "-_8");
    EXPECT_EQ(ToPercent("a b+ä~"), "a%20b%2B%C3%A4~");
    // A percent sign without two hex digits behind it stays as it is.
    EXPECT_EQ(FromPercent("100%, 5%2"), "100%, 5%2");
    // The low byte comes first, and the emoji takes a surrogate pair.
    EXPECT_EQ(ToUtf16("a💪"), (Bytes{'a', 0, 0x3D, 0xD8, 0xAA, 0xDC}));
    // Half a pair turns into the replacement mark, and the letter after it survives.
    EXPECT_EQ(FromUtf16(Bytes{0x3D, 0xD8, 'a', 0}), "\uFFFDa");
}

TEST(Codings, RefuseWhatIsNotInTheirForm) {
    for (const std::string_view text : {"A", "A===", "AA=A", "AB C", "ä"}) EXPECT_FALSE(FromBase64(text)) << text;
    for (const std::string_view text : {"A", "0g"}) EXPECT_FALSE(FromHex(text)) << text;
    EXPECT_FALSE(FromUtf16(Bytes{1, 2, 3}));
}
