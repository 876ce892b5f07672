/*  The root of everybody's tree; it never finishes. Somebody who is left alone for a while chats, waves or strolls, and
    somebody who has been told to follow another keeps up with him.  */
#pragma once

#include "game/gym/persons/tasks/CharacterTask.h"

namespace Quillfen::Liftora {

struct IdleSettingsBalanceData;

class TaskIdle : public CharacterTask {
    enum class IdleSelector { Interaction, Greeting, Walk };

    bool IsInterruptable() const override { return true; }
    void OnActivated() override;
    void OnDeactivated() override;
    UpdateResult OnUpdate(float dt) override;

    /*  False if there is nobody to follow.  */
    bool KeepFollowing();
    void DrawActivity(float dt);
    bool StartChat();
    void Stroll();

    const IdleSettingsBalanceData* settings_ = nullptr; /* in the tables; without any he only stands */
    float unattendedSeconds_ = 0;
};

}
