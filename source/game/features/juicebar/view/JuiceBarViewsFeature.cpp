/*
 * Makes the juice bar's views known to the rest of the game through one exported feature object,
 * which holds two functions: one registers component classes under fixed names, the other binds
 * the bar's zone information and its guests' quest presenter in a gym's context. Nothing runs by
 * itself here; both functions wait to be called through that object.
 */
#include "game/core/framework/Feature.h"
#include "game/features/juicebar/cafe/JuiceBarShopWindow.h"
#include "game/features/juicebar/view/JuiceBarOutside.h"
#include "game/features/juicebar/view/MakeJuiceView.h"
#include "game/features/juicebar/view/PresentationJuiceBar.h"
#include "game/features/juicebar/view/PresentationQuestsJuicer.h"
#include "game/features/juicebar/view/TutorSequenceJuiceBar.h"
#include "game/gym/map/GameZone.h"

namespace Quillfen::Liftora {

namespace {
// The strings are identifiers in their own right and can't be derived from the C++ names:
// FruitTreeActor is under "View.Actors", MakeJuiceView under "JuiceBar.UI". Renaming a class must
// leave its string alone, or lookups by the old name would fail.
void RegisterClasses() {
    Register<PresentationJuiceBarGame>("Quillfen.Liftora.JuiceBar.PresentationJuiceBarGame");
    Register<PresentationJuiceBarDemo>("Quillfen.Liftora.JuiceBar.View.PresentationJuiceBarDemo");
    Register<JuicerIcons>("Quillfen.Liftora.JuiceBar.Quests.JuicerIcons");
    Register<JuiceBarOpener>("Quillfen.Liftora.JuiceBar.JuiceBarOpener");
    Register<JuiceBarHudButton>("Quillfen.Liftora.JuiceBar.JuiceBarHudButton");
    Register<FruitTreeActor>("Quillfen.Liftora.View.Actors.FruitTreeActor");
    Register<FruitTreeModel>("Quillfen.Liftora.View.Actors.FruitTreeModel");
    Register<TutorSequenceJuiceBar>("Quillfen.Liftora.Sequences.Tutorial.TutorSequenceJuiceBar");

    Register<MakeJuiceView>("Quillfen.Liftora.JuiceBar.UI.MakeJuiceView");
    Register<MakeJuiceOrderItemView>("Quillfen.Liftora.JuiceBar.UI.MakeJuiceOrderItemView");
    Register<JuiceRecipeItemView>("Quillfen.Liftora.JuiceBar.UI.JuiceRecipeItemView");
    Register<JuiceRecipeDetailsView>("Quillfen.Liftora.JuiceBar.UI.JuiceRecipeDetailsView");
    Register<JuiceDragHandler>("Quillfen.Liftora.JuiceBar.UI.JuiceDragHandler");
    Register<JuiceDropHandler>("Quillfen.Liftora.JuiceBar.UI.JuiceDropHandler");
    Register<HaveNeedLabel>("Quillfen.Liftora.JuiceBar.UI.HaveNeedLabel");

    Register<JuicerOrderIcon>("Quillfen.Liftora.JuiceBar.Overhead.JuicerOrderIcon");
    Register<JuicerOrderIconItem>("Quillfen.Liftora.JuiceBar.Overhead.JuicerOrderIconItem");

    Register<JuiceBarShopWindow>("Quillfen.Liftora.Modules.JuiceBar.UI.Windows.JuiceBarShopWindow");
    Register<JuiceBarShopWindowViewModel>("Quillfen.Liftora.Modules.JuiceBar.UI.Windows.JuiceBarShopWindowViewModel");
}

void BindGym(Context& gym, GameMode mode) {
    gym.Bind<ZoneInfoProvider>(GameZone::JuiceBar).To<JuiceBarZoneInfoProvider>();
    // The zone information is bound in every mode, the presenter of the guests' quests in the main
    // game alone.
    if (mode == GameMode::MainGame)
        gym.Bind<INestedQuestPresenter>(NestedQuestView::Juicers).To<PresentationQuestsJuicer>();
}
}

// A const object at namespace scope is private to its source file by default; "extern" is what
// lets other files link to it.
extern const Feature juiceBarViewsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
