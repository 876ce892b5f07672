/*  Times and amounts as the player reads them, in the words and with the digit groups of his language.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class PrintHelper {
public:
    /*  For timers: the two largest units, "2 h 05 min". Fractions are dropped.  */
    static std::string GetTimeString(TimeSpan time);
    /*  The seconds are first rounded to milliseconds.  */
    static std::string GetTimeString(float seconds);
    /*  For small labels: "2h 0m". Empty below one second.  */
    static std::string ToShortTimeString(TimeSpan duration);
    /*  "12,500" in English, "12.500" in German.  */
    static std::string FormatCurrencyAmount(int value);
    /*  "12/50".  */
    static std::string OutOf(int part, int whole);
    /*  For the small discs on buttons: "2", and "3+" for more than three.  */
    static std::string BadgeCount(int count) { return count > 3 ? "3+" : std::to_string(count); }
};

}
