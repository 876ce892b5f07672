/*  The lucky wheel: its prizes, the draw, and the two ways to a spin. One is free whenever the free timer has run out.
    Others are earned by videos: the first of a period gives one spin, the second two, and so on up to SpinsMax, after
    which the wheel rests. A spin is spent only when its prize is paid, so one that is interrupted costs nothing.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/core/util/TimerFloat.h"
#include "game/features/wheeloffortune/IWheelOfFortune.h"
#include "game/features/wheeloffortune/WheelItems.h"
#include "game/features/wheeloffortune/WheelOfFortuneSignals.h"

namespace Quillfen::Liftora {

class IRewarder;
class LogicAdvertisements;

struct WheelOfFortuneSaveModel {
    static constexpr std::string_view SaveComponent = "WheelOfFortuneData";
    int spinsMade = 0;                   /* since the last video */
    int viewsMade = 0;                   /* videos of this period */
    std::optional<TimerFloat> timer;     /* the rest after a period */
    std::optional<TimerFloat> freeTimer; /* none while a free spin waits */
    static void Describe(RecordType& record);
};

/*  Makes a loaded save fit the present configuration.  */
struct WofSavePostProcessor {
    static void PostProcess(WheelOfFortuneSaveModel& data, int spinsMax, int secondsToReset);
};

class LogicWheelOfFortune : public LogicComponent,
                            public IWheelOfFortune,
                            public IPersistentOf<WheelOfFortuneSaveModel> {
public:
    static int LevelOfUnlock();
    static int SpinsMax();
    static const std::string& Placement();
    bool IsAvailable() const override;

    // Timers.
    const std::optional<TimerFloat>& Timer() const { return data_.timer; }
    const std::optional<TimerFloat>& FreeTimer() const { return data_.freeTimer; }
    bool IsTimerFinished() const { return !Timer() || Timer()->SecondsToFinish() <= 0; }
    bool IsFreeTimerFinished() const { return !FreeTimer() || FreeTimer()->SecondsToFinish() <= 0; }
    /*  Turns a free timer that has run out into a free spin, and ends a rest that is over.  */
    void UpdateTimers();

    // Getting a spin.
    int SpinsMade() const { return data_.spinsMade; }
    int ViewsMade() const { return data_.viewsMade; }
    bool HasFreeSpins() const { return freeSpins_ > 0; }
    bool CanSpin() const;
    bool IsRewardedVideoAvailable() const;
    /*  He has a spin that videos have paid for, or can watch one now.  */
    bool CanSpinByVideo() const { return CanSpin() || (IsTimerFinished() && IsRewardedVideoAvailable()); }
    /*  The spins that it earns are his whatever has become of the window. False if it could not start.  */
    bool ShowRewardedVideo();

    // Spinning.
    const std::vector<WheelItem>& Items() const { return items_; }
    void RandomizeItems() { items_ = wheelItemsProvider->GetItems(); }
    /*  Draws a place in Items by the weights; -1 if none has any. Nothing is spent or paid yet.  */
    int Spin() const;
    /*  Spends a spin, a free one unless `incrementSpins`, and pays that prize.  */
    void GiveRewardForSpin(int idx, bool incrementSpins);

    void InitDefaultData() override { data_ = {}; }
    WheelOfFortuneSaveModel Serialize() override { return data_; }
    bool Deserialize(WheelOfFortuneSaveModel save) override;
    void OnLoadSkipped() override;
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

private:
    void IncViews();
    void IncSpins();
    void GiveFreeSpin();
    void CompleteFreeSpin();
    void ResetTimer();

    Inject<IWheelItemsProvider> wheelItemsProvider{this};
    Inject<IRewarder> rewarder{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<LogicAdvertisements> logicAdvertisements{this};
    Inject<Signals::WheelOfFortunePrizeReceived> prizeReceived{this};
    Inject<Signals::WheelOfFortuneChangeFreeSpin> changeFreeSpin{this};

    WheelOfFortuneSaveModel data_;
    std::vector<WheelItem> items_;
    int freeSpins_ = 0; /* not saved: a save without a free timer gets one that has run out */
};

}
