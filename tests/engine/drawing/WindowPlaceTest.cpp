/*
 * Runs a wanted window place against lists of displays and compares the size, corner and maximized
 * state that come out.
 */
#include "engine/drawing/WindowPlace.h"

#include <gtest/gtest.h>

#include <vector>

using namespace engine;

TEST(WindowPlaceTest, AWindowFitsTheDisplaysThatAreThere) {
    using Corner = WindowPlace::Corner;
    // The second display begins where the usual one ends, at 1920, so a window kept at 2000 lies
    // on the second.
    const DisplayRoom usual{0, 24, 1920, 1056}, large{0, 0, 3840, 2160}, small{0, 0, 1280, 800},
        second{1920, 0, 1920, 1080};
    const WindowPlace kept{.width = 1600, .height = 900, .corner = Corner{2000, 100}};
    struct Case {
        const char* what;
        WindowPlace wanted;
        std::vector<DisplayRoom> displays;
        WindowPlace place;
    };
    // On the smaller display 100 + 900 passes the lower edge at 960, so the corner rises to 60;
    // 2000 + 1600 ends before 1920 + 1700, so the left edge stays.
    const Case cases[] = {
        {"first start", {}, {usual}, {.width = 1280, .height = 720}},
        {"first start on a large display", {}, {large}, {.width = 2560, .height = 1440}},
        {"first start on a small display", {}, {small}, {.width = 1280, .height = 720, .isMaximized = true}},
        {"as it was", kept, {usual, second}, kept},
        {"its display is gone", kept, {usual}, {.width = 1600, .height = 900}},
        {"its display is smaller",
         kept,
         {{1920, 0, 1700, 960}},
         {.width = 1600, .height = 900, .corner = Corner{2000, 60}}},
        {"an asked size", {.width = 800, .height = 600}, {large}, {.width = 800, .height = 600}},
        {"larger than the display",
         {.width = 3000, .height = 600},
         {usual},
         {.width = 1920, .height = 600, .isMaximized = true}},
    };
    for (const Case& one : cases) EXPECT_EQ(one.wanted.On(one.displays), one.place) << one.what;
}
