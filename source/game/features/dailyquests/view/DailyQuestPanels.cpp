/*
 * Drives the quest cards, their turning over and the short messages. A card raises flip with
 * itself as the argument; FlippingPanel narrows the panel until it is edge-on, calls OnTurned on
 * the card, which loads the quest's data, and widens it again. Between TurnOver and OnTurned,
 * isTurning_ holds back the refresh in Update as well as taps and skips, so the old content stays
 * as it was while it can still be seen.
 */
#include "game/features/dailyquests/view/DailyQuestPanels.h"

#include "engine/interface/Fades.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"

namespace Quillfen::Liftora {

void DailyQuestViewModel::SetQuest(DailyQuest& quest) {
    quest_ = &quest;
    OnTurned();
}

void DailyQuestViewModel::OnDailyQuestReplaced(const Handle<DailyQuest>& oldOne, const Handle<DailyQuest>& newOne) {
    // Each card listens to the same signal, so it must pass over replacements of quests it does
    // not show.
    if (oldOne != quest_) return;
    quest_ = newOne;
    TurnOver();
}

void DailyQuestViewModel::TurnOver() {
    isTurning_ = true;
    flip(this);
}

void DailyQuestViewModel::OnTurned() {
    isTurning_ = false;
    if (quest_->IsNew()) quest_->WasSeen();
    title.Set(quest_->Title());
    icon.Set(quest_->Icon());
    secondaryIcon.Set(quest_->SecondaryIcon());
    const QuestRewardFormats plain{.noBonus = "{0}", .singleBonus = {}, .rangeBonus = {}, .bonusColorRgbHex = {}};
    auto cells = QuestRewardView::CellsOf(quest_->Reward(), plain, /*shouldBecomeSportsman=*/false);
    std::erase_if(
        cells, [](const Shared<QuestRewardViewModel>& cell) { return cell->amount().starts_with('-'); }); // -1 is none
    rewards.Set(std::move(cells));
    UpdateState();
}

void DailyQuestViewModel::Update() {
    if (quest_ && !isTurning_) UpdateState();
}

void DailyQuestViewModel::UpdateState() {
    using enum DailyQuestState;
    // A timer outranks readiness: a quest that still waits shows Cooldown whatever its progress.
    state.Set(quest_->Timer() ? Cooldown : quest_->IsReadyToClaim() ? ReadyToClaim : InProgress);
    progressValue.Set(quest_->Progress());
    progressString.Set(PrintHelper::OutOf(quest_->IterationsDone(), quest_->IterationsGoal()));
    if (!quest_->Timer()) return;

    const std::optional<ItemPrice> price = quest_->SkipCost();
    cooldown.Set(PrintHelper::ToShortTimeString(quest_->Timer()->TimeLeft()));
    skipCost.Set(price ? price->AmountOf(CurrencyType::RavUrora) : 0);
    // Reads the skipCost set just above, so the order matters. A missing price became 0 there,
    // which turns skipping off.
    skipAvailable.Set(quest_->GetSkipMode() == SkipMode::CostOrFree && skipCost() > 0);
}

void DailyQuestViewModel::OnTap() {
    if (isTurning_ || quest_->Timer()) return;
    if (quest_->IsReadyToClaim()) {
        // Turning starts before the claim, so isTurning_ is already set when Claim changes the
        // quest and the card does not show the change too early.
        TurnOver();
        quest_->Claim();
    } else if (const QuestHintResult hint = quest_->PerformHint(); !hint.hintPerformed) {
        hintErrorOccured(hint.error);
    }
}

void DailyQuestViewModel::TrySkip() {
    if (!isTurning_ && skipAvailable()) quest_->TrySkipAsync().Detach();
}

void FlippingPanel::Flip(Handle<Object> card) {
    // Begins at the present angle: a panel caught at 60 degrees goes from 60 to 90 and does not
    // spring back to 0 first.
    Turn(degrees_, 90).With(ease()).Then(this, [this, card] {
        if (auto* const model = dynamic_cast<DailyQuestViewModel*>(card.Get())) model->OnTurned();
        Turn(90, 0).With(ease2());
    });
}

Tween FlippingPanel::Turn(float fromDegrees, float toDegrees) {
    // Two turns at once would both write degrees_ and the scale.
    turning_.Stop();
    return turning_ = Follow<float>(this, fromDegrees, toDegrees, flipSpeed(), [this](float degrees) {
               degrees_ = degrees;
               // The width follows the cosine: 1 at 0 degrees, 0.5 at 60, 0 at 90. OutBack
               // overshoots its target, and past 90 the cosine is negative; abs keeps the panel
               // from being mirrored.
               GetTransform().SetLocalScale(Vector3(std::abs(std::cos(glm::radians(degrees))), 1, 1));
           });
}

void QuickMessagePanel::Show(std::string message) {
    constexpr float fadeSeconds = 0.2f;
    // Tests and sets the flag in one step. It is cleared only after the fade-out, so a message
    // that arrives during the fade is dropped too.
    if (std::exchange(isActive_, true)) return;
    text()->SetText(std::move(message));
    FadeIn(GetObject(), fadeSeconds);
    CallAfter(this, showTime(), [this] {
        FadeTo(GetObject(), 0, fadeSeconds).Then(this, [this] { isActive_ = false; });
    }).InRealTime();
}

}
