/*
 * Fills the settings window when it wakes and carries out what its buttons ask. OnWake reads what
 * the player and this build have and sets the properties from it; the handlers then act through
 * injected services, signals and links. Music and sound are kept by the Sound instance, and the
 * window just asks and tells it. A new language goes to Loc first, and the gym is reloaded after
 * that.
 */
#include "game/features/settings/SettingsWindow.h"

#include "engine/Facts.h"
#include "engine/files/Settings.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/AppSettingsData.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/core/util/AppOrWebsiteOpener.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/legal/LegalDataProvider.h"
#include "game/services/legal/LegalSignals.h"
#include "game/services/social/ISocialManager.h"
#include "game/services/support/AddressNotice.h"
#include "game/ui/windows/GUIRoot.h"
#include "platform/system/Links.h"

namespace Quillfen::Liftora {

namespace {
std::string FlagOf(const Loc::LocalizationLanguageItem& language) { return "language/" + language.iconId; }
bool IsSpoken(const Loc::LocalizationLanguageItem& language) {
    return language.localizationId == Loc::Instance().CurrentLanguageInfo().localizationId;
}
const AppSettingsData& Pages() { return SettingsOf<AppSettingsData>(); }
}

LanguageItem::LanguageItem(Loc::LocalizationLanguageItem config, OnClick onClick)
    : config_(std::move(config))
    , onClick_(std::move(onClick)) {
    // The body reads config_ and not config, which has been moved from by now.
    name.Set(config_.localizedName);
    icon.Set(FlagOf(config_));
    isCurrent.Set(IsSpoken(config_));
}

void SettingsWindowViewModel::OnWake() {
    const Loc::LocalizationLanguageItem& language = Loc::Instance().CurrentLanguageInfo();
    currentLanguage.Set(language.localizedName);
    currentLanguageFlag.Set(FlagOf(language));
    version.Set(Loc::Get("idVersion", Facts::Current().version));
    // Without a profile id the property is left alone, so no caption appears with nothing behind
    // it.
    if (const std::string& id = locallySavedData->ProfileId(); !id.empty()) playerId.Set(Loc::Get("idPlayerId", id));

    revokeConsentAvailable.Set(userLegal->HasGivenConsentToProcessPersonalData());
    canRestorePurchases.Set(iapStore->CanRestorePurchases());
    canManagePrivacySettings.Set(adsMediation->HasConsentDialog());
    hasFacebookPage.Set(AppOrWebsiteOpener::Facebook(Pages().facebookId).Exists());
    hasInstagramPage.Set(AppOrWebsiteOpener::Instagram(Pages().instagramId).Exists());
    hasSocialNetworks.Set(!socialManager->GetAll().empty() && game->IsInMainMode()); // consent is asked at home only
    hasWebsite.Set(!Pages().website.empty());
}

// ------------------------------------------------------------------------------------------------------------- options

bool SettingsWindowViewModel::IsMusicOn() const { return Sound::Instance() && Sound::Instance()->MusicOn(); }
bool SettingsWindowViewModel::IsSoundOn() const { return Sound::Instance() && Sound::Instance()->SoundOn(); }

void SettingsWindowViewModel::SetMusicOn(bool on) {
    // Without a Sound instance the option reads as off and a switch does nothing. An equal value
    // also stops here, so nothing is announced when nothing would change.
    if (!Sound::Instance() || on == IsMusicOn()) return;
    Sound::Instance()->SetMusicOn(on);
    // The value lives in Sound, and musicOn names no property that it depends on, so the template
    // has to be told by hand.
    musicOn.Announce();
}

void SettingsWindowViewModel::SetSoundOn(bool on) {
    if (!Sound::Instance() || on == IsSoundOn()) return;
    Sound::Instance()->SetSoundOn(on);
    soundOn.Announce();
}

void SettingsWindowViewModel::ChooseLanguage() {
    // Clearing first keeps a second visit from listing the languages twice, and the new rows work
    // out afresh which language is current.
    languages.Clear();
    for (const Loc::LocalizationLanguageItem& language : Loc::Instance().AllSupportedLanguages())
        languages.Add(MakeShared<LanguageItem>(language, LanguageItem::OnClick(this, &Self::OnLanguageChosen)));
    tab.Set(Tab::Localization);
}

void SettingsWindowViewModel::OnLanguageChosen(Loc::LocalizationLanguageItem language) {
    // Asked before SetLanguage, because IsSpoken compares with the current language of Loc. Asked
    // afterwards, a newly chosen language would pass for the one already spoken and the gym would
    // not be reloaded. Choosing the spoken language again still sets it, but skips the reload.
    const bool isOther = !IsSpoken(language);
    currentLanguage.Set(language.localizedName);
    currentLanguageFlag.Set(FlagOf(language));
    SwitchToGeneral();
    Loc::Instance().SetLanguage(language.localizationId,
                                *binder->New<ILocalizationDataProvider>(DataTablesLocalizationDataProvider::Name));
    if (isOther) reloadGym->Dispatch(); // texts that code has put together are made anew
}

// ------------------------------------------------------------------------------------------------------------- privacy

Task<> SettingsWindowViewModel::ManagePrivacySettings() {
    analyticsService->LogEvent("show_cmp_for_existing_user");
    // The method is suspended here until the mediation has finished. The result goes to the log
    // alone, and the window stays open.
    const std::string error = co_await adsMediation->ShowCmpForExistingUser();
    Debug::Log("CMP ShowCmpForExistingUser result: '{0}'", error);
}

void SettingsWindowViewModel::RevokeConsentRequested() {
    revokeConsentRequest->Dispatch();
    ReadyToClose();
}

void SettingsWindowViewModel::OpenPrivacyPolicy() {
    legalTextRequested("PrivacyPolicy", legalDataProvider->PrivacyPolicy());
}

void SettingsWindowViewModel::OpenTermsOfUse() { legalTextRequested("TermsOfUse", legalDataProvider->TermsOfUse()); }

// ------------------------------------------------------------------------------------------------------------- contact

void SettingsWindowViewModel::OnMailToClick() {
    // Taken before the window closes, so that the dispatch below does not go through a member of a
    // closing window.
    const Handle request(&*windowRequest);
    ReadyToClose(); // first, so that the report's picture shows the gym
    request->Dispatch(WindowTypes::UserReportWindowType());
    // Asks for the settings once more after the report, so that the player comes back to them.
    GUIRoot::Windows().OpenAfterwards(WindowTypes::Settings(), /*options=*/nullptr);
}

void SettingsWindowViewModel::OpenFacebookPage() { OpenSocialPage(AppOrWebsiteOpener::Facebook(Pages().facebookId)); }

void SettingsWindowViewModel::OpenFacebookHelpPage() {
    // With the id "club" this asks for the path "pg/club/notes/".
    OpenSocialPage(AppOrWebsiteOpener::Facebook("pg/" + Pages().facebookId + "/notes/"));
}

void SettingsWindowViewModel::OpenInstagramPage() {
    OpenSocialPage(AppOrWebsiteOpener::Instagram(Pages().instagramId));
}

void SettingsWindowViewModel::OpenSocialPage(const AppOrWebsiteOpener& page) {
    // If the page does not open, the player is shown its address instead. Nobody awaits that task,
    // so it is detached and the window closes without waiting for it.
    if (!page.OpenWebsite()) ShowAddress(*messages, page.Address()).Detach();
    ReadyToClose();
}

// Unlike the social pages, this one leaves the window open.
void SettingsWindowViewModel::OpenQuillfenPage() {
    if (!OpenLink(Pages().website)) ShowAddress(*messages, Pages().website).Detach();
}

}
