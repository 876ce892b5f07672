/*  The cards in the window of the daily quests. A card turns over when its quest is claimed, and again when the next
    one comes; what it shows changes while it is seen edge-on.  */
#pragma once

#include "engine/interface/binding/NamedEvent.h"
#include "engine/interface/widgets/Text.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Operation.h"
#include "game/features/dailyquests/DailyQuest.h"
#include "game/features/quests/view/QuestRewardView.h"

namespace Quillfen::Liftora {

enum class DailyQuestState { New, InProgress, Cooldown, ReadyToClaim };

class DailyQuestViewModel : public Object {
public:
    void SetQuest(DailyQuest& quest);
    void OnDailyQuestReplaced(const Handle<DailyQuest>& oldOne, const Handle<DailyQuest>& newOne);
    /*  Every frame: the wait runs, and guests train behind the window.  */
    void Update();
    void OnTurned();

private:
    void TurnOver();
    void UpdateState();
    void OnTap();
    void TrySkip();

    template <DailyQuestState wanted> bool Is() const { return state() == wanted; }
    bool HasIcon() const { return !icon().empty(); }
    bool HasSecondaryIcon() const { return !secondaryIcon().empty(); }

    using Self = DailyQuestViewModel;
    Property<DailyQuestState> state{this, "State"};
    Computed<bool> isInProgress{this, "IsInProgress", &Self::Is<DailyQuestState::InProgress>, state};
    Computed<bool> isInCooldown{this, "IsInCooldown", &Self::Is<DailyQuestState::Cooldown>, state};
    Computed<bool> isReadyToClaim{this, "IsReadyToClaim", &Self::Is<DailyQuestState::ReadyToClaim>, state};
    Property<std::string> title{this, "Title"}, icon{this, "Icon"}, secondaryIcon{this, "SecondaryIcon"};
    Computed<bool> hasIcon{this, "HasIcon", &Self::HasIcon, icon};
    Computed<bool> hasSecondaryIcon{this, "HasSecondaryIcon", &Self::HasSecondaryIcon, secondaryIcon};
    Property<float> progressValue{this, "ProgressValue"};
    Property<std::string> progressString{this, "ProgressString"}, cooldown{this, "Cooldown"};
    Property<bool> skipAvailable{this, "SkipAvailable"};
    Property<int> skipCost{this, "SkipCost"};
    ListProperty<Shared<QuestRewardViewModel>> rewards{this, "Rewards"};

    NamedEvent<Handle<Object>> flip{this, "Flip"}; /* with itself, to be told of the turn */
    NamedEvent<std::string> hintErrorOccured{this, "HintErrorOccured"};
    Operation onTap_{this, "OnTap", &Self::OnTap};
    Operation trySkip_{this, "TrySkip", &Self::TrySkip};

    Handle<DailyQuest> quest_;
    bool isTurning_ = false; /* it still shows what is no longer so */
};

class LockedDailyQuestViewModel : public Object {
public:
    Property<int> levelNeeded{this, "LevelNeeded"};
};

class FlippingPanel : public Component {
    /*  One that is turning already begins anew, so that no change is missed.  */
    void Flip(Handle<Object> card);
    Tween Turn(float fromDegrees, float toDegrees);

    Setting<float> flipSpeed{this, "flipSpeed", 1.1f}; /* seconds for each half */
    Setting<Ease> ease{this, "ease", Ease::OutBack}, ease2{this, "ease2", Ease::OutBack};
    Operation flip_{this, "Flip", &FlippingPanel::Flip};
    Tween turning_;
    float degrees_ = 0;
};

/*  A few words that fade in and out. While they are shown, others are ignored.  */
class QuickMessagePanel : public Component {
public:
    void Show(std::string message);

private:
    Setting<Handle<Text>> text{this, "text"};
    Setting<float> showTime{this, "showTime", 3};
    Operation show_{this, "Show", &QuickMessagePanel::Show};
    bool isActive_ = false;
};

}
