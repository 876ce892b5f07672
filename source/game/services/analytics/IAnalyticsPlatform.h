/*  How the AnalyticsManager and its adapters, one for each outside service, see each other.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/Common.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

struct BusinessEventData {
    std::string_view currency; /* the store's code */
    const Decimal& amount;
    const SpendingInfo& info;
    std::string_view cartType, receiptInApp, transactionId;
};

struct MoneyEventData {
    std::string_view currency;
    int amountBeforeEvent, amount;
    const SpendingInfo& info;
    int profileLevel;
    bool isInApp = false;
};

/*  The notifications to which an adapter may subscribe. Their values last only for the call.  */
class IAnalyticsPlatformController {
public:
    virtual ~IAnalyticsPlatformController() = default;

    Event<int> onSetCurrentLevel, onSetInAppsCountEvent;
    Event<std::string_view> onSetCustomerId;
    Event<const BusinessEventData&> onBusinessEvent;
    Event<int, bool> onProgressionEvent; /* the new level, and whether it is suspect */
    Event<int, const GameEventParams&> onProgressionDetailedEvent;
    Event<std::string_view> onGameEvent;
    Event<std::string_view, const GameEventParams&> onMultiParameterGameEvent; /* with one parameter or more */
    Event<const MoneyEventData&> onSpendMoneyEvent, onAddMoneyEvent;
    Event<> onTutorialStartEvent, onTutorialFinishEvent;
    Event<int> onTutorialStepEvent, onSportClubRoomUnlockedEvent;
};

class IAnalyticsPlatform : public Object {
public:
    /*  False keeps it from being counted. What it has subscribed to stays.  */
    virtual Task<bool> InitAsync() = 0;
};

/*  The steps of the first tutorial, as TutorialStepEvent numbers them.  */
enum class TutorialStepId {
    None,
    Begin,
    Client1Selected,
    EquipmentSelected,
    StartExercise,
    FinishExercise,
    Level2,
    Level3,
    OpenShop,
    SelectStepper,
    BuyStepper,
    Level4,
    OpenDailyQuest,
    Level5,
    VisitZida,
    OpenExpand,
    Expand,
    Level6,
    JuiceBarUnlock,
    FinishJuiceBarUnlock,
};

}
