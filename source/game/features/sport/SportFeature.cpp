/*
 * Joins the sport club, its quest board and its agency to the game. The feature object at the end
 * hands out two functions: RegisterClasses makes the types known under fixed names, and BindGym
 * fills a gym's context with logic, zone providers and the commands that answer signals. What both
 * modes need is bound first; the game mode then decides about the board, the training and the shop
 * opener.
 */
#include "engine/records/SavedTypes.h"
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/quests/BindQuestSignals.h"
#include "game/features/sport/CenterCameraOnSportEquip.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/SportResourceCommands.h"
#include "game/features/sport/SportShopOpener.h"
#include "game/features/sport/SportSignals.h"
#include "game/features/sport/TutorSequenceLaneQuests.h"
#include "game/features/sport/agency/PresentationSportAgency.h"
#include "game/features/sport/agency/SportAgencyOpener.h"
#include "game/features/sport/agency/SportsmenAgencyView.h"
#include "game/features/sport/lanequests/SportLaneQuestPresenter.h"
#include "game/features/sport/lanequests/SportLaneQuestWindow.h"
#include "game/features/sport/view/PresentationSportsmen.h"
#include "game/features/sport/view/SportZoneProviders.h"
#include "game/features/sport/view/SportsmanPanel.h"
#include "game/features/sport/view/SportsmanTrainingPresenter.h"
#include "game/features/sport/view/SportsmanTrainingWindow.h"
#include "game/features/sport/view/SportsmenEvaluator.h"
#include "game/gym/map/GameZone.h"
#include "game/gym/persons/PersonFactory.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/TryToBuyItemCommand.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

// Adds nothing to its base; it gives this window a type of its own, which can be registered under
// a name.
class SportClubLockedWindow : public FeatureLockedWindowOf<WindowTypes::SportClubLocked> {};

void RegisterClub() {
    // One prefix serves both signals, which BindGym maps to their commands.
    RegisterImplicit<TryToBuySportResourceSignal, TryToSkipSportResourceSignal>("Quillfen.Liftora.Signals");
    // The record and the person go together: this line names the data for saves, and the next ties
    // that data to PersonSportsman. The name has to stay as it is even if the class moves or is
    // renamed, or records saved under it would no longer be matched.
    SavedTypes::Add<PersonSportsmanData>("Quillfen.Liftora.Sport.PersonSportsmanData");
    PersonFactory::AddKind<PersonSportsman, PersonSportsmanData>();
    Register<PresentationSportsmen>("Quillfen.Liftora.Sport.PresentationSportsmen");
    Register<SportClubLockedWindow>("Quillfen.Liftora.Sport.UI.SportClubLockedWindow");
    Register<SportsmanPanel>("Quillfen.Liftora.Sport.UI.SportsmanPanel");
    // The names are keys and need not follow the C++ scopes or the grouping here: these two views
    // belong to the club's part but carry the agency's prefix. Tidying a string would break
    // whatever looks the class up by it.
    Register<SportsmenView>("Quillfen.Liftora.SportAgency.UI.SportsmenView");
    Register<SportsmenViewItem>("Quillfen.Liftora.SportAgency.UI.SportsmenViewItem");
    Register<SportsmanTrainingPresenter>("Quillfen.Liftora.Presentation.Facades.SportsmanTrainingPresenter");
    Register<SportsmanTrainingWindow>("Quillfen.Liftora.View.UI.SportsmanTrainingWindow");
    Register<SportsmanTrainingViewModel>("Quillfen.Liftora.View.UI.Windows.SportsmanTrainingViewModel");
    Register<SportsmanTrainingExerciceView>("Quillfen.Liftora.Sport.UI.SportsmanTrainingExerciceView");
}

