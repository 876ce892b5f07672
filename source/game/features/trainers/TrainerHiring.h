/*  Hires one trainer at a time. He is paid first, and comes some seconds later in a cut scene, which makes him and lets
    him in. Nothing is saved until he is made, so a game that ends before comes back with the money.  */
#pragma once

#include "engine/time/Task.h"
#include "game/features/trainers/LogicTrainers.h"
#include "platform/analytics/SpendingInfo.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class ICutScenesDirector;
class IDateTime;
class ILogicTutorial;
class IWallet;
namespace Signals {
class ChangeSaveBehaviour;
}

class TrainerHiring : public Object {
public:
    using Action = LogicTrainers::Action;

    /*  See LogicTrainers::HireTrainer.  */
    Task<> Hire(Action success, Action fail);

    // For the cut scene.
    /*  The one who has just been hired, with the next name and look. He stands in the street until he is told to
        enter.  */
    Task<Handle<Person>> MakeTrainer();
    /*  If the one who was paid for has not come in yet, he does so now, or as soon as he is made.  */
    Task<> LetIn();

private:
    bool CanBegin() const;
    /*  False if he wants none, or cannot pay for them.  */
    Task<bool> BuyMissingCoins(int count, SpendingInfo info);
    void PlayArrival();
    void SetUnderWay(bool isUnderWay);

    Inject<IAnalytics> analytics{this};
    Inject<ICutScenesDirector> cutScenesDirector{this};
    Inject<IDateTime> dateTime{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IPersonManager> personManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IWallet> wallet{this};
    InjectLate<LogicTrainers> trainers{this};
    Inject<Signals::ChangeSaveBehaviour> changeSaveBehaviour{this};

    bool isUnderWay_ = false;                     /* from the tap until he is made, or the player does not pay */
    std::optional<Task<Handle<Person>>> trainer_; /* the last one, who may still be in the making */
};

}
