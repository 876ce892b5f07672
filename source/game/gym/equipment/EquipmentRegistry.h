/*  The waiting list for free pieces. The equipment manager wakes it whenever a piece may have become free.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/gym/equipment/IEquipmentSubscription.h"

#include <vector>

namespace Quillfen::Liftora {

class IEquipmentManager;

class EquipmentRegistry : public Object, public IEquipmentSubscription {
public:
    void SubscribeToExercise(const Exercise& exercise, Callback toDoWhenExerciseBecomesAvailable, bool fireNowIfFree,
                             std::optional<int> preferableId = {}) override;
    void UnsubscribeFromExercise(const Exercise& exercise, const Callback& toDoWhenExerciseBecomesAvailable) override;

    /*  Calls all who wait for one of its exercises. Who subscribes or unsubscribes
        meanwhile counts from the next time on.  */
    void OnEquipmentProbablyBecomeAvailable(IEquipmentInfo& equip);
    void ExerciseCompleted(IEquipmentInfo& equip) { OnEquipmentProbablyBecomeAvailable(equip); }
    void EquipmentPlaced(IEquipmentInfo& equip) { OnEquipmentProbablyBecomeAvailable(equip); }

private:
    struct Subscriber {
        Handle<const Exercise> exercise;
        Callback callback;
        bool operator==(const Subscriber&) const = default;
    };

    Inject<IEquipmentManager> equipmentManager{this};
    std::vector<Subscriber> subscribers_;
};

}
