/*  The club's guests in a playthrough: finding them, and serving them by touch or behind the screen.  */
#pragma once

#include "game/features/visitors/PersonVisitor.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {

inline std::vector<Handle<PersonVisitor>> GuestsOf(Playthrough& play, std::optional<PersonState> state = std::nullopt) {
    std::vector<Handle<PersonVisitor>> guests;
    for (const auto& [id, person] : play.Gym().Get<IPersonManager>().Persons())
        if (auto* const guest = dynamic_cast<PersonVisitor*>(person.get());
            guest && guest->State() == state.value_or(guest->State()))
            guests.emplace_back(guest);
    return guests;
}

inline PersonVisitor& GuestById(Playthrough& play, int id) {
    return *Handle(dynamic_cast<PersonVisitor*>(play.Gym().Get<IPersonManager>().GetPerson(id)));
}

/*  A free piece that he wants, or null.  */
inline Equipment* PieceFor(Playthrough& play, const PersonVisitor& guest) {
    for (const auto& [id, piece] : play.Gym().Get<IEquipmentManager>().Equipments())
        if (piece->IsUsable() && guest.CanUseEquipment(*piece)) return piece.get();
    return nullptr;
}

/*  The first who is in that state, once there is one; an idle one wants a machine that is there.  */
inline PersonVisitor& WaitForGuest(Playthrough& play, PersonState state = PersonState::Idle, double seconds = 60) {
    PersonVisitor* found = nullptr;
    const auto isThere = [&] {
        for (const Handle<PersonVisitor>& guest : GuestsOf(play, state))
            if (!found && (state != PersonState::Idle || PieceFor(play, *guest))) found = guest.Get();
        return found != nullptr;
    };
    play.WaitUntil(Format("a guest who is {0}", NameOf(state)), isThere, seconds);
    return *found;
}

inline void WaitForState(Playthrough& play, const Person& person, PersonState state, double seconds = 60) {
    play.WaitUntil(
        Format("{0} to be {1}", person.Name(), NameOf(state)), [&] { return person.State() == state; }, seconds);
}

/*  Waits until the club and its queue are full and nobody is on his way in or out. From then on nobody comes.  */
inline void WaitForFullHouse(Playthrough& play) {
    const IRoomManager& rooms = play.Gym().Get<IRoomManager>();
    const Room& club = rooms.Get(RoomType::Club);
    const auto isFull = [&] {
        return !club.NeedsPerson() &&
               club.NumberOfPersonsInQueue() >=
                   rooms.GetRoomCurrentQueueMaxPlaces(club.Name(), /*autoFillLimit=*/true) &&
               GuestsOf(play, PersonState::Entering).empty() && GuestsOf(play, PersonState::Leaving).empty();
    };
    play.WaitUntil("a full house", isFull, 300);
}

/*  Those who are there finish their walks, and then neither stroll nor chat, so that what lives can be counted.  */
inline void LetGuestsStandStill(Playthrough& play) {
    const std::vector<Handle<PersonVisitor>> guests = GuestsOf(play);
    for (const Handle<PersonVisitor>& guest : guests) guest->Follow(guest->Id(), std::nullopt);
    const auto isStill = [](const Handle<PersonVisitor>& guest) {
        return guest->idleType == IdleType::Idle && !guest->FindTask<TaskGoto>();
    };
    play.WaitUntil("everybody to stand still", [&] { return std::ranges::all_of(guests, isStill); }, 60);
    play.Wait(4); // a last wave of a hand
}

/*  The first exercise of the piece that he wants.  */
inline const Exercise& ExerciseFor(const PersonVisitor& guest, const Equipment& piece) {
    for (const Handle<const Exercise>& exercise : piece.GetEstateType().exercises)
        if (exercise && guest.CanUseEquipment(piece, exercise->tier)) return *exercise;
    throw std::runtime_error("the guest does not want that piece");
}

/*  Sends him to a piece that he wants, behind the screen.  */
inline Equipment& SendToTrain(Playthrough& play, PersonVisitor& guest) {
    Equipment& piece = *Handle(PieceFor(play, guest));
    if (!guest.TryToUseEquipment(piece, ExerciseFor(guest, piece), ExerciseInitiator::Player))
        throw std::runtime_error("the guest does not go");
    return piece;
}

/*  The icon over his head if he has one that can be tapped, else himself.  */
inline Spot SpotOf(const Person& guest) {
    const ICharacterActor& actor = *Handle(guest.GetActor());
    const OverheadUIIcon* const icon = actor.GetOverheadUIIcon();
    return icon && Spot(icon->GetObject()).TryReach() ? icon->GetObject() : actor.GameObject();
}

inline void TapGuest(Playthrough& play, const Person& guest) {
    play.WaitUntil("others to step out of the way", [&] { return bool(SpotOf(guest).TryReach()); }, 120);
    play.Tap(SpotOf(guest));
    play.Frames(2);
}

/*  Sends him by touch: taps the guest, a piece that he wants, and its exercise.  */
inline void TapToTrain(Playthrough& play, const PersonVisitor& guest) {
    const Equipment& piece = *Handle(PieceFor(play, guest));
    if (!guest.IsSelected()) TapGuest(play, guest);
    play.Tap(play.Gym().Get<IEquipmentInteractionProvider>().GetEquipmentActor(piece.Id())->GameObject());
    play.Wait(0.5);
    play.Picture("exercises");
    play.Tap(Format("ExerciseSelector/Exercise{0}", ExerciseFor(guest, piece).tier));
}

}
