/*  The two places in which the backpack of the daily quests is shown: their window, and the HUD once it is full. The
    quest pays; its lootbox only shows what.  */
#pragma once

#include "engine/interface/widgets/Gauge.h"
#include "game/player/rewards/LootboxView.h"
#include "game/ui/hud/SmartHintButton.h"

namespace Quillfen::Liftora {

class DailyQuestManager;
class ILootboxGenerator;
namespace Signals {
class DailyQuestsCountUpdated;
class WindowRequestSignal;
}

class DailyQuestLootboxView : public MediatedView {
    void OnBackpackLoaded();
    void OnBackpackUpdated(float value);

    Setting<Handle<LootboxView>> lootbox{this, "lootbox"};
    Setting<Handle<Bar>> backpackProgress{this, "backpackProgress"};
    Operation onBackpackLoaded_{this, "OnBackpackLoaded", &DailyQuestLootboxView::OnBackpackLoaded};
    Operation onBackpackUpdated_{this, "OnBackpackUpdated", &DailyQuestLootboxView::OnBackpackUpdated};

    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<ILootboxGenerator> lootboxGenerator{this};
    Tween filling_;
};

class BackPackSmartHint : public SmartHintButton {
    void Subscribe() override;
    void Init() override;
    void OnClick() override;
    void CheckQuest();

    Setting<float> delay{this, "delay", 3};
    Setting<Handle<LootboxView>> viewModel{this, "viewModel"};

    Inject<DailyQuestManager> dailyQuestManager{this};
    Inject<ILootboxGenerator> lootboxGenerator{this};
    Inject<Signals::DailyQuestsCountUpdated> dailyQuestsCountUpdated{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Tween pending_;
};

}
