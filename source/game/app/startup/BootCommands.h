/*  The small steps of the program's start. AppContext has their order.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/state/ApplicationSignals.h"
#include "platform/ads/IAdsMediation.h"
#include "platform/analytics/IAnalyticsService.h"
#include "platform/store/IIapStore.h"
#include "platform/system/ResettableDeviceId.h"

namespace Quillfen::Liftora {

class ConfigFetcher;
class ConfigTrial;
class ConfigTypeFiller;
class IConfigurableProvider;
class ISplash;
class LoadingTrouble;
class OfferWallRewarder;

class WaitFrameCommand : public AsyncCommand {
    Task<> ExecuteAsync() override { co_await NextFrame(); }
};

class InitLoggingCommand : public Command {
    void Execute() override;
};

class CreateOrLoadDeviceIdCommand : public Command {
    Inject<ResettableDeviceId> resettableDeviceId{this};
    void Execute() override;
};

/*  What need not be there for the first picture wakes now.  */
class ActivateSecondaryInitGameObjectsCommand : public Command {
    Inject<Signals::SetGameObjectActiveStateByTag> setGameObjectActiveStateByTag{this};
    void Execute() override { setGameObjectActiveStateByTag->Dispatch({true, "SecondaryInit"}); }
};

class InitAdvertisementsCommand : public Command {
    void Execute() override;
};

/*  It runs only after the ads, which ask for the consent that analytics need.  */
class InitializeAnalyticsCommand : public AsyncCommand {
    Inject<IAnalytics> analyticsManager{this};
    Task<> ExecuteAsync() override;
};

class InitConfigsFetchingCommand : public Command {
    Inject<ConfigFetcher> fetcher{this};
    void Execute() override;
};

class SendTcStringAnalytics : public Command {
    Inject<IAdsMediation> mediation{this};
    Inject<IAnalyticsService> service{this};
    void Execute() override;
};

class CheckForCorrectStartCommand : public Command {
    Inject<LoadingTrouble> trouble{this};
    void Execute() override;
};

/*  The texts themselves are there since the first frame, see AppContext::Launch.  */
class SetInitialLocalizationCommand : public Command {
    Inject<ISplash> splash{this};
    void Execute() override;
};

/*  Goes on beside the start.  */
class InitializeInAppStoreCommand : public AsyncCommand {
    Inject<IOnlineServices> onlineServices{this};
    Inject<IIapStore> iapStore{this};
    Task<> ExecuteAsync() override;
};

class SetupGlobalComponentsCommand : public Command {
    Inject<OfferWallRewarder> offerWallRewarder{this}; /* it works as soon as it is there */
    Inject<Signals::SwitchGameState> switchGameState{this};
    void Execute() override;
};

/*  Gives the store and the remote configuration a few seconds, then fills all tables with what there is.  */
class ApplyFetchedConfigsCommand : public AsyncCommand {
    Inject<ConfigFetcher> fetcher{this};
    Inject<ConfigTypeFiller> configTypeFiller{this};
    Inject<IConfigurableProvider> configurableProvider{this};
    Inject<IIapStore> iapStore{this};
    Completion<bool> storeInit_;

    Task<> ExecuteAsync() override;
    void OnStoreInitComplete(bool isInitialized);
};

/*  After a start that has failed with remote tables, the next gym has the shipped ones.  */
class RefillDroppedConfigsCommand : public Command {
    Inject<ConfigFetcher> fetcher{this};
    Inject<ConfigTypeFiller> configTypeFiller{this};
    Inject<IConfigurableProvider> configurableProvider{this};
    void Execute() override;
};

/*  A gym that has run for a while shows that the remote tables are sound.  */
class PassConfigTrialCommand : public AsyncCommand {
    Inject<ConfigTrial> trial{this};
    Task<> ExecuteAsync() override;
};

class DecideQualityCommand : public Command {
    void Execute() override;
};

}
