/*
 * Turns a talent into a record for the save and back. CreateFrom reads the stats, experience and
 * energy from the Careerist, and what he is doing from his CareerIntent; ApplyTo writes them back
 * in an order that matters, since some steps overwrite what earlier ones set. Both rest on
 * TrainingStart to keep training time out of the recovery of energy: the save anchors the last
 * increase to the start of the training, and the load moves it on by the time trained.
 */
#include "game/features/career/CareeristSerializedData.h"

#include "game/features/career/CareerIntent.h"
#include "game/features/career/Careerist.h"

namespace Quillfen::Liftora {

void LeveledValueData::Describe(RecordType& record) {
    record.Field("Value", &LeveledValueData::value);
    record.Field("Level", &LeveledValueData::level);
    record.Field("ExpFract", &LeveledValueData::expFract);
    record.Field("LevelManual", &LeveledValueData::levelManual);
}

void SingleExerciseSerializedData::Describe(RecordType& record) {
    record.Field("eqId", &SingleExerciseSerializedData::equipId);
    record.Field("exId", &SingleExerciseSerializedData::exerciseId);
    record.Field("time", &SingleExerciseSerializedData::startedAt);
}

void TrainingSequenceSerializedData::Describe(RecordType& record) {
    record.Field("exercises", &TrainingSequenceSerializedData::exercisesIds);
    record.Field("time", &TrainingSequenceSerializedData::startedAt);
    record.Field("eqId", &TrainingSequenceSerializedData::equipId).OmitWhen();
}

void CareeristSerializedData::Describe(RecordType& record) {
    record.Extend<IApplicableToPersonType>();
    record.Field("stats", &CareeristSerializedData::stats);
    // The name in the record differs from the member: under statsLevels stand the thresholds of
    // the levels, not the levels reached.
    record.Field("statsLevels", &CareeristSerializedData::statsLimits);
    record.Field("exp", &CareeristSerializedData::exp);
    record.Field("energy", &CareeristSerializedData::energy);
    record.Field("exercise", &CareeristSerializedData::singleExercise).OmitWhen();
    record.Field("sequence", &CareeristSerializedData::trainingSequence).OmitWhen();
    record.Field("paidRace", &CareeristSerializedData::paidRace).OmitWhen();
}

// Throws std::bad_cast for a persona of another type. An intent that is not a CareerIntent is no
// error: the record then has no activity.
Shared<IApplicableToPersonType> CareeristSerializedData::CreateFrom(PersonaType& personaType) {
    auto& careerist = dynamic_cast<Careerist&>(personaType);
    const auto data = std::make_shared<CareeristSerializedData>();
    for (const CareeristStat& stat : careerist.Stats()) {
        data->stats.Set(stat.type, stat.leveledValue.Value());
        data->statsLimits.Set(stat.type, stat.leveledValue.Limits());
    }
    const ExpLevel::State exp = careerist.Exp().GetAll();
    // The order follows the fields of LeveledValueData: realLevel goes to level, and the level
    // that the player has confirmed goes to levelManual.
    data->exp = {exp.experience, exp.realLevel, exp.expFract, exp.level};
    data->energy = AutoRestoringValueSerialized::CreateFrom(careerist.Energy());
    data->paidRace = careerist.paidRace;
    if (const auto* const intent = dynamic_cast<CareerIntent*>(careerist.Person().Intent())) {
        data->singleExercise = intent->SingleExercise();
        data->trainingSequence = intent->Program();
    }
    // No energy comes back while he trains. The share of the next point that he had before is saved as time before the
    // training, so that a load can leave out the training as a whole.
    const AutoRestoringValue& energy = careerist.Energy();
    const std::optional<DateTime> start = data->TrainingStart();
    // With a restore span of 300 seconds, 120 left and a start at 12:00, the time saved is 12:00 +
    // 2 min - 5 min = 11:57, so the three minutes already gained lie before the start.
    if (const std::optional<TimeSpan> left = energy.TimeTillNextRestore(); start && left && energy.IsPaused())
        data->energy->lastIncreaseTime = *start + *left - TimeSpan::FromSeconds(energy.RestoreSpan());
    return data;
}

std::optional<DateTime> CareeristSerializedData::TrainingStart() const {
    // An exercise marked as applied has the least DateTime in place of its start, which must not
    // enter the reckoning of energy; the program is asked instead.
    if (singleExercise && !singleExercise->IsApplied()) return singleExercise->startedAt;
    return trainingSequence ? std::optional(trainingSequence->startedAt) : std::nullopt;
}

void CareeristSerializedData::ApplyTo(PersonaType& personaType) const {
    auto& careerist = dynamic_cast<Careerist&>(personaType);
    Map<ExerciseType, std::vector<int>> limits; // what the save lacks stays as it was drawn
    for (const CareeristStat& stat : careerist.Stats())
        limits.Set(stat.type, statsLimits.Get(stat.type, stat.leveledValue.Limits()));
    // This sets the stats to 0, so it has to come before the saved values are set.
    careerist.ResetStats(limits);
    // The loop runs over his own stats, so GetStat finds each of them, and a saved stat that he
    // lacks is ignored. A missing or negative value becomes 0.
    for (const auto& [type, thresholds] : limits)
        careerist.GetStat(type).leveledValue.SetValue(std::max(stats.Get(type, 0), 0));

    // It also fills the energy, so the saved energy must be restored after it. A save without
    // energy leaves him with the full amount.
    careerist.RestoreExperience(exp);
    careerist.paidRace = paidRace;

    // Where the career is closed, his activity is dropped.
    auto* const intent = dynamic_cast<CareerIntent*>(careerist.Person().Intent());
    if (energy) {
        AutoRestoringValueSerialized restored = *energy;
        const std::optional<DateTime> start = TrainingStart();
        // Continues the example of 11:57 and 12:00: if TimeTrained gives ten minutes, the last
        // increase moves to 12:07, and at 12:10 he has the same three minutes gained as before the
        // training. A time after the start is left as it is.
        if (std::optional<DateTime>& last = restored.lastIncreaseTime; intent && start && last && *last <= *start)
            last = *last + intent->TimeTrained(*start, singleExercise, trainingSequence);
        careerist.RestoreEnergy(restored);
    }
    if (intent) intent->Continue(singleExercise, trainingSequence);
}

}
