/*  The time of the running frame. Game time follows the scale and holds while the game is paused; real time and the
    device's UTC clock go on. Tests and headless runs use a clock that moves a sixtieth of a second a frame.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/values/DateTime.h"

#include <cstdint>
#include <memory>

namespace engine {

/*  Where the seconds come from.  */
class TimeSource {
public:
    virtual ~TimeSource() = default;
    virtual void NextFrame() = 0;
    virtual double Seconds() const = 0; /* since any moment, never backwards; also counted while the machine sleeps */
    virtual DateTime Utc() const = 0;
    /*  Whether time moves with the frames only, so that a run can be repeated exactly.  */
    virtual bool IsStepped() const { return false; }
};

class DeviceTime final : public TimeSource {
public:
    void NextFrame() override {}
    double Seconds() const override;
    DateTime Utc() const override;
};

/*  Moves only with the frames, always by the same step unless told otherwise.  */
class SteppedTime final : public TimeSource {
public:
    explicit SteppedTime(DateTime begin = DeviceTime().Utc(), double step = 1.0 / 60)
        : begin_(begin)
        , step_(step) {}
    void NextFrame() override { Move(step_); }
    double Seconds() const override { return seconds_; }
    DateTime Utc() const override { return begin_ + TimeSpan(static_cast<int64_t>(seconds_ * TimeSpan::perSecond)); }
    bool IsStepped() const override { return true; }

    void Move(double seconds) { seconds_ += seconds; }
    void SetStep(double seconds) { step_ = seconds; }

private:
    DateTime begin_;
    double step_;
    double seconds_ = 0;
};

class Clock : public EnginePart<Clock> {
public:
    static constexpr float longestFrame = 1.0f / 3; /* a stall does not throw walkers across the room */

    explicit Clock(std::shared_ptr<TimeSource> source);

    void NextFrame();

    int64_t Frame() const { return frame_; }
    /*  How many seconds the last frame took, scaled and not.  */
    float FrameTime() const { return frameTime_ * scale_; }
    float UnscaledFrameTime() const { return frameTime_; }
    /*  How many seconds have passed since the start: the sum of the scaled frame times, and what has really passed.  */
    double GameTime() const { return gameTime_; }
    double RealTime() const { return source_->Seconds() - begin_; }
    /*  What the player has seen go by: a stall counts as one long frame. Taps that wait in it are no slow ones.  */
    double SeenTime() const { return seenTime_; }
    DateTime Utc() const { return source_->Utc(); }
    DateTime UtcAtStart() const { return utcAtStart_; }
    bool IsStepped() const { return source_->IsStepped(); }

    float Scale() const { return scale_; }
    void SetScale(float scale) { scale_ = scale; }

private:
    std::shared_ptr<TimeSource> source_;
    double begin_;
    DateTime utcAtStart_;
    double last_;
    int64_t frame_ = 0;
    double gameTime_ = 0, seenTime_ = 0;
    float frameTime_ = 0;
    float scale_ = 1;
};

}
