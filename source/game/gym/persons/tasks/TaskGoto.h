/*  Walks to a destination, and tries again when the walker gets stuck. The presenter does the
    walking and reports how it has ended.  */
#pragma once

#include "game/gym/persons/MovementSettings.h"
#include "game/gym/persons/tasks/CharacterTask.h"

#include <optional>
#include <string>

namespace Quillfen::Liftora {

class Destination;

enum class Interruption { Allowed, Forbidden };

class TaskGoto : public CharacterTask {
public:
    /*  A mode takes the place of the one in the settings.  */
    TaskGoto(Shared<const Destination> destination, const MovementSettings& settings, Interruption interruption,
             std::optional<MovementMode> mode = std::nullopt);

    /*  The walk turns there at the next update, with all its retries.  */
    void UpdateDestination(Shared<const Destination> destination);
    /*  The mode holds for so many seconds, after which that of the settings returns; 0 is for good.  */
    void ChangeMovementMode(MovementMode mode, float returnBackTime);

    MovementResult Result() const { return result_.value_or(MovementResult::Failed); }
    std::string ToString() const { return current_.ToString(); }

private:
    bool IsInterruptable() const override { return interruption_ == Interruption::Allowed; }
    void OnActivated() override { BeginAnew(); }
    UpdateResult OnUpdate(float dt) override;
    void OnAborted() override;

    void BeginAnew();
    void SendWalk();
    void OnWalkEnded(int personId, MovementResult result);
    void CountDownTemporaryMode(float dt);
    UpdateResult NextTry(float dt);

    Shared<const Destination> destination_;
    const MovementSettings settings_;
    MovementSettings current_; /* with the mode in force */
    int retriesLeft_ = 0;      /* below 0: without end */
    const Interruption interruption_;
    std::optional<MovementResult> result_; /* none while he walks */
    bool needsUpdate_ = false;
    float secondsToRetry_ = 0;
    float temporaryModeSeconds_ = 0;
};

}
