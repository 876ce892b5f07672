/*  Talents in a playthrough, and the moves with which a player makes programs and runs races.  */
#pragma once

#include "game/features/career/CareerCenter.h"
#include "game/features/career/Careerist.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/PersonView.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "game/features/career/race/Race.h"
#include "game/features/career/view/CustomTrainingView.h"
#include "game/features/career/view/EventMapWindow.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Athletes.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {

inline bool HasTalent(Playthrough& play) {
    return !play.Gym().Get<IPersonaManager>().Roles().empty() && play.Gym().Get<ICareerCenter>().IsCareerAvailable();
}

inline Careerist& TalentOf(Playthrough& play) { return *play.Gym().Get<IPersonaManager>().GetAll<Careerist>().at(0); }

inline PersonView& TalentView(Playthrough& play) { return *play.Gym().Get<IPersonaManager>().GetView(TalentOf(play)); }

/*  Adds one whose lesson the player has had.  */
inline Careerist& AddTalent(Playthrough& play, int level = 1) {
    auto& talent =
        play.Gym().Get<PersonaSpawner>().SpawnPersonaOfType<Careerist>(ZoneSpawnOptions(ZoneSpawnOptions::lobby));
    talent.Exp().AddExp(talent.Exp().Levels().ExpByLvl(level), /*fireEvent=*/false);
    while (talent.Exp().CanLevelUp()) talent.Exp().LevelUpManually();
    play.Frames(3);
    return talent;
}

/*  Taps the icon over his head if he has one, else himself.  */
inline void TapTalent(Playthrough& play) {
    const PersonView& view = TalentView(play);
    const auto spot = [&]() -> Spot {
        return view.GetOverheadUIIcon() ? view.GetOverheadUIIcon()->GetObject() : view.GetObject();
    };
    if (!spot().TryReach()) LookAtPoint(play, view.GetObject().transform.Position()); // buttons may cover him
    play.WaitUntil("the talent to be in reach", [&] { return bool(spot().TryReach()); }, 120);
    play.Tap(spot());
    play.Wait(0.5);
}

/*  Drags the nth card that can be pulled in the editor into the nth place.  */
inline void DragIntoProgram(Playthrough& play, size_t card, size_t place) {
    const std::vector<TrainingExerciseDraggable*> cards = World::FindAll<TrainingExerciseDraggable>();
    const Vector2 from = Spot(*cards.at(card)).Reach();
    const Vector2 to =
        Spot(*World::FindFirst<CustomTrainingView>()->GetObject().GetAllBelow<TrainingSlotView>().at(place)).Pixel();
    play.PutFinger(from);
    play.MoveFinger(to, 0.3);
    play.LiftFinger();
    play.Wait(0.5);
}

inline void WaitForStartLine(Playthrough& play) {
    play.WaitUntil("the track", [&] { return World::FindFirst<Race>() && !play.IsLoadingScreenUp(); });
}

/*  Taps evenly until the talent has come so far, or is over the line.  */
inline void RunRace(Playthrough& play, float metres = 1000) {
    const Handle race = World::FindFirst<Race>();
    const auto hasArrived = [&] {
        return race->Heat() && (race->Heat()->Talent().finishSeconds || race->Heat()->Talent().metres > metres);
    };
    const DateTime begin = play.Now();
    for (DateTime next = begin; !hasArrived(); next = next + TimeSpan::FromSeconds(0.45)) {
        if (next - begin > TimeSpan::FromMinutes(10)) throw std::runtime_error("the race does not end");
        play.WaitUntil("the beat", [&] { return play.Now() >= next; });
        play.Tap(Spot(play.Get("Thumbs/Right")).Pixel());
    }
}

/*  Enters it by its pin on the map.  */
inline void EnterEvent(Playthrough& play, const std::string& id) {
    play.Tap(GUIRoot::View<EventMapHudButton>().GetObject());
    play.Tap("Pins/" + id);
    play.Wait(0.3);
    play.Tap("EventMap.Start");
}

/*  The regular's move: he collects what his talent has earned, and runs the hardest race that the talent can.  */
inline bool TendTalent(Playthrough& play) {
    if (!HasTalent(play)) return false;
    if (const OverheadUIIcon* const icon = TalentView(play).GetOverheadUIIcon(); icon && Spot(*icon).TryReach()) {
        TapTalent(play);
        if (play.Sees("Talent/Close")) play.PressBack();
        return true;
    }
    if (!Spot(GUIRoot::View<EventMapHudButton>()).TryReach()) return false;
    const auto events = play.Gym().Get<ICareerEventProvider>().AvailableEvents();
    const auto best = std::find_if(events.rbegin(), events.rend(), [&](const auto& event) {
        return event->CanTakeParticipant(TalentOf(play)) == ParticipateResult::CanParticipate;
    });
    if (best == events.rend() || TalentOf(play).Energy().Value() < (*best)->config.energyCost) return false;
    EnterEvent(play, (*best)->config.id);
    WaitForStartLine(play);
    RunRace(play);
    play.WaitToRead("MiniGameResult.Header", 10);
    return true;
}

}
