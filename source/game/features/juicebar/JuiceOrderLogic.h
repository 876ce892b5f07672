/*  One juice in the bar's queue. Its timer holds the time of making it and of all that stood before it. It does nothing
    by itself: the bar claims it, and a skip is such a claim that has been paid for.  */
#pragma once

#include "game/features/juicebar/JuiceBarData.h"
#include "game/player/skip/SkippableWait.h"

namespace Quillfen::Liftora {

class LogicJuiceBar;

class JuiceOrderLogic : public SkippableWait<Object> {
public:
    explicit JuiceOrderLogic(JuiceOrder data)
        : data_(data) {}

    const JuiceOrder& Data() const { return data_; }
    CommodityType Type() const { return data_.id; }
    TimerFloat& Time() { return data_.time; }
    bool IsReady() const { return TimeLeft() <= 0; }
    /*  The queue ascends by this: the order that is nearest to its end comes first, those that are ready last.  */
    int SortValue() const;

    DateTime EndTime() const override { return data_.time.EndDateTime(); }
    float TotalTime() const override { return data_.time.SecondsTotal(); }
    float TimeLeft() const override { return data_.time.SecondsToFinish(); }
    std::string SkipContextTag() const override { return "JuiceOrder"; }
    /*  The order is gone once it has been skipped.  */
    Task<SkipResult> TrySkipAsync(SharedSkipSettings customSettings = nullptr) override;
    void ShortenWait(float seconds) override { data_.time.FastForward(seconds); }

private:
    SharedSkipSettings UsualSkipSettings() const override;

    Inject<LogicJuiceBar> logicJuiceBar{this};
    JuiceOrder data_;
};

}
