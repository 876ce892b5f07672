/*  Decides how many daily quests a player has and which kind comes next, and fills its record from the settings. Its
    quests are neither injected nor listed yet.  */
#pragma once

#include "game/features/dailyquests/DailyQuest.h"

namespace Quillfen::Liftora {

class ExerciseEquipSelector;
class IDailyBonus;
class IPlayerProfileManager;
struct DailyQuestConfig;
struct DailyQuestGradeConfig;

class IDailyQuestGenerator {
public:
    virtual ~IDailyQuestGenerator() = default;

    /*  Both count the backpack.  */
    virtual int MaxDailyQuests() const = 0;
    virtual int GetQuestsCount(int level) const = 0;
    /*  Counts the places beside the backpack, from 0. Returns -1 beyond the last.  */
    virtual int SlotUnlockLevel(int slot) const = 0;

    /*  Hands each quest over before it draws the next, which depends on it. A player's very first ones are fixed, and
        so is their number.  */
    virtual void Create(int count, const std::function<void(Shared<DailyQuest>)>& add) = 0;
    /*  The next one for that quest's place, of its grade.  */
    virtual Shared<DailyQuest> ReCreateQuest(const DailyQuest& quest) = 0;
};

class DailyQuestGenerator : public Object, public IDailyQuestGenerator {
public:
    int MaxDailyQuests() const override;
    int GetQuestsCount(int level) const override;
    int SlotUnlockLevel(int slot) const override;
    void Create(int count, const std::function<void(Shared<DailyQuest>)>& add) override;
    Shared<DailyQuest> ReCreateQuest(const DailyQuest& quest) override;

    Shared<DailyQuestData> GenerateQuestData(const DailyQuestGradeConfig& config, float complexity, int grade);

private:
    Shared<DailyQuest> Generate(const DailyQuestConfig& config, float complexity, int grade);
    void DrawSubject(DailyQuestData& data, const DailyQuestGradeConfig& config);

    DailyQuestType RndQuestType();
    DailyQuestType DrawFromPool();
    bool IsOffered(DailyQuestType type) const;
    bool IsQuestTypeExist(DailyQuestType type) const;
    bool NotTimeQuestLimit(DailyQuestType type) const;

    Inject<ExerciseEquipSelector> exerciseEquipSelector{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IDailyBonus> dailyBonusLogic{this};
    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<RewardModifiersFactory<DailyQuest>> rewardModifiersFactory{this};

    std::vector<DailyQuestType> rndQuestTypes_; /* those that have not had their turn in this round */
};

}
