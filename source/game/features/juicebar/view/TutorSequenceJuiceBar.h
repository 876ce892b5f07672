/*  The lesson that comes with the bar: the player makes an apple juice, serves it to a guest who comes for that, picks
    the apple tree while he drinks, and takes his pay.  */
#pragma once

#include "game/features/tutorials/TutorSequenceBase.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/rooms/RoomType.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class Equipment;
class Exercise;
class FruitTreeActor;
class IDateTime;
class ILogicTutorial;
class IPersonManager;
class IRewarder;
class IRoomManager;
class JuiceQuestManager;
class LogicJuiceBar;
class Person;
class PersonJuicer;
enum class ExerciseInitiator;

class TutorSequenceJuiceBar : public TutorSequenceBase {
public:
    std::string ID() const override { return "TutorSequenceJuiceBar"; }
    bool IsNeeded() const override;
    bool NeedBlockGameSave() const override { return true; }
    bool Init() override;
    void Start() override;

private:
    void TeachThePress();
    void TeachServing();
    void TeachPicking();
    void TeachCollecting();
    void CompleteSequence() override;
    void OnRoomUnlock(RoomType type);

    /*  A step that nobody can tap through, and that ends when the camera is there.  */
    TutorStepLogic& AddCameraStep(std::string name, std::function<CameraMovement()> movement);
    /*  A step in which only the guest and the icon over him can be tapped.  */
    TutorStepLogic& AddGuestStep(std::string name, std::string_view messageKey);

    SceneObject* GuestObject() const;

    void ShowMakeJuiceArrow();
    void OnJuiceDragBegin();
    void OnJuiceDragEnd();
    Task<> SpawnJuicer();
    void OnCharacterStartExerciseEvent(Person& person, Equipment& equipment, const Exercise& exercise,
                                       ExerciseInitiator initiator, TimeSpan duration, ExerciseFlags flags,
                                       float speed);
    /*  Zero is without end.  */
    void SetDrinkDuration(TimeSpan duration) const;
    void FillFruitTree() const;
    bool IsTreeMissingOrNotFull() const;

    Inject<IRewarder> rewarder{this};
    Inject<IAnalytics> analytics{this};
    Inject<IPersonManager> personManager{this};
    Inject<IRoomManager> roomManager{this};
    Inject<LogicJuiceBar> logicJuiceBar{this};
    Inject<JuiceQuestManager> juiceQuestManager{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IDateTime> dateTime{this};

    Event<> cameraMovementComplete_;
    Handle<FruitTreeActor> fruitTreeActor_;
    Handle<PersonJuicer> person_;
};

}
