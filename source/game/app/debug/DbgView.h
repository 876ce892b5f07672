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
class IDateTime;
class ILogicPlayerProfile;
class IStorage;
class IWallet;
class LogicProteinBankOffer;
class LogicRankAchievements;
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
    // In the list of resources the text is also the id from which ChosenResource finds the type
    // again, so a translated name cannot simply take its place.
    std::string icon, text;
    static void Describe(RecordType& record);
};

/*  One of the program's debug switches, as a member to which toggles bind.  */
class DbgSwitch : public PropertyMember {
public:
    /*  While the toggle is on, the switch is `whenOn`.  */
    DbgSwitch(Object* owner, std::string_view name, bool& target, bool whenOn = true)
        : PropertyMember(owner, name, boundKind<bool>)
        , target_(target)
        , whenOn_(whenOn) {}

    // For Tutorials, where whenOn is false, a NoTutorialsMode of false shows the toggle as on. The
    // flag is read afresh at each call, so a change made elsewhere is seen here, though this class
    // does not announce it.
    Value Get() const override { return target_ == whenOn_; }
    // A bool has no parts to bind to, so an empty value is the answer to whatever name is asked
    // for.
    Value GetPart(std::string_view) const override { return {}; }
    void Take(const Value& value) override {
        // The comparison of Get turned round: with whenOn false, switching the toggle off gives
        // false == false, so the flag becomes true. It has to be written before Announce, or a
        // listener that calls Get would still read the old state.
        target_ = value.IsTrue() == whenOn_;
        Announce();
    }

private:
    // A reference to the program's own flag and not a copy, so the flag must outlive the switch.
    bool& target_;
    const bool whenOn_;
};

// Nearly all of the class is private, since the panel's template reaches it by the names given as
// strings to the properties, switches and operations. Such a string has to change together with
// the template, while the C++ name of a member is free.
class DbgView : public MediatedView, public IDragBegin, public IDrag {
public:
    Setting<float> dragLimitMargin{this, "dragLimitMargin", 50}; /* what stays on the screen when it is pulled down */

private:
    using Self = DbgView;
    void OnWake() override;
    void OnDisabled() override;
    void OnDragBegin(PointerData&) override;
    void OnDrag(PointerData& pointer) override;
    // Switching the object off is also what brings about OnDisabled, and with it the reset of the
    // panel.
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
    // The largest int stands for no limit: the loop ends with the list of quests before the count
    // is used up.
    void AdvanceAllDailyQuests() { AdvanceDailyQuests(std::numeric_limits<int>::max()); }
    void AdvanceDailyQuests(int count);
    void LeaveLaneQuestsAMinute() { LeaveLaneQuests(60); }
    // Leaving 0 s pushes the timer by all that is left of the present state.
    void SkipLaneQuests() { LeaveLaneQuests(0); }
    void LeaveLaneQuests(float seconds);
    void FinishFirstLessons();

    // Services.
    std::string Describe() const;
    void TellPiggyBankState();
    void TellPiggyBankId();
    void ShowPromo();
    void ShowRateUs();
    void SyncAchievements();
    void SendTestNotification();
    void ResetNotifications() { DebugHacks::notificationDenominators.Clear(); }
    void StartBenchmark();
    void ChooseLanguage();

    // Serves for what is fetched only when an action needs it: the notification service, the
    // benchmark and the provider of texts.
    Inject<Context> binder{this};
    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<ICoroutineProvider> coroutiner{this};
    Inject<IDateTime> dateTime{this};
    Inject<ILogicPlayerProfile> playerProfile{this};
    Inject<IStorage> storage{this};
    Inject<IWallet> wallet{this};
    Inject<LogicProteinBankOffer> proteinBankOffer{this};
    Inject<LogicRankAchievements> rankAchievements{this};
    Inject<SportLaneQuestLogic> sportLaneQuestLogic{this};
    Inject<Signals::InitialTutorialsFinished> initialTutorialsFinished{this};
    Inject<Signals::NewDayStarted> newDayStarted{this};
    Inject<Signals::ReloadGym> reloadGym{this};
    Inject<Signals::ResetAccount> resetAccount{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};

    Property<int> tab{this, "Tab"};
    // These hold what is typed, hence strings, which AddMoney parses at the press. Gems become
    // RavUrora and tickets SkipIts.
    Property<std::string> coins{this, "Coins", "1000"}, gems{this, "Gems", "0"}, tickets{this, "Tickets", "0"};
    Property<bool> canAddMoney{this, "CanAddMoney", true};
    ListProperty<DbgChoice> resources{this, "Resources"};
    // An index into resources. ChosenResource uses it without a check, so it has to lie within the
    // list.
    Property<int> resource{this, "Resource"};
    Property<bool> deleteSaveTried{this, "DeleteSaveTried"}, removeFromServer{this, "RemoveFromServer"};
    Computed<std::string> facts{this, "Facts", &Self::Describe};
    ListProperty<DbgChoice> languages{this, "Languages"};
    // An index into languages. From the end of OnWake on, a change of it switches the language and
    // reloads the gym.
    Property<int> language{this, "Language"};

    // OnDisabled does not touch the flags behind these switches, so a cheat stays on after the
    // panel is closed.
    DbgSwitch useAnyEquipment{this, "UseAnyEquipment", DebugHacks::visitorCanUseAnyEquipment};
    DbgSwitch fastEquipmentBreakage{this, "FastEquipmentBreakage", DebugHacks::fastEquipmentBreakage};
    DbgSwitch questsBooster{this, "QuestsBooster", DebugHacks::questsBooster};
    DbgSwitch disableTrainers{this, "DisableTrainers", DebugHacks::disableTrainers};
    DbgSwitch shortExercises{this, "ShortExercises", LocalDebugData::ShortSportsmenExercisesMode};
    // The flags of this switch and the next are negative ones, so with whenOn false the toggle
    // shows their opposite: on means that tutorials or promos are not suppressed.
    DbgSwitch tutorials{this, "Tutorials", LocalDebugData::NoTutorialsMode, /*whenOn=*/false};
    DbgSwitch promos{this, "Promos", LocalDebugData::NoPromoMode, /*whenOn=*/false};
    DbgSwitch noSave{this, "NoSave", LocalDebugData::NoSaveMode};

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
    Operation tellPiggyBankState_{this, "TellPiggyBankState", &Self::TellPiggyBankState};
    Operation tellPiggyBankId_{this, "TellPiggyBankId", &Self::TellPiggyBankId};
    Operation showPromo_{this, "ShowPromo", &Self::ShowPromo};
    Operation showRateUs_{this, "ShowRateUs", &Self::ShowRateUs};
    Operation syncAchievements_{this, "SyncAchievements", &Self::SyncAchievements};
    Operation sendTestNotification_{this, "SendTestNotification", &Self::SendTestNotification};
    Operation resetNotifications_{this, "ResetNotifications", &Self::ResetNotifications};
    Operation startBenchmark_{this, "StartBenchmark", &Self::StartBenchmark};

    // The panel's y when the drag began. OnDrag adds the whole way since the press to it, so the
    // moves of one drag do not pile up. OnDragBegin has to set it first.
    float dragStartPosition_ = 0;
};

}
