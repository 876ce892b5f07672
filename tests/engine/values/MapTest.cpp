/*
 * Checks that the map goes through its entries in the order of their insertion, not of their keys,
 * and keeps it through changes, copies and moves.
 */
#include "engine/values/Map.h"

#include <gtest/gtest.h>

#include <string>

namespace engine {
namespace {

std::string Text(const Map<std::string, int>& map) {
    std::string text;
    for (const auto& [key, value] : map) text += key + std::to_string(value) + ' ';
    return text;
}

TEST(MapTest, KeepsItsOrderThroughChangesAndCopies) {
    Map<std::string, int> map{{"c", 1}, {"a", 2}, {"b", 3}};
    const int& kept = map.At("b");
    map.Set("c", 4);
    map.Remove("a");
    map["d"] = 5;
    Map<std::string, int> copy = map;
    copy.Remove("c");
    // The key a was removed, so it comes back at the end, while c was merely overwritten and stays
    // first.
    map.Set("a", 6);
    EXPECT_EQ(Text(map), "c4 b3 d5 a6 ");
    EXPECT_EQ(Text(copy), "b3 d5 ");
    EXPECT_EQ(&kept, map.Find("b"));
    copy = std::move(map);
    EXPECT_EQ(Text(copy), "c4 b3 d5 a6 ");
    EXPECT_THROW(copy.At("e"), std::out_of_range);
}

}
}
