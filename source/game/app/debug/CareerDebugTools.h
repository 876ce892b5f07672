/*  The testers' widgets for the career, in the template DbgCareer. They do nothing in a release build.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/files/Files.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/features/career/CareerSignals.h"

namespace Quillfen::Liftora {

class ICareerEventProvider;
class IPersonaManager;
class PersonaSpawner;
class Selector;

class CareeristDebugPanel : public MediatedView {
public:
    void AddCareerist();
    /*  The first talent runs in the first event, whatever it asks, and for nothing.  */
    void RunMiniGame();
    /*  Writes it into the folder "Screenshots", as "liftora.png", "liftora(1).png" and so on.  */
    void TakeScreenshot();
    static FilePath GetUniqueFilePath();

private:
    Operation addCareerist_{this, "AddCareerist", &CareeristDebugPanel::AddCareerist};
    Operation runMiniGame_{this, "RunMiniGame", &CareeristDebugPanel::RunMiniGame};
    Operation takeScreenshot_{this, "TakeScreenshot", &CareeristDebugPanel::TakeScreenshot};
    Inject<PersonaSpawner> personaSpawner{this};
    Inject<IPersonaManager> personaManager{this};
    Inject<ICareerEventProvider> careerEventProvider{this};
    Inject<Signals::StartMiniGame> startMiniGame{this};
};

/*  A plus and a minus for one value of the selected talent.  */
class CareeristDebugModificator : public MediatedView {
public:
    void OnPlus();
    void OnMinus();

private:
    virtual void Raise(Careerist& careerist) = 0;
    virtual void Lower(Careerist& careerist) = 0;
    /*  Null, and a line in the log, while none is.  */
    Careerist* GetSelectedCareerist() const;

    Operation onPlus_{this, "OnPlus", &CareeristDebugModificator::OnPlus};
    Operation onMinus_{this, "OnMinus", &CareeristDebugModificator::OnMinus};
    Inject<Selector> selector{this};
};

class CareeristEnergyModificator : public CareeristDebugModificator {
    void Raise(Careerist& careerist) override;
    void Lower(Careerist& careerist) override;
};

class CareeristStatModificator : public CareeristDebugModificator {
    void Raise(Careerist& careerist) override;
    void Lower(Careerist& careerist) override;

    Setting<ExerciseType> stat{this, "stat"};
    Inject<Signals::CareeristStatsChanged> statsChanged{this};
};

class CareeristXpModificator : public CareeristDebugModificator {
    void Raise(Careerist& careerist) override;
    void Lower(Careerist& careerist) override;
};

}
