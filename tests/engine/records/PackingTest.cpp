/*
 * Takes a document through BSON, LZ4 and encryption and back, and checks that damaged bytes, a
 * wrong key or a wrong size are refused. Pack and Unpack run the steps in opposite order for the
 * first two tests; the others try one step at a time. Opening needs the key and the exact size of
 * the BSON, so a caller has to keep both. Decrypt and Decompress refuse with an empty optional,
 * FromBson by throwing JsonError.
 */
#include "engine/records/Bson.h"
#include "engine/records/Cipher.h"
#include "engine/records/Lz4.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

using namespace engine;

namespace {
// Gathers values that are easy to lose on the way: the least int64, both ends of DateTime, a text
// with a zero byte, an empty name. The twelve visitors are nearly alike, so Compress finds
// something to shorten.
Json Sample() {
    Json visitors = Json::List();
    for (int id = 0; id < 12; ++id) visitors.Add(Json::Map({{"id", id}, {"name", "Зида"}, {"mood", id * 0.1}}));
    return Json::Map({
        {"header", Json::Map({{"saveDate", DateTime(2026, 12, 26, 8, 30)}, {"version", 28}})},
        {"least", std::numeric_limits<int64_t>::min()},
        {"none", DateTime::least},
        {"endless", DateTime::most},
        {"before 1970", DateTime(1969, 12, 31, 23, 59, 59)},
        {"nothing", nullptr},
        {"flag", true},
        {"text", std::string("a\0b", 3)},
        {"empty", Json::Map({{"", Json::List()}})},
        {"visitors", std::move(visitors)},
    });
}

// Compress gives nothing when the bytes do not get shorter, and its result is used here at once,
// so the document has to be one that shrinks.
Bytes Pack(const Json& document, ByteView key) { return Cipher::Encrypt(*Compress(ToBson(document)), key); }
std::optional<Json> Unpack(ByteView packed, ByteView key, size_t size) {
    const auto compressed = Cipher::Decrypt(packed, key);
    const auto bytes = compressed ? Decompress(*compressed, size) : std::nullopt;
    return bytes ? std::optional(FromBson(*bytes)) : std::nullopt;
}
}

TEST(Packing, BringsADocumentBackWhole) {
    const Json document = Sample();
    const Bytes key = Cipher::Key(BytesOf("a secret"), BytesOf("salt"));
    const size_t size = ToBson(document).size();
    const Bytes packed = Pack(document, key);
    EXPECT_EQ(Unpack(packed, key, size), document);
    // Encrypt mixes in fresh random bytes, so equal documents must not give equal packed bytes.
    EXPECT_NE(Pack(document, key), packed);
}

TEST(Packing, ADamagedSaveIsUnreadableAndNothingWorse) {
    const Json document = Sample();
    const Bytes key = Cipher::Key(BytesOf("a secret"), BytesOf("salt"));
    const size_t size = ToBson(document).size();
    const Bytes packed = Pack(document, key);
    for (size_t cut = 0; cut < packed.size(); ++cut)
        EXPECT_FALSE(Unpack(ByteView(packed).first(cut), key, size)) << cut;
    EXPECT_FALSE(Unpack(packed, Cipher::Key(BytesOf("another"), BytesOf("salt")), size));
    EXPECT_FALSE(Unpack(packed, {}, size));
    // The size has to fit to the byte. The huge ones must give an empty result too: an exception,
    // such as one for want of memory, would fail the test.
    for (const size_t wrong : {size - 1, size + 1, size_t{0}, size_t{1} << 30, std::numeric_limits<size_t>::max()})
        EXPECT_FALSE(Unpack(packed, key, wrong)) << wrong;
}

TEST(Bson, RefusesWhatIsDamaged) {
    const Json document = Sample();
    const Bytes whole = ToBson(document);
    for (size_t cut = 0; cut < whole.size(); ++cut)
        EXPECT_THROW(FromBson(ByteView(whole).first(cut)), JsonError) << cut;
    for (size_t at = 0; at < whole.size(); ++at)
        for (const uint8_t value : {0x00, 0x01, 0x7F, 0xFF}) {
            Bytes damaged = whole;
            damaged[at] = value;
            // Nothing is expected of the result, but an exception other than JsonError would fail
            // the test.
            try {
                FromBson(damaged); // may be a document still, with another letter
            } catch (const JsonError&) {}
        }
    // BSON begins with its length in four bytes, lowest first. 0xFF in the last makes it negative,
    // in the others larger than the bytes at hand.
    for (size_t length = 0; length < 4; ++length) { // lengths that reach too far
        Bytes damaged = whole;
        damaged[length] = 0xFF;
        EXPECT_THROW(FromBson(damaged), JsonError);
    }
    Json deep;
    for (int depth = 0; depth < 250; ++depth) deep = Json::Map({{"a", std::move(deep)}});
    EXPECT_THROW(FromBson(ToBson(deep)), JsonError);
    EXPECT_THROW(ToBson(Json::List()), JsonError);
    EXPECT_THROW(ToBson(Json::Map({{std::string("a\0b", 3), 1}})), JsonError);
}

TEST(Bson, RefusesWhatNoDocumentHolds) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"", "not a packed document"},
        {"10000000016100000000000000f87f00", "not finite"}, // NaN
        {"10000000016100000000000000f07f00", "not finite"}, // infinity
        {"080000000aff0000", "a name that is not UTF-8"},
    };
    for (const auto& [hex, fault] : cases)
        EXPECT_THAT([bytes = *FromHex(hex)] { FromBson(bytes); },
                    testing::ThrowsMessage<JsonError>(testing::HasSubstr(fault)));
    EXPECT_THROW(ToBson(Json::Map({{"a", std::numeric_limits<double>::quiet_NaN()}})), JsonError);
}

TEST(Lz4, KeepsWhatDoesNotGetShorter) {
    EXPECT_FALSE(Compress(Cipher::RandomBytes(1000)));
    EXPECT_FALSE(Compress({}));
    const Bytes zeros(1 << 20);
    EXPECT_EQ(Decompress(*Compress(zeros), zeros.size()), zeros);
}

TEST(Cipher, GivesWhatIsPublished) {
    EXPECT_EQ(ToHex(Cipher::Key(BytesOf("password"), BytesOf("salt"), 20, 4096)),
              "4b007901b765489abead49d926f721d065a429c1");
    EXPECT_EQ(ToHex(Cipher::Md5(BytesOf("abc"))), "900150983cd24fb0d6963f7d28e17f72");
    // The message starts with bytes that Encrypt would pick at random, so it is Decrypt that can
    // be held against a fixed result.
    const Bytes key = *FromHex("2b7e151628aed2a6abf7158809cf4f3c");
    const Bytes message = *FromHex("000102030405060708090a0b0c0d0e0f" // its chance, one block, and the padding's
                                   "7649abac8119b246cee98e9b12e9197d"
                                   "8964e0b149c10b7b682e6e39aaeb731c");
    EXPECT_EQ(Cipher::Decrypt(message, key), FromHex("6bc1bee22e409f96e93d7e117393172a"));
    // Without a key Encrypt throws, while Decrypt gives an empty result, as the damaged save above
    // shows.
    EXPECT_THROW(Cipher::Encrypt(BytesOf("a"), {}), std::runtime_error);
}
