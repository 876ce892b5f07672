/*
 * Sells the end of a training: it reads the time left and the price, lets the skip strategy carry
 * out the purchase, then shortens the training and tells the listeners. The two kinds differ in
 * the clock they read, the task's for a single exercise and the program's for a sequence, and in
 * the signal they send.
 */
#include "game/features/career/CareerSkips.h"

#include "game/features/career/TrainingSequence.h"
#include "game/features/career/personas/EquipmentPersonTasks.h"
#include "game/player/skip/ISkipStrategy.h"
#include "game/player/skip/SkipSettings.h"

namespace Quillfen::Liftora {

CareerSkip::CareerSkip(UseEquipmentPersonTask& task)
    : exerciseTask(&task) {}

float CareerSkip::TimeLeft() const { return static_cast<float>((EndTime() - dateTime->UtcNow()).Seconds()); }

SharedSkipSettings CareerSkip::SkipSettings() const {
    return std::make_shared<BalanceDataSkipSettingsForCareerist>(Balance());
}

Task<SkipResult> CareerSkip::TrySkipAsync(SharedSkipSettings customSettings) {
    if (wasSkipped_) co_return SkipResult::Failed;
    const SharedSkipSettings settings = customSettings ? customSettings : SkipSettings();
    // Time and cost are read before the skip, since the end has moved by the time they are
    // reported. A skip without a price is reported as 0.
    const float timeLeft = TimeLeft();
    const int cost =
        skipStrategy->GetSkipCost(*settings, timeLeft).value_or(ItemPrice()).AmountOf(CurrencyType::RavUrora);
    const SkipResult result = co_await skipStrategy->TrySkipAsync(settings, timeLeft, SkipContextTag());
    if (result != SkipResult::Skipped) co_return result;
    wasSkipped_ = true;
    // The end moves before skipped fires, because the listener in CareerIntent works out the new
    // start from it.
    if (exerciseTask) exerciseTask->SpeedUpExercise(2);
    OnSkipped({static_cast<int>(timeLeft), cost});
    skipped();
    co_return result;
}

DateTime GymExerciseManualTrainingSkip::EndTime() const {
    // With the task gone the end lies in the far past, so the time left is negative.
    return exerciseTask ? exerciseTask->EndTime() : DateTime::least;
}

float GymExerciseManualTrainingSkip::TotalTime() const {
    return exerciseTask ? static_cast<float>(exerciseTask->duration.Seconds()) : 0;
}

const SkipSettingsBalance& GymExerciseManualTrainingSkip::Balance() const {
    return careerConfig->skips.singleExerciseSettings;
}

DateTime TrainingSequenceSkip::EndTime() const { return program_->EndTime(); }

float TrainingSequenceSkip::TotalTime() const { return static_cast<float>(program_->Duration().Seconds()); }

const SkipSettingsBalance& TrainingSequenceSkip::Balance() const {
    return careerConfig->skips.trainingSequenceSettings;
}

void TrainingSequenceSkip::OnSkipped(SkipPerformedData data) {
    program_->SpeedUp();
    trainingProgramSkipped->Dispatch(data);
}

}
