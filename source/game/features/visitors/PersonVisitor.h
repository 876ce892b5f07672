/*  A guest of the club. He gets his quest when he steps into the room, the player sends him to the machines that he
    wants, and he grows fitter on the way. Once he has paid he becomes a sportsman, goes for a juice, or leaves.  */
#pragma once

#include "game/gym/persons/Person.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class ILogicJuiceBar;
class ISportClub;
class VisitorQuestLogic;
class VisitorQuestObjectiveLogic;
class VisitorQuestsManager;

class PersonVisitor : public Person, public IPersonVisitorInfo {
public:
    explicit PersonVisitor(Shared<PersonVisitorData> personData)
        : Person(std::move(personData)) {}

    std::string_view KindName() const override { return "PersonVisitor"; }
    PersonZones Zones() const override;
    bool CanBeTrainedByPlayer() const override { return true; }
    bool CanUseEquipment(const Equipment& equipment, int tier) const override { return Wants(equipment, tier); }
    bool CanUseEquipment(const Equipment& equipment) const override { return Wants(equipment, std::nullopt); }
    virtual bool GetCanAssignTrainer() const { return HasOpenQuest() && CanSetTask(); }

    /*  None in the queue, and after he has been paid or sent away.  */
    VisitorQuestLogic* VisitorQuest() const { return visitorQuest_.get(); }
    std::optional<QuestStage> GetQuestStage() const override;
    const VisitorQuestData* GetVisitorQuestData() const override { return VisitorData().visitorQuestData.get(); }
    const VisitorQuestObjectiveData* CurrentObjective() const override;
    std::vector<VisitorQuestObjectiveData> OpenObjectives() const override;
    float GetPossibleCoinsMultiplier() const override;
    bool ActivateCoinsMultiplier() override;

    void OnPostCreate(EntranceMode entranceMode) override;
    void OnLoaded() override;
    void OnSelected() override;
    bool ClaimQuestRequest(bool forceClaim) override;
    void Quit() override;
    /*  A visitor who has finished pays instead.  */
    bool KickRequest() override;

    bool CanSkipAll() const;
    /*  The cost is in RavUrora.  */
    int SkipAllCost() const;
    /*  Completes his whole quest; the caller has taken the price.  */
    void SkipAll();

    /*  Taken in place of a drawn first quest. They are not saved.  */
    std::vector<VisitorQuestObjectiveData> predefinedQuestObjectives;
    // Tutorials set these two.
    bool haveVisitorCard = true;
    bool isKickingForbidden = false;

protected:
    /*  Makes a trainer's client of a visitor, who keeps his quest.  */
    PersonVisitor(Shared<PersonVisitorData> personData, PersonVisitor& convertFrom)
        : Person(std::move(personData), convertFrom)
        , visitorQuest_(std::move(convertFrom.visitorQuest_)) {}

    std::string_view BaseKindName() const override { return PersonVisitor::KindName(); }
    void OnStateChanged(PersonState oldState, PersonState newState, bool noSave) override;
    void EnterRoomImpl(std::optional<EntranceMode> entranceMode,
                       std::optional<MovementSettings> movementSettings) override;
    virtual void SetupVisitorQuest();

private:
    PersonVisitorData& VisitorData() const { return static_cast<PersonVisitorData&>(*data); }
    bool HasOpenQuest() const;
    bool Wants(const Equipment& equipment, std::optional<int> tier) const;
    void GrowFitter();
    void ForgetQuest();
    bool ConvertToSportsman();
    bool ConvertToJuicer();
    void ReportSkippedExercises(const VisitorQuestObjectiveLogic& objective);

    Inject<VisitorQuestsManager> visitorQuestsManager{this};
    Inject<ISportClub> logicSportsmen{this};
    Inject<ILogicJuiceBar> logicJuiceBar{this};
    Inject<IAnalytics> analytics{this};

    Shared<VisitorQuestLogic> visitorQuest_;
};

}
