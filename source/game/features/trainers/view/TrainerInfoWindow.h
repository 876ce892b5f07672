/*  The window about one trainer: his skills, what his next level brings, and his name, which the player can change.  */
#pragma once

#include "game/features/trainers/TrainerInfoWindowOptions.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class LogicTrainers;
namespace Signals {
class TrainerChangedNameSignal;
}

struct TrainerUnlockInfo {
    std::string sprite, text;
};

class TrainerInfoWindowViewModel : public WindowViewModel {
public:
    void SetData(const Handle<IPersonTrainerInfo>& trainer);
    static TrainerUnlockInfo GetNextUnlockInfo(int level);

private:
    /*  Called when the typing ends. A blank name is not taken, and the old one comes back.  */
    void Rename(std::string typed);

    Property<Handle<Object>> person{this, "Person"};
    Property<std::string> nameOfPerson{this, "NameOfPerson"};
    Property<int> level{this, "Level"}, maxClients{this, "MaxClients"};
    Property<std::string> expTxt{this, "ExpTxt"};
    Property<float> expProgress{this, "ExpProgress"};
    Property<std::string> coinsBonus{this, "CoinsBonus"}, bestWorkstation{this, "BestWorkstation"},
        idleReward{this, "IdleReward"};
    Property<std::string> nextUnlockSprite{this, "NextUnlockSprite"}, nextUnlockText{this, "NextUnlockText"};
    Property<bool> hasNextLevel{this, "HasNextLevel"};
    Operation rename_{this, "Rename", &TrainerInfoWindowViewModel::Rename};

    Inject<LogicTrainers> logicTrainers{this};
    Inject<Signals::TrainerChangedNameSignal> trainerChangedNameSignal{this};

    Handle<IPersonTrainerInfo> trainerInfo_;
    std::string name_; /* the trainer's; the property follows every key */
};

class TrainerInfoWindow : public WindowOf<TrainerInfoWindowViewModel, TrainerInfoWindowOptions>, public IDetour {
    WindowType GetWindowType() const override { return WindowTypes::TrainerInfoWindowType(); }
    void ParseOptions(const TrainerInfoWindowOptions& options) override { viewModel->SetData(options.trainer); }
};

}
