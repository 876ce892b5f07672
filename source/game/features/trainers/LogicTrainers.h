/*  Hires trainers and hands them guests. It saves nothing itself: trainers and their clients are saved with all persons.
    How a hire goes on once it has begun is the work of TrainerHiring.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/features/trainers/ITrainers.h"
#include "game/features/trainers/ITrainersView.h"
#include "game/player/economy/Cost.h"

#include <functional>
#include <vector>

namespace Quillfen::Liftora {

class EquipShopItem;
class EstateType;
class IPersonManager;
class IPlayerProfileManager;
class Person;
class PersonTrainerClient;
class PersonVisitor;
class ShoppingProvider;
class TrainerHiring;

class LogicTrainers : public LogicComponentOf<ITrainersView, LogicTrainers>, public ITrainers {
public:
    using Action = std::function<void()>;

    CanUseFeatureResult GetCanUseMyFeature() const override;
    int UnlockLevel() const override;
    bool IsLocked() const { return !GetCanUseMyFeature().CanUse(); }

    /*  In the order in which they were hired.  */
    std::vector<PersonTrainer*> Trainers() const;
    int TrainersCount() const override { return static_cast<int>(Trainers().size()); }
    int MaxTrainersCount() const;
    /*  None while somebody else or nobody is selected.  */
    Found<PersonTrainer> SelectedTrainer() const;

    // Hiring.
    /*  The next level of the player's that the table of trainers names; -1 after the last.  */
    int NextLevelHire() const; /* Nothing shipped uses it yet. */
    Cost HireCost() const;
    /*  Missing coins are offered for RavUrora. Neither action follows while hiring is not possible at all.  */
    void HireTrainer(Action success, Action fail);

    // Handing over a guest: the player selects him, and then chooses the trainer in the list.
    bool CanAssignSomeone() const override { return IsAvailableWithSkill(0); }
    bool IsAvailableWithSkill(int trainerLevel) const override;
    void RememberSelectedVisitor();
    /*  As long as he is selected, also if a question of money closes the list for a while.  */
    PersonVisitor* VisitorToAssign() const;
    bool GoingToAssign() const { return VisitorToAssign() != nullptr; }
    /*  By the trainer's place in Trainers. None, and a line in the log, if he does not take the guest.  */
    PersonTrainerClient* AssignVisitorToTrainer(size_t trainerIdx);
    bool IsTrainerClient(int id) const;

    // Machines.
    const EstateType& GetBestEquipmentForTrainerLevel(int level) const;
    /*  None for what the club's shop does not sell.  */
    EquipShopItem* GetEquipShopItem(const EstateType& type) const;
    bool CanBuyEstateType(const EstateType& type) const;

private:
    void PreStart() override;
    void CleanUp() override;
    void OnCharacterExperienceUpdated(Person& person, int xp);

    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<TrainerHiring> hiring{this};
    Inject<IPersonManager> personManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};

    Handle<PersonVisitor> visitorToAssign_;
};

}
