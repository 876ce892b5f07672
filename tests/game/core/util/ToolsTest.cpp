/*
 * Checks small containers and value types at their edges: proposed keys, paired lookups, version
 * numbers, levels and weighted draws. The random tests replace the source of chance, either with
 * one that repeats a fixed share or with a seeded one. UseRandom puts that source in place for the
 * functions that take none as an argument, so it has to be set up before they are called.
 */
#include "game/core/util/AutoKeyIntDictionary.h"
#include "game/core/util/BiDictionaryOneToOne.h"
#include "game/core/util/ExtendedVersion.h"
#include "game/core/util/LeveledValue.h"
#include "game/core/util/RandomChoice.h"

#include <set>

namespace Quillfen::Liftora {
namespace {

TEST(AutoKeyTest, ProposesOneAboveTheHighest) {
    AutoKeyIntDictionary<char> persons;
    EXPECT_EQ(persons.ProposeKey(), 0);
    for (const int id : {0, 1, 5}) persons.Add(id, 'a');
    EXPECT_THROW(persons.Add(1, 'b'), std::invalid_argument);
    EXPECT_EQ(persons[1], 'a');
    persons.Remove(1);
    EXPECT_EQ(persons.ProposeKey(), 6);
    // The highest key is found anew after a removal: only 0 is left, so 1 comes next.
    persons.Remove(5);
    EXPECT_EQ(persons.ProposeKey(), 1);
    // One above the largest int would overflow, so the proposal goes one below the lowest key
    // instead: -2 gives -3.
    persons.Add(std::numeric_limits<int>::max(), 'c');
    persons.Add(-2, 'd');
    EXPECT_EQ(persons.ProposeKey(), -3);
    persons.Add(-7, 'e');
    EXPECT_EQ(persons.ProposeNegativeKeyAtFirst(), -8);
    persons.Clear();
    EXPECT_EQ(persons.ProposeKey(), 0);
    // Without entries the negative keys begin at -2, not at -1.
    EXPECT_EQ(persons.ProposeNegativeKeyAtFirst(), -2);
}

TEST(BiDictionaryTest, BothSidesHoldTheSamePairs) {
    BiDictionaryOneToOne<char, int> pairs;
    pairs.Add('a', 1);
    EXPECT_THROW(pairs.Add('a', 2), std::invalid_argument);
    EXPECT_FALSE(pairs.TryAdd('b', 1));
    EXPECT_EQ(pairs.GetBySecond(1), 'a');
    pairs.RemoveBySecond(1);
    EXPECT_THROW(pairs.GetByFirst('a'), std::invalid_argument);
    EXPECT_FALSE(pairs.TryRemoveByFirst('a'));
    // This succeeds only if the removal freed 1 on both sides and the refused TryAdd left no half
    // of a pair behind.
    pairs.Add('b', 1);
    pairs.Clear();
    EXPECT_EQ(pairs.Count(), 0u);
}

TEST(VersionTest, ReadsAndCompares) {
    // The number is major * 100000000 + minor * 1000000 + patch, so 1.2.3 gives 102000003. A
    // fourth part does not enter it, and 21.48 already needs more than 32 bits. The commit ends at
    // the second dash.
    const struct {
        std::string_view text;
        int64_t numeric; /* 0 for no version */
        std::string_view commit;
    } table[] = {{"1.2.3-abc-def", 102000003, "abc"},
                 {"2", 200000000, ""},
                 {"1.2.3.4", 102000003, ""},
                 {"21.48", 2148000000, ""},
                 {"2000000000.2000000000", INT64_MAX, ""},
                 {"", 0, ""},
                 {"1.x", 0, ""},
                 {"1.2.3.4.5", 0, ""},
                 {"1.-2", 0, ""}};
    for (const auto& [text, numeric, commit] : table) {
        const auto version = ExtendedVersion::Parse(text);
        EXPECT_EQ(version ? version->ToNumeric() : 0, numeric) << text;
        if (version) EXPECT_EQ(version->commit, commit);
    }
    // Parts compare as numbers, so 9 comes before 10, and a version that lacks parts comes before
    // the same one with zeros written out.
    const std::string_view ascending[] = {"1.9.5", "1.10", "1.10.0.0", "1.10.1", "2"};
    for (size_t at = 1; at < std::size(ascending); ++at)
        EXPECT_LT(ExtendedVersion::Parse(ascending[at - 1]), ExtendedVersion::Parse(ascending[at])) << at;
}

TEST(LeveledValueTest, MovesThroughItsLevels) {
    // Levels begin at 0, 10 and 20. A rise into a new level is cut to where that level begins: 8 +
    // 7 = 15 becomes 10, and 8 + 17 = 25 becomes 20. Within the last level nothing is cut, and a
    // sum too large for an int stops at its maximum.
    const struct {
        int from, delta, value, level;
    } table[] = {{8, 1, 9, 1},
                 {8, 7, 10, 2},
                 {8, 17, 20, 3},
                 {10, -1, 10, 1},
                 {5, -9, 0, 1},
                 {25, 5, 30, 3},
                 {25, 2147483647, 2147483647, 3}};
    for (const auto& [from, delta, value, level] : table) {
        LeveledValue stat(from, {10, 20});
        stat.stripOnLevelUp = true;
        stat.AddValue(delta, true);
        EXPECT_EQ(stat.Value(), value) << from << " " << delta;
        EXPECT_EQ(stat.Level(), level) << from << " " << delta;
    }
    EXPECT_TRUE(LeveledValue(20, {10, 20}).IsMax());
    // Progress counts within the level: (15 - 10) / (20 - 10).
    EXPECT_FLOAT_EQ(LeveledValue(15, {10, 20}).ProgressToNextLevel(), 0.5f);
}

/*  Draws the same share of everything each time.  */
class Known : public Random {
public:
    explicit Known(double share)
        : share_(share) {}

private:
    uint32_t Next() override { return static_cast<uint32_t>(share_ * 4294967295.0); }
    double share_;
};

TEST(RandomChoiceTest, FollowsTheWeights) {
    // Weights that add up to less than 1 are plain chances: 0.2 and 0.3 leave half of the draws
    // without a choice, shown as -1. Larger sums are shared out in proportion, so 0.6 of 4 is 2.4
    // and falls to the second. The table refers to these vectors and must not outlive them.
    const std::vector<float> rare{0.2f, 0.3f}, sure{2, 2};
    const struct {
        const std::vector<float>& chances;
        float multiplier;
        double drawn;
        int place;
    } table[] = {{rare, 1, 0.1, 0}, {rare, 1, 0.3, 1}, {rare, 1, 0.6, -1}, {rare, 0, 0, -1},
                 {sure, 1, 0.4, 0}, {sure, 1, 0.6, 1}, {sure, 1, 1, -1},   {sure, 0.1f, 0.3, 1}};
    for (const auto& [chances, multiplier, drawn, place] : table) {
        Known source(drawn);
        const UseRandom use(source);
        EXPECT_EQ(SelectFromArray(chances, multiplier), place) << drawn;
    }

    WeightedMap<char> wheel;
    Known low(0), high(1);
    EXPECT_EQ(wheel.Get(low), 0);
    wheel.Add('x', 0);
    wheel.Add('a', 3);
    wheel.Add('b', 1);
    EXPECT_EQ(wheel.Get(low), 'a');
    EXPECT_EQ(wheel.Get(high), 'b');
    // The new entry stands last, where the highest draw would find it. Getting 'b' below shows
    // that this one was removed and not the first 'a'.
    wheel.Add('a');
    wheel.Remove('a'); // the later entry
    EXPECT_EQ(wheel.Get(high), 'b');

    RandomPicker picker(wheel);
    picker.Exclude('a');
    // The entry 'x' comes earlier but has weight 0, so even the lowest draw passes over it.
    EXPECT_EQ(picker.Get(low), 'b');
    picker.Exclude('b');
    EXPECT_EQ(picker.Get(low), 0);
}

TEST(RandomChoiceTest, EveryElementAndEveryOrderComesUp) {
    // The fixed seed makes the 100 rounds the same in each run, enough here for all 3 elements and
    // all 6 orders.
    Random known(7);
    const UseRandom use(known);
    std::set<char> elements;
    std::set<std::string> orders;
    for (int round = 0; round < 100; ++round) {
        std::string items = "abc";
        elements.insert(RandomElement(items));
        Shuffle(items);
        orders.insert(items);
    }
    EXPECT_THAT(elements, testing::ElementsAre('a', 'b', 'c'));
    EXPECT_THAT(orders, testing::ElementsAre("abc", "acb", "bac", "bca", "cab", "cba"));
    EXPECT_THROW(RandomElement(std::string()), std::out_of_range);
}

}
}
