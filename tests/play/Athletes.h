/*  The sport club of a playthrough: setting it up behind the screen, and the ways to its windows by touch.  */
#pragma once

#include "engine/objects/World.h"
#include "game/features/sport/LogicSportsmen.h"
#include "game/features/sport/PersonSportsman.h"
#include "game/features/sport/agency/LogicSportAgency.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/player/skip/SkipSettings.h"
#include "play/Club.h"
#include "play/Pieces.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

inline LogicSportsmen& BenchOf(Playthrough& play) { return play.Gym().Get<LogicSportsmen>(); }
inline SportLaneQuestLogic& BoardOf(Playthrough& play) { return play.Gym().Get<SportLaneQuestLogic>(); }
inline LogicSportAgency& AgencyOf(Playthrough& play) { return play.Gym().Get<LogicSportAgency>(); }
inline SportsmanType Grade(int number) { return static_cast<SportsmanType>(number); }

/*  Runs something that costs money, and gives the player back what he had.  */
inline void OnTheHouse(Playthrough& play, const std::function<void()>& purchase) {
    const int coins = CoinsOf(play), gems = GemsOf(play);
    Give(play, Coins(1'000'000));
    Give(play, RavUrora(100'000));
    purchase();
    SetMoney(play, Coins(coins));
    SetMoney(play, RavUrora(gems));
}

/*  The camera goes there.  */
inline void OpenSportHall(Playthrough& play) {
    OnTheHouse(play, [&] {
        Room& room = RoomOf(play, RoomType::SportClub);
        if (!room.TryUnlockRequest()) throw std::runtime_error("the hall does not open");
        room.TrySkipAsync().Detach();
    });
    play.Wait(1.5);
}

inline Equipment& SetUpSportMachine(Playthrough& play, int kind) {
    Equipment& machine = PieceOf(play, kind);
    PiecesOf(play).UnlockEquipmentRequest(machine.Id());
    machine.Skippable()->TrySkipAsync(FreeSkipSettings::Instance()).Detach();
    play.Wait(0.5);
    return machine;
}

inline void AddAthletes(Playthrough& play, SportsmanType grade, int count) {
    while (count-- > 0) {
        BenchOf(play).CreateSportsman(grade, PersonAppearance::Gender(count % 2), {}, {}, "sportsman_lobby").Detach();
        play.Frames(3);
    }
}

inline void LookAtPoint(Playthrough& play, const Vector3& point) {
    IGameCamera::Instance()->CenterCameraOn({point.x, 0, point.z});
    play.Wait(1.2);
}

/*  Taps a house or the board by its tag, and waits until its window stands.  */
inline void TapPlace(Playthrough& play, std::string_view tag) {
    const SceneObject& place = *World::FindWithTag(tag).at(0);
    if (!Spot(place).TryReach()) LookAtPoint(play, place.transform.Position());
    play.Tap(place);
    play.Wait(0.7);
}

inline void TapMachine(Playthrough& play, const Equipment& machine) {
    play.Tap(ActorOf(play, machine).Look());
    play.Wait(0.6);
}

}
