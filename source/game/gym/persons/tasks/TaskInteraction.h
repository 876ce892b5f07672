/*  A chat: the person walks up to another, and both talk for a while. Only he has this task; the other one is borrowed
    by his idle marker. In a queue they talk where they stand.  */
#pragma once

#include "game/gym/persons/AnimationSocial.h"
#include "game/gym/persons/MovementSettings.h"
#include "game/gym/persons/tasks/CharacterTask.h"

namespace Quillfen::Liftora {

class TaskInteraction : public CharacterTask {
public:
    TaskInteraction(const Person& otherPerson, AnimationSocial emote, float emoteSeconds);

    /*  Both are idle in the same room, or near each other in the same queue, and neither is selected.  */
    static bool IsInteractionPossible(const Person& person, const Person& other);
    static bool IsCloseEnough(const Person& person, const Person& other);
    /*  It is possible, and the other one neither talks nor walks.  */
    static bool CanBegin(const Person& person, const Person& other);
    /*  Ends his part in a chat, if he has one.  */
    static void Release(Person& person);

private:
    bool IsInterruptable() const override { return true; }
    bool OnStart() override;
    UpdateResult OnUpdate(float dt) override;
    void OnAborted() override { CleanUp(); }
    void OnDeactivated() override { CleanUp(); }
    bool OnChildFinished(bool isCanceled, CharacterTask&) override { return !isCanceled; }

    Person* Partner() const;
    bool BeginTalking();
    void OnWalkEnded(int personId, MovementResult result);
    bool AreTalking() const;
    void CleanUp();

    int otherPersonId_;
    const AnimationSocial emote_;
    float secondsLeft_;
    bool isWalking_ = false;
    bool hasPartnerJoined_ = false;
};

}
