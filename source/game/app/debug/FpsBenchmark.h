/*  Measures the frames of a flight once around the gym. The report goes to the log, and to the paste service of the
    ServiceSettings where there is one.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Routine.h"
#include "game/Common.h"

#include <vector>

namespace platform {
class HttpClient;
}

namespace Quillfen::Liftora {

/*  Frames a second, on average over each half second and over all.  */
class FpsReport {
public:
    void AddFrame(float seconds);
    std::string Text() const;

private:
    std::vector<float> samples_;
    int frames_ = 0, framesOfSample_ = 0;
    double seconds_ = 0, secondsOfSample_ = 0;
};

class FpsBenchmark : public Object {
public:
    Routine Run();

private:
    Task<> Publish(std::string report);

    Inject<HttpClient> http{this};
};

}
