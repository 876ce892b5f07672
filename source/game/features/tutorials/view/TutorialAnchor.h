/*  Marks an element of the interface, so that a tutorial's step can find it by its type while it is on the screen.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  The numbers stand in content/machines/names.csv.  */
enum class TutorialAnchorType {
    ExerciseButton,
    SkipPanel,
    WheelOfFortune,
    ShopButton,
    DailyQuestsButton,
    FriendsButton,
    CoinsButton,
    BucksButton,
    BackButton,
    ExpandButton,
    HqObject,
    TrainersButton,
    DailyQuestPlate,
    DailyQuestArrow,
    EventMap,
    EventStartButton,
    CareeristDetails,
    CustomTraining,
    FirstTrainingSlot,
    SecondTrainingSlot,
    StartTraining,
    GrowthFundButton,
};

class TutorialAnchor : public Component {
public:
    Rectangle& Rect() const { return *GetObject().GetRectangle(); }

    Setting<TutorialAnchorType> type{this, "type"};
};

class TrainersButtonAnchor : public TutorialAnchor {};

}
