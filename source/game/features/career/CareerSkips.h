/*  Paying to end a talent's single exercise, or the rest of his program. Each hangs on the
    task that has him on a machine.  */
#pragma once

#include "game/core/config/SkipSettingsBalance.h"
#include "game/features/career/CareerSignals.h"

namespace Quillfen::Liftora {

class CareerConfig;
class IDateTime;
class ISkipStrategy;
class UseEquipmentPersonTask;

/* Holds the purchase that both kinds share; a subclass supplies the clock, the settings for the
   price and the signal. One object is good for one successful skip, since wasSkipped_ is never set
   back. */
class CareerSkip : public Object, public ISkippable {
public:
    explicit CareerSkip(UseEquipmentPersonTask& task);

    /* Fires last, when the end of the training has already been moved, so listeners may read the
       new times and save them. */
    Event<> skipped;

    float TimeLeft() const override;
    /*  The last seconds after a skip are not for sale.  */
    SkipMode GetSkipMode() const override { return wasSkipped_ ? SkipMode::Disabled : SkipMode::CostOrFree; }
    SharedSkipSettings SkipSettings() const override;
    /* Worked out from the time left at each call, so a value that is kept goes out of date. */
    std::optional<ItemPrice> SkipCost() const override { return SkipSettings()->CalculateCostForTime(TimeLeft()); }
    Task<SkipResult> TrySkipAsync(SharedSkipSettings customSettings) override;

protected:
    virtual const SkipSettingsBalance& Balance() const = 0;
    virtual void OnSkipped(SkipPerformedData data) = 0;

    Inject<CareerConfig> careerConfig{this};
    /* The task holds this skip as its skippable, so this only points back to it and is checked
       before use. */
    Handle<UseEquipmentPersonTask> exerciseTask;

private:
    Inject<ISkipStrategy> skipStrategy{this};
    Inject<IDateTime> dateTime{this};
    bool wasSkipped_ = false;
};

class GymExerciseManualTrainingSkip : public CareerSkip {
public:
    using CareerSkip::CareerSkip;

    std::string SkipContextTag() const override { return "ManualTrainingSkip"; }
    DateTime EndTime() const override;
    float TotalTime() const override;

private:
    const SkipSettingsBalance& Balance() const override;
    void OnSkipped(SkipPerformedData data) override { singleExerciseSkipped->Dispatch(data); }

    Inject<Signals::SingleExerciseSkipped> singleExerciseSkipped{this};
};

/* Measures by the program, because the task on the machine has no end of its own. */
class TrainingSequenceSkip : public CareerSkip {
public:
    TrainingSequenceSkip(UseEquipmentPersonTask& task, Shared<TrainingSequence> program)
        : CareerSkip(task)
        , program_(std::move(program)) {}

    std::string SkipContextTag() const override { return "TrainingSequenceSkip"; }
    DateTime EndTime() const override;
    float TotalTime() const override;

private:
    const SkipSettingsBalance& Balance() const override;
    void OnSkipped(SkipPerformedData data) override;

    Inject<Signals::TrainingProgramSkipped> trainingProgramSkipped{this};
    /* Shared, so that the program still exists here after the Careerist has let go of it. */
    Shared<TrainingSequence> program_;
};

}
