/*
 * Keeps two lists of templates: those that may still run in this gym, and those of them that run
 * now. The first is filled once from the provider. StartNeededSequences picks from it, and
 * StartTutorial has the runner make a copy and enters the template in the second list. Completing
 * and postponing both pass through End, which stops the copy, asks for a save and arranges the
 * next choice. Questions from other features are answered from the two lists and the saved ids, so
 * the save must be loaded before the lists are filled.
 */
#include "game/features/tutorials/LogicTutorial.h"

#include "engine/container/Context.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/IScenarioRunner.h"
#include "game/features/tutorials/ITutorialsProvider.h"
#include "game/features/tutorials/TutorialSequence.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/features/tutorials/TutorialStateProvider.h"
#include "game/ui/windows/PlayerActivity.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {

// The flag holds back the automatic choice and the questions about need; a forced StartTutorial
// does not ask it.
bool LogicTutorial::TutorialsEnabled() { return !LocalDebugData::NoTutorialsMode; }

void LogicTutorial::Start() {
    tutorialStateProvider->logicTutorial = this;
    reloadGym->AddListener(this, &LogicTutorial::CleanAllTutorials);
}

void LogicTutorial::CleanUp() { reloadGym->RemoveListener(this, &LogicTutorial::CleanAllTutorials); }

bool LogicTutorial::Deserialize(TutorialSaveModel save) {
    savedData_ = std::move(save);
    return true;
}

void LogicTutorial::OnGameStarted(const GameStartedData&) {
    CollectCandidates();
    // Listens only after the candidates are collected, since StartTutorial finds its id among
    // them.
    forceTutorialStart->AddListener(this, &LogicTutorial::StartTutorial);
}

void LogicTutorial::CollectCandidates() {
    // Both the game's start and the questions about need lead here, and a second pass would enter
    // every template twice.
    if (std::exchange(hasCollected_, true)) return;
    for (const Handle<TutorialSequence>& tutorial : tutorialsProvider->GetTutorialSequences()) {
        if (IsFinished(*tutorial) || !tutorial->IsAvailableOn(game->Mode())) continue;
        Guard([&] { return "[Tutorial] preparing " + tutorial->Id(); },
              [&] {
                  // Injection goes first because Init may already use what is injected, as
                  // MachineTutorial does to listen for free machines.
                  binder->Inject(*tutorial);
                  if (tutorial->Init() && tutorial->CheckFile()) tutSequences_.push_back(tutorial);
              });
    }
}

// ------------------------------------------------------------------------------------------------------------- running

void LogicTutorial::StartNeededSequences() {
    if (!TutorialsEnabled() || !game->HasStarted()) return;
    if (!playerActivity->IsFreeForLesson()) return StartOnceFree().Detach();
    if (IsAnyBlockingTutorialRunning())
        return Debug::Log(
            "[Tutorial] Not starting next tutorial because there is a blocking tutorial that is running right now");

    const TutorialSequence* next = nullptr;
    // A tie goes to the one that stands earlier in the list: of priorities 5, 8, 8 the second is
    // taken.
    for (const Handle<TutorialSequence>& tutorial : tutSequences_)
        if (IsWaiting(*tutorial) && (!next || tutorial->GetPriority() > next->GetPriority())) next = tutorial.Get();
    CrashMetadata::Set("NT", next ? next->Id() : "-");
    if (next) StartTutorial(next->Id());
}

Task<> LogicTutorial::StartOnceFree() {
    // However often the choice is asked for meanwhile, one coroutine waits.
    if (std::exchange(waitsForPlayer_, true)) co_return;
    while (!playerActivity->IsFreeForLesson()) co_await NextFrame();
    co_await NextFrame(); // a purchase is saved at the end of its frame, and a lesson would stop that
    // Cleared before the call: if the player is busy again after the extra frame,
    // StartNeededSequences must be able to begin a new wait.
    waitsForPlayer_ = false;
    StartNeededSequences();
}

void LogicTutorial::StartTutorial(std::string id) {
    TutorialSequence& tutorial = Find(id);
    scenarioRunner->Run(tutorial); // first, so that nothing stays blocked if it fails
    if (tutorial.BlockHud()) presenter->SetHudState(false);
    if (tutorial.NeedBlockGameSave())
        changeSaveBehaviour->Dispatch(SaveBehaviour::SaveDisabled, SaveBlockingContext::Tutorial);
    currentTutorials_.emplace_back(&tutorial);
    ReportRunning();
    onTutorialStarted->Dispatch();
}

void LogicTutorial::CompleteCurrentTutorial(TutorialSequence& tutorial) {
    // Completing one that does not run books nothing, so an id is not entered twice this way.
    if (IsRunning(tutorial)) {
        savedData_.finishedTutorials.push_back(tutorial.Id());
        // Gifts are booked only against a repeat after an interruption, and a finished tutorial
        // has none. The slash keeps names apart: "Intro/" matches "Intro/Coins" but not
        // "Intro2/Coins".
        std::erase_if(savedData_.paidGifts,
                      [&](const std::string& gift) { return gift.starts_with(tutorial.GetObject().Name() + "/"); });
    }
    End(tutorial);
}

void LogicTutorial::PostponeCurrentTutorial(TutorialSequence& tutorial, bool isUntilFree) {
    // Out of the list it cannot be chosen again in this gym. Left in, it is a candidate once more
    // when End's delayed call comes. The template itself belongs to the provider, so the reference
    // outlives the erasure.
    if (!isUntilFree) std::erase(tutSequences_, &tutorial);
    End(tutorial);
}

