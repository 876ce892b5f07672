/*  The window of the daily quests: a card for each place, and the backpack that they fill. And the HUD's way to it.  */
#pragma once

#include "game/features/dailyquests/view/DailyQuestPanels.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* These are only named as template arguments in this header; the source file includes what it
   needs to call them. */
class IDailyQuestGenerator;
class NextDayDetector;
namespace Signals {
class DailyQuestReplaced;
class DailyQuestsCountUpdated;
}

/* The properties hold what the view shows, the named events tell it of single moments, and the
   operations are what it can call by name. */
class DailyQuestsWindowViewModel : public WindowViewModel {
    void OnStart() override;
    void OnUpdate() override;
    void RefreshBackpackView();
    void TryClaimBackpack();
    void OnClickStorageFull() { windowRequest->Dispatch(WindowTypes::StorageWt()); }

    /* Holds plain objects because quest cards and locked places have no closer base in common.
       Cards come first. */
    ListProperty<Shared<Object>> dailyQuests{this, "DailyQuests"};
    Property<std::string> backpackProgress{this, "BackpackProgress"}, backpackGrade{this, "BackpackGrade"},
        backpackTime{this, "BackpackTime"};
    Property<bool> backPackQuestIsCompleted{this, "BackPackQuestIsCompleted"}; /* all of the day's are opened */
    Property<bool> backPackQuestInProgress{this, "BackPackQuestInProgress"};
    Property<bool> storageIsFull{this, "StorageIsFull"};

    /* Raised when the backpack quest is not the one shown last, which includes the first refresh.
       For the same quest with a changed step count, backpackRefreshed is raised instead, with the
       progress. */
    NamedEvent<> backpackInitialized{this, "BackpackInitialized"};
    NamedEvent<float> backpackRefreshed{this, "BackpackRefreshed"};
    /* Raised by TryClaimBackpack unless the storage is full; that method does not claim the quest
       itself. */
    NamedEvent<> lootboxClaim{this, "_lootboxClaim"};
    Operation tryClaimBackpack_{this, "TryClaimBackpack", &DailyQuestsWindowViewModel::TryClaimBackpack};
    Operation onClickStorageFull_{this, "OnClickStorageFull", &DailyQuestsWindowViewModel::OnClickStorageFull};

    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<IDailyQuestGenerator> generator{this};
    Inject<NextDayDetector> nextDayDetector{this};
    Inject<Signals::DailyQuestReplaced> dailyQuestReplaced{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};

    /* The quest cards by their own type, so that OnUpdate can call them; dailyQuests lists the
       same cards beside the locked places. */
    std::vector<Shared<DailyQuestViewModel>> cards_;
    /* Together with backpackSteps_ this is what was shown last. RefreshBackpackView overwrites
       both on each run, so a write elsewhere could suppress or repeat an event. */
    Handle<DailyQuest> backpackQuest_;
    int backpackSteps_ = 0; /* as they are shown */
};

class DailyQuestsWindow : public WindowOf<DailyQuestsWindowViewModel>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::DailyQuests(); }
    /* StorageWt is the window that OnClickStorageFull asks for. */
    bool LeadsTo(WindowType next) const override {
        return next == WindowTypes::XShop() || next == WindowTypes::DailyBonus() || next == WindowTypes::StorageWt();
    }
};

/* Names the same window type as DailyQuestsWindow, so the two must be changed together. */
class DailyQuestsHudButton : public HudWindowOpener {
    WindowType GetWindowType() const override { return WindowTypes::DailyQuests(); }
    int UnlockLvl() const override;
    bool CanBeEnabled() override;
    void OnWake() override;

    Setting<Handle<Text>> questsCount{this, "questsCount"};
    Inject<Signals::DailyQuestsCountUpdated> dailyQuestsCountUpdated{this};
};

}
