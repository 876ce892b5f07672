/*  The root of everybody's tree; it never finishes. Somebody who is left alone for a while chats, waves or strolls, and
    somebody who has been told to follow another keeps up with him.  */
#pragma once

#include "game/gym/grid/RoomCoordinates.h"
#include "game/gym/persons/tasks/CharacterTask.h"

#include <optional>

namespace Quillfen::Liftora {

struct IdleSettingsBalanceData;

class TaskIdle : public CharacterTask {
    enum class IdleSelector { Interaction, Greeting, Walk };

    bool IsInterruptable() const override { return true; }
    void OnActivated() override;
    void OnDeactivated() override;
    UpdateResult OnUpdate(float dt) override;
    bool OnChildFinished(bool isCanceled, CharacterTask& child) override;

    /*  False if there is nobody to follow.  */
    bool KeepFollowing();
    void DrawActivity(float dt);
    bool StartChat();
    void Stroll();

    const IdleSettingsBalanceData* settings_ = nullptr; /* in the tables; without any he only stands */
    float unattendedSeconds_ = 0;

    struct Pair {
        RoomCoordinates own, leader;
        bool operator==(const Pair&) const = default;
    };
    Pair PlacesWith(const Person& leader) const;
    std::optional<Pair> caughtUp_; /* where the two stood then */
};

}
