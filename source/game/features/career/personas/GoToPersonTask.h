/*  Walks a persona to a destination. A walk that fails or gets stuck is tried again, and given up in the end, so that
    the tasks behind it always get their turn.  */
#pragma once

#include "game/features/career/personas/TasksQueue.h"
#include "game/gym/navigation/NavigationController.h"
#include "game/gym/persons/MovementSettings.h"

namespace Quillfen::Liftora {

class Destination;
class DestinationConverters;

class GoToPersonTask : public PersonTask {
public:
    GoToPersonTask(Shared<const Destination> destination, const MovementSettings& movementSettings)
        : destination_(std::move(destination))
        , movementSettings_(movementSettings) {}

    void UpdateDestinationTo(Shared<const Destination> destination, const MovementSettings& movementSettings);
    /*  Returns the animation's index in the category "Walking".  */
    static int GetWalkingAnimation(MovementMode mode, bool blendAnimations) {
        return blendAnimations ? 0 : static_cast<int>(mode) + 1;
    }

private:
    void OnStart() override;
    UpdateResult OnUpdate(float seconds) override;
    void OnComplete() override;
    void StartMoving();
    void FollowDestination();
    void OnNavigationComplete(NavigationResult result);

    Inject<DestinationConverters> worldPositionGetter{this};
    Shared<const Destination> destination_;
    MovementSettings movementSettings_;
    UpdateResult updateResult_ = UpdateResult::Running;
    Vector3 targetWorldPos_{0};
    float secondsToWait_ = 0; /* until the next try, or the next look at a destination that may move */
    int failures_ = 0;
};

}
