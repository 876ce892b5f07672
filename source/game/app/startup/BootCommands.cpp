/*
 * Performs the small steps of the program's start, from logging and the device id to the
 * configuration tables. The waits for analytics, online services, the store and the remote
 * configuration have time limits, so that a slow service delays the start by seconds instead of
 * holding it. Tables are filled once fetching has had its time, and again through the same helper
 * if the remote ones were dropped. Steps that call Release go on beside the sequence.
 */
#include "game/app/startup/BootCommands.h"

#include "engine/drawing/Quality.h"
#include "engine/files/Preferences.h"
#include "engine/records/Cipher.h"
#include "engine/time/InTime.h"
#include "engine/values/Texts.h"
#include "game/app/startup/LoadingBudget.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/core/config/ConfigFetcher.h"
#include "game/core/config/ConfigTrial.h"
#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/config/ConfigurableProvider.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/ui/loading/ISplash.h"

namespace Quillfen::Liftora {

namespace {
constexpr double servicePatience = 5; // seconds for a service that the game can do without

/*  A random GUID, with its only dash after the second digit.  */
std::string NewDeviceId() {
    Bytes guid = Cipher::RandomBytes(16);
    // The masks keep the random low bits and set the fixed ones: here 0xab becomes 0x4b, for
    // version 4, and in the variant byte 0xff becomes 0xbf.
    guid[6] = (guid[6] & 0x0f) | 0x40; // version
    guid[8] = (guid[8] & 0x3f) | 0x80; // variant
    return ToHex(guid).insert(2, "-");
}

void FillTables(ConfigTypeFiller& filler, const IConfigurableProvider& provider) {
    for (const Handle<IConfigurable>& each : provider.Configurables()) filler.Fill(*each);
}
}

void InitLoggingCommand::Execute() {
    Debug::Start();
    Debug::Log("Logging set up.");
}

void CreateOrLoadDeviceIdCommand::Execute() {
    constexpr std::string_view DeviceResettableIDKey = "device::resettable_id";
    Preferences& preferences = Preferences::Shared();
    std::string id = preferences.Text(DeviceResettableIDKey);
    // A leading '!' marks a stored id as reset. It is treated like a blank one: a new id takes its
    // place and is written at once, so that the next start finds the same.
    const bool wasReset = id.starts_with('!');
    if (wasReset || Trimmed(id).empty()) {
        id = NewDeviceId();
        preferences.Set(DeviceResettableIDKey, id);
        preferences.Write();
    }
    resettableDeviceId->value = id;
    Debug::Log("Resettable device id is {0}", id);
}

void InitAdvertisementsCommand::Execute() {
    if (const auto advertisements = Advertisements::Instance())
        advertisements->Init();
    else
        Debug::LogError("Advertisements.instance still not exists while executing InitAdvertisementsCommand");
}

Task<> InitializeAnalyticsCommand::ExecuteAsync() {
    // Without an advertisements object there is nothing to wait for, and analytics start at once.
    const Handle<Advertisements> advertisements = Advertisements::Instance();
    while (advertisements && !advertisements->IsInitialized()) co_await NextFrame();
    if (co_await InTime(analyticsManager->InitAsync(), servicePatience))
        Debug::Log("Analytics platforms loading completed.");
    else
        Debug::LogWarning("[Analytics] The services do not answer; the game starts without waiting for them");
}

void InitConfigsFetchingCommand::Execute() {
    Debug::Log("[RC] Init config fetching");
    fetcher->StartFetching();
    Debug::Log("[RC] Init config fetching over");
}

void SendTcStringAnalytics::Execute() {
    constexpr int vendorId = 755;
    const std::optional<bool> consent = mediation->GetTcfConsent(vendorId);
    // No answer about consent is sent as an empty Json, which keeps it apart from a refusal, sent
    // as text.
    const Json text = consent ? Json(Format("{0}", *consent)) : Json();
    service->SetUserProperty("tcfConsentAdMob", text);
    service->LogEvent("tcf_startup_consent", {{"tcfConsentAdMob", text}});
}

void CheckForCorrectStartCommand::Execute() {
    LoadingBudget::UseStartup();
    if (!FindSettings<AppSettingsData>() || !FindSettings<NetworkCoreSettings>())
        trouble->Tell("Startup.SettingsMissing");
}

void SetInitialLocalizationCommand::Execute() { splash->ShowTip(true); }

Task<> InitializeInAppStoreCommand::ExecuteAsync() {
    // Released before the first wait, so that the start does not stand still for the store.
    Release();
    try {
        const Task<> started = onlineServices->InitializeAsync("production");
        // A task that ended in time is awaited once more so that its exception, if it has one,
        // surfaces here and is logged. After a timeout it is left alone.
        if (co_await InTime(started, servicePatience)) co_await started;
    } catch (...) { Log::Exception("[IAP] starting the online services", std::current_exception()); }
    // Reached after success, timeout and failure alike, since the catch above lets nothing
    // through.
    iapStore->Init();
}

void SetupGlobalComponentsCommand::Execute() { switchGameState->Dispatch(GameState::Startup); }

Task<> ApplyFetchedConfigsCommand::ExecuteAsync() {
    constexpr double storePatience = 3, remotePatience = 2;
    Debug::Log("[RC] Apply configs");
    // The listener is added before the state is checked, so a completion between the two is not
    // missed.
    iapStore->initializeComplete.Add(this, &ApplyFetchedConfigsCommand::OnStoreInitComplete);
    // The two waits follow one another: at worst 3 seconds for the store and then 2 for the remote
    // tables, about 5 in all.
    if (!iapStore->CompletedInit()) co_await InTime(storeInit_.GetTask(), storePatience);
    co_await fetcher->WaitFor(remotePatience);

    Debug::Log("[RC] Configs will be applied in the next frame");
    co_await NextFrame();
    FillTables(*configTypeFiller, *configurableProvider);
    Debug::Log("[RC] Configs applied");
}

void ApplyFetchedConfigsCommand::OnStoreInitComplete(bool isInitialized) {
    Debug::Log("[RC] Before setting store init complete to '{0}'", isInitialized);
    // The value does not matter to the waiting step: a store that reports failure ends the wait
    // just as one that reports success.
    storeInit_.TryComplete(isInitialized);
    Debug::Log("[RC] After setting store init complete to '{0}'", isInitialized);
}

void RefillDroppedConfigsCommand::Execute() {
    if (fetcher->WasRemoteDropped()) FillTables(*configTypeFiller, *configurableProvider);
}

Task<> PassConfigTrialCommand::ExecuteAsync() {
    constexpr double longEnough = 10; // seconds of play
    // The sequence goes on while this waits. If the game ends within the ten seconds, Pass is not
    // reached and the trial stays open.
    Release();
    co_await RealSeconds(longEnough);
    trial->Pass();
}

void DecideQualityCommand::Execute() { Quality::level = Quality::everyday; }

}
