/*  The steps that hold a tutorial until the player or the game has done something.  */
#include "engine/interface/Rectangle.h"
#include "engine/pointer/PointerInput.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/features/dailyquests/DailyQuestSignals.h"
#include "game/features/quests/QuestSignals.h"
#include "game/features/tutorials/ScenarioWindowsHelper.h"
#include "game/features/tutorials/steps/SceneLookups.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/IEquipmentActor.h"
#include "game/gym/equipment/view/ExerciseSelectorPanel.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/Person.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/gym/rooms/RoomEvents.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/PlayerActivity.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

namespace {
// --------------------------------------------------------------------------------------------------- guests and pieces

class WaitForAssemblyCompleteStep : public WaitForEventStep<EquipmentAssemblyCompleteEvent, Equipment&, bool> {
    void OnEvent(Equipment& equipment, bool /*skipped*/) override {
        // Compares the type of the equipment, so any piece of that type counts, whether its
        // assembly was skipped or not.
        if (equipment.GetEstateType().id == id()) Send(finishEvent());
    }

    // Declared here because WaitForEventStep brings no finishEvent, while WaitForSignalStep does.
    // An heir of the former either declares its own or calls Finish, as WaitForEquipSelectionStep
    // does.
    Parameter<std::string> finishEvent{this, "FinishEvent"};
    Parameter<int> id{this, "Id"};
};

/*  A deselection counts too, here and below.  */
class WaitForCharacterSelectionStep
    : public WaitForSignalStep<Signals::SelectPersonSignal, Handle<Person>, bool, bool> {
    void OnSignal(Handle<Person>, bool, bool) override { Send(finishEvent()); }
};

class WaitForExactCharacterSelectionStep
    : public WaitForSignalStep<Signals::SelectPersonSignal, Handle<Person>, bool, bool> {
    void OnSignal(Handle<Person> person, bool, bool) override {
        const ICharacterActor* const actor = person ? person->GetActor() : nullptr;
        // Compares scene objects and not IDs. An empty handle, or a person without an actor, sends
        // nothing and the step goes on waiting.
        if (actor && characterToSelect() == &actor->GameObject()) Send(finishEvent());
    }

    ObjectParameter characterToSelect{this, "characterToSelect"};
};

class WaitForEquipSelectionStep : public WaitForEventStep<EquipmentSelectionEvent, Equipment&, bool> {
    void OnEvent(Equipment& equipment, bool /*selected*/) override {
        // Any piece that offers something the guest asks for will do, not one certain piece. While
        // the variable is empty, no selection counts.
        if (character() && WantsToUse(PersonOf(*character()), equipment)) Finish();
    }

    ObjectParameter character{this, "character"};
};

class WaitForExerciseStartStep
    : public WaitForEventStep<CharacterStartExerciseEvent, Person&, Equipment&, const Exercise&, ExerciseInitiator,
                              TimeSpan, ExerciseFlags, float> {
    void Enter() override {
        // Without the flag, or without a panel in the scene, panel is null and the loop below does
        // not run.
        const auto panel = hideExerciseDurations() ? World::FindFirst<ExerciseSelectorPanel>() : nullptr;
        // The number of icons is not asked for: the loop stops at the first tier without one. With
        // icons for tiers 0 to 2 it clears three texts and ends at 3. The texts are not put back
        // on exit.
        for (int tier = 0; panel && panel->GetExerciseSelectorIcon(tier); ++tier)
            panel->GetExerciseSelectorIcon(tier)->GenericView()->SetText("Duration", std::string());
    }
    void OnEvent(Person&, Equipment& piece, const Exercise&, ExerciseInitiator, TimeSpan, ExerciseFlags,
                 float) override {
        // The actor is null when no machine is given, and the test below then lets every exercise
        // pass. If the machine has ID 7, a start on machine 9 is ignored.
        const auto actor = equip() ? equip()->Get<IEquipmentActor>() : nullptr;
        if (actor && actor->Id() != piece.Id()) return;
        // Finish comes before the event, because the event may take the machine out of this state.
        Finish();
        Send(finishEvent());
    }

    ObjectParameter equip{this, "equip"}; /* only what begins there counts; without it, any exercise */
    Parameter<std::string> finishEvent{this, "FinishEvent"};
    Parameter<bool> hideExerciseDurations{this, "HideExerciseDurations"};
};

/*  Somebody else has taken the machine, or it has broken.  */
class WaitTillEquipmentIsTakenStep : public TutorialStep {
    void OnUpdate() override {
        const auto actor = equip() ? equip()->Get<IEquipmentActor>() : nullptr;
        // An object that is gone, or that has no equipment actor, counts as taken too, so the
        // tutorial does not wait for a machine that no longer exists.
        if (!actor || !actor->EquipmentInfo()->IsUsable()) Send(finishEvent());
    }

