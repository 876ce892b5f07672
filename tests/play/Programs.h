/*  The regular's programs for his talent, by touch: the talent races while he is fresh, and then trains all his stats,
    the weakest first, until the next visit.  */
#pragma once

#include "engine/interface/widgets/Icon.h"
#include "game/ui/widgets/Icons.h"
#include "play/Chores.h"
#include "play/Pieces.h"
#include "play/Regular.h"
#include "play/Talents.h"

namespace Quillfen::Liftora {

/*  The place in the editor's list of a machine for that stat that can be pulled.  */
inline std::optional<size_t> CardFor(ExerciseType stat) {
    const std::string wanted = Icons::Stats::GetStatIcon(stat);
    const std::vector<TrainingExerciseDraggable*> cards = World::FindAll<TrainingExerciseDraggable>();
    for (size_t at = 0; at < cards.size(); ++at)
        for (const Icon* icon : cards[at]->GetObject().GetAllBelow<Icon>())
            if (icon->icon().name == wanted && cards[at]->canBeDragged && Spot(*cards[at]).TryReach()) return at;
    return std::nullopt;
}

/*  Pans to him, and selects him. False if something stands before him.  */
inline bool GoToTalent(Playthrough& play) {
    Regular(play).PanTo(TalentView(play).GetTransform().Position());
    if (!Spot(TalentView(play)).TryReach()) return false;
    TapTalent(play);
    return true;
}

inline bool MakeProgram(Playthrough& play) {
    Careerist& talent = TalentOf(play);
    if (!GoToTalent(play)) return false;
    for (const char* const button : {"Careerist.Details", "Careerist.Program"}) {
        if (play.Reads(button)) play.Tap(button);
        play.Wait(0.6);
    }
    if (World::FindFirst<CustomTrainingView>()) {
        std::vector<CareeristStat> weakestFirst = talent.Stats();
        std::ranges::sort(weakestFirst, {}, [](const CareeristStat& stat) { return stat.leveledValue.Value(); });
        for (size_t place = 0; place < weakestFirst.size(); ++place)
            if (const std::optional<size_t> card = CardFor(weakestFirst[place].type))
                DragIntoProgram(play, *card, place);
        play.Tap("CustomTraining.Start");
        play.Wait(1);
    }
    CloseAll(play);
    return true;
}

/*  One exercise on any free machine, with the energy that he has left.  */
inline bool TrainTalent(Playthrough& play) {
    if (!HasTalent(play) || !TalentOf(play).IsAvailable() || TalentOf(play).Energy().Value() == 0 || !GoToTalent(play))
        return false;
    const auto selects = [&play](const auto& entry) {
        const Equipment& piece = *entry.second;
        return piece.IsUsable() && piece.GetEstateType().itemType == EstateType::Subtype::Training &&
               TapIfInReach(play, &ActorOf(play, piece).Look().GetObject());
    };
    const bool isSent = std::ranges::any_of(PiecesOf(play).Equipments(), selects) &&
                        TapIfInReach(play, play.Find("ExerciseSelector/Exercise1"));
    CloseAll(play);
    return isSent;
}

inline bool TendCareer(Playthrough& play) {
    if (!HasTalent(play)) return false;
    Careerist& talent = TalentOf(play);
    const auto canRace = [&](const auto& event) {
        return event->CanTakeParticipant(talent) == ParticipateResult::CanParticipate;
    };
    constexpr int energyOfProgram = 8;
    const int energy = talent.Energy().Value();
    const bool isFresh = float(energy) > 0.9f * float(talent.Energy().MaxValue());
    const bool hasNews = TalentView(play).GetOverheadUIIcon();
    if (hasNews || (isFresh && std::ranges::any_of(play.Gym().Get<ICareerEventProvider>().AvailableEvents(), canRace)))
        return TendTalent(play);
    return talent.IsAvailable() && talent.Level() >= Careerist::programsFromLevel && energy >= energyOfProgram &&
           MakeProgram(play);
}

}
