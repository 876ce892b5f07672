/*  The quest board of the sport club: it runs and saves the board's state machine, and carries out claims. A friend's
    gym has none.  */
#pragma once

#include "game/core/saves/IPersistentOf.h"
#include "game/features/sport/ISportPresenters.h"
#include "game/features/sport/lanequests/LaneQuestManager.h"

#include <span>

namespace Quillfen::Liftora {

class Game;
class ILogicTutorial;

/*  Why a claim is refused. Nothing has changed then.  */
class NeedMoreSportsmensException : public std::exception {};
class NeedMoreStorageException : public std::exception {};

class SportLaneQuestLogic : public LogicComponentOf<ISportLaneQuestPresenter, SportLaneQuestLogic>,
                            public IPersistentOf<LaneQuestSaveModel> {
public:
    bool CanUseMyFeature() const;
    LaneQuestManager& QuestManager() const { return *questManager_; }
    const LaneQuestLogic& CurrentLaneQuest() const { return *questManager_->CurrentLaneQuest(); }
    bool IsTutorialQuest() const { return questManager_->IsCurentQuestTutorial(); }
    void StartTutorQuest() { questManager_->StartTutorialQuest(); }
    /*  The share of the series that is claimed.  */
    float Progress() const;

    /*  Hands the sportsmen over and pays the rewards; `ignoredShortage` are those whom the player buys for it. Does
        nothing for a quest that is claimed, in a cooldown, or if he cannot pay.  */
    void Claim(int questIndex, std::span<const SportsmanCostUnit> ignoredShortage = {});

    // The cooldown.
    ISkippable* CurrentStateSkippable() const { return questManager_->CurrentSkippable(); }
    SharedSkipSettings CooldownSkipSettings() const { return cooldownSkipSettings_; }
    bool FinishCooldownStateIfCan() { return questManager_->FinishCooldownStateIfCan(); }
    void SetAutoFinishCooldownCondition(Delegate<bool()> condition);

    // The bonus for a whole series. It is paid as the cooldown begins, and kept until the player has seen it.
    const Shared<CurrencyReward>& SequenceReward() const { return sequenceReward_; }
    void GenerateSequenceReward();
    void ResetSequenceReward() { sequenceReward_ = nullptr; }
    void DestroyRewardInSeconds(float seconds);

    Event<> onQuestsUpdated;
    Event<float> onRewardTaken; /* the bonus will be gone in so many seconds */
    Event<> onRewardUpdated;    /* it is gone */

    LaneQuestSaveModel Serialize() override { return questManager_->GetPersistentData(); }
    bool Deserialize(LaneQuestSaveModel save) override;
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

private:
    void Start() override;
    void Update() override;
    void OnQuestsUpdated();
    void CheckClaim(const SingleSportLaneQuest& quest, std::span<const SportsmanCostUnit> bought) const;
    void HandOver(const SingleSportLaneQuest& quest, std::span<const SportsmanCostUnit> bought);
    void Pay(const SportQuestReward& reward, const std::string& questTypeId);
    void Report(const SingleSportLaneQuest& quest);
    Routine RemoveSequenceReward(float seconds);

    Inject<Game> game{this};
    Inject<IAnalytics> analytics{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRewarder> rewarder{this};
    Inject<IStorage> storage{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<LogicSportsmen> logicSportsmen{this};

    Owned<LaneQuestManager> questManager_;
    SharedSkipSettings cooldownSkipSettings_;
    Shared<CurrencyReward> sequenceReward_;
    bool isRemovingReward_ = false;
};

}