    ObjectParameter equip{this, "equip"};
    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

class WaitForExerciseEndStep : public WaitForEventStep<CharacterEndedExerciseEvent, Person&, Equipment*,
                                                       const Exercise&, ExerciseInitiator, ExerciseFlags> {
    void OnEvent(Person&, Equipment*, const Exercise&, ExerciseInitiator, ExerciseFlags) override {
        // Neither the person nor the machine is looked at: the end of anybody's exercise sends the
        // event, whereas WaitForExerciseStartStep can be tied to one machine.
        Send(finishEvent());
    }

    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

class WaitForQuestToClaimStep : public WaitForEventStep<VisitorQuestClaimedRequest, Person&> {
    // The claim of any guest's quest counts.
    void OnEvent(Person&) override { Send(finishEvent()); }

    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

class WaitTillClubEditCompleteStep : public TutorialStep {
    void OnUpdate() override {
        // Tests a condition and not a change: if the club is not being edited at the first update,
        // the step finishes right then.
        if (!presenter->IsClubInEditingMode()) Finish();
    }
};

/*  Comes before a move of the camera, which would tear him out of what he has begun.  */
class WaitTillPlayerIsFreeStep : public TutorialStep {
    void OnUpdate() override {
        // Asked anew at each update, so a player who is busy on entry only delays the lesson.
        if (playerActivity->IsFreeForLesson()) Finish();
    }

    Inject<PlayerActivity> playerActivity{this};
};

class WaitForExpansionStep : public WaitForEventStep<RoomSizeUpdatedEvent, Room&> {
    // The room is ignored, so a new size of any room ends the wait.
    void OnEvent(Room&) override { Send(finishEvent()); }

    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

// ------------------------------------------------------------------------------------------------------- the interface

class WaitForDailyQuestSeenStep
    : public WaitForSignalStep<Signals::QuestSeen<DailyQuest, DailyQuestData>, Handle<DailyQuest>> {
    // Any daily quest will do; the one that was seen is not compared with anything.
    void OnSignal(Handle<DailyQuest>) override { Send(finishEvent()); }
};

class WaitForGymSwitchStep : public WaitForSignalStep<Signals::SwitchToAnotherGym, std::shared_ptr<Player>> {
    void OnSignal(std::shared_ptr<Player>) override { Send(finishEvent()); }
};

class WaitForWindowOpenStep : public WaitForSignalStep<Signals::WindowOpened, WindowType> {
    void OnSignal(WindowType type) override {
        // The scenario's window type and the game's are different enumerations, so the helper has
        // to match them.
        if (!ScenarioWindowsHelper::Is(window(), type)) return;
        // The lock is set before the event goes out, so it already holds when the next state
        // begins. It is not released on exit: a SetPreventWindowClose with false does that.
        if (preventWindowFromClosing()) GUIRoot::Windows().PreventWindowClose(true);
        Send(finishEvent());
    }

    Parameter<ScenarioWindowType> window{this, "window"};
    Parameter<bool> preventWindowFromClosing{this, "PreventWindowFromClosing"};
};

class WaitForWindowCloseStep : public WaitForSignalStep<Signals::WindowClosed, WindowType> {
    void OnSignal(WindowType type) override {
        // Other windows may close meanwhile without ending the wait. A lock set by
        // WaitForWindowOpenStep is not touched here.
        if (ScenarioWindowsHelper::Is(window(), type)) Send(finishEvent());
    }

    Parameter<ScenarioWindowType> window{this, "window"};
};

class SetPreventWindowClose : public InstantStep {
    // Works in both directions and stays after the state, so a step that passes true needs a later
    // one that passes false.
    void Act() override { GUIRoot::Windows().PreventWindowClose(preventWindowsClose()); }

    Parameter<bool> preventWindowsClose{this, "PreventWindowsClose"};
};

/*  Shows the element in the shade's hole until a finger comes down on it. The element gets that press, too.  */
class WaitForClickTutorialStep : public TutorialStep {
    // The element has to be there on entry; OnUpdate tests it again, since it may disappear while
    // the step waits.
    void Enter() override { presenter->ShowRectAt(*element(), rectOffset(), /*isShadowVisible=*/true); }
    void Exit() override { presenter->HideRect(); }

    void OnUpdate() override {
        const PointerInput& input = PointerInput::Current();
        // Only the moment of the press counts, so a finger that was already down when the state
        // began does not finish the step.
        if (!input.WentDown() || !element()) return;
        const Rectangle& rectangle = *element()->GetRectangle();
        // Contains is given the point that PointUnder has worked out for this rectangle and not
        // the raw pointer position. If there is no such point, the press is ignored.
        const std::optional<Vector2> point = rectangle.PointUnder(input.Position(), nullptr);
        if (point && rectangle.Contains(*point)) Finish();
    }

    ObjectParameter element{this, "obj"};
    // Passed on for the hole alone. The press is tested against the element's own rectangle,
    // without this offset.
    Parameter<Vector2> rectOffset{this, "rectOffset"};
};
}

// Registers every step above in the default space, SetPreventWindowClose included, although that
// one waits for nothing. A new step has to be added here.
void RegisterWaitSteps() {
    RegisterSteps<WaitForAssemblyCompleteStep, WaitForCharacterSelectionStep, WaitForExactCharacterSelectionStep,
                  WaitForEquipSelectionStep, WaitForExerciseStartStep, WaitTillEquipmentIsTakenStep,
                  WaitForExerciseEndStep, WaitForQuestToClaimStep, WaitTillClubEditCompleteStep,
                  WaitTillPlayerIsFreeStep, WaitForExpansionStep, WaitForDailyQuestSeenStep, WaitForGymSwitchStep,
                  WaitForWindowOpenStep, WaitForWindowCloseStep, SetPreventWindowClose, WaitForClickTutorialStep>();
}

}
