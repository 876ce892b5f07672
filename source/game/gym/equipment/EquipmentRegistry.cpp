/*
 * Keeps a list of who waits for which exercise and calls them with a piece, either at once on
 * subscribing or later when a piece is reported. Being called does not end a subscription: it
 * lasts until the same exercise and callback are unsubscribed, or the callback is empty.
 */
#include "game/gym/equipment/EquipmentRegistry.h"

#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"

namespace Quillfen::Liftora {

void EquipmentRegistry::SubscribeToExercise(const Exercise& exercise, Callback toDoWhenExerciseBecomesAvailable,
                                            bool fireNowIfFree, std::optional<int> preferableId) {
    const Subscriber subscriber{&exercise, std::move(toDoWhenExerciseBecomesAvailable)};
    // Entered before anything is called, so that a callback which unsubscribes at once finds its
    // entry. The same pair is not entered twice.
    if (!std::ranges::count(subscribers_, subscriber)) subscribers_.push_back(subscriber);
    if (!fireNowIfFree) return;

    // One that the player has in hand would be taken from under his finger.
    const auto rankOf = [&](int id) {
        const bool isInHand =
            id == equipmentManager->SelectedEquipmentId() || id == equipmentManager->EditingEquipmentId();
        // Pairs compare by their first part first: a piece not in hand (true, false) beats the
        // preferred one in hand (false, true). Equal ranks keep the piece found first.
        return std::pair(!isInHand, id == preferableId);
    };
    Equipment* chosen = nullptr;
    for (const auto& [id, piece] : equipmentManager->Equipments())
        if (piece->IsUsable() && piece->CanDoExercise(exercise) && (!chosen || rankOf(id) > rankOf(chosen->Id())))
            chosen = piece.get();
    if (chosen) subscriber.callback(*chosen);
}

void EquipmentRegistry::UnsubscribeFromExercise(const Exercise& exercise,
                                                const Callback& toDoWhenExerciseBecomesAvailable) {
    std::erase(subscribers_, Subscriber{&exercise, toDoWhenExerciseBecomesAvailable});
}

void EquipmentRegistry::OnEquipmentProbablyBecomeAvailable(IEquipmentInfo& equip) {
    std::erase_if(subscribers_, [](const Subscriber& subscriber) { return !subscriber.callback; });
    // The callback is tested again because an earlier call in this loop may have emptied it.
    for (const Subscriber& subscriber : std::vector(subscribers_))
        if (subscriber.callback && equip.CanDoExercise(*subscriber.exercise)) subscriber.callback(equip);
}

}
