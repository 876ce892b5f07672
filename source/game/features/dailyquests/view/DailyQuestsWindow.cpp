/*
 * Fills the window of the daily quests and keeps it current. OnStart makes a card for each quest
 * but the backpack, then adds locked places for the remaining slots; OnUpdate refreshes the cards
 * and the backpack part. RefreshBackpackView compares the backpack with what it showed last and
 * picks the event to raise from that. The HUD button works apart from this and takes its count
 * from a signal.
 */
#include "game/features/dailyquests/view/DailyQuestsWindow.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/NextDayDetector.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/dailyquests/DailyQuestGenerator.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/dailyquests/DailyQuestSignals.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void DailyQuestsWindowViewModel::OnStart() {
    for (const Handle<DailyQuest>& quest : dailyQuestManager->Quests()) {
        if (quest->IsBackPack()) continue;
        const Shared<DailyQuestViewModel> card = cards_.emplace_back(MakeShared<DailyQuestViewModel>());
        card->SetQuest(*quest);
        dailyQuestReplaced->AddListener(card.get(), &DailyQuestViewModel::OnDailyQuestReplaced);
        dailyQuests.Add(card);
    }
    // Slots count from 0, and the backpack takes none of these places, hence the 1 taken off. If
    // MaxDailyQuests() is 5 and there are two cards, slots 2 and 3 are shown as locked.
    for (auto slot = static_cast<int>(cards_.size()); slot < generator->MaxDailyQuests() - 1; ++slot) {
        const auto locked = MakeShared<LockedDailyQuestViewModel>();
        locked->levelNeeded.Set(generator->SlotUnlockLevel(slot));
        dailyQuests.Add(locked);
    }
    RefreshBackpackView();
}

void DailyQuestsWindowViewModel::OnUpdate() {
    for (const Shared<DailyQuestViewModel>& card : cards_) card->Update();
    RefreshBackpackView();
}

void DailyQuestsWindowViewModel::RefreshBackpackView() {
    DailyQuest* const backpack = dailyQuestManager->BackPack();
    if (!backpack) return;
    const int perDay = DataTables::Instance().dailyQuestSettings.BackPacksPerDay();
    backpackProgress.Set(PrintHelper::OutOf(backpack->IterationsDone(), backpack->IterationsGoal()));
    backpackGrade.Set(PrintHelper::OutOf(backpack->Grade(), perDay));
    backpackTime.Set(PrintHelper::GetTimeString(nextDayDetector->TimeToNextDay()));
    // This flag and the next are exact opposites: with 3 per day, grade 2 is in progress and grade
    // 3 is completed.
    backPackQuestIsCompleted.Set(backpack->Grade() >= perDay);
    backPackQuestInProgress.Set(backpack->Grade() < perDay);
    // A backpack that is still filling cannot be claimed either, so readiness is asked first to
    // tell the two apart.
    storageIsFull.Set(backpack->IsReadyToClaim() && !dailyQuestManager->CanClaimQuest(*backpack));

    // Both exchanges run before either result is tested. A new backpack's step count is thus
    // stored at once and does not raise backpackRefreshed on the next update.
    const bool isAnother = std::exchange(backpackQuest_, backpack) != backpack;
    const bool hasAdvanced = std::exchange(backpackSteps_, backpack->IterationsDone()) != backpack->IterationsDone();
    if (isAnother)
        backpackInitialized();
    else if (hasAdvanced)
        backpackRefreshed(backpack->Progress());
}

void DailyQuestsWindowViewModel::TryClaimBackpack() {
    if (!storageIsFull()) lootboxClaim(); // one that is not full yet only shakes
}

int DailyQuestsHudButton::UnlockLvl() const { return DataTables::Instance().balanceData.startLevels.visitorQuests; }

bool DailyQuestsHudButton::CanBeEnabled() { return !GUIRoot::Windows().states.inEditMode; }

void DailyQuestsHudButton::OnWake() {
    dailyQuestsCountUpdated->AddListener(this, [this](int count) {
        questsCount()->SetText(PrintHelper::BadgeCount(count));
        // The parent is switched and not just the text, so what surrounds the number vanishes with
        // it at 0.
        questsCount()->GetObject().Parent()->SetActive(count > 0);
    });
}

}
