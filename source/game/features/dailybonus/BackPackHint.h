/*  The hint that says what the backpack of the daily quests holds, and the button that
    pops it up while it is pressed.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/binding/Property.h"
#include "engine/objects/Operation.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IDailyQuestManager;
namespace Signals {
class DailyQuestReplaced;
}

class BackPackRewardHintView : public MediatedView {
public:
    Property<std::string> titleRewardName{this, "TitleRewardName"};
    Property<std::string> amountRepair{this, "AmountRepair"};     /* wrenches */
    Property<std::string> amountResource{this, "AmountResource"}; /* all other things together */

private:
    void OnStart() override;
    void Refresh();

    InjectOptional<IDailyQuestManager> dailyQuestManager{this};
    InjectOptional<Signals::DailyQuestReplaced> dailyQuestReplaced{this};
};

/*  Shows the hint while it is pressed: its template wires "down" and "up" to it. Nothing shipped uses it yet.  */
class HintActivator : public MediatedView {
    void OnPointerDown();
    void OnPointerUp();

    Setting<Handle<SceneObject>> hint_{this, "_hint"};
    InjectOptional<IDailyQuestManager> dailyQuestManager{this};
    Operation onPointerDown_{this, "OnPointerDown", &HintActivator::OnPointerDown};
    Operation onPointerUp_{this, "OnPointerUp", &HintActivator::OnPointerUp};
};

}
