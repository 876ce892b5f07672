/*  A waiting list for a free piece that offers an exercise. Whoever is called back tries to reserve the piece, and
    unsubscribes once that has worked.  */
#pragma once

#include "engine/objects/Delegate.h"
#include "game/Common.h"

#include <optional>

namespace Quillfen::Liftora {

class Exercise;
class IEquipmentInfo;

class IEquipmentSubscription {
public:
    using Callback = Delegate<void(IEquipmentInfo&)>;
    virtual ~IEquipmentSubscription() = default;

    /*  With fireNowIfFree a piece that is free already is offered within the call, the preferred one if it can be.  */
    virtual void SubscribeToExercise(const Exercise& exercise, Callback toDoWhenExerciseBecomesAvailable,
                                     bool fireNowIfFree, std::optional<int> preferableId = {}) = 0;
    virtual void UnsubscribeFromExercise(const Exercise& exercise,
                                         const Callback& toDoWhenExerciseBecomesAvailable) = 0;
};

}
