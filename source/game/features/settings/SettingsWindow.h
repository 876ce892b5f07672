/*  The player's options and the fine print: music and sound, the language, the legal texts, a problem report, the
    credits. A button whose page or service this build lacks is hidden.  */
#pragma once

#include "game/core/localization/Loc.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/ads/IAdsMediation.h"
#include "platform/analytics/IAnalyticsService.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

/* Declared, not included: this header names them just as template arguments and in references,
   which spares those who include it. Code that calls their members needs the full headers, as the
   .cpp has them. */
class Game;
class IModalConfirmWindow;
class ISocialManager;
class IUserLegal;
class LegalDataProvider;
class LocallySavedData;
struct AppOrWebsiteOpener;
namespace Signals {
class ReloadGym;
class RevokeConsentRequest;
class WindowRequestSignal;
}

/* One row in the list of languages. It keeps its own copy of the language and hands it to the
   delegate when pressed. The mark for the current language is set once, in the constructor, and
   does not follow a later change. */
class LanguageItem : public Object {
public:
    using OnClick = Delegate<void(Loc::LocalizationLanguageItem)>;
    LanguageItem(Loc::LocalizationLanguageItem config, OnClick onClick);

private:
    /* The delegate takes the language by value, so the handler works on a copy that does not
       depend on this row. */
    void OnPress() { onClick_(config_); }

    Property<std::string> name{this, "Name"};
    Property<std::string> icon{this, "Icon"};
    Property<bool> isCurrent{this, "IsCurrent"};
    Operation onPress_{this, "OnPress", &LanguageItem::OnPress};
    Loc::LocalizationLanguageItem config_;
    OnClick onClick_;
};

/* The state and the actions of the settings window, which the template reaches by the quoted
   names: a Property holds a value, a Computed asks a method for it, an Operation calls a method.
   Those strings are a contract with the template, so changing one means changing the template too,
   while the C++ names are free. The members are private because nothing else is meant to use them
   directly. */
class SettingsWindowViewModel : public WindowViewModel {
    using Self = SettingsWindowViewModel;
    /* Counted from 0, Privacy is 1 and Localization is 3. A tab put in between would shift the
       ones behind it, so a new one belongs at the end. */
    enum Tab { General, Privacy, QuillfenTeam, Localization }; /* the template knows them by number */

    void OnWake() override;

    bool IsMusicOn() const;
    void SetMusicOn(bool on);
    bool IsSoundOn() const;
    void SetSoundOn(bool on);
    bool AreCreditsShown() const { return tab() == Tab::QuillfenTeam; }
    void SwitchToGeneral() { tab.Set(Tab::General); }
    void ChooseLanguage();
    void OnLanguageChosen(Loc::LocalizationLanguageItem language);

    void RestorePurchases() { iapStore->RestorePurchases(); }
    Task<> ManagePrivacySettings();
    void RevokeConsentRequested();
    void OpenPrivacyPolicy();
    void OpenTermsOfUse();

    void OnMailToClick();
    void OpenFacebookPage();
    void OpenFacebookHelpPage();
    void OpenInstagramPage();
    void OpenQuillfenPage();
    void OpenSocialPage(const AppOrWebsiteOpener& page);

    /* The context itself, from which OnLanguageChosen gets a new data provider by name. */
    Inject<Context> binder{this};
    Inject<Game> game{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<IUserLegal> userLegal{this};
    Inject<LegalDataProvider> legalDataProvider{this};
    Inject<ISocialManager> socialManager{this};
    Inject<IIapStore> iapStore{this};
    Inject<IAdsMediation> adsMediation{this};
    Inject<IAnalyticsService> analyticsService{this};
    Inject<IModalConfirmWindow> messages{this};
    Inject<Signals::ReloadGym> reloadGym{this};
    Inject<Signals::RevokeConsentRequest> revokeConsentRequest{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};

    Property<int> tab{this, "Tab"};
    /* The last argument names the property whose change makes the value be worked out again. It
       has to be declared above, since members are constructed in the order of their declaration. */
    Computed<bool> scrollCredits{this, "ScrollCredits", &Self::AreCreditsShown, tab};
    Computed<bool> isCreditsShown{this, "IsCreditsShown", &Self::AreCreditsShown, tab};
    /* With a setter besides the getter, the template can write the value as well as read it. */
    Computed<bool> musicOn{this, "MusicOn", &Self::IsMusicOn, &Self::SetMusicOn};
    Computed<bool> soundOn{this, "SoundOn", &Self::IsSoundOn, &Self::SetSoundOn};
    ListProperty<Shared<LanguageItem>> languages{this, "Languages"};
    Property<std::string> currentLanguage{this, "CurrentLanguage"};
    Property<std::string> currentLanguageFlag{this, "CurrentLanguageFlag"};
    Property<std::string> version{this, "Version"};
    Property<std::string> playerId{this, "PlayerId"};
    /* This flag and the ones down to hasWebsite are set in OnWake alone, so a change while the
       window is open does not show until it wakes again. */
    Property<bool> revokeConsentAvailable{this, "RevokeConsentAvailable"};
    Property<bool> canRestorePurchases{this, "CanRestorePurchases"};
    Property<bool> canManagePrivacySettings{this, "CanManagePrivacySettings"};
    Property<bool> hasFacebookPage{this, "HasFacebookPage"};
    Property<bool> hasInstagramPage{this, "HasInstagramPage"};
    Property<bool> hasSocialNetworks{this, "HasSocialNetworks"};
    Property<bool> hasWebsite{this, "HasWebsite"};
    NamedEvent<std::string, std::string> legalTextRequested{this, "LegalTextRequested"};

    /* No code reads the operations from here on, but they are what connects the template's buttons
       to the methods; without its member, a button would find nothing to call. */
    Operation switchToGeneral_{this, "SwitchToGeneral", &Self::SwitchToGeneral};
    Operation chooseLanguage_{this, "ChooseLanguage", &Self::ChooseLanguage};
    Operation restorePurchases_{this, "RestorePurchases", &Self::RestorePurchases};
    Operation managePrivacySettings_{this, "ManagePrivacySettings", &Self::ManagePrivacySettings};
    Operation revokeConsentRequested_{this, "RevokeConsentRequested", &Self::RevokeConsentRequested};
    Operation openPrivacyPolicy_{this, "OpenPrivacyPolicy", &Self::OpenPrivacyPolicy};
    Operation openTermsOfUse_{this, "OpenTermsOfUse", &Self::OpenTermsOfUse};
    Operation onMailToClick_{this, "OnMailToClick", &Self::OnMailToClick};
    Operation openFacebookPage_{this, "OpenFacebookPage", &Self::OpenFacebookPage};
    Operation openFacebookHelpPage_{this, "OpenFacebookHelpPage", &Self::OpenFacebookHelpPage};
    Operation openInstagramPage_{this, "OpenInstagramPage", &Self::OpenInstagramPage};
    Operation openQuillfenPage_{this, "OpenQuillfenPage", &Self::OpenQuillfenPage};
};

/* The behaviour is in the view model; the window adds the type by which it is opened, the same
   that OnMailToClick names to bring it back. */
class SettingsWindow : public WindowOf<SettingsWindowViewModel>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::Settings(); }
};

}
