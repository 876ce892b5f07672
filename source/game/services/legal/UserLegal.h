/*  Asks for the terms of use and for consent, and saves the answers.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/services/legal/IUserLegal.h"

namespace Quillfen::Liftora {

class LegalDataProvider;
namespace Signals {
class WindowWithOptionsRequest;
}

struct LegalSaveModel {
    static constexpr std::string_view SaveComponent = "Legal";
    bool isUnder16 = false;
    bool termsOfUseAccepted = false;
    /* Outlives a withdrawal: ConsentRevoked needs it to stay above 0 once termsOfUseAccepted has
       gone back to false. */
    int lastAcceptedTermsOfUseVersion = 0; /* 0: never */
    bool personalDataProcessingConsentGiven = false;
    static void Describe(RecordType& record);

    /* Tells a withdrawn acceptance from one that was never given, as the flag is false in both
       cases. Not accepted with version 3 gives true; not accepted with version 0, as in a new
       save, gives false. */
    bool ConsentRevoked() const { return !termsOfUseAccepted && lastAcceptedTermsOfUseVersion != 0; }
};

class UserLegal : public LogicComponent, public IUserLegal, public IPersistentOf<LegalSaveModel> {
public:
    Task<bool> TryGetConsentToProcessPersonalDataAsync() override;
    Task<bool> PerformStartupCheck() override;
    /* Answers from the saved data without asking; false until a consent has been recorded. */
    bool HasGivenConsentToProcessPersonalData() const override { return data_.personalDataProcessingConsentGiven; }
    bool IsAgeRestricted() const override { return data_.isUnder16; }
    void RevokeConsent() override;

private:
    bool AcceptedCurrentRules() const;
    Task<bool> AskForConsent();

    void InitDefaultData() override { data_ = {}; }
    LegalSaveModel Serialize() override { return data_; }
    bool Deserialize(LegalSaveModel save) override;
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }

    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<LegalDataProvider> legalDataProvider{this};
    LegalSaveModel data_;
    /* Empty until a question is stored. It stands outside LegalSaveModel, so Serialize leaves it
       out and a question under way is not saved. */
    std::optional<Task<bool>> asked_; /* the latest question; a double tap must not open a second one */
};

}
