/*
 * Frames each step's entry and exit: base class, crash data and presenter come before Subscribe
 * and Enter, and on exit the listeners go before Exit cleans up.
 */
#include "game/features/tutorials/steps/TutorialStep.h"

#include "game/features/tutorials/view/PresentationTutorial.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {

void TutorialStep::OnEnter() {
    InjectableFsmStateAction::OnEnter();
    CrashMetadata::Set("TutorialState", Machine().StateName());
    CrashMetadata::Set("TutorialStep", ShortName(ClassName(*this)));
    presenter = World::FindFirst<PresentationTutorial>();
    // Listens before Enter, so no signal raised there is missed.
    Subscribe();
    Enter();
}

void TutorialStep::OnExit() {
    if (!Machine().Acts()) return;
    Unsubscribe();
    Exit();
}

}
