/*  The daily bonus: a track of 28 gifts, one for each calendar day on which the player comes. Days that he misses cost
    nothing. The gifts are drawn for his level when the track begins.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/features/dailybonus/IDailyBonus.h"
#include "game/player/economy/Cost.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class Game;
class IPlayerProfileManager;
class IUpdatableView;
class NextDayDetector;
namespace Signals {
class NewDayStarted;
}

struct DailyBonusDataNew {
    int dayNumber = 0;
    bool acceptedByUser = false; /* today's gift has been claimed */
    static void Describe(RecordType& record);
};

struct DailyBonusItemDataNew {
    Cost reward;
    bool claimed = false;
    static void Describe(RecordType& record);
};

struct DailyBonusItemLogicNew {
    std::optional<DailyBonusItemDataNew> data;
    static void Describe(RecordType& record);
};

struct DailyBonusSaveModel {
    static constexpr std::string_view SaveComponent = "DailyBonus";
    std::optional<DailyBonusDataNew> data;
    std::optional<std::vector<std::optional<DailyBonusItemLogicNew>>> items;
    std::vector<DateTime> begunDays; /* of the NextDayDetector */
    static void Describe(RecordType& record);
};

class DailyBonusLogic : public BaseLogicNested, public IDailyBonus, public IPersistentOf<DailyBonusSaveModel> {
public:
    static constexpr int daysCount = 28;
    static constexpr int superBonusPeriod = 7;

    bool IsAvailableByLevel() const override { return GetNearestLevel() >= 0; }
    bool IsAvailable() const override { return IsAvailableByLevel() && !data_.acceptedByUser; }
    int CurrentDay() const override { return data_.dayNumber; }
    bool AccepedByUser() const { return data_.acceptedByUser; }
    /*  Empty until the player's level has a calendar.  */
    const std::vector<DailyBonusItemDataNew>& Items() const { return items_; }

    /*  Claims the gift of a day, if that is the current one. Its things also go into a full storage.  */
    void Unlock(int index);
    /*  After a claim, this moves the track on.  */
    void OnCloseByUserClick();

    void Start() override;
    void OnDestroy() override;

    Priority LoadPriority() const override { return Priority::High; }
    DailyBonusSaveModel Serialize() override;
    bool Deserialize(DailyBonusSaveModel save) override;
    void InitDefaultData() override {}
    void OnLoadSkipped() override;
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

    Handle<IUpdatableView> presenter;

private:
    /*  The level from which on the player's band of the table holds; -1 below the first.  */
    int GetNearestLevel() const;
    void Generate();
    void UpdateData();
    bool IsCurrentDayClaimed() const;
    void SetNextDay();
    void OnNewDay(int days);
    void OnLevelUp(int level);
    void OnChanged();

    Inject<Game> game{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IAnalytics> analytics{this};
    Inject<NextDayDetector> nextDayDetector{this};
    Inject<Signals::NewDayStarted> newDayStarted{this};
    Inject<Signals::SaveRequested> saveRequested{this};

    DailyBonusDataNew data_;
    std::vector<DailyBonusItemDataNew> items_;
};

}
