/*  A wait that asks the ISkipStrategy for mode and price and has it take the payment. Its owner says how long it lasts,
    by which rules it is skipped, and what a skip changes:

        class FruitTreeLogic : public SkippableWait<Object> {
            float TimeLeft() const override { return … }
            SharedSkipSettings UsualSkipSettings() const override { return … }
            void ShortenWait(float seconds) override { timer.FastForward(seconds); }  */
#pragma once

#include "engine/container/Inject.h"
#include "game/core/framework/Debug.h"
#include "game/player/skip/ISkipStrategy.h"

namespace Quillfen::Liftora {

template <class Base> class SkippableWait : public Base, public ISkippable {
public:
    SharedSkipSettings SkipSettings() const final {
        return customSkipSettings_ ? customSkipSettings_ : UsualSkipSettings();
    }
    /*  The settings take the place of the usual ones, until it is given none.  */
    void SetSkipSettings(SharedSkipSettings settings) { customSkipSettings_ = std::move(settings); }
    SkipMode GetSkipMode() const override {
        return CanBeSkipped() ? skipStrategy->GetSkipMode(*SkipSettings(), TimeLeft()) : SkipMode::Disabled;
    }
    std::optional<ItemPrice> SkipCost() const override {
        return CanBeSkipped() ? skipStrategy->GetSkipCost(*SkipSettings(), TimeLeft()) : std::nullopt;
    }

    Task<SkipResult> TrySkipAsync(SharedSkipSettings customSettings = nullptr) override {
        if (!CanBeSkipped()) co_return SkipResult::Failed;
        const SharedSkipSettings settings = customSettings ? customSettings : SkipSettings();
        const std::string tag = SkipContextTag();
        const DateTime endTime = EndTime();
        const float timeLeft = TimeLeft();
        const SkipResult result = co_await skipStrategy->TrySkipAsync(settings, timeLeft, tag);
        if (result == SkipResult::Failed) Debug::Log("{0} skipping not allowed!", tag);
        if (result == SkipResult::Failed || !CanBeSkipped() || IsLaterWait(endTime)) co_return result;

        if (result == SkipResult::Skipped)
            EndWait();
        else
            ShortenWait(settings->SkipRatio() * timeLeft);
        co_return result;
    }

protected:
    using Base::Base;

    virtual bool CanBeSkipped() const { return TimeLeft() > 0; }
    virtual SharedSkipSettings UsualSkipSettings() const = 0;
    /*  These have been paid for. They also save what they change.  */
    virtual void EndWait() { ShortenWait(TotalTime()); }
    virtual void ShortenWait(float seconds) = 0;

    Inject<ISkipStrategy> skipStrategy{this};

private:
    /*  While a video plays, the wait may end and another begin. Some ends are worked out from the
        time left, so they are not exact.  */
    bool IsLaterWait(DateTime endTime) const { return EndTime() - endTime > TimeSpan::FromSeconds(1); }

    SharedSkipSettings customSkipSettings_;
};

}
