/*
 * Turns the timers running in the game into phone notifications at the moment the app is paused.
 * OnApplicationPaused walks a table of methods, one for each kind; these read the managers, often
 * use Last to pick the thing that ends last, and hand the time left to TellIn, which makes a UTC
 * moment of it for the presenter. Nothing is remembered between pauses: coming back clears the
 * schedule, and the next pause works it out afresh. The free item alone goes round TellIn, being
 * due at an hour of the local day.
 */
#include "game/services/notifications/LogicNotifications.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/features/career/Careerist.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"
#include "game/features/visitors/PersonVisitor.h"
#include "game/features/wheeloffortune/LogicWheelOfFortune.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/bank/LogicDynamicBank.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/SportItems.h"
#include "platform/system/Permissions.h"

namespace Quillfen::Liftora {

namespace {
constexpr const char* notificationsPermission = "android.permission.POST_NOTIFICATIONS";
constexpr int pollMilliseconds = 100;
const TimeSpan lastCall = TimeSpan::FromHours(2); /* before the lane quests end */
const TimeSpan morning = TimeSpan::FromHours(11);

/*  Finds out when the last of several things is done, and which one it is.  */
template <class T> struct Last {
    const T* thing = nullptr;
    TimeSpan left = TimeSpan::zero;

    // The comparison starts from zero, so things already done are passed over, and of two equal
    // ones the first stays. Times of 5, 12 and 12 minutes leave the second candidate with 12. If
    // none counts, thing is null and left is zero, which TellIn ignores. Only a pointer is kept,
    // so the candidate must outlive this object.
    void Consider(const T& candidate, TimeSpan timeLeft) {
        if (timeLeft <= left) return;
        thing = &candidate;
        left = timeLeft;
    }
    void Consider(const T& candidate, float secondsLeft) { Consider(candidate, TimeSpan::FromSeconds(secondsLeft)); }
};
}

void LogicNotifications::Start() {
    // Notifications scheduled by an earlier run may still be waiting, and no resume has come to
    // clear them.
    presenter->ClearLocalNotifications();
    applicationPaused->AddListener(this, &LogicNotifications::OnApplicationPaused);
}

void LogicNotifications::OnGameStarted(const GameStartedData&) {
    // Detached, so the start of the game does not wait for the player to answer.
    permissions->RequestPermissionsAsync(permissions->GetPermissionsState({notificationsPermission}), pollMilliseconds)
        .Detach();
}

void LogicNotifications::OnApplicationPaused(bool pause) {
    // Clearing comes before the question whether the game has started, so a return to the app
    // clears the schedule even while the game is still loading.
    if (!pause) return presenter->ClearLocalNotifications();
    if (!game->HasStarted()) return;
    constexpr struct {
        const char* subject;
        void (LogicNotifications::*tell)();
    } kinds[] = {{"visitors", &LogicNotifications::TellOfVisitors},
                 {"deliveries", &LogicNotifications::TellOfDeliveries},
                 {"daily quests", &LogicNotifications::TellOfDailyQuests},
                 {"sport resources", &LogicNotifications::TellOfSportResources},
                 {"sportsmen", &LogicNotifications::TellOfSportsmen},
                 {"new lane quests", &LogicNotifications::TellOfNewLaneQuests},
                 {"last lane quests", &LogicNotifications::TellOfLastLaneQuests},
                 {"the sport club", &LogicNotifications::TellOfSportClub},
                 {"the juice bar", &LogicNotifications::TellOfJuiceBar},
                 {"juice orders", &LogicNotifications::TellOfJuiceOrders},
                 {"the wheel", &LogicNotifications::TellOfWheel},
                 {"quiet days", &LogicNotifications::TellOfQuietDays},
                 {"energy", &LogicNotifications::TellOfEnergy},
                 {"talents", &LogicNotifications::TellOfTalents},
                 {"the free item", &LogicNotifications::TellOfFreeItem}};
    // Each kind runs in a Guard of its own, with its subject for the message, so the kinds are
    // handled apart from one another. A new kind needs a row in the table above to be run at all.
    for (const auto& [subject, tell] : kinds)
        Guard([subject] { return Format("[Notifications] telling of {0}", subject); }, [&] { (this->*tell)(); });
}

// Zero or negative time schedules nothing, so callers may pass what they have without checking.
// The debug denominator shortens the wait for testing: 7200 seconds with a denominator of 60
// become 120, and a name without one is divided by 1.
void LogicNotifications::TellIn(TimeSpan left, std::string_view name, std::string_view subject) {
    if (left <= TimeSpan::zero) return;
    const auto wait = TimeSpan::FromSeconds(left.Seconds() / DebugHacks::notificationDenominators.Get(name, 1));
    presenter->SetNotification(name, dateTime->UtcNow() + wait, subject);
}

// The club.

void LogicNotifications::TellOfVisitors() {
    // The player is told once, when the last visitor is done. An exercise without end has to be
    // left out, as it would win over all the others and put the notification out of reach.
    Last<Person> last;
    for (const auto& [id, person] : personManager->Persons())
        if (dynamic_cast<const PersonVisitor*>(person.get()) && person->IsTraining() &&
            person->EndTime() != DateTime::most) // without end
            last.Consider(*person, person->TimeToExerciseEnd());
    TellIn(last.left, "VisitorsFinishedExercises");
}

void LogicNotifications::TellOfDeliveries() {
    Last<Equipment> last;
    for (const auto& [id, piece] : equipmentManager->Equipments())
        if (piece->GetEstateType().itemType == EstateType::Subtype::Training &&
            piece->State() == EquipmentState::Assembling)
            last.Consider(*piece, piece->AssemblyEndTime() - dateTime->UtcNow());
    TellIn(last.left, "EquipmentAssemblyComplete");
}

void LogicNotifications::TellOfDailyQuests() {
    Last<DailyQuest> last;
    for (const Handle<DailyQuest>& quest : dailyQuestManager->Quests()) last.Consider(*quest, quest->TimeLeft());
    TellIn(last.left, "DailyQuest");
}

// The sport club.

void LogicNotifications::TellOfSportResources() {
    // Items without a timer are skipped; of the rest the longest cooldown decides, so the
    // notification comes when all of them are over.
    Last<SportResourceShopItem> last;
    for (const auto* item : shoppingProvider->GetDefaultShop().GetItems<SportResourceShopItem>())
        if (const TimerFloat* const timer = item->Timer()) last.Consider(*item, timer->SecondsToFinish());
    TellIn(last.left, "SportResourcesCooldownFinished");
}

void LogicNotifications::TellOfSportsmen() {
    Last<PersonSportsman> last;
    for (const PersonSportsman* sportsman : logicSportsmen->GetSportsmen())
        if (sportsman->IsTraining()) last.Consider(*sportsman, sportsman->TimeToExerciseEnd());
    // The grade is looked up through last.thing, so an empty result must end here and cannot be
    // left to TellIn.
    if (!last.thing) return;
    const SportsmanData& grade = DataTables::Instance().sportsmen[last.thing->CurrentOrNextSportsmanType()];
    TellIn(last.left, "SportsmenFinishedExercises", Loc::Get(grade.locNameId));
}

void LogicNotifications::TellOfNewLaneQuests() {
    const LaneQuestLogic& quests = sportLaneQuestLogic->CurrentLaneQuest();
    if (quests.IsCooldown()) TellIn(quests.CurrentStateTimer().TimeLeft(), "LaneQuestCooldownFinished");
}

void LogicNotifications::TellOfLastLaneQuests() {
    const LaneQuestLogic& quests = sportLaneQuestLogic->CurrentLaneQuest();
    // With 5 hours left the player is told in 3. With an hour and a half left the difference is
    // negative, and TellIn drops it.
    if (quests.State() == LaneQuestState::ProgressAccumulation)
        TellIn(quests.CurrentStateTimer().TimeLeft() - lastCall, "LaneQuestAlmostFinished");
}

void LogicNotifications::TellOfSportClub() {
    const Room& room = roomManager->Get(RoomType::SportClub);
    const auto left = TimeSpan::FromSeconds(room.TimeLeft());
    // Below level 1 the club itself is being opened; from then on it is one of its rooms. The
    // current level picks the text, so level 2 reads "unlockSportClubRoom2Header".
    if (room.ExpandLevel() < 1)
        TellIn(left, "UnlockedSportClub", Loc::Get("unlockSportClubHeader"));
    else
        TellIn(left, "UnlockedSportClubRoom", Loc::Get(Format("unlockSportClubRoom{0}Header", room.ExpandLevel())));
}

// The juice bar.

void LogicNotifications::TellOfJuiceBar() {
    TellIn(TimeSpan::FromSeconds(roomManager->Get(RoomType::JuiceBar).TimeLeft()), "UnlockedJuiceBar",
           Loc::Get("unlockJuiceBarHeader"));
}

void LogicNotifications::TellOfJuiceOrders() {
    // Orders count only while the juice bar may be used.
    if (!logicJuiceBar->GetCanUseMyFeature().CanUse()) return;
    Last<JuiceOrderLogic> last;
    for (const Owned<JuiceOrderLogic>& order : logicJuiceBar->Orders()) last.Consider(*order, order->TimeLeft());
    TellIn(last.left, "JuiceBarAllOrdersComplete");
}

// Talents.

void LogicNotifications::TellOfEnergy() {
    // Finds the tired talent whose next point of energy comes soonest, then tells when that one
    // will be full. It is a choice by the next point, not by who is full first.
    Careerist* next = nullptr;
    for (Careerist* talent : personaManager->GetAll<Careerist>()) {
        const auto left = talent->Energy().TimeTillNextRestore();
        // A talent counts as tired only if a restore is pending, so the time of the one held in
        // next can be read below without another check.
        const bool isTired = left && talent->Energy().Value() < talent->Energy().MaxValue();
        if (isTired && (!next || *left < *next->Energy().TimeTillNextRestore())) next = talent;
    }
    if (!next) return;
    AutoRestoringValue& energy = next->Energy();
    // The next point has its own running time, so only the points after it take a full span. With
    // 7 of 10, the next point in 4 minutes and a span of 600 seconds, two more points make 4 + 20
    // = 24 minutes; 30 minutes of training left make it 54.
    const int afterNext = energy.MaxValue() - energy.Value() - 1;
    const TimeSpan restored = *energy.TimeTillNextRestore() + TimeSpan::FromSeconds(afterNext * energy.RestoreSpan());
    // His energy does not come back while he trains.
    TellIn(restored + next->TrainingTimeLeft(), "CareeristEnergyRestored", next->Person().Name());
}

void LogicNotifications::TellOfTalents() {
    Last<Careerist> last;
    for (const Careerist* talent : personaManager->GetAll<Careerist>())
        last.Consider(*talent, talent->TrainingTimeLeft());
    // The name is read from last.thing, which is null when nobody trains.
    if (last.thing) TellIn(last.left, "CareeristFinishedExercises", last.thing->Person().Name());
}

// Presents, and the player himself.

void LogicNotifications::TellOfWheel() {
    if (const auto& timer = logicWheelOfFortune->Timer()) TellIn(timer->TimeLeft(), "WheelOfFortuneAvailable");
}

void LogicNotifications::TellOfQuietDays() {
    // The days count from this pause, so an entry of 3 falls due 72 hours later. A player who
    // returns sooner clears it and starts the count again at his next pause.
    for (const int days : DataTables::Instance().balanceData.notifications.dailyActiveRemainderDays)
        TellIn(TimeSpan::FromDays(days), "DailyActive");
}

void LogicNotifications::TellOfFreeItem() {
    const DynamicBankConfig& bank = DataTables::Instance().dynamicBankConfig;
    const int level = playerProfile->Level();
    // Both ends of the level range belong to it: an item from 5 to 10 suits levels 5 and 10 alike.
    // Tutorial items do not count.
    const auto isForHim = [level](const DynamicBankConfig::FreeDailyItem& item) {
        return !item.isTutorialItem && item.levelStartFrom <= level && level <= item.levelStartTo;
    };
    if (!bank.shouldUseDynamicBank ||
        static_cast<float>(level) < DataTables::Instance().balanceData.notifications.initNotificationsLevel ||
        std::ranges::none_of(bank.freeDailyItems, isForHim))
        return;
    // Eleven in the morning is meant on the player's own clock, hence Now here and the change to
    // UTC only at the end. At 9:00 it is today, unless today's item has been collected; at 11:00
    // sharp or later it is tomorrow. Without TellIn, no debug denominator applies.
    DateTime when = dateTime->Now().Date() + morning;
    if (when <= dateTime->Now() || logicDynamicBank->Data().freeItemCollectedToday) when = when + TimeSpan::FromDays(1);
    presenter->SetNotification("DynamicBankFreeItemAvailable", when.Utc(), {});
}

}
