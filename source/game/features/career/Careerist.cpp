/*
 * Keeps a talent's stats, experience, energy and current training. For a single exercise the
 * intent first spends energy through TrySpendEnergy, then starts it here and reports its end; a
 * program is followed by a coroutine until it is collected. Effects reach the stats only when a
 * training is finished. Changes of stats and level are announced by signals and followed by a
 * request to save. InitInternal must run first, as level and energy do not exist before it.
 */
#include "game/features/career/Careerist.h"

#include "game/core/audio/Sound.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/saves/SaveSignals.h"
#include "game/features/career/CareerIntent.h"
#include "game/features/career/ICareerCenter.h"
#include "game/gym/persons/PersonSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/ui/dialogs/IModalDialog.h"

namespace Quillfen::Liftora {

CareeristStat::CareeristStat(ExerciseType type, int value, std::vector<int> limits)
    : type(type)
    , leveledValue(value, std::move(limits)) {
    leveledValue.stripOnLevelUp = true;
}

void Careerist::InitInternal() {
    ResetStats(careerConfig->GenerateStatLimits());
    // His first exercise brings a level at once.
    LeveledValue& cardio = GetStat(ExerciseType::Cardio).leveledValue;
    // A first limit of 5 gives 4, one point short of the level. The lower bound keeps a limit of 0
    // from giving -1.
    cardio.SetValue(std::max(cardio.Limits().front() - 1, 0));

    // With OnConfirmation, enough experience only makes him ready; the level itself waits for
    // LevelUpManually.
    expLevel_.emplace(0, 0, 1, careerConfig->general.careeristExpBounds, ExpLevel::LevelUp::OnConfirmation);
    expLevel_->updated.Add(this, [this] { update->Dispatch(this); });
    expLevel_->experienceUpdated.Add(this, [this](int, int) { RequestSave(); });
    expLevel_->leveledUp.Add(this, &Careerist::OnLeveledUp);
    expLevel_->readyToLevelUp.Add(this, [this] { readyToLevelUp->Dispatch(this); });

    // Depends on the level, so it comes after expLevel_ is made.
    const int full = careerConfig->MaxEnergyAt(Level());
    energy_.emplace(full, full, TimeSpan::FromSeconds(careerConfig->energy.restoreEnergySeconds));
    energy_->dateTime = dateTime.Get();
    RequestSave();
}

Owned<PersonIntent> Careerist::GetNextIntent() {
    if (careerCenter->IsCareerAvailable()) return Make<CareerIntent>(*this);
    return Make<WaitForCareerStartIntent>();
}

void Careerist::RequestSave() { saveRequested->Dispatch(SaveType::OnThisFrame); }

void Careerist::RestoreExperience(const LeveledValueData& saved) {
    expLevel_->SetExp(saved.value, saved.expFract, std::max(saved.level, 1), saved.levelManual);
    // This fills the energy, so the saved energy has to be restored after the experience, or it
    // would be overwritten.
    energy_->UpdateMaximum(careerConfig->MaxEnergyAt(Level()), /*restoreToMaximum=*/true);
}

void Careerist::RestoreEnergy(AutoRestoringValueSerialized saved) {
    // A clock that was set back takes nothing away.
    if (saved.lastIncreaseTime) saved.lastIncreaseTime = std::min(*saved.lastIncreaseTime, dateTime->UtcNow());
    saved.ApplyTo(*energy_, *dateTime, static_cast<float>(energy_->RestoreSpan()));
}

CareeristStat& Careerist::GetStat(ExerciseType type) {
    const auto found = std::ranges::find(stats_, type, &CareeristStat::type);
    if (found == stats_.end()) throw std::out_of_range(Format("a talent has no stat {0}", NameOf(type)));
    return *found;
}

void Careerist::ResetStats(const Map<ExerciseType, std::vector<int>>& limits) {
    stats_.clear();
    for (const auto& [type, thresholds] : limits) stats_.emplace_back(type, 0, thresholds);
    // Listeners are added once the list is complete, and they keep the type by value, so nothing
    // depends on where a stat lay while the list grew.
    for (CareeristStat& stat : stats_)
        stat.leveledValue.levelUp.Add(this, [this, type = stat.type](int) { statLevelUp->Dispatch(type, this); });
}

void Careerist::OnLeveledUp(int level) {
    levelUp->Dispatch(this);
    energy_->UpdateMaximum(careerConfig->MaxEnergyAt(level), /*restoreToMaximum=*/true);
    RequestSave();
}

void Careerist::SetResting(bool isResting) {
    // Resting means that the energy is not paused, so this returns when he is already in the
    // wanted state.
    if (isResting != energy_->IsPaused()) return;
    energy_->Value(); // takes what is due
    isResting ? energy_->Unpause() : energy_->Pause();
}

Task<bool> Careerist::TrySpendEnergy(EnergyRequest request) {
    if (isAskingForEnergy_ || !request.isStillWanted()) co_return false;
    // If 5 are needed and he has 3, the gap is 2, and only that is for sale. At a price of 1.5
    // each it costs 3; fractions are cut off.
    const int gap = std::max(request.amount - energy_->Value(), 0);
    if (gap > 0) {
        const int cost = static_cast<int>(static_cast<float>(gap) * careerConfig->energy.energyRestoreCost);
        const ItemPrice price{RavUrora(cost)};
        if (request.onShowingModalDialog) request.onShowingModalDialog(true);
        isAskingForEnergy_ = true;
        const bool agrees = co_await modalDialog->AskForEnergyRestore(gap, price);
        isAskingForEnergy_ = false;
        // The checks run from left to right, so money is taken last, and only if the player agreed
        // and the request still holds after the wait.
        if (!agrees || !request.isStillWanted() || !playerProfile->SpendMoney(price, {"Energy", "Energy"})) {
            if (request.onShowingModalDialog) request.onShowingModalDialog(false);
            co_return false;
        }
        energyPurchased->Dispatch({request.purpose, cost});
    }
    RequestSave();
    // The bought part never enters his energy, so only his own share is taken: 3 of the 5 in the
    // example above.
    co_return energy_->TrySpend(request.amount - gap);
}

TimeSpan Careerist::TrainingTimeLeft() const {
    if (IsAvailable()) return TimeSpan::zero;
    const DateTime end = trainingSequence_ ? trainingSequence_->EndTime() : exerciseEndTime_;
    return std::max(end - dateTime->UtcNow(), TimeSpan::zero);
}

ExerciseEffects Careerist::GetCurrentTrainingEffects() const {
    if (trainingSequence_) return trainingSequence_->Effects();
    return currentExercise_ ? careerConfig->GetEquipConfigForSingle(*currentExercise_).effects : ExerciseEffects();
}

void Careerist::StartTrainingSequence(Shared<TrainingSequence> program, std::optional<DateTime> startTime) {
    if (!IsAvailable()) throw std::logic_error("Can not start training sequence - careerist is already busy");
    trainingSequence_ = std::move(program);
    // The program is set before the signal goes out, because listeners ask the Careerist for it.
    trainingSequenceStarted->Dispatch(trainingSequence_.get(), this);
    trainingSequence_->Start(startTime.value_or(dateTime->UtcNow()));
    training_ = coroutineProvider->StartCoroutine(FollowProgram());
    OnStatsChanged();
}

Routine Careerist::FollowProgram() {
    // Goes on after the program is complete, until FinishCurrentTraining takes it away.
    for (; trainingSequence_; co_await GameSeconds(0.5)) trainingSequence_->Update();
}

void Careerist::FinishCurrentTraining() {
    if (!trainingSequence_ || !trainingSequence_->IsCompleted()) return;
    // Taken out before anything is given, so listeners find him without a program and a repeated
    // call pays nothing. The local copy keeps the program alive for the last signal.
    const Shared<TrainingSequence> program = std::exchange(trainingSequence_, nullptr);
    training_.Stop();
    for (const auto* slot : program->NonEmptySlots()) usesExercise->Dispatch(slot->exercise);
    ApplyEffects(program->Effects());
    rewarder->GiveReward(MakeShared<ExpReward>(careerConfig->general.trainingSequenceExpReward));
    Sound::Play("claim");
    trainingSequenceEnded->Dispatch(program.get(), this);
}

void Careerist::StartSingleExercise(const Exercise& exercise, DateTime startTime) {
    // Only the address is kept, so the exercise has to outlive the training.
    currentExercise_ = &exercise;
    exerciseEndTime_ = startTime + exercise.duration;
    OnStatsChanged();
    singleExerciseStarted->Dispatch(this, &exercise);
}

void Careerist::FinishSingleExercise(const Exercise& exercise) {
    currentExercise_ = nullptr;
    usesExercise->Dispatch(&exercise);
    ApplyEffects(careerConfig->GetEquipConfigForSingle(exercise).effects);
}

void Careerist::ApplyEffects(const ExerciseEffects& effects) {
    // A stat that the training does not touch gets 0.
    for (CareeristStat& stat : stats_) stat.Add(effects.Get(stat.type, 0));
    OnStatsChanged();
}

void Careerist::OnStatsChanged() {
    statsChanged->Dispatch(this);
    RequestSave();
}

}
