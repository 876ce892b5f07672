/*  A talent and his stats as card, window, event and result show them.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "game/features/career/Careerist.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/player/economy/view/ItemPriceViewModel.h"

namespace Quillfen::Liftora {

class IPersonaManager;

/*  One stat, and what some training would add to it.  */
class CareeristStatsViewModel : public Object {
public:
    Property<int> level{this, "Level"}, value{this, "Value"}, additionalValue{this, "AdditionalValue"};
    Property<float> valueProgress{this, "ValueProgress"};
    Property<std::string> progress{this, "Progress"};

    /*  Returns how full its level would be with those points; 1 if they would end it.  */
    float Show(const CareeristStat& stat, int additionalPoints);
};

class CareeristViewModel : public Object {
    using Stat = Property<Shared<CareeristStatsViewModel>>;

public:
    Property<Handle<Careerist>> model{this, "Model"};
    Property<Handle<Object>> portrait{this, "Portrait"};
    Property<std::string> name{this, "Name"}, progressString{this, "ProgressString"};
    Property<int> level{this, "Level"}, energyValue{this, "EnergyValue"};
    Property<float> expRatio{this, "ExpRatio", 1}, energyProgress{this, "EnergyProgress"};
    Property<bool> isRestoringEnergy{this, "IsRestoringEnergy"}, canStartTraining{this, "CanStartTraining"};
    Property<bool> isPerformingTrainingSequence{this, "IsPerformingTrainingSequence"};
    Computed<std::string> timeTillRestore{this, "TimeTillRestore", &CareeristViewModel::TimeTillRestore};
    Stat cardio{this, "Cardio", MakeShared<CareeristStatsViewModel>()};
    Stat torso{this, "Torso", MakeShared<CareeristStatsViewModel>()};
    Stat arms{this, "Arms", MakeShared<CareeristStatsViewModel>()};
    Stat legs{this, "Legs", MakeShared<CareeristStatsViewModel>()};
    Property<float> additionalCardio{this, "AdditionalCardio"}, additionalTorso{this, "AdditionalTorso"};
    Property<float> additionalArms{this, "AdditionalArms"}, additionalLegs{this, "AdditionalLegs"};

    void UpdateViewWith(Careerist& careerist, const IPersonaManager& personaManager);
    /*  The stats preview the work that he is at.  */
    void Refresh();
    /*  Energy comes back without a signal, so whoever shows it calls this in each frame.  */
    void RefreshEnergy();
    void SetTrainingEffects(const ExerciseEffects& effects);

private:
    std::string TimeTillRestore() const;
};

/*  A stat's icon with a number: "+3".  */
class StatsWithAmountViewModel : public IconWithAmountViewModel {
public:
    StatsWithAmountViewModel(ExerciseType type, int value, std::string_view prefix);

    /*  The number is a level that is asked for; the talent's own comes before it.  */
    virtual void CompareWith(Careerist& careerist, const ColorTriad& colors);

protected:
    const ExerciseType type;
    const int value;
};

/*  The same with two bars: the larger and the smaller of what is asked for and what the talent has.  */
class StatsWithAmountProgressBarViewModel : public StatsWithAmountViewModel {
public:
    StatsWithAmountProgressBarViewModel(ExerciseType type, int value, const ColorTriad& colors);

    void CompareWith(Careerist& careerist, const ColorTriad& colors) override;

    Property<float> progressBar{this, "ProgressBar"}, additionalProgressBar{this, "AdditionalProgressBar"};
    Property<Color> progressBarColor{this, "ProgressBarColor"};

private:
    static float CalculateValue(int level) { return static_cast<float>(level) / 10; }
};

}
