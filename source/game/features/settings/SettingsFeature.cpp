/*
 * Registers the settings window, its view model and the list of languages with its rows under
 * their full dotted names, as a feature without gym bindings.
 */
#include "game/core/framework/Feature.h"
#include "game/features/settings/SettingsLanguagesList.h"
#include "game/features/settings/SettingsWindow.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<SettingsLanguagesList>("Quillfen.Liftora.View.UI.SettingsLanguagesList");
    Register<SettingsLanguagesListItem>("Quillfen.Liftora.View.UI.SettingsLanguagesListItem");
    Register<SettingsWindow>("Quillfen.Liftora.View.UI.Windows.General.SettingsWindow");
    Register<SettingsWindowViewModel>("Quillfen.Liftora.View.UI.Windows.General.SettingsWindowViewModel");
}
}

// Without extern, a const at namespace scope would be visible in this file alone.
extern const Feature settingsFeature{.registerClasses = RegisterClasses};

}
