#pragma once

#include "engine/objects/Delegate.h"
#include "engine/records/Enumeration.h"
#include "engine/values/Format.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

enum class MovementMode { Walking, WalkingFast, Running };
enum class MovementResult { Failed, Complete, Stopped, UpdatedDestination, Stuck, WrongDestination, NoNavMesh };

/*  Told once how a walk has ended, with the id of the walker; possibly before the request for it has returned. It may
    be empty, or its owner gone: test it before the call.  */
using MovementCallback = Delegate<void(int, MovementResult)>;

/*  How one kind of walk is performed.  */
struct MovementSettings {
    MovementMode mode = MovementMode::Walking;
    bool blendAnimations = false;
    int priorityDelta = 0;
    int numRetries = -1;  /* without end */
    float retryDelay = 1; /* seconds */
    static void Describe(RecordType& record);
    bool operator==(const MovementSettings&) const = default;

    static MovementSettings Default() { return {}; }
    std::string ToString() const {
        return Format("Mode: {0}, blend animations: {1}, priorityDelta: {2}, numRetries: {3}, retryDelay: {4}",
                      NameOf(mode), blendAnimations, priorityDelta, numRetries, retryDelay);
    }
};
/*  The settings as those see them who may only read them.  */
using IMovementSettingsInfo = const MovementSettings;

}
