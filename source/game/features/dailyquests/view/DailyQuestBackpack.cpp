/*
 * Shows the backpack quest's reward as a lootbox, in the quest window and in a HUD hint. Both
 * views go through ShowBackpack, which builds a box from the quest's grade and reward and ties the
 * claim of the box back to the quest. The window's view then follows the progress with a moving
 * bar, while the hint listens for the quest count signal and appears some time after the quest can
 * be claimed.
 */
#include "game/features/dailyquests/view/DailyQuestBackpack.h"

#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/dailyquests/DailyQuestSignals.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
void ShowBackpack(LootboxView& view, DailyQuest& quest, ILootboxGenerator& generator) {
    // Grade 0 gives the small box, and so does any grade above 2.
    const LootboxType size = quest.Grade() == 1   ? LootboxType::Medium
                             : quest.Grade() == 2 ? LootboxType::Big
                                                  : LootboxType::Small;
    const Shared<Lootbox> box = generator.CreateCustom(size, quest.Reward().ToPlayerRewards());
    box->source = "DailyQuest";
    box->doNotGiveRewardsOnClaim = true;
    box->onClaimed = [questToClaim = Handle(&quest), record = quest.Serialize(), &opened = *box] {
        // With the quest gone, the captured record decides: exchange marks it claimed and returns
        // the old value. An unclaimed record yields false, so the box pays; a claimed one yields
        // true, so it does not pay again.
        if (!questToClaim) // midnight has replaced it while it stood open, and what it has shown is the player's
            opened.doNotGiveRewardsOnClaim = std::exchange(record->claimed, true);
        else if (questToClaim->IsReadyToClaim())
            questToClaim->Claim();
    };
    view.InitWith(box);
    view.SetIsReadyToCollect(quest.IsReadyToClaim());
}
}

void DailyQuestLootboxView::OnBackpackLoaded() {
    DailyQuest& quest = *dailyQuestManager->BackPack();
    // A fill that is still running would overwrite the value set next.
    filling_.Stop();
    backpackProgress()->SetValue(quest.Progress());
    ShowBackpack(*lootbox(), quest, *lootboxGenerator);
}

void DailyQuestLootboxView::OnBackpackUpdated(float value) {
    filling_.Stop();
    // Starts from what the bar shows now, so an update in the middle of a fill goes on without a
    // jump.
    filling_ = Follow<float>(this, backpackProgress()->GetValue(), value, 1,
                             [this](float shown) { backpackProgress()->SetValue(shown); });
    lootbox()->SetIsReadyToCollect(value == 1);
}

void BackPackSmartHint::Subscribe() {
    dailyQuestsCountUpdated->AddListener(this, [this](int) { CheckQuest(); });
}

void BackPackSmartHint::CheckQuest() {
    const DailyQuest* const backpack = dailyQuestManager->BackPack();
    // The wait is stopped too, or the hint could appear after the quest was claimed elsewhere.
    if (!backpack || !backpack->IsReadyToClaim()) {
        pending_.Stop();
        TryHide();
    } else if (!IsActive() && !pending_.IsRunning()) {
        // Further signals during the wait do not restart it, so the delay counts from the first
        // one.
        pending_ = CallAfter(this, delay(), [this] { TryShow(); }).InRealTime();
    }
}

void BackPackSmartHint::Init() { ShowBackpack(*viewModel(), *dailyQuestManager->BackPack(), *lootboxGenerator); }

void BackPackSmartHint::OnClick() {
    if (!IsActive()) return;
    if (dailyQuestManager->CanClaimQuest(*dailyQuestManager->BackPack()))
        viewModel()->TryCollect();
    else
        windowRequest->Dispatch(WindowTypes::DailyQuests()); // which says that the storage is full
}

}
