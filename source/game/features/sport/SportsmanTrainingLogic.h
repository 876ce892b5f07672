/*  Training: an exercise on a sport machine takes a sportsman of one grade and one unit of a supply, and makes him one
    of the next. It saves nothing, because a running training lives in its sportsman. A friend's gym has none.  */
#pragma once

#include "engine/time/Task.h"
#include "game/core/framework/LogicComponent.h"
#include "game/features/sport/ISportPresenters.h"
#include "game/features/sport/SportTables.h"

namespace Quillfen::Liftora {

class Equipment;
class Exercise;
class IEquipmentManager;
class IPlayerProfileManager;
class IStorage;
class LogicSportsmen;
class PersonSportsman;
namespace Signals {
class UserSpentSomething;
}

class SportsmanTrainingLogic : public LogicComponentOf<ISportsmanTrainingPresenter, SportsmanTrainingLogic> {
public:
    static std::vector<SportExercise> GetExercisesForEquip(int estateTypeId);
    /*  Whether there are the supply and an available sportsman of the grade.  */
    bool HasResourcesForExercise(const SportExercise& exercise) const;
    /*  The preferred sportsman goes if he fits, else any other. A refusal is an error in the log, and changes
        nothing.  */
    [[nodiscard]] bool Train(const SportExercise& sportExercise, int equipmentId, int preferedCharacterId,
                             bool noResourceSpending);
    /*  Buys one of the grade that the exercise takes, who appears in the hall, even beside a full bench.  */
    Task<bool> QuickPurchaseSportsmen(Cost sportsmenCost, SportExercise exercise);

private:
    PersonSportsman* ChooseSportsman(SportsmanType type, int preferedCharacterId) const;
    /*  These two are null, and log why, where the tables or the machine do not fit.  */
    static const Exercise* GymExerciseOf(const SportExercise& sportExercise);
    Equipment* FreeMachineFor(const SportExercise& sportExercise, int equipmentId) const;

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<LogicSportsmen> logicSportsmen{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IStorage> storage{this};
    Inject<Signals::UserSpentSomething> userSpentSomething{this};
};

}
