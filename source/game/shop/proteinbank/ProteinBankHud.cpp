/*
 * Shows the state of the offer on the HUD and animates its progress. The enable and disable
 * signals set a flag in the button, which asks the HUD to refresh; the HUD's answer also depends
 * on the offer itself. While shown, the button follows the time left on each update. On progress,
 * VisualRewardGiver sends out a stream of icon copies, each of which flies to the button, makes it
 * nod and destroys itself.
 */
#include "game/shop/proteinbank/ProteinBankHud.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Motions.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/World.h"
#include "engine/time/Waits.h"
#include "engine/values/Random.h"
#include "engine/values/Rounding.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/proteinbank/ProteinBankOffer.h"
#include "game/ui/hud/HUD.h"

namespace Quillfen::Liftora {

// An empty name from the list means that it has no such icon. The first icon then stands in, so a
// wrong id in the config costs an error in the log and not a blank picture.
std::string GetActionIconFor(const SpritesList& actionIcons, int actionId) {
    if (std::string icon = actionIcons[actionId]; !icon.empty()) return icon;
    Debug::LogError("Could not find Piggy Bank Action Icon for ID: {0}", actionId);
    return actionIcons[0];
}

// ---------------------------------------------------------------------------------------------------------- the button

void ProteinBankOfferHudButton::OnWake() {
    const auto all = std::make_shared<SpecialOffersWindowOptions>();
    all->clickedOffer = offerType();
    options = all;
    forceEnableOffer->AddListener(this, &ProteinBankOfferHudButton::Init);
    forceDisableOffer->AddListener(this, [this] {
        isOfferActive_ = false;
        Hud().RequestUpdateHUD();
    });
    disableWarningBadge->AddListener(this, [this] { warningBadge()->SetActive(false); });
    rewardIsReadyForCollection->AddListener(this, [this](bool isReady) { readyToCollectBadge()->SetActive(isReady); });
}

// The flag follows the signals, while IsOnShow follows state, config and level; the button needs
// both.
bool ProteinBankOfferHudButton::CanBeEnabled() { return isOfferActive_ && offer->IsOnShow(); }

void ProteinBankOfferHudButton::Init() {
    isOfferActive_ = true;
    // Forgetting the last value makes CheckTimer write the text even if the new offer has the same
    // seconds left.
    shownSeconds_.reset();
    ChangeButtonIcon();
    CheckTimer();
    readyToCollectBadge()->SetActive(offer->IsMilestoneReachedAndNotCollected());
    Hud().RequestUpdateHUD();
}

void ProteinBankOfferHudButton::ChangeButtonIcon() {
    const std::string icon = hudIcons()[offer->Template().hudIconId];
    if (icon.empty()) Debug::LogError("btnProteinBankOffer icon id is out of range. Will use default icon");
    mainIcon()->SetIcon(icon.empty() ? hudIcons()[0] : icon);
}

void ProteinBankOfferHudButton::CheckTimer() {
    // Set again on every update, so a badge hidden by DisableWarningBadge stays hidden just while
    // the state is InProgress. New and LastChance show it.
    warningBadge()->SetActive(offer->State() != ProteinBankOfferState::InProgress);
    const TimeSpan left = offer->TimeLeft();
    // Rounded up, so 0.4 seconds still count as 1 and the "ended" text waits for a true zero.
    const int seconds = RoundUp(left.Seconds());
    // Stores the new value and compares the old one, so the text is rebuilt when the whole second
    // changes and not on every frame.
    if (std::exchange(shownSeconds_, seconds) == seconds) return;
    timer()->SetText(seconds > 0 ? PrintHelper::ToShortTimeString(left) : Loc::Get("idPiggyBankEnded"));
}

void ProteinBankOfferHudButton::Nod() {
    SceneObject& piggy = mainIcon()->GetObject();
    // Icons can arrive faster than the nod takes; one that is under way is not started again.
    if (const auto motions = piggy.Get<Motions>(); motions && !Tweens::Moves(&piggy)) motions->Play(0);
}

// ---------------------------------------------------------------------------------------------------------- the stream

void ProteinBankOfferFlyingReward::StartFlyingRewardEffect(ProteinBankOfferHudButton& target) {
    SceneObject& icon = GetObject();
    const Vector3 start = icon.transform.Position();
    const Rectangle& goal = *target.GetObject().GetRectangle();
    // Aims at the middle of the button but keeps the icon's own depth, so it does not leave its
    // plane.
    const Vector3 end(Vector2(target.GetTransform().PointToWorld({goal.Bounds().Middle(), 0})), start.z);
    Random& random = Random::Shared();
    // The detour is a random point in a disc, stretched by a random length from the range. The
    // parent's scale then turns HUD units into world units.
    const Vector2 detour = random.InDisc() * random.Between(deviationRange().x, deviationRange().y);
    const Vector3 bend = start + Vector3(detour, 0) * icon.Parent()->transform.Scale();

    icon.transform.SetLocalScale(scale());
    // The fade starts at once, while the movement below waits for the delay.
    FadeIn(icon, time()).With(alphaCurve().ease);
    MoveAlong(icon, Spline({start, start, bend, end, end}), time())
        .After(delay())
        .With(moveCurve().ease)
        .Then(this, [this, button = Handle(&target)] {
            // The button may be gone by the time the icon arrives, hence the handle; the icon is
            // destroyed either way.
            if (button) button->Nod();
            GetObject().Destroy();
        });
}

int VisualRewardGiver::IconCountFor(int rewardAmount) {
    // Grows with the logarithm, so large rewards do not flood the screen: 1 gives 1 icon, 10 gives
    // 6, 100 gives 11. For 50, 5 * log10 is about 8.49, which makes 9. Zero and below have no
    // usable logarithm and give none.
    return rewardAmount > 0 ? RoundHalfEven(5 * std::log10(rewardAmount)) + 1 : 0;
}

void VisualRewardGiver::OnWake() {
    onEventProgress->AddListener(this, [this](int actionValue, int) {
        if (Acts()) StartRoutine(Go(actionValue));
    });
}

Routine VisualRewardGiver::Go(int rewardAmount) {
    const Handle button = &GetObject().Get<HUD>()->Get<ProteinBankOfferHudButton>();
    const std::string icon = GetActionIconFor(actionIcons(), offer->Template().actionIconId);
    // The stream breaks off as soon as the button stops acting, since the icons would have no
    // goal.
    for (int left = IconCountFor(rewardAmount); left > 0 && button->Acts(); --left) {
        SceneObject& copy = World::Copy(*flyingReward(), &GetObject());
        copy.Get<Icon>()->SetIcon(icon);
        // The flight reads the icon's position right away, so the layout cannot wait for the next
        // frame.
        copy.GetRectangle()->LayOutNow();
        ProteinBankOfferFlyingReward& flight = *copy.Get<ProteinBankOfferFlyingReward>();
        flight.StartFlyingRewardEffect(*button);
        co_await GameSeconds(flight.delay());
    }
}

}
