/*  Gives a kind of quest the rest that follows it: as long as the quest has a timer, the player may cut that short.

        class DailyQuest : public SkippableQuest<BaseQuestLogic<DailyQuest, DailyQuestData>> {
            SharedSkipSettings UsualSkipSettings() const override { return … }  */
#pragma once

#include "game/core/saves/SaveSignals.h"
#include "game/core/state/IDateTime.h"
#include "game/features/quests/BaseQuestLogic.h"
#include "game/player/skip/SkippableWait.h"

namespace Quillfen::Liftora {

template <class Quest> class SkippableQuest : public SkippableWait<Quest> {
public:
    DateTime EndTime() const override {
        return this->Timer() ? dateTime->UtcNow() + this->Timer()->TimeLeft() : DateTime::least;
    }
    float TotalTime() const override { return this->Timer() ? this->Timer()->SecondsTotal() : 0; }
    float TimeLeft() const override { return this->Timer() ? this->Timer()->SecondsToFinish() : 0; }

protected:
    using SkippableWait<Quest>::SkippableWait;

    Inject<Signals::SaveRequested> saveRequested{this};

private:
    /*  A timer that is over ends the rest at the next tick.  */
    void ShortenWait(float seconds) override {
        this->Timer()->FastForward(seconds);
        saveRequested->Dispatch(SaveType::OnThisFrame);
    }

    Inject<IDateTime> dateTime{this};
};

}
