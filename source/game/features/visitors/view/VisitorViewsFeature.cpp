/*
 * Makes the visitors' views known to the game through two hooks: one registers the widget classes
 * by name, the other binds the update signal and the quest presenter in the gym's context.
 */
#include "engine/interface/widgets/Text.h"
#include "game/core/framework/Feature.h"
#include "game/features/quests/QuestSignals.h"
#include "game/features/quests/view/QuestRewardView.h"
#include "game/features/visitors/view/PresentationQuestsVisitor.h"
#include "game/features/visitors/view/VisitorQuestsView.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    RegisterQuestRewardViews();
    // These names are written out, not derived from the C++ classes, so renaming a class leaves
    // its key as it was.
    Register<VisitorQuestsView>("Quillfen.Liftora.View.UI.Quests.VisitorQuestsView");
    Register<VisitorQuestsViewItem>("Quillfen.Liftora.View.UI.Quests.VisitorQuestsViewItem");
    Register<HUDVisitorPanel>("Quillfen.Liftora.Club.UI.HUDVisitorPanel");
    Register<HUDVisitorPanelIcon>("Quillfen.Liftora.Club.UI.HUDVisitorPanelIcon");
    Register<VisitorQuestsHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.VisitorQuestsHudButton");
    Register<SkipAllHudButton>("Quillfen.Liftora.SkipAll.View.SkipAllHudButton");
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<Signals::VisitorQuestsUpdated>();
    gym.Bind<INestedQuestPresenter>(NestedQuestView::Visitors).To<PresentationQuestsVisitor>();
}
}

// A const at namespace scope is private to its source file unless it is declared extern.
extern const Feature visitorViewsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
