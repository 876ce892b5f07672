/*
 * Checks the list and the map where plain containers are easily misused: reaching for what is not
 * there, changing them during a walk, and elements whose destructors look back into their
 * container. Both must throw a catchable error for an absent element and stay usable in the middle
 * of a change. Walks and destructors leave their traces in counters and vectors outside the
 * container, which are compared afterwards.
 */
#include "engine/values/Collections.h"

#include "engine/records/RecordType.h"

#include <gmock/gmock.h>

#include <memory>

using namespace engine;
using testing::ElementsAre;

TEST(List, ReachingForWhatIsNotThereIsAnErrorToCatch) {
    List<int> list{3};
    EXPECT_EQ(list[0], 3);
    EXPECT_THROW(list[1], MissingError);
    // The cast gives the largest index there is, as a subtraction below zero would.
    EXPECT_THROW(list.RemoveAt(static_cast<size_t>(-1)), MissingError);
    // With one element in the list, index 2 would leave a gap.
    EXPECT_THROW(list.Insert(2, 5), MissingError);
    list.Clear();
    EXPECT_THROW(list.Last(), MissingError);
}

TEST(List, IsAssignedAndIsAFieldOfRecords) {
    struct Scores {
        List<int> all;
        static void Describe(RecordType& record) { record.Field("all", &Scores::all); }
    };
    Scores written{{3, 1}}, read;
    ReadJson(WriteJson(written), read);
    written = read;
    EXPECT_THAT(written.all.Items(), ElementsAre(3, 1));
    EXPECT_EQ(*std::ranges::min_element(read.all), 1);
}

TEST(List, CanChangeWhileItIsWalked) {
    List<int> list{1, 2, 3, 4, 5, 6};
    std::vector<int> met;
    for (const int item : list) {
        met.push_back(item);
        if (item == 1) list.Remove(2);                                    // one to come
        // The walk has to keep its place: two elements go and one comes in front of it, and still
        // 4 is next. The 9 is not met, because it was put in before the current position, while
        // the 7 added at the end is.
        if (item == 3) list.Remove(3), list.Remove(1), list.Insert(0, 9); // itself and others before it
        if (item == 6) list.Remove(6), list.Add(7);                       // the last, and a new one
    }
    EXPECT_THAT(met, ElementsAre(1, 3, 4, 5, 6, 7));
    EXPECT_THAT(list.Items(), ElementsAre(9, 4, 5, 7));

    for (const int item : list) {
        // The inner walk empties the list under the outer one. Both must stop, so the outer body
        // runs just once, and its item is a copy that is still good to compare.
        for (const int inner : list)
            if (inner == 9) list.Clear();
        EXPECT_EQ(item, 9);
    }
    auto dying = std::make_unique<List<int>>(List<int>{1, 2});
    // The list itself is destroyed during its walk. The loop must end without touching it again.
    for ([[maybe_unused]] const int item : *dying) dying.reset();
}

TEST(List, IsInOrderWhenAnElementEnds) {
    struct Member {
        List<std::unique_ptr<Member>>& club;
        size_t& seen;
        ~Member() { seen += club.Size(); }
    };
    size_t seen = 0;
    List<std::unique_ptr<Member>> club;
    for (int count = 0; count < 4; ++count) club.Add(std::unique_ptr<Member>(new Member{club, seen}));
    // The argument refers to an element inside the list that is being changed.
    club.Remove(club[1]);
    EXPECT_EQ(seen, 3u);
    club.RemoveWhere([&club](const auto& member) { return member == club.First(); });
    club.Clear();
    // The destructors find 3, 2, 1 and 0 members left: an element is out of the list before it is
    // destroyed, also when the whole list is cleared.
    EXPECT_EQ(seen, 3u + 2 + 1 + 0);
}

TEST(Map, KeepsOrderAndFindsEverythingAtAnySize) {
    Map<std::string, int> map;
    std::vector<int> expected;
    map.Set("key0", 0);
    // Kept to show that an entry does not move while the map grows and others are removed.
    const int& second = map.Set("key1", 1);
    for (int number = 2; number < 200; ++number) map.Set(Format("key{0}", number), number);
    for (int number = 0; number < 200; number += 3) EXPECT_TRUE(map.Remove(Format("key{0}", number)));
    for (int number = 200; number < 230; ++number) map.GetOrAdd(Format("key{0}", number)) = number;
    // Setting a key that is there changes the value and keeps its place, so the walk below turns
    // 1000 back into 1 and expects it first.
    map.Set("key1", 1000);
    EXPECT_EQ(&second, map.Find("key1"));
    for (int number = 0; number < 230; ++number) {
        const bool isThere = number >= 200 || number % 3 != 0;
        EXPECT_EQ(map.Get(Format("key{0}", number), -1), !isThere ? -1 : number == 1 ? 1000 : number);
        if (isThere) expected.push_back(number);
    }
    std::vector<int> met;
    for (const auto& [key, value] : map) met.push_back(value == 1000 ? 1 : value);
    EXPECT_EQ(met, expected);
}

TEST(Map, IsInOrderWhenItEnds) {
    struct Member {
        const Map<int, std::unique_ptr<Member>>& club;
        int& found;
        ~Member() { found += club.Has(1) ? 1 : 0; }
    };
    int found = 0;
    {
        Map<int, std::unique_ptr<Member>> club;
        for (int id = 0; id < 20; ++id) club.Set(id, std::unique_ptr<Member>(new Member{club, found}));
        club.Remove(0);
    }
    // Only the removal of 0 still finds key 1. When the map ends, its keys are out of reach before
    // the first member is destroyed, so the other 19 add nothing.
    EXPECT_EQ(found, 1);
}

TEST(Map, NamesTheMissingKey) {
    const Map<std::string, int> map{{"Coins", 5}};
    EXPECT_EQ(map["Coins"], 5);
    EXPECT_THAT([&] { map["Gems"]; }, testing::ThrowsMessage<MissingError>(testing::HasSubstr("Gems")));
}

TEST(Map, TakesRecordsAsKeysAndChangesWhileItIsWalked) {
    struct Cell {
        int x, y;
        bool operator==(const Cell&) const = default;
        size_t Hash() const { return static_cast<size_t>(x * 31 + y); }
    };
    Map<Cell, std::string> map;
    for (int x = 0; x < 20; ++x) map.Set({x, 1}, "a");
    int met = 0;
    for (const auto& [cell, value] : map) {
        ++met;
        // Removes by a copy, since the key at hand belongs to the entry that is going away.
        map.Remove(Cell(cell));
    }
    EXPECT_EQ(met, 20);
    EXPECT_TRUE(map.IsEmpty());
    map.Set({3, 1}, "b");
    const Map<Cell, std::string> copy = map;
    map = {};
    // The extra parentheses keep the comma inside the braces from splitting the macro's arguments.
    EXPECT_EQ(copy[(Cell{3, 1})], "b");
    EXPECT_NE(map, copy);
}
