/*  Tells the player, while he does not see the game, what has come to its end there: when the window is hidden it
    schedules a notification for whatever is under way, and when he is back it takes them all away. The texts of one
    have the keys "Notification" + its name + "Title" and "Message".  */
#pragma once

#include "game/core/framework/LogicComponent.h"

namespace platform {
class AndroidPermissionsRequester;
}

namespace Quillfen::Liftora {

class Careerist;
class DailyQuestManager;
class Game;
class IDateTime;
class IEquipmentManager;
class IPersonManager;
class IPersonaManager;
class IPlayerProfileManager;
class IRoomManager;
class LogicDynamicBank;
class LogicJuiceBar;
class LogicSportsmen;
class LogicWheelOfFortune;
class ShoppingProvider;
class SportLaneQuestLogic;
namespace Signals {
class ApplicationPausedSignal;
}

class INotificationsPresenter {
public:
    virtual ~INotificationsPresenter() = default;
    /*  The message may name whom or what it is about.  */
    virtual void SetNotification(std::string_view name, DateTime when, std::string_view subject) = 0;
    virtual void ClearLocalNotifications() = 0;
};

class LogicNotifications : public LogicComponentOf<INotificationsPresenter, LogicNotifications> {
public:
    void OnGameStarted(const GameStartedData&) override;

private:
    void Start() override;
    void OnApplicationPaused(bool pause);

    // There is one of these for each kind. It schedules nothing where nothing is under way.
    void TellOfVisitors();
    void TellOfDeliveries();
    void TellOfDailyQuests();
    void TellOfSportResources();
    void TellOfSportsmen();
    void TellOfNewLaneQuests();
    void TellOfLastLaneQuests();
    void TellOfSportClub();
    void TellOfJuiceBar();
    void TellOfJuiceOrders();
    void TellOfWheel();
    void TellOfQuietDays();
    void TellOfEnergy();
    void TellOfTalents();
    void TellOfFreeItem();

    void TellIn(TimeSpan left, std::string_view name, std::string_view subject = {});

    Inject<AndroidPermissionsRequester> permissions{this};
    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<Game> game{this};
    Inject<IDateTime> dateTime{this};
    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IPersonManager> personManager{this};
    Inject<IPersonaManager> personaManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IRoomManager> roomManager{this};
    Inject<LogicDynamicBank> logicDynamicBank{this};
    Inject<LogicJuiceBar> logicJuiceBar{this};
    Inject<LogicSportsmen> logicSportsmen{this};
    Inject<LogicWheelOfFortune> logicWheelOfFortune{this};
    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<SportLaneQuestLogic> sportLaneQuestLogic{this};
    Inject<Signals::ApplicationPausedSignal> applicationPaused{this};
};

}
