/*  Gives a kind of quest the rest that follows it: as long as the quest has a timer, the player may cut that short.

        class DailyQuest : public SkippableQuest<BaseQuestLogic<DailyQuest, DailyQuestData>> {
            SharedSkipSettings SkipSettings() const override { return … }  */
#pragma once

#include "game/core/saves/SaveSignals.h"
#include "game/core/state/IDateTime.h"
#include "game/features/quests/BaseQuestLogic.h"
#include "game/player/skip/ISkipStrategy.h"

namespace Quillfen::Liftora {

template <class Quest> class SkippableQuest : public Quest, public ISkippable {
public:
    DateTime EndTime() const override {
        return this->Timer() ? dateTime->UtcNow() + this->Timer()->TimeLeft() : DateTime::least;
    }
    float TotalTime() const override { return this->Timer() ? this->Timer()->SecondsTotal() : 0; }
    float TimeLeft() const override { return this->Timer() ? this->Timer()->SecondsToFinish() : 0; }
    SkipMode GetSkipMode() const override {
        return this->Timer() ? skipStrategy->GetSkipMode(*SkipSettings(), TimeLeft()) : SkipMode::Disabled;
    }
    std::optional<ItemPrice> SkipCost() const override {
        return this->Timer() ? skipStrategy->GetSkipCost(*SkipSettings(), TimeLeft()) : std::nullopt;
    }

    /*  A timer that is over ends the rest at the next tick, which lets this task give its answer first.  */
    Task<SkipResult> TrySkipAsync(SharedSkipSettings customSettings = nullptr) override {
        const float timeLeft = TimeLeft();
        if (timeLeft <= 0) co_return SkipResult::Failed;
        const SharedSkipSettings settings = customSettings ? customSettings : SkipSettings();
        const SkipResult result = co_await skipStrategy->TrySkipAsync(settings, timeLeft, SkipContextTag());
        if (result == SkipResult::Failed) {
            Debug::Log("{0} skipping not allowed!", SkipContextTag());
            co_return result;
        }
        if (result == SkipResult::Skipped)
            this->Timer()->Complete();
        else
            this->Timer()->FastForward(settings->SkipRatio() * timeLeft);
        saveRequested->Dispatch(SaveType::OnThisFrame);
        co_return result;
    }

protected:
    using Quest::Quest;

    Inject<Signals::SaveRequested> saveRequested{this};

private:
    Inject<ISkipStrategy> skipStrategy{this};
    Inject<IDateTime> dateTime{this};
};

}
