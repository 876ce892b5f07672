/*
 * Moves the loading screen between Hidden, Showing, Shown and Hiding, and keeps its words and tip
 * up to date. Show and Hide both go through Fade, which starts the movement and collects those who
 * wait; OnUpdate watches for its end and Arrive settles the final state. A routine brings the tip
 * after a delay, once there are words for it. Callbacks are run from local lists after the state
 * has changed, so they may call Show or Hide themselves.
 */
#include "game/ui/loading/SplashScreenView.h"

#include "engine/Facts.h"
#include "engine/Log.h"
#include "engine/interface/Motions.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Text.h"
#include "engine/values/Random.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

namespace {
constexpr const char* loadingKey = "idLoadingBar";
constexpr size_t fadeOut = 0, fadeIn = 1; /* among the movements of "splashBG" */

bool HasWords() { return Loc::Exists(loadingKey); }

std::string SelectRandomTip(std::string_view formatLocKey, std::string_view messageLocKeyPrefix) {
    // Without any messages the tip is empty, and no number is drawn from an empty range.
    const int count = Loc::CountWithPrefix(messageLocKeyPrefix);
    if (count < 1) return {};
    return Loc::Get(formatLocKey, Loc::GetWithPrefix(messageLocKeyPrefix, Random::Shared().Whole(0, count)));
}

/*  One that fails does not keep the others waiting.  */
void TellAll(const std::vector<Delegate<void()>>& waiting) {
    for (const Delegate<void()>& onComplete : waiting)
        if (onComplete) Guard("[Splash] who waited for the loading screen", onComplete);
}
}

void SplashScreenView::OnWake() {
    // The template's own texts are kept before anything writes over them: StartTip replaces the
    // tip and FollowLanguage the version.
    if (const auto tip = GenericView()->GetComponent<Text>("txtTip")) defaultTip_ = tip->text();
    if (const auto version = GenericView()->GetComponent<Text>("txtVersion")) versionFormat_ = version->text();
    state_ = State::Shown;
    StartTip();
}

void SplashScreenView::OnEnabled() {
    if (userReportButton()) userReportButton()->SetActive(false);
    FollowLanguage();
}

void SplashScreenView::OnUpdate() {
    FollowLanguage();
    // Asked rather than called back: somebody may stop the tween, and the start must not wait for ever.
    const bool isFading = state_ == State::Showing || state_ == State::Hiding;
    if (isFading && fade_.HasEnded()) Arrive();
}

// ------------------------------------------------------------------------------------------------- showing and hiding

void SplashScreenView::Show(Delegate<void()> onComplete, bool forceImmediate) {
    // Nothing is left to wait for, so the caller is told at once. During a fade in, the call goes
    // on and joins those who wait.
    if (state_ == State::Shown) return TellAll({onComplete});
    ActivateWithParent();
    StartTip();
    Fade(State::Showing, std::move(onComplete), forceImmediate);
}

void SplashScreenView::Hide(Delegate<void()> onComplete, bool forceImmediate) {
    if (state_ == State::Hidden) return TellAll({onComplete});
    SetProgressOn(false);
    SetTipOn(false);
    Fade(State::Hiding, std::move(onComplete), forceImmediate);
}

void SplashScreenView::Fade(State way, Delegate<void()> onComplete, bool forceImmediate) {
    std::vector<Delegate<void()>> cutShort;
    // A request the same way joins the running fade; the opposite one starts a new fade. After
    // Show(A), Show(B) and Hide(C), A and B are cut short and told at the end of this call, while
    // C waits for the fade out.
    if (std::exchange(state_, way) != way) {
        cutShort.swap(waiting_);
        fade_.Stop();
        fade_ = PlayFade();
    }
    waiting_.push_back(std::move(onComplete));
    if (forceImmediate || fade_.HasEnded()) Arrive();
    TellAll(cutShort);
}

// The movement is chosen by state_, so callers must set that first. A fade that has ended already
// makes Fade arrive at once.
Tween SplashScreenView::PlayFade() const {
    const auto motions = GenericView()->GetComponent<Motions>("splashBG");
    const Tween fade = motions ? motions->Play(state_ == State::Showing ? fadeIn : fadeOut) : Tween();
    return fade.HasEnded() ? fade : fade.InRealTime();
}

void SplashScreenView::Arrive() {
    fade_.Stop();
    // This has to come before state_ changes, or PlayFade would take a hiding screen's movement
    // for one that is showing.
    PlayFade().Finish(); // it may have been stopped half way
    state_ = state_ == State::Showing ? State::Shown : State::Hidden;
    // Emptied before anyone is told, so a callback that starts the next fade adds itself to a new
    // list.
    const auto waiting = std::exchange(waiting_, {});
    if (state_ == State::Hidden) {
        GetObject().SetActive(false);
        hidden();
    }
    TellAll(waiting);
}

// --------------------------------------------------------------------------------------------------------------- words

void SplashScreenView::FollowLanguage() {
    // Runs every frame, but goes on only when the version of the texts differs from the one seen
    // last.
    if (std::exchange(language_, Texts::Version()) == Texts::Version()) return;
    UIGenericView& view = *GenericView();
    view.SetActive("txtProgress", HasWords());
    view.SetText("txtVersion", HasWords() ? Format(versionFormat_.InLanguage(), Facts::Current().version) : "");
}

void SplashScreenView::SetProgressText(Words words) {
    GenericView()->SetText("txtProgress", words.IsEmpty() ? Words::Key(loadingKey) : std::move(words));
}

void SplashScreenView::SetTipOn(bool on) {
    if (!on) tip_.Stop();
    GenericView()->SetActive("txtTip", on);
}

void SplashScreenView::StartTip() {
    // Also stops an earlier routine, so two never compete for the tip.
    SetTipOn(false);
    tip_ = StartRoutine(ShowTipSoon());
}

Routine SplashScreenView::ShowTipSoon() {
    GenericView()->SetText("txtTip", defaultTip_);
    if (splashScreenTipDelay() > 0) co_await RealSeconds(splashScreenTipDelay());
    if (!HasWords()) co_await Until(HasWords);
    GenericView()->SetText("txtTip", SelectRandomTip("LoadingTipFormat", "LoadingTipMessage"));
    SetTipOn(true);
}

void SplashScreenView::TryToShowUserReport() {
    if (TryToShowSendUserReport) TryToShowSendUserReport();
}

}