void RegisterBoard() {
    // The board's progress has a save model of its own, apart from the sportsmen, who are saved as
    // persons.
    SaveInjector::Register<LaneQuestSaveModel>();
    Register<SportLaneQuestPresenter>("Quillfen.Liftora.Sport.SportLaneQuestPresenter");
    Register<SportLaneQuestWindowOpener>("Quillfen.Liftora.Sport.UI.SportLaneQuestWindowOpener");
    Register<TutorSequenceLaneQuests>("Quillfen.Liftora.Tutorial.Sequences.TutorSequenceLaneQuests");
    // This window and its view model go by the short prefix, unlike the lists and items below,
    // which have the full one.
    Register<SportLaneQuestWindow>("UI.SportLaneQuestWindow");
    Register<SportLaneQuestViewModel>("UI.SportLaneQuestViewModel");
    Register<LaneQuestNamesList>("Quillfen.Liftora.Sport.UI.LaneQuestNamesList");
    Register<LaneQuestNameItem>("Quillfen.Liftora.Sport.UI.LaneQuestNameItem");
    Register<LaneQuestObjectivesList>("Quillfen.Liftora.Sport.UI.LaneQuestObjectivesList");
    Register<LaneQuestObjectiveItem>("Quillfen.Liftora.Sport.UI.LaneQuestObjectiveItem");
    Register<LaneQuestRewardsList>("Quillfen.Liftora.Sport.UI.LaneQuestRewardsList");
    Register<LaneQuestRewardItem>("Quillfen.Liftora.Sport.UI.LaneQuestRewardItem");
}

void RegisterAgency() {
    // The agency, like the board, brings its own save model.
    SaveInjector::Register<SportAgencySaveModel>();
    Register<PresentationSportAgency>("Quillfen.Liftora.SportAgency.View.PresentationSportAgency");
    Register<SportAgencyOpener>("Quillfen.Liftora.SportAgency.UI.SportAgencyOpener");
    Register<SportAgencyLockedWindow>("Quillfen.Liftora.SportAgency.UI.SportAgencyLockedWindow");
    Register<SportsmenAgencyView>("Quillfen.Liftora.SportAgency.UI.SportsmenAgencyView");
    Register<SportsmenAgencyViewListSell>("Quillfen.Liftora.SportAgency.UI.SportsmenAgencyViewListSell");
    Register<SportsmenAgencyViewItemSell>("Quillfen.Liftora.SportAgency.UI.SportsmenAgencyViewItemSell");
    Register<SportsmenAgencyViewListBuy>("Quillfen.Liftora.SportAgency.UI.SportsmenAgencyViewListBuy");
    Register<SportsmenAgencyViewItemBuy>("Quillfen.Liftora.SportAgency.UI.SportsmenAgencyViewItemBuy");
}

void RegisterClasses() {
    RegisterClub();
    RegisterBoard();
    RegisterAgency();
}

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<LogicSportAgency>();
    // The class is bound together with its interface, so that other features can ask for
    // ISportClub without knowing LogicSportsmen.
    gym.Bind<LogicSportsmen, ISportClub>();
    // Two providers share one base type, and the zone tells them apart; without that key the
    // bindings would clash.
    gym.Bind<ZoneInfoProvider>(GameZone::ProSportClub).To<SportClubZoneInfoProvider>();
    gym.Bind<ZoneInfoProvider>(GameZone::SportAgency).To<SportAgencyZoneInfoProvider>();
    BindQuestSignals<SingleSportLaneQuest, SportLaneQuestData>(gym);
    // The order counts: the camera shows the machine's future place first, and the purchase is
    // tried after that. The two resource signals below need a single command each.
    gym.Map<TryToBuySportEquipSignal>().EndsWithContext().InSequence<CenterCameraOnSportEquip, TryToBuyItemCommand>();
    gym.Map<TryToBuySportResourceSignal>().EndsWithContext().To<TryToBuySportResourceCommand>();
    gym.Map<TryToSkipSportResourceSignal>().EndsWithContext().To<TryToSkipSportResourceCommand>();
    // These three exist only in the main game. Code that runs in the other modes too must not
    // count on them being bound.
    if (mode == GameMode::MainGame) {
        gym.BindEach<SportLaneQuestLogic, SportsmanTrainingLogic, SportsmenEvaluator>();
        gym.Bind<ISportShopOpener>().To<OpenSportShopWhenEquipmentSelected>();
    } else {
        gym.Bind<ISportShopOpener>().To<NonFunctionalSportShopOpener>();
    }
}
}

// A const at namespace scope is private to its source file by default; extern makes this one
// visible to the others. The functions above stay hidden and are reached through its two pointers.
extern const Feature sportFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
