/*
 * Sorts the signals of the game into groups by a text name, for contexts that bind a group as a
 * whole instead of signal by signal. Two group names are in use, one for the tutorials and one for
 * the rest. A signal that is in none of these lists gets no implicit binding from here and needs a
 * row in a context's own table.
 */
#include "game/application/ImplicitSignals.h"

#include "engine/container/Context.h"
#include "game/application/ApplicationSignals.h"
#include "game/economy/ProgressSignals.h"
#include "game/quests/QuestSignals.h"
#include "game/rooms/GymSignals.h"
#include "game/shop/ShopSignals.h"
#include "game/tutorials/TutorialSignals.h"
#include "game/windows/WindowSignals.h"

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
    // This name begins like the one above but is a different text, so keep the two apart when
    // adding signals.
    RegisterImplicit<ForceTutorialStart, OnTutorialStarted, OnTutorialFinished>("Quillfen.Liftora.Signals.Tutorial");
}

}
