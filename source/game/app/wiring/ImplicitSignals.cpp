/*
 * Enters signal types in named groups, so that a context can take a whole group through
 * BindImplicit, as GameModeContext does. The calls are split by subject, but all except the last
 * use the same group, so it makes no difference to the name which of those lists a new signal
 * joins.
 */
#include "game/app/wiring/ImplicitSignals.h"

#include "engine/container/Context.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/features/quests/QuestSignals.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/gym/rooms/GymSignals.h"
#include "game/player/profile/ProgressSignals.h"
#include "game/shop/catalog/ShopSignals.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void RegisterImplicitSignals() {
    using namespace Signals;
    RegisterImplicit<AppStarted>("Quillfen.Liftora.Signals");
    RegisterImplicit<LevelLoaded, ExperienceChanged, FitPointsUpdated, StorageUpdatedSignal>(
        "Quillfen.Liftora.Signals");
    RegisterImplicit<ItemBought, NewItemsCountUpdated, TryToBuySportResourceSignal, TryToSkipSportResourceSignal,
                     TryToBuyInGameOffer, OffersWindowClosed>("Quillfen.Liftora.Signals");
    RegisterImplicit<StyleUpdated, EquipmentSelected, EquipmentDeselected, ExerciseSkipRequested>(
        "Quillfen.Liftora.Signals");
    RegisterImplicit<AchievementComplete, AchievementClaimed, RankUpdated, DailyQuestsCountUpdated>(
        "Quillfen.Liftora.Signals");
    RegisterImplicit<WindowRequestSignal, WindowWithOptionsRequest, WindowHideRequest, WindowOpened, WindowClosed,
                     BackButtonClicked>("Quillfen.Liftora.Signals");
    // The tutorial signals have a longer group name than the rest. Moving one of them to a list
    // above changes the name it is found under.
    RegisterImplicit<ForceTutorialStart, OnTutorialStarted, OnTutorialFinished>("Quillfen.Liftora.Signals.Tutorial");
}

}
