/*
 * Gives testers shortcuts into the career: spawning a careerist, starting an event's mini game,
 * writing a screenshot, and nudging one value of the selected careerist. The panel's actions check
 * for a debug build themselves. The modificators share one check in GetSelectedCareerist, and
 * OnPlus and OnMinus pass its result to the Raise or Lower of the derived class.
 */
#include "game/app/debug/CareerDebugTools.h"

#include "engine/Facts.h"
#include "engine/drawing/Image.h"
#include "engine/files/Folders.h"
#include "game/core/framework/Debug.h"
#include "game/features/career/CareerCenter.h"
#include "game/features/career/Careerist.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "platform/window/Display.h"

namespace Quillfen::Liftora {

void CareeristDebugPanel::AddCareerist() {
    if (Facts::Current().isDebugBuild)
        personaSpawner->SpawnPersonaOfType<Careerist>(ZoneSpawnOptions(ZoneSpawnOptions::lobby));
}

void CareeristDebugPanel::RunMiniGame() {
    if (!Facts::Current().isDebugBuild) return;
    // With nobody there AddCareerist spawns one first, and the next line counts on finding it in
    // the manager at once. An available event is needed as well.
    if (personaManager->GetAll<Careerist>().empty()) AddCareerist();
    Careerist* const careerist = personaManager->GetAll<Careerist>().at(0);
    const Shared<const CareerEvent> event = careerEventProvider->AvailableEvents().at(0);
    startMiniGame->Dispatch({.careerist = careerist,
                             .event = event,
                             .scene = event->config.miniGame,
                             .level = event->config.miniGameLevel,
                             .suitabilities = event->SuitabilitiesOf(*careerist)});
}

void CareeristDebugPanel::TakeScreenshot() {
    Display* const display = Display::Current();
    if (!Facts::Current().isDebugBuild || !display) return;
    const FilePath file = GetUniqueFilePath();
    if (display->Capture().Write(file)) Debug::Log("Screenshot taken and saved to: {0}", file.string());
}

FilePath CareeristDebugPanel::GetUniqueFilePath() {
    const FilePath folder = Folders::Persistent() / "Screenshots";
    create_directories(folder);
    FilePath file = folder / "liftora.png";
    // The first free name is taken: with liftora.png and liftora(1).png present the result is
    // liftora(2).png. The file is not created here, so a second call before the writing gives the
    // same name.
    for (int counter = 1; exists(file); ++counter) file = folder / Format("liftora({0}).png", counter);
    return file;
}

Careerist* CareeristDebugModificator::GetSelectedCareerist() const {
    // A release build counts as no selection, so it too ends in null and the line in the log.
    const Persona* const persona = Facts::Current().isDebugBuild ? selector->GetSelected<Persona>() : nullptr;
    auto* const careerist = persona ? dynamic_cast<Careerist*>(&persona->CurrentType()) : nullptr;
    if (!careerist) Debug::LogError("You must select a careerist to perform that action");
    return careerist;
}

void CareeristDebugModificator::OnPlus() {
    if (Careerist* const careerist = GetSelectedCareerist()) Raise(*careerist);
}

void CareeristDebugModificator::OnMinus() {
    if (Careerist* const careerist = GetSelectedCareerist()) Lower(*careerist);
}

void CareeristEnergyModificator::Raise(Careerist& careerist) { careerist.Energy().RestoreOne(); }

void CareeristEnergyModificator::Lower(Careerist& careerist) { std::ignore = careerist.Energy().TrySpend(1); }

void CareeristStatModificator::Raise(Careerist& careerist) {
    CareeristStat& raised = careerist.GetStat(stat());
    // A need of 10 adds 9, one point short of the next level; a need of 1 adds 1 and reaches it.
    // At the top level 1 is added.
    raised.Add(raised.leveledValue.IsMax() ? 1 : std::max(raised.leveledValue.NeedForNextLevel() - 1, 1));
    statsChanged->Dispatch(&careerist);
}

void CareeristStatModificator::Lower(Careerist& careerist) {
    careerist.GetStat(stat()).Subtract(1);
    statsChanged->Dispatch(&careerist);
}

void CareeristXpModificator::Raise(Careerist& careerist) {
    careerist.Exp().AddExp(std::max(careerist.Exp().NeedForNextLevel() - 1, 1));
}

void CareeristXpModificator::Lower(Careerist& careerist) {
    // At most 5 points are taken, and no more than there are: 3 points lose 3 and end at 0.
    careerist.Exp().AddExp(-std::min(careerist.Exp().Experience(), 5));
}

}
