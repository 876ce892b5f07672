/*  Trainers in a playthrough, and guests with known wishes for them.  */
#pragma once

#include "game/features/trainers/LogicTrainers.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/trainers/TrainerHiring.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/features/visitors/VisitorFactory.h"
#include "play/Guests.h"

namespace Quillfen::Liftora {

inline std::vector<PersonTrainer*> TrainersOf(Playthrough& play) { return play.Gym().Get<LogicTrainers>().Trainers(); }

/*  Adds one without money or cut scene.  */
inline PersonTrainer& AddTrainer(Playthrough& play) {
    auto& trainer = dynamic_cast<PersonTrainer&>(*play.Gym().Get<TrainerHiring>().MakeTrainer().Result());
    trainer.EnterRoom(EntranceMode::ImmediateEntranceFast);
    WaitForState(play, trainer, PersonState::Idle);
    play.Gym().Get<IPersonManager>().SelectCharacterRequest(Constants::InvalidId);
    return trainer;
}

inline void RaiseTo(PersonTrainer& trainer, int level) {
    while (trainer.Level() < level) {
        while (!trainer.CanLevelUp()) trainer.AddExp(20);
        trainer.LevelUp();
    }
}

/*  He comes whether or not the club has room.  */
inline PersonVisitor& WelcomeGuest(Playthrough& play, std::vector<VisitorQuestObjectiveData> wishes) {
    PersonVisitor& guest = *play.Gym().Get<IClubVisitors>().CreateClubVisitor(EntranceMode::NoMove).Result();
    guest.predefinedQuestObjectives = std::move(wishes);
    guest.EnterRoom(EntranceMode::ImmediateEntranceFast);
    WaitForState(play, guest, PersonState::Idle);
    return guest;
}

/*  He wants one exercise of that kind of machine so many times.  */
inline PersonVisitor& WelcomeGuest(Playthrough& play, int kind, int times = 1, int tier = 1) {
    VisitorQuestObjectiveData wish = VisitorFactory::PrepareQuestData(kind, times);
    wish.exercise = wish.exercise->equipment->exercises.at(tier - 1);
    return WelcomeGuest(play, {wish});
}

}
