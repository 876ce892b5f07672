/*  Finds texts that are logged too often: more than ten times, and in nearly every second frame at least. On a machine
    that needs seconds for a few frames that alone says nothing, so the last ten have to come within five seconds too.
    It knows the last 51 new texts and reports each once.  */
#pragma once

#include "game/Common.h"

#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

class RepeatedTexts {
public:
    struct Moment {
        int64_t frame;
        double seconds;
    };
    struct Report {
        float perFrame;
        int64_t firstFrame, lastFrame;
    };
    /*  Outside the main thread there is no frame. Such calls only count, and only what is known.  */
    std::optional<Report> Count(std::string_view text, std::optional<Moment> now);

private:
    struct Known {
        std::string text;
        std::deque<Moment> moments; /* the last ten */
        int count = 1;
        bool isReported = false;
    };
    std::optional<Report> CountAgain(Known& known, std::optional<Moment> now);

    std::vector<Known> known_; /* the oldest first */
};

}
