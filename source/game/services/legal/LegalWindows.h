/*  The windows that ask for the terms of use and for consent, and the sheet on which a legal text is read. Neither
    window closes without an answer.  */
#pragma once

#include "game/services/legal/LegalDataProvider.h"
#include "game/ui/dialogs/Question.h"
#include "game/ui/windows/IBackKeyTaker.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/*  Lies in its window, unseen until it is asked for.  */
class LegalTextPopUpViewModel : public Component, public IBackKeyTaker {
    void ShowText(std::string titleKey, std::string legalText);
    /* Only hides the sheet; it stays in its window and can be shown again. */
    void Ok() { SetShown(false); }
    void SetShown(bool shown);
    Rank BackKeyRank() const override { return Rank::WholeScreen; }
    bool OnBackKey() override;

    Property<std::string> title{this, "Title"};
    Property<std::string> text{this, "Text"};
    Property<float> scrollPos{this, "ScrollPos", 1}; /* 1 is the top */
    Operation showText_{this, "ShowText", &LegalTextPopUpViewModel::ShowText};
    Operation ok_{this, "Ok", &LegalTextPopUpViewModel::Ok};
    /* Follows the last SetShown call, not the fade, so the back key is no longer taken while the
       sheet fades out. */
    bool isShown_ = false;
};

/* What both legal windows share. A click on the background does nothing, so the answer has to come
   through an operation of the view model. */
template <class TViewModel, class TOptions> class LegalWindow : public WindowOf<TViewModel, TOptions> {
    bool ShowOnGlobalUi() const override { return true; }
    std::optional<Ease> TweenType() const override { return Ease::None; }
    void OnBackgroundClick() override {}
};

class TermsOfUseWindowOptions : public QuestionOptions {};

/* Offers no refusal: its one answer is Confirm. The texts are not shown here but announced through
   legalTextRequested. */
class TermsOfUseWindowViewModel : public QuestionViewModel {
    void OnWake() override { legalData.Set(&*legalDataProvider); }
    /* The first value is a key still to be looked up, the second the finished text, in the order
       LegalTextPopUpViewModel::ShowText takes them. */
    void ShowTermsOfUse() { legalTextRequested("TermsOfUse", legalDataProvider->TermsOfUse()); }
    void ShowPrivacyPolicy() { legalTextRequested("PrivacyPolicy", legalDataProvider->PrivacyPolicy()); }
    void OnAccepted() { Confirm(); }

    Inject<LegalDataProvider> legalDataProvider{this};
    Property<Handle<LegalDataProvider>> legalData{this, "LegalDataProvider"};
    NamedEvent<std::string, std::string> legalTextRequested{this, "LegalTextRequested"};
    Operation showTermsOfUse_{this, "ShowTermsOfUse", &TermsOfUseWindowViewModel::ShowTermsOfUse};
    Operation showPrivacyPolicy_{this, "ShowPrivacyPolicy", &TermsOfUseWindowViewModel::ShowPrivacyPolicy};
    Operation onAccepted_{this, "OnAccepted", &TermsOfUseWindowViewModel::OnAccepted};
};

class TermsOfUseWindow : public LegalWindow<TermsOfUseWindowViewModel, TermsOfUseWindowOptions> {
    WindowType GetWindowType() const override { return WindowTypes::TermsOfUse(); }
    void ParseOptions(const TermsOfUseWindowOptions&) override { viewModel->Ask(Options()); }
};

class ConsentWindowOptions : public QuestionOptions {
public:
    /* Mutable because the view model holds the options through a pointer to const, yet must write
       the age back. */
    mutable bool isUnder16 = false; /* what he said last time; the window changes it with his answer */
};

/* The age steers the window: with isUnder16 true, accepting is not available and the text for
   refusing is "WeCanNotCollect" instead of "RefuseToProvide". Either answer stores the age in the
   options before it is given. */
class ConsentWindowViewModel : public QuestionViewModel {
public:
    void AskForConsent(std::shared_ptr<const ConsentWindowOptions> options);

private:
    bool IsAcceptOptionAvailable() const { return !isUnder16(); }
    std::string NoText() const;
    void OnAcceptChosen();
    void OnRefuseChosen();

    Property<bool> isUnder16{this, "IsUnder16"};
    /* This and noText name isUnder16 as their source, so that they follow it when the player
       changes his age. */
    Computed<bool> acceptOptionAvailable{this, "AcceptOptionAvailable",
                                         &ConsentWindowViewModel::IsAcceptOptionAvailable, isUnder16};
    Computed<std::string> noText{this, "NoText", &ConsentWindowViewModel::NoText, isUnder16};
    Operation onAcceptChosen_{this, "OnAcceptChosen", &ConsentWindowViewModel::OnAcceptChosen};
    Operation onRefuseChosen_{this, "OnRefuseChosen", &ConsentWindowViewModel::OnRefuseChosen};
    /* Empty until AskForConsent has run. Both answers write through it, so neither may be chosen
       before then. */
    std::shared_ptr<const ConsentWindowOptions> options_;
};

class ConsentWindow : public LegalWindow<ConsentWindowViewModel, ConsentWindowOptions>, public IDetour {
    WindowType GetWindowType() const override { return WindowTypes::LegalConsent(); }
    /* Passes on the shared options, not the reference, because the view model keeps them until the
       answer and UserLegal reads the age from them afterwards. */
    void ParseOptions(const ConsentWindowOptions&) override { viewModel->AskForConsent(Options()); }
};

}
