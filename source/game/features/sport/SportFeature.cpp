#include "game/core/framework/Feature.h"
#include "game/features/quests/BindQuestSignals.h"
#include "game/features/sport/CenterCameraOnSportEquip.h"
#include "game/features/sport/SportResourceCommands.h"
#include "game/features/sport/SportSignals.h"
#include "game/features/sport/SportStandIns.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/TryToBuyItemCommand.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterImplicit<TryToBuySportResourceSignal, TryToSkipSportResourceSignal>("Quillfen.Liftora.Signals");
    Register<PresentationSportAgency>("Quillfen.Liftora.SportAgency.View.PresentationSportAgency");
    Register<PresentationSportsmen>("Quillfen.Liftora.Sport.PresentationSportsmen");
    Register<SportLaneQuestPresenter>("Quillfen.Liftora.Sport.SportLaneQuestPresenter");
    Register<SportsmanTrainingPresenter>("Quillfen.Liftora.Presentation.Facades.SportsmanTrainingPresenter");
}

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<LogicSportAgency>();
    gym.Bind<LogicSportsmen, ISportClub>();
    BindQuestSignals<SingleSportLaneQuest, SportLaneQuestData>(gym);
    gym.Map<TryToBuySportEquipSignal>().EndsWithContext().InSequence<CenterCameraOnSportEquip, TryToBuyItemCommand>();
    gym.Map<TryToBuySportResourceSignal>().EndsWithContext().To<TryToBuySportResourceCommand>();
    gym.Map<TryToSkipSportResourceSignal>().EndsWithContext().To<TryToSkipSportResourceCommand>();
    if (mode == GameMode::MainGame) {
        gym.BindEach<SportLaneQuestLogic, SportsmanTrainingLogic>();
        gym.Bind<ISportShopOpener>().To<OpenSportShopWhenEquipmentSelected>();
    } else {
        gym.Bind<ISportShopOpener>().To<NonFunctionalSportShopOpener>();
    }
}
}

extern const Feature sportFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
