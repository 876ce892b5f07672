/*
 * Fills and animates the bubbles by looking up named parts below the icon on each call, so nothing
 * here keeps a pointer to a part. The setters go through ShowPart, ShowIcon or SetRing, and these
 * pass over a part that is absent. Movement and fading are started once, in OnStart, and work on
 * the OverheadUIIcon and the object that the bubble shares with it.
 */
#include "game/ui/overhead/ActionIcon.h"

#include "engine/interface/Fades.h"
#include "engine/interface/Motions.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"

namespace Quillfen::Liftora {

namespace {
template <class T> Found<T> PartOf(const Component& icon, std::string_view name) {
    const auto part = icon.GetObject().DeepChild(name);
    return part ? part->Get<T>() : nullptr;
}
}

NamedEvent<>& ActionIcon::OnClick() const { return GetObject().GetOrAdd<Button>().press; }

// Does nothing until there is a Button, and OnClick() is what adds one to a template without it.
// On such a template, call this after OnClick().
void ActionIcon::SetInteractable(bool interactable) {
    if (Button* const button = GetObject().Get<Button>()) button->button.Set(interactable);
}

void ActionIcon::SetBackground(std::string_view state) {
    const auto* ring = backgroundImages().Find(std::string(state));
    // A state without an entry of its own falls back to "*"; if that is missing too, the ring
    // stays as it was.
    if (!ring) ring = backgroundImages().Find("*");
    if (ring) SetRing(*ring);
}

// Rings are counted from zero and stars from one: level 2 takes the third ring and lights two
// stars. A level outside the list keeps the present ring, but the stars are still set, so -1 puts
// them all out.
void ActionIcon::SetUpgradeRequired(int level) {
    const auto& rings = equipmentUpgradeRequiredBackgrounds();
    if (level >= 0 && level < std::ssize(rings)) SetRing(rings[size_t(level)]);
    int number = 0;
    for (const auto* star : {&star1, &star2, &star3})
        if ((*star)()) (*star)()->SetActive(++number <= level);
}

void ActionIcon::SetRing(const NameOr<Border>& ring) {
    if (const auto panel = PartOf<WidgetSurface>(*this, "Panel")) panel->ring.Set(ring);
}

void ActionIcon::SetLabelText(std::string text) {
    ShowPart("Label", !text.empty());
    if (Text* const label = PartOf<Text>(*this, "Label")) label->SetText(std::move(text));
}

void ActionIcon::ShowIcon(std::string_view part, std::string icon) {
    ShowPart(part, !icon.empty());
    if (Icon* const image = PartOf<Icon>(*this, part)) image->icon.Set({std::move(icon), {}});
}

void ActionIcon::ShowPart(std::string_view name, bool isShown) const {
    if (SceneObject* const part = GetObject().DeepChild(name)) part->SetActive(isShown);
}

void AnimatedActionIcon::OnStart() {
    OverheadUIIcon& icon = *GetObject().Get<OverheadUIIcon>();
    const auto lift = [&icon](float height) { icon.screenPositionShift.y = height; };
    if (animationType == AnimationType::JumpingTimer) {
        Follow<float>(&icon, 0, jumpHeight(), jumpTime(), lift).With(Ease::OutQuad).Repeat(-1, Repeats::ThereAndBack);
    } else if (const float seconds = icon.autoHideDelay(); seconds > 0) {
        // It is soon gone and has no answer to a tap, so it is in nobody's way.
        icon.givesWay.Set(false);
        GetObject().GetOrAdd<Group>().touch.Set(Touch::Through);
        Follow<float>(&icon, 0, riseHeight(), seconds, lift);
        // The fade ends together with the rise: with a delay of 2 seconds and a fade of 0.5 it
        // starts at 1.5.
        FadeTo(GetObject(), 0, fadeTime()).After(seconds - fadeTime());
    }
}

void SingleActionAnimatedIcon::SetupForAnimation(Animations animation) {
    if (Motions* const motions = PartOf<Motions>(*this, "Icon")) motions->SetEnabled(animation == Animations::Shaking);
}

// Unlike the setters, this needs the template to have the part with a Button on it, as the result
// is used without a check.
NamedEvent<>& SingleActionIconWithRewardMultiplier::OnRewardMultiplierClick() const {
    return PartOf<Button>(*this, "RewardMultiplier")->press;
}

void SingleActionIconWithRewardMultiplier::SetRewardMultiplier(bool isShown) {
    ShowPart("RewardMultiplier", isShown);
    // The overhead icon is given the button whether it is shown or not.
    if (OverheadUIIcon* const icon = GetObject().Get<OverheadUIIcon>())
        icon->buttonBeside = GetObject().DeepChild("RewardMultiplier");
}

void SingleActionIconWithRewardMultiplier::SetSkipIt(bool isTicket) {
    ShowPart("SkipBtnIfHaveSkipIts", isTicket);
    ShowPart("Video", !isTicket);
}

}
