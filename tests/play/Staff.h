/*  What the regular does with his trainers, by touch. Each move tells whether there was something to do.  */
#pragma once

#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Chores.h"
#include "play/Trainers.h"

namespace Quillfen::Liftora {

/*  None while the next one is meant for a higher level.  */
inline std::optional<int> PriceOfNextTrainer(Playthrough& play) {
    const LogicTrainers& trainers = play.Gym().Get<LogicTrainers>();
    if (trainers.TrainersCount() >= trainers.MaxTrainersCount()) return std::nullopt;
    const Cost cost = trainers.HireCost();
    return play.Level() >= cost.level ? std::optional(cost.value) : std::nullopt;
}

/*  The list opens where he left it, so the row may be above or below.  */
inline bool PressInTrainersList(Playthrough& play, size_t row, std::string_view button, double secondsAfter = 0.6) {
    const std::string path = Format("item_{0}/{1}", row, button);
    for (int drags = 0; drags < 4; ++drags) {
        const SceneObject* const found = play.Find(path);
        if (TapIfInReach(play, found, secondsAfter)) return true;
        const Vector2 middle = Screen::Current().Size() / 2.0f;
        const bool isPassed = found && Spot(*found).Pixel().y > middle.y;
        play.Drag(middle, middle + Vector2(0, (isPassed ? -0.5f : 0.5f) * middle.y), 0.3);
        play.Wait(0.3);
    }
    return false;
}

inline bool HireTrainer(Playthrough& play) {
    const int before = play.Gym().Get<LogicTrainers>().TrainersCount();
    if (!TapIfInReach(play, &GUIRoot::View<TrainersHudButton>().GetObject(), 1)) return false;
    if (PressInTrainersList(play, static_cast<size_t>(before), "btnHire", 20)) return true;
    play.PressBack();
    return false;
}

/*  Confirms the levels that they have earned.  */
inline bool PromoteTrainers(Playthrough& play) {
    const std::vector<PersonTrainer*> trainers = TrainersOf(play);
    const auto ready = std::ranges::find_if(trainers, &PersonTrainer::CanLevelUp);
    if (ready == trainers.end() || !TapIfInReach(play, &GUIRoot::View<TrainersHudButton>().GetObject(), 1))
        return false;
    PressInTrainersList(play, static_cast<size_t>(ready - trainers.begin()), "btnLvlUp", 1);
    play.PressBack();
    return true;
}

/*  When there are more guests than he can serve, he gives a free trainer the one who has most left to do.  */
inline bool HandOverGuest(Playthrough& play) {
    constexpr int mostForHimself = 5;
    const auto canTrain = [&play](const Handle<PersonVisitor>& guest) {
        return guest->IsPlayerControllable() && PieceFor(play, *guest);
    };
    if (std::ranges::count_if(GuestsOf(play, PersonState::Idle), canTrain) <= mostForHimself) return false;

    const std::vector<PersonTrainer*> trainers = TrainersOf(play);
    const auto stepsLeft = [](const PersonVisitor& guest) {
        int steps = 0;
        for (const VisitorQuestObjectiveData& wish : guest.OpenObjectives())
            steps += wish.exercise ? wish.iterationsGoal - wish.iterationsDone : 1;
        return steps;
    };
    for (size_t row = 0; row < trainers.size(); ++row) {
        if (!trainers[row]->HasFreeSlot() || trainers[row]->CanLevelUp()) continue; // his level comes first
        Handle<PersonVisitor> best;
        for (const Handle<PersonVisitor>& guest : GuestsOf(play, PersonState::Idle))
            if (trainers[row]->CanAssignVisitor(guest.Get()) && Spot(guest->GetActor()->GameObject()).TryReach() &&
                (!best || stepsLeft(*guest) > stepsLeft(*best)))
                best = guest;
        if (!best) continue;
        if (!best->IsSelected()) TapGuest(play, *best);
        play.Wait(0.5);
        if (!best || !best->IsSelected() || !TapIfInReach(play, play.Find("Guest/btnAssignTrainer"))) continue;
        if (!PressInTrainersList(play, row, "btnAssign")) play.PressBack();
        return true;
    }
    return false;
}

}
