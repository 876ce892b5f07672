/*
 * Carries out what the player does in the legal windows: shows and hides the text sheet, and takes
 * the answer on consent.
 */
#include "game/services/legal/LegalWindows.h"

#include "engine/interface/Fades.h"
#include "engine/interface/widgets/Group.h"
#include "engine/values/Texts.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

void LegalTextPopUpViewModel::ShowText(std::string titleKey, std::string legalText) {
    title.Set(Loc::Get(titleKey));
    // Trimming drops the line break with which the configured policy text begins.
    text.Set(std::string(Trimmed(legalText)));
    scrollPos.Set(1);
    SetShown(true);
}

void LegalTextPopUpViewModel::SetShown(bool shown) {
    constexpr float fadeSeconds = 0.3f;
    isShown_ = shown;
    FadeTo(GetObject(), shown ? 1 : 0, fadeSeconds);
    // Touch changes at once, not after the fade, so a sheet fading out no longer blocks the window
    // beneath.
    GetObject().Get<Group>()->touch.Set(shown ? Touch::Takes : Touch::Through);
}

bool LegalTextPopUpViewModel::OnBackKey() {
    if (!isShown_) return false;
    Ok();
    return true;
}

void ConsentWindowViewModel::AskForConsent(std::shared_ptr<const ConsentWindowOptions> options) {
    isUnder16.Set(options->isUnder16);
    Ask(options_ = std::move(options));
}

std::string ConsentWindowViewModel::NoText() const {
    return Loc::Get(isUnder16() ? "WeCanNotCollect" : "RefuseToProvide");
}

void ConsentWindowViewModel::OnAcceptChosen() {
    // Written before Confirm, because UserLegal::AskForConsent reads it once the answer is in.
    options_->isUnder16 = isUnder16();
    Confirm();
}

void ConsentWindowViewModel::OnRefuseChosen() {
    options_->isUnder16 = isUnder16();
    Cancel();
}

}
