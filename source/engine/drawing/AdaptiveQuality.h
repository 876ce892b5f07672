/*  Adaptive quality with dynamic resolution: it measures how long pictures of the world take, and steps down while they
    are too slow, and up again when there is time to spare.

        AdaptiveQuality quality;
        quality.Begin(screen.isSimple, secondsOfAFrame);      // in each frame
        renderer.Draw(screen, &quality);

    Nobody shall see it at work: a step that was too slow is tried again later and later.  */
#pragma once

#include "engine/drawing/Quality.h"

#include <vector>

namespace engine {

class AdaptiveQuality {
public:
    /*  Takes the first guess, which is also the best that it ever chooses. It begins anew when that changes.  */
    void Begin(bool isSimple, double secondsOfAFrame);
    const Quality& Current() const { return Quality::steps[step_]; }

    /*  Whether the next picture has to be measured. Moments are seconds since any fixed one.  */
    bool IsDue(double now) const { return now >= due_; }
    void Take(double now, double seconds);

private:
    void Judge(double now, double seconds);
    void GoTo(std::size_t step, double now);

    static constexpr double firstPatience = 20;

    std::size_t first_ = 0, step_ = 0;
    double secondsOfAFrame_ = 1.0 / 60;
    double due_ = 0;
    std::vector<double> taken_; /* since the last judgement */
    double changedAt_ = 0;
    double patience_ = firstPatience; /* seconds until a finer step is tried */
    bool isTrial_ = false;            /* the last change was to a finer step */
};

}
