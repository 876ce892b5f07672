/*  The race on screen: it runs a heat, moves the four figures and the camera with it, and is the view model of the
    race's interface. The state machines of content/machines/Race say when what begins, by calling its operations.  */
#pragma once

#include "engine/drawing/Camera.h"
#include "engine/interface/binding/Property.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/features/career/race/RaceRules.h"

namespace Quillfen::Liftora {

class CharacterBodyController;

/*  A face on the bar that shows the whole way.  */
class RaceRunnerViewModel : public Object {
public:
    Property<Handle<Object>> portrait{this, "Portrait"};
    Property<float> way{this, "Way"};
    Property<bool> isMy{this, "IsMy"};
};

class Race : public Component {
public:
    using Body = Handle<CharacterBodyController>;

    Property<bool> runsAlone{this, "RunsAlone"};

    /*  Builds the track below that object and puts the figures on the line. Throws for an unknown level.  */
    void SetUp(std::string_view level, SceneObject& track, Body talent, const std::vector<Body>& rivals);
    /*  Null until the count begins.  */
    const RaceHeat* Heat() const { return heat_ ? &*heat_ : nullptr; }
    bool IsRunning() const { return stage_ == Stage::Running; }

private:
    enum class Stage { Waiting, Counting, Running, Over };
    struct Figure {
        Body body; /* its parent moves along the lane */
        Shared<RaceRunnerViewModel> face;
        float lane = 0;
        bool hasStopped = false;
    };

    // The race's state machines call these.
    void Prepare(float arms, float cardio, float legs, float torso);
    void Count(std::string key);
    void Start();
    void Tap();
    void RunAlone(bool alone) { runsAlone.Set(alone); }
    void Pose(std::string clip);
    int Cheer();

    void OnUpdate() override;
    void TapAlone(float seconds);
    void FinishRun();
    void ShowStanding();
    void Show(Figure& figure, const RaceHeat::Runner& runner);
    void Celebrate(Figure& figure, int finishedAt);
    void Play(const Figure& figure, std::string_view clip, float pace = 1) const;
    float MetresToRival() const;
    void MoveCamera(float seconds);
    void ShowTrackInSight();
    void Announce(std::string_view key);
    void Tell(std::string_view event) const;
    Routine Applaud();

    Operation prepare_{this, "Prepare", &Race::Prepare};
    Operation count_{this, "Count", &Race::Count};
    Operation start_{this, "Start", &Race::Start};
    Operation tap_{this, "Tap", &Race::Tap};
    Operation runAlone_{this, "RunAlone", &Race::RunAlone};
    Operation pose_{this, "Pose", &Race::Pose};
    Operation cheer_{this, "Cheer", &Race::Cheer};

    Property<bool> isWaiting{this, "IsWaiting", true}, wasEven{this, "WasEven"};
    Property<bool> isOver{this, "IsOver"}, hasWon{this, "HasWon"};
    Property<std::string> countText{this, "CountText"};
    Property<int> place{this, "Place"}, breathSteps{this, "BreathSteps", 12};
    Property<float> ringSize{this, "RingSize"};
    ListProperty<Shared<RaceRunnerViewModel>> runners{this, "Runners"};

    Setting<Handle<Camera>> camera{this, "camera"};
    Setting<Handle<SceneObject>> tape{this, "tape"};
    Setting<Handle<SceneObject>> beat{this, "beat"}; /* closes round the talent's feet until the next tap is due */
    Setting<Handle<SceneObject>> placeBadge{this, "placeBadge"}, countBadge{this, "countBadge"};
    Setting<std::vector<Handle<SceneObject>>> thumbs{this, "thumbs"};
    Setting<Vector2> ringSizes{this, "ringSizes"}; /* its size at a tap, and when the next is due */

    Shared<Json> look_;
    Handle<SceneObject> track_;
    std::optional<RaceRules> rules_;
    std::optional<RaceHeat> heat_;
    std::vector<Figure> figures_; /* the talent first */
    Stage stage_ = Stage::Waiting;
    float secondsToOwnTap_ = 0, secondsSincePlaceChange_ = 0;
    float secondsOfSlowMotion_ = 0;
    float cameraMetres_ = 0, cameraToRival_ = 0, closeUp_ = 1;
    float metresOfSight_ = -1000; /* for which the track is shown */
    bool hasCalledSprint_ = false, isTapeWhole_ = true;
    Tween evenFlash_, announcement_;
};

}
