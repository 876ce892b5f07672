/*
 * Translates the events of the hub into the names and parameters that three outside services
 * expect. The Firebase adapter passes on nearly every game event in a standard spelling, while the
 * other two pick out a few and ignore the rest. Event names are compared in the exact spelling
 * that the game uses, before any conversion, so renaming an event at its sender changes what is
 * reported here. A handler that lacks a required number throws, and the guard in the hub then
 * drops that report.
 */
#include "game/services/analytics/AnalyticsPlatforms.h"

#include "engine/Facts.h"
#include "engine/files/Settings.h"
#include "engine/values/Numbers.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/ExtendedVersion.h"
#include "game/shop/offers/SpecialOfferInfo.h"
#include "platform/ServiceSettings.h"

namespace Quillfen::Liftora {

namespace {
/*  "Watch VideoAd" becomes "watch_videoad". Whatever is not ASCII counts as a letter.  */
std::string ConvertToStandardStringFormat(std::string_view text) {
    std::string converted;
    converted.reserve(text.size());
    for (const char sign : text) {
        // Letters are matched by their ASCII ranges, so the result does not depend on the locale.
        // The bytes of multibyte UTF-8 signs have the high bit set and are kept unchanged. A run
        // of other signs gives one underscore, also at the ends: "Watch  Int-Ad!" becomes
        // "watch_int_ad_".
        if (sign >= 'A' && sign <= 'Z')
            converted += static_cast<char>(sign - 'A' + 'a');
        else if ((sign >= 'a' && sign <= 'z') || (sign >= '0' && sign <= '9') || (sign & 0x80))
            converted += sign;
        else if (!converted.ends_with('_'))
            converted += '_';
    }
    return converted;
}

// Text comes without quotation marks and anything else as it is written in JSON, so the number 12
// gives "12".
std::string PlainTextOf(const Json& value) { return value.IsText() ? value.Text() : value.Write(); }

// Numbers and nulls keep their type, so that numbers can still be summed; everything else becomes
// text in the standard spelling. "Friend Level" with 7 becomes "friend_level" with 7, and "Source"
// with "Daily Bonus" becomes "source" with "daily_bonus".
GameEventParams GetDefaultParameters(const GameEventParams& parameters) {
    GameEventParams converted;
    converted.reserve(parameters.size());
    for (const auto& [name, value] : parameters) {
        const bool staysAsItIs = value.IsNumber() || value.IsNull();
        converted.push_back({ConvertToStandardStringFormat(name),
                             staysAsItIs ? value : Json(ConvertToStandardStringFormat(PlainTextOf(value)))});
    }
    return converted;
}

/*  The value of the first parameter of that name; none if there is no such parameter, or it has no value.  */
const Json* FindParameter(const GameEventParams& parameters, std::string_view name) {
    const auto found = std::ranges::find(parameters, name, &GameEventParam::name);
    // The pointer leads into the given list and must not be kept longer than it.
    return found == parameters.end() || found->value.IsNull() ? nullptr : &found->value;
}

// A missing or null value becomes a visible mark, so the reports still have the field.
std::string GetParameterValue(const GameEventParams& parameters, std::string_view name) {
    const Json* const value = FindParameter(parameters, name);
    return value ? PlainTextOf(*value) : "<empty>";
}

// Accepts numbers that come as text too. The mark for a missing value does not parse, so an absent
// parameter ends in the exception as well.
double RequiredNumber(const GameEventParams& parameters, std::string_view name) {
    const std::optional<double> number = ParseNumber(GetParameterValue(parameters, name));
    if (!number) throw std::invalid_argument(Format("the event lacks the number \"{0}\"", name));
    return *number;
}
}

// ---------------------------------------------------------------------------------------------------- FirebasePlatform

Task<bool> FirebasePlatform::InitAsync() {
    const IAnalyticsService::DependencyStatus status = co_await service->CheckDependencies();
    // Returns before Subscribe, so without its dependencies this adapter receives no events at
    // all.
    if (status != IAnalyticsService::DependencyStatus::Available) {
        Debug::LogError("Could not resolve all Firebase dependencies: {0}", NameOf(status));
        co_return false;
    }
    Debug::Log("Firebase has status Available");
    Subscribe();

    // A version that cannot be parsed is reported as the number of a default one instead of
    // stopping the start.
    const int64_t build = ExtendedVersion::Parse(Facts::Current().version).value_or(ExtendedVersion()).ToNumeric();
    Debug::Log("Build numeric value is {0}", build);
    // The user id is that of the device; the id of the profile arrives after the login and is kept
    // apart as the property "cid".
    service->SetUserId(resettableDeviceId->value);
    service->SetUserProperty("NumericVersion", std::to_string(build));
    service->LogEvent("app_open");
    co_return true;
}

// Listens to the detailed form of the progression alone, so a new level is handled once. Names
// written out here are sent as they stand, without the conversion that game events get.
void FirebasePlatform::Subscribe() {
    IAnalyticsPlatformController& hub = controller_;
    hub.onSetCustomerId.Add(this, [this](std::string_view id) { service->SetUserProperty("cid", id); });
    hub.onProgressionDetailedEvent.Add(this, &FirebasePlatform::OnProgression);
    hub.onGameEvent.Add(this,
                        [this](std::string_view name) { service->LogEvent(ConvertToStandardStringFormat(name)); });
    hub.onMultiParameterGameEvent.Add(this, &FirebasePlatform::OnGameEvent);
    hub.onSpendMoneyEvent.Add(this, &FirebasePlatform::OnSpendMoney);
    hub.onAddMoneyEvent.Add(this, &FirebasePlatform::OnAddMoney);
    hub.onTutorialStartEvent.Add(this, [this] { service->LogEvent("tutorial_begin"); });
    hub.onTutorialStepEvent.Add(this, [this](int step) { service->LogEvent("tutorial_step", {{"step", step}}); });
    hub.onTutorialFinishEvent.Add(this, [this] { service->LogEvent("tutorial_complete"); });
    hub.onSportClubRoomUnlockedEvent.Add(
        this, [this](int room) { service->LogEvent("Sport_room_unlocked", {{"room_number", room}}); });
}

// Level 10 sends "Level_10_reach", "level_up" and "Leveled_up_to_10"; level 7 sends only
// "level_up" and "Leveled_up_to_07". The two digits keep the names in order when sorted.
void FirebasePlatform::OnProgression(int level, const GameEventParams& parameters) {
    if (level == 5 || level == 10 || level == 20 || level == 30) service->LogEvent(Format("Level_{0}_reach", level));
    GameEventParams converted = GetDefaultParameters(parameters);
    // Added after the conversion, since its name already has the standard spelling and its value
    // is a number.
    converted.push_back({"level", level});
    service->LogEvent("level_up", std::move(converted));
    service->LogEvent(Format("Leveled_up_to_{0:D2}", level));
}

// A few events get names and parameters of their own, and the last branch converts all others in
// full. In the special branches only the listed parameters are sent, and their texts keep the
// game's spelling.
void FirebasePlatform::OnGameEvent(std::string_view name, const GameEventParams& parameters) {
    if (name == "Watch VideoAd" || name == "Watch Int Ad") {
        // Without a readable "Level" the exception comes before the call, so nothing is sent for
        // this ad.
        service->LogEvent(ConvertToStandardStringFormat(name),
                          {{"placement", GetParameterValue(parameters, "Ad Source")},
                           {"level", static_cast<int>(RequiredNumber(parameters, "Level"))}});
    } else if (name == "Achievement Completed") {
        service->LogEvent("unlock_achievement", {{"achievement_id", GetParameterValue(parameters, "Achievement id")}});
    } else if (name == "Connect to Facebook") {
        service->LogEvent("sign_up", {{"sign_up_method", "Facebook"}});
    } else if (name == "Application Quit") {
        // Sends no event; the reported time in seconds becomes the session timeout of the service.
        service->SetSessionTimeout(TimeSpan::FromSeconds(RequiredNumber(parameters, "Time")));
    } else if (name == "In-app Purchase") {
        const std::string source = GetParameterValue(parameters, "Purchase source");
        // Only purchases that come from a known type of offer are reported. A missing source gives
        // the mark for an empty value, which is looked up like any other name.
        if (!EnumerationOf<OfferType>().Find(source)) return;
        service->LogEvent("view_promotion",
                          {{"item_id", GetParameterValue(parameters, "Purchase Id")}, {"item_category", source}});
    } else {
        service->LogEvent(ConvertToStandardStringFormat(name), GetDefaultParameters(parameters));
    }
}

// The balance is the one before the spending: with 500 in hand and 120 spent, the service gets 500
// and 120 and not the remaining 380.
void FirebasePlatform::OnSpendMoney(const MoneyEventData& spent) {
    service->LogEvent("spend_virtual_currency", {{"virtual_currency_name", spent.currency},
                                                 {"balance_pre_spend", spent.amountBeforeEvent},
                                                 {"value", spent.amount},
                                                 {"level", spent.profileLevel},
                                                 {"target_type", spent.info.itemType},
                                                 {"target_name", spent.info.itemId}});
}

// Mirrors OnSpendMoney under other field names, with the item information telling where the money
// came from.
void FirebasePlatform::OnAddMoney(const MoneyEventData& gained) {
    service->LogEvent("earn_virtual_currency", {{"virtual_currency_name", gained.currency},
                                                {"balance_pre_earn", gained.amountBeforeEvent},
                                                {"value", gained.amount},
                                                {"level", gained.profileLevel},
                                                {"source", gained.info.itemType},
                                                {"source_name", gained.info.itemId}});
}

// --------------------------------------------------------------------------------------------------- AppsFlyerPlatform

Task<bool> AppsFlyerPlatform::InitAsync() {
    const ServiceSettings& settings = SettingsOf<ServiceSettings>();
    Debug::Log("Setting appsflyer customer user id");
    // Set before the service is started, so that the launch it reports already carries the id.
    service->SetCustomerUserId(resettableDeviceId->value);
    Debug::Log("Initing appsflyer sdk");
    service->Initialize(settings.attributionDeveloperKey, settings.packageId);
    Debug::Log("Starting appsflyer sdk");
    service->Start();
    service->RequestConversionData();
    Subscribe();
    // Nothing here waits for an answer, so the adapter counts as working unless one of the calls
    // throws.
    co_return true;
}

void AppsFlyerPlatform::Subscribe() {
    IAnalyticsPlatformController& hub = controller_;
    hub.onBusinessEvent.Add(this, &AppsFlyerPlatform::OnPurchase);
    hub.onProgressionEvent.Add(this, &AppsFlyerPlatform::OnProgression);
    // Of the events without parameters only this one is passed on.
    hub.onGameEvent.Add(this, [this](std::string_view name) {
        if (name == "RateUS") service->SendEvent("af_rate");
    });
    hub.onMultiParameterGameEvent.Add(this, &AppsFlyerPlatform::OnGameEvent);
    hub.onTutorialFinishEvent.Add(this,
                                  [this] { service->SendEvent("af_tutorial_completion", {{"af_success", "true"}}); });
    // The room is part of the name here, so room 3 sends "Sport_room_unlocked_3" without
    // parameters.
    hub.onSportClubRoomUnlockedEvent.Add(
        this, [this](int room) { service->SendEvent("Sport_room_unlocked_" + std::to_string(room)); });
}

void AppsFlyerPlatform::OnPurchase(const BusinessEventData& purchase) {
    // This is a setting of the service and not of one event, so it is renewed before each
    // purchase.
    service->SetCurrencyCode(purchase.currency);
    service->SendEvent("af_purchase", {{"af_currency", purchase.currency},
                                       {"af_revenue", purchase.amount.Text()},
                                       {"af_quantity", "1"},
                                       {"af_content_type", purchase.info.itemType},
                                       {"af_content_id", purchase.info.itemId},
                                       {"af_receipt_id", purchase.transactionId}});
}

// Sends one general event and one for the level itself. Level 7 with the fraud mark gives
// "af_level" with "7" and then "level_achieved_07_fraud"; the general event does not show the
// mark.
void AppsFlyerPlatform::OnProgression(int level, bool isFraud) {
    service->SendEvent("af_level_achieved", {{"af_level", std::to_string(level)}});
    service->SendEvent(Format("level_achieved_{0:D2}{1}", level, isFraud ? "_fraud" : ""));
}

void AppsFlyerPlatform::OnGameEvent(std::string_view name, const GameEventParams& parameters) {
    if (name != "Watch VideoAd") return;
    GameEventParams values;
    // Without a source the event is still sent, but with no placement instead of the mark for an
    // empty value.
    if (const Json* const source = FindParameter(parameters, "Ad Source"))
        values.push_back({"placement", PlainTextOf(*source)});
    service->SendEvent("video_ad_watched", std::move(values));
}

// ------------------------------------------------------------------------------------------- FacebookAnalyticsPlatform

FacebookAnalyticsPlatform::FacebookAnalyticsPlatform(IAnalyticsPlatformController& controller) {
    // Subscribes on creation and not during the start, so the adapter listens whatever its
    // initialization answers; Send decides whether anything goes out.
    controller.onProgressionEvent.Add(
        this, [this](int level, bool) { Send("fb_mobile_level_achieved", std::nullopt, {{"fb_level", level}}); });
    controller.onMultiParameterGameEvent.Add(this, &FacebookAnalyticsPlatform::OnGameEvent);
    controller.onTutorialFinishEvent.Add(this, [this] { Send("fb_mobile_tutorial_completion", std::nullopt); });
    controller.onSpendMoneyEvent.Add(this, [this](const MoneyEventData& spent) {
        // Spending in other currencies is not reported here.
        if (spent.currency == "RavUrora") Send("fb_mobile_spent_credits", static_cast<float>(spent.amount));
    });
}

void FacebookAnalyticsPlatform::OnGameEvent(std::string_view name, const GameEventParams& parameters) {
    if (name == "Achievement Completed") {
        // An achievement without an id is not reported, because the id is all that the event would
        // tell.
        if (const Json* const id = FindParameter(parameters, "Achievement id"))
            Send("fb_mobile_achievement_unlocked", std::nullopt, {{"fb_description", *id}});
    } else if (name == "Watch VideoAd") {
        // An eCPM is the revenue for a thousand views, so dividing it gives the value of this one:
        // 12.5 becomes 0.0125. A missing "eCpm" throws, and the ad is not reported.
        Send("Ad Watch", static_cast<float>(RequiredNumber(parameters, "eCpm") / 1000),
             {{"placement", GetParameterValue(parameters, "Ad Source")}, {"fb_currency", "USD"}});
    }
}

// Events that come before the service is initialized are dropped and not kept for later.
void FacebookAnalyticsPlatform::Send(std::string name, std::optional<float> valueToSum, GameEventParams parameters) {
    if (service->IsInitialized()) service->LogAppEvent(std::move(name), valueToSum, std::move(parameters));
}

}
