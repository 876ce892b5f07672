/*
 * Joins the HUD to the rest of the game: it registers the view classes under their names, binds
 * the HUD's signals and ties the global view signal to a command. The three functions are handed
 * over in hudFeature at the end. Signals are bound for the whole app, while the command is mapped
 * in the context of a gym.
 */
#include "engine/container/Command.h"
#include "game/core/framework/Feature.h"
#include "game/ui/hud/ActiveText.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/hud/HudButtons.h"
#include "game/ui/hud/HudCounters.h"
#include "game/ui/hud/HudNotices.h"
#include "game/ui/hud/HudPanels.h"
#include "game/ui/hud/ShopSmartHintButton.h"
#include "game/ui/hud/StatIcons.h"
#include "game/ui/hud/WindowOpener.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

// Passes the payload on to the mode strategy, which drops a repeated value by itself. Without a
// GUIRoot there is no HUD to switch, and the signal passes without effect.
class SetHudGlobalViewModeCommand : public Command {
    Payload<bool> isGlobalView{this};
    void Execute() override {
        if (GUIRoot::Instance()) GUIRoot::Hud().ModeSelectStrategy().SetGlobalView(isGlobalView());
    }
};

// The names are written out and do not follow from the C++ types, so renaming or moving a class
// leaves its name as it is. HudSlider and HudWindowOpener are missing because they are abstract;
// the classes derived from them are registered instead.
void RegisterClasses() {
    Register<ActiveText>("Quillfen.Liftora.View.UI.HUD.ActiveText");
    Register<HUD>("Quillfen.Liftora.View.UI.HUD.HUD");
    Register<StarsIcon>("Quillfen.Liftora.View.UI.HUD.StarsIcon");
    Register<StatIcon>("Quillfen.Liftora.View.UI.HUD.StatIcon");
    Register<StatsGrid>("Quillfen.Liftora.View.UI.HUD.StatsGrid");
    Register<WindowBesideGym>("Quillfen.Liftora.View.UI.HUD.WindowBesideGym");
    Register<WindowOpener>("Quillfen.Liftora.View.UI.HUD.WindowOpener");

    // The base can be used as it is, for parts that need no condition beyond their settings.
    Register<HudElement>("Quillfen.Liftora.View.UI.HUD.Elements.HudElement");
    Register<ExperienceHudElement>("Quillfen.Liftora.View.UI.HUD.Elements.ExperienceHudElement");
    Register<InternetCheckerView>("Quillfen.Liftora.View.UI.HUD.Elements.InternetCheckerView");
    Register<ReadonlyModeHudLabel>("Quillfen.Liftora.View.UI.HUD.Elements.ReadonlyModeHudLabel");
    Register<StyleHudSlider>("Quillfen.Liftora.View.UI.HUD.Elements.StyleHudSlider");
    Register<FitPointsHudCounter>("Quillfen.Liftora.View.UI.HUD.Elements.Counters.FitPointsHudCounter");
    Register<HudCurrencyCounter>("Quillfen.Liftora.View.UI.HUD.Elements.Counters.HudCurrencyCounter");

    Register<AchievementsHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.AchievementsHudButton");
    Register<BackHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.BackHudButton");
    Register<CheatsHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.CheatsHudButton");
    Register<CurrencyHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.CurrencyHudButton");
    Register<DailyBonusHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.DailyBonusHudButton");
    Register<FakeStorageHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.FakeStorageHudButton");
    Register<FriendsHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.FriendsHudButton");
    Register<GrowthFundHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.GrowthFundHudButton");
    Register<JuiceBarShopHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.JuiceBarShopHudButton");
    Register<SettingsHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.SettingsHudButton");
    Register<ShopHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.ShopHudButton");
    Register<ShopSmartHintButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.ShopSmartHintButton");
    Register<SimpleHudWindowOpener>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.SimpleHudWindowOpener");
    Register<SpecialOfferHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.SpecialOfferHudButton");
    Register<SportClubHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.SportClubHudButton");
    Register<StorageHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.StorageHudButton");
    // Shares the buttons' prefix but derives from MediatedView, so the HUD does not gather it
    // among its elements and the rule never shows or hides it.
    Register<StorageIndicator>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.StorageIndicator");
    Register<TrainersHudButton>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.TrainersHudButton");
}

void BindApp(Context& app) { app.BindEachShared<SwitchGlobalViewSignal, ChangeHudVisibilitySignal>(); }

// The mode of the gym is ignored: the mapping is the same in each.
void BindGym(Context& gym, GameMode) { gym.Map<SwitchGlobalViewSignal>().To<SetHudGlobalViewModeCommand>(); }
}

// A const at namespace scope is private to its file by default; extern lets other files refer to
// this one.
extern const Feature hudFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
