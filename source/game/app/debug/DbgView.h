/*  The testers' panel: cheats, switches and measurements. The key C opens it, in a debug build only. It can be pulled
    down by its edge to see what lies behind it, and shut is as new.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/binding/Property.h"
#include "engine/objects/Operation.h"
#include "engine/pointer/PointerHandlers.h"
#include "game/core/state/DebugSettings.h"
#include "game/player/economy/CommodityType.h"

namespace Quillfen::Liftora {

class DailyQuestManager;
class ICoroutineProvider;
class ILogicPlayerProfile;
class IStorage;
class IWallet;
class LogicProteinBankOffer;
class SportLaneQuestLogic;
namespace Signals {
class InitialTutorialsFinished;
class NewDayStarted;
class ReloadGym;
class ResetAccount;
class WindowRequestSignal;
}

/*  An entry of a drop-down list.  */
struct DbgChoice {
    std::string icon, text;
    static void Describe(RecordType& record);
};

/*  One of the program's debug values, as a member to which templates bind.  */
template <class T> class DbgValue : public PropertyMember {
public:
    DbgValue(Object* owner, std::string_view name, T& target)
        : PropertyMember(owner, name, boundKind<T>)
        , target_(target) {}

    Value Get() const override { return ToValue(target_); }
    Value GetPart(std::string_view) const override { return {}; }
    void Take(const Value& value) override {
        target_ = ValueAs<T>(value);
        Announce();
    }

private:
    T& target_;
};

class DbgView : public MediatedView, public IDragBegin, public IDrag {
public:
    Setting<float> dragLimitMargin{this, "dragLimitMargin", 50}; /* what stays on the screen when it is pulled down */

private:
    using Self = DbgView;
    void OnWake() override;
    void OnDisabled() override;
    void OnDragBegin(PointerData&) override;
    void OnDrag(PointerData& pointer) override;
    void Hide() { GetObject().SetActive(false); }

    // The player and his things.
    void AddMoney();
    void ClearMoney();
    void GainLevel();
    void AddResource();
    void RemoveResource();
    CommodityType ChosenResource() const;
    /*  The second press in a row erases all that the device knows of the player.  */
    void DeleteSave();

    // Time and quests.
    void SpeedUp() { ChangeSpeed(1); }
    void SlowDown() { ChangeSpeed(-1); }
    void ChangeSpeed(float by);
    void StartNewDay();
    void AdvanceDailyQuest() { AdvanceDailyQuests(1); }
    void AdvanceAllDailyQuests() { AdvanceDailyQuests(std::numeric_limits<int>::max()); }
    void AdvanceDailyQuests(int count);
    void LeaveLaneQuestsAMinute() { LeaveLaneQuests(60); }
    void SkipLaneQuests() { LeaveLaneQuests(0); }
    void LeaveLaneQuests(float seconds);
    void FinishFirstLessons();

    // Services.
    std::string Describe() const;
    void ShowRateUs();
    void SendTestNotification();
    void StartBenchmark();
    void ChooseLanguage();

    Inject<Context> binder{this};
    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<ICoroutineProvider> coroutiner{this};
    Inject<ILogicPlayerProfile> playerProfile{this};
    Inject<IStorage> storage{this};
    Inject<IWallet> wallet{this};
    Inject<LogicProteinBankOffer> proteinBankOffer{this};
    Inject<SportLaneQuestLogic> sportLaneQuestLogic{this};
    Inject<Signals::InitialTutorialsFinished> initialTutorialsFinished{this};
    Inject<Signals::NewDayStarted> newDayStarted{this};
    Inject<Signals::ReloadGym> reloadGym{this};
    Inject<Signals::ResetAccount> resetAccount{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};

    Property<int> tab{this, "Tab"};
    Property<std::string> coins{this, "Coins", "1000"}, gems{this, "Gems", "0"}, tickets{this, "Tickets", "0"};
    Property<bool> canAddMoney{this, "CanAddMoney", true};
    ListProperty<DbgChoice> resources{this, "Resources"};
    Property<int> resource{this, "Resource"};
    Property<bool> deleteSaveTried{this, "DeleteSaveTried"}, removeFromServer{this, "RemoveFromServer"};
    Computed<std::string> facts{this, "Facts", &Self::Describe};
    ListProperty<DbgChoice> languages{this, "Languages"};
    Property<int> language{this, "Language"};

    using Switch = DbgValue<bool>;
    Switch useAnyEquipment{this, "UseAnyEquipment", DebugHacks::visitorCanUseAnyEquipment};
    Switch fastEquipmentBreakage{this, "FastEquipmentBreakage", DebugHacks::fastEquipmentBreakage};
    Switch questsBooster{this, "QuestsBooster", DebugHacks::questsBooster};
    Switch disableTrainers{this, "DisableTrainers", DebugHacks::disableTrainers};
    Switch shortExercises{this, "ShortExercises", LocalDebugData::ShortSportsmenExercisesMode};
    Switch noTutorials{this, "NoTutorials", LocalDebugData::NoTutorialsMode};
    Switch noPromo{this, "NoPromo", LocalDebugData::NoPromoMode};
    Switch noSave{this, "NoSave", LocalDebugData::NoSaveMode};
    DbgValue<float> denominator{this, "Denominator", DebugHacks::notificationsDenominator};

    Operation hide_{this, "Hide", &Self::Hide};
    Operation addMoney_{this, "AddMoney", &Self::AddMoney};
    Operation clearMoney_{this, "ClearMoney", &Self::ClearMoney};
    Operation gainLevel_{this, "GainLevel", &Self::GainLevel};
    Operation addResource_{this, "AddResource", &Self::AddResource};
    Operation removeResource_{this, "RemoveResource", &Self::RemoveResource};
    Operation deleteSave_{this, "DeleteSave", &Self::DeleteSave};
    Operation speedUp_{this, "SpeedUp", &Self::SpeedUp};
    Operation slowDown_{this, "SlowDown", &Self::SlowDown};
    Operation startNewDay_{this, "StartNewDay", &Self::StartNewDay};
    Operation advanceDailyQuest_{this, "AdvanceDailyQuest", &Self::AdvanceDailyQuest};
    Operation advanceAllDailyQuests_{this, "AdvanceAllDailyQuests", &Self::AdvanceAllDailyQuests};
    Operation leaveLaneQuestsAMinute_{this, "LeaveLaneQuestsAMinute", &Self::LeaveLaneQuestsAMinute};
    Operation skipLaneQuests_{this, "SkipLaneQuests", &Self::SkipLaneQuests};
    Operation finishFirstLessons_{this, "FinishFirstLessons", &Self::FinishFirstLessons};
    Operation showRateUs_{this, "ShowRateUs", &Self::ShowRateUs};
    Operation sendTestNotification_{this, "SendTestNotification", &Self::SendTestNotification};
    Operation startBenchmark_{this, "StartBenchmark", &Self::StartBenchmark};

    float dragStartPosition_ = 0;
};

}