void LogicTutorial::End(TutorialSequence& tutorial) {
    // Asked for before the check, so the next one gets its turn even if this one has already
    // stopped. The delay lets the rest of End run first.
    DelayedInvoke({this, &LogicTutorial::StartNeededSequences});
    if (!IsRunning(tutorial)) return;
    Stop(tutorial);
    ReportRunning();
    // Comes after Stop, which lifts the tutorial's block on saving in the main mode.
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    onTutorialFinished->Dispatch();
}

bool LogicTutorial::TryBookGift(std::string_view tutorial, std::string_view gift) {
    const std::string entry = Format("{0}/{1}", tutorial, gift);
    if (std::ranges::count(savedData_.paidGifts, entry) > 0) return false;
    savedData_.paidGifts.push_back(entry);
    return true;
}

void LogicTutorial::CleanAllTutorials() {
    if (currentTutorials_.empty()) return;
    // Walks a copy of the list, because Stop erases from the original. Nothing is marked as
    // finished and no new choice is arranged.
    for (const Handle<TutorialSequence>& tutorial : Tutorials(currentTutorials_)) {
        Stop(*tutorial);
        std::erase(tutSequences_, tutorial);
    }
    CrashMetadata::Set("CT", "-");
}

// The tutorial must be running: erasing at the end of the list is undefined. End checks this, and
// CleanAllTutorials takes its tutorials from the list itself.
void LogicTutorial::Stop(TutorialSequence& tutorial) {
    scenarioRunner->Stop(tutorial.Id());
    currentTutorials_.erase(std::ranges::find(currentTutorials_, &tutorial, &Handle<TutorialSequence>::Get));
    if (tutorial.NeedBlockGameSave() && game->IsInMainMode())
        changeSaveBehaviour->Dispatch(SaveBehaviour::SaveEnabled, SaveBlockingContext::Tutorial);
    if (tutorial.BlockHud()) presenter->SetHudState(true);
    // Another scenario may still need its shades and locks, so they are cleared only when none is
    // left.
    if (!scenarioRunner->IsAnyScenarioRunning()) presenter->FreeThePlayer();
    tutorial.OnEnded();
}

void LogicTutorial::ReportRunning() const {
    std::string names;
    for (const auto& tutorial : currentTutorials_) names += (names.empty() ? "" : ", ") + tutorial->GetObject().Name();
    CrashMetadata::Set("CT", names);
}

// ----------------------------------------------------------------------------------------------------------- questions

TutorialSequence& LogicTutorial::Find(std::string_view id) const {
    // Searches only the candidates, so one that was finished before this gym, does not suit its
    // mode or was postponed until the next is not found.
    for (const Handle<TutorialSequence>& tutorial : tutSequences_)
        if (tutorial->IsCalled(id)) return *tutorial;
    throw std::invalid_argument(Format("[Tutorial] Can not find tutorial '{0}'", id));
}

TutorialSequence& LogicTutorial::GetOriginalOf(const Scenario& scenario) const { return Find(scenario.Id()); }

bool LogicTutorial::IsFinished(const TutorialSequence& tutorial) const {
    return std::ranges::any_of(savedData_.finishedTutorials,
                               [&](const std::string& id) { return tutorial.IsCalled(id); });
}

bool LogicTutorial::IsRunning(const TutorialSequence& tutorial) const {
    // Compares addresses of templates, so a running copy would not be recognised; GetOriginalOf
    // leads from the copy to its template.
    return std::ranges::count(currentTutorials_, &tutorial, &Handle<TutorialSequence>::Get) > 0;
}

bool LogicTutorial::IsWaiting(const TutorialSequence& tutorial) const {
    // IsNeeded is asked last, only of those that are neither finished nor running.
    return !IsFinished(tutorial) && !IsRunning(tutorial) && tutorial.IsNeeded();
}

bool LogicTutorial::IsAnyBlockingTutorialRunning() const {
    return std::ranges::any_of(currentTutorials_, [](const auto& each) { return each && each->IsBlocking(); });
}

bool LogicTutorial::IsAnyTutorialNeeded() {
    CollectCandidates(); // others may hear of the game's start before the manager does
    return TutorialsEnabled() &&
           std::ranges::any_of(tutSequences_, [this](const auto& each) { return IsWaiting(*each); });
}

bool LogicTutorial::IsAnyBlockingTutorialNeeded() {
    CollectCandidates();
    return TutorialsEnabled() && std::ranges::any_of(tutSequences_, [this](const auto& each) {
               return each->IsBlocking() && IsWaiting(*each);
           });
}

bool LogicTutorial::IsAnyRunning(Filter filter) const {
    return std::ranges::any_of(currentTutorials_, [filter](const auto& each) { return each && filter(*each); });
}

bool LogicTutorial::AreAllFinished(Filter filter) const {
    // Completing leaves a template in the list, so it counts here from the next gym on; postponing
    // until the next gym removes it, so it counts at once.
    return std::ranges::none_of(tutSequences_, [filter](const auto& each) { return each && filter(*each); });
}

bool LogicTutorial::IsRunningOrFinished(std::string_view sequence) const {
    // Looks for one of that class that is still to come. If there is none, the answer is true,
    // even for a class that is not among the candidates.
    return std::ranges::none_of(tutSequences_, [&](const auto& each) {
        return each && each->Type().Short() == sequence && !IsRunning(*each) && !IsFinished(*each);
    });
}

}
