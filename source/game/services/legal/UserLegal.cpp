/*
 * Asks for the terms and for consent, and keeps the answers in data_, which is saved after each
 * change made here. A question is an options object sent off with a window request; the asking
 * coroutine waits on its Answered. PerformStartupCheck settles the terms first and then goes on to
 * consent.
 */
#include "game/services/legal/UserLegal.h"

#include "game/services/legal/LegalDataProvider.h"
#include "game/services/legal/LegalWindows.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

namespace {
constexpr double pauseAfterTerms = 0.2; // real seconds, in which their window closes
}

void LegalSaveModel::Describe(RecordType& record) {
    // The strings name the fields in the save, so renaming one would cut it off from values
    // already stored.
    record.Field("IsUnder16", &LegalSaveModel::isUnder16);
    record.Field("TermsOfUseAccepted", &LegalSaveModel::termsOfUseAccepted);
    record.Field("LastAcceptedTermsOfUseVersion", &LegalSaveModel::lastAcceptedTermsOfUseVersion);
    record.Field("PersonalDataProcessingConsentGiven", &LegalSaveModel::personalDataProcessingConsentGiven);
}

Task<bool> UserLegal::TryGetConsentToProcessPersonalDataAsync() {
    if (HasGivenConsentToProcessPersonalData()) return Task<bool>::Of(true);
    // While a question is open, further callers share its task and no second window is requested.
    // Once it is done without consent, the next call asks anew.
    if (!asked_ || asked_->IsDone()) asked_ = AskForConsent();
    return *asked_;
}

Task<bool> UserLegal::AskForConsent() {
    const auto question = std::make_shared<ConsentWindowOptions>();
    question->isUnder16 = data_.isUnder16;
    windowWithOptionsRequest->Dispatch(WindowTypes::LegalConsent(), question);
    const bool agrees = co_await question->Answered();

    data_.isUnder16 = question->isUnder16;
    // Agreeing is not enough: agrees true with isUnder16 true is stored as no consent.
    data_.personalDataProcessingConsentGiven = agrees && !data_.isUnder16;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    co_return HasGivenConsentToProcessPersonalData();
}

Task<bool> UserLegal::PerformStartupCheck() {
    if (data_.ConsentRevoked()) co_return false;
    // True here speaks of the terms alone; consent is not asked for on this path.
    if (AcceptedCurrentRules()) co_return true;
    const auto question = std::make_shared<TermsOfUseWindowOptions>();
    windowWithOptionsRequest->Dispatch(WindowTypes::TermsOfUse(), question);
    if (!co_await question->Answered()) co_return false;

    data_.termsOfUseAccepted = true;
    data_.lastAcceptedTermsOfUseVersion = legalDataProvider->Version();
    // Scheduled before the consent question, so the acceptance does not depend on how that one
    // ends.
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    co_await RealSeconds(pauseAfterTerms);
    co_return co_await TryGetConsentToProcessPersonalDataAsync();
}

bool UserLegal::AcceptedCurrentRules() const {
    // With version 3 accepted, a configured 3 or 2 passes and a 4 asks again.
    return data_.termsOfUseAccepted && data_.lastAcceptedTermsOfUseVersion >= legalDataProvider->Version();
}

void UserLegal::RevokeConsent() {
    // The accepted version and the age stay, but without termsOfUseAccepted the old version no
    // longer counts.
    data_.personalDataProcessingConsentGiven = data_.termsOfUseAccepted = false;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

bool UserLegal::Deserialize(LegalSaveModel save) {
    data_ = save;
    return true;
}

}
