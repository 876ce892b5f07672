/*
 * Plays a running game with random moves and throws at the first sign of damage. Play repeats
 * Move, puts FindWayOut in place of every 150th one, and after each of them restarts a game that
 * has closed, reads the error log and checks the guests. Every new start goes through Restart,
 * which compares the memory left between runs, and CompareWithFreshStart ends the play. Time
 * skipped by a pause or an absence is added to away_, which puts off the end, and empties
 * walkingSince_, so that no guest seems to have walked all through it.
 */
#include "play/Monkey.h"

#include "Allocations.h"
#include "engine/files/Resources.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Control.h"
#include "engine/objects/World.h"
#include "engine/time/Waits.h"
#include "game/features/career/view/CustomTrainingView.h"
#include "game/features/juicebar/view/JuiceWidgets.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Guests.h"
#include "play/Neighbours.h"
#include "play/Pieces.h"
#include "play/Regular.h"
#include "play/StoreMoves.h"

namespace Quillfen::Liftora {

namespace {
constexpr double longestWalk = 120; /* seconds */
constexpr double patience = 60;     /* seconds in which a gym has to be there, also when it comes from a server */
constexpr size_t megabyte = 1 << 20;

template <class Kind> std::vector<const SceneObject*> ObjectsWith() {
    std::vector<const SceneObject*> objects;
    for (const Kind* each : World::FindAll<Kind>()) objects.push_back(&each->GetObject());
    return objects;
}
}

void Monkey::Play(TimeSpan time) {
    const DateTime end = play_.Now() + time;
    try {
        for (int moves = 1; play_.Now() < end + away_; ++moves) {
            // True once less than half of the time is left, in 20 minutes from the tenth on. Move
            // then answers the quit question with no and does not call Leave.
            isStaying_ = (end + away_ - play_.Now()).Seconds() < time.Seconds() / 2;
            try {
                moves % 150 == 0 ? FindWayOut() : Move();
                play_.Wait(random_.Between(0.0f, 0.8f));
            } catch (const std::runtime_error&) {
                // A move that closes the game may fail for that very reason, so its error is
                // dropped and the game restarted below. An error while the game runs is real.
                if (play_.IsRunning()) throw;
            }
            if (!play_.IsRunning()) Restart({}); // he has said yes to quitting
            play_.WaitForGym(patience);
            if (!play_.errors.empty()) throw std::runtime_error(play_.errors.front());
            WatchGuests();
        }
        // Still inside the outer try, so that a failure here also tells the last moves.
        CompareWithFreshStart();
    } catch (const std::runtime_error& error) {
        std::string told = error.what();
        for (const std::string& move : lastMoves_) told += "\n  after " + move;
        throw std::runtime_error(told);
    }
}

void Monkey::Move() {
    // One throw from 0 to 999 decides, and the limits rise, so a branch covers the gap since the
    // one before: 700 to 759 is a tap anywhere. A Carry or a shopping that finds nothing to do
    // returns false and falls through: 150 with no juice and no exercise in reach ends in a tap on
    // a control.
    const int dice = random_.Whole(0, 1000);
    // Notes the move before it is made, so that an error thrown by it names it too.
    const auto is = [&](int below, const char* move) { return dice < below && (Note(move), true); };
    if (isStaying_ && play_.Reads("QuitGameMessage"))
        play_.Tap("idNo");
    else if (dice < 200 && Carry<JuiceDragHandler, JuiceDropHandler>())
        Note("carrying a juice");
    else if (dice < 200 && Carry<TrainingExerciseDraggable, TrainingSlotView>())
        Note("carrying an exercise");
    else if (dice >= 490 && dice < 520 && ShopAtRandom(play_, random_))
        Note("shopping");
    else if (dice < 520)
        TapOneOf(ObjectsWith<Control>());
    else if (dice < 700)
        TapOneOf(ObjectsWith<Collider>());
    else if (is(760, "a tap anywhere"))
        play_.Tap(AnyPixel());
    else if (is(800, "a drag"))
        play_.Drag(AnyPixel(), AnyPixel(), random_.Between(0.05f, 0.4f));
    else if (is(815, "the wheel"))
        TurnWheel();
    else if (is(820, "a walk"))
        WalkAway();
    else if (is(850, "a pinch"))
        play_.Pinch(std::exp2(random_.Between(-1.0f, 1.2f)), random_.Between(-40.0f, 40.0f), 0.2);
    else if (is(880, "carrying a piece"))
        CarryAPiece();
    else if (is(950, "Back"))
        play_.PressBack();
    else if (is(990, "a wait"))
        play_.Wait(random_.Between(2.0f, 15.0f));
    else if (is(996, "a pause")) {
        const TimeSpan pause = TimeSpan::FromSeconds(random_.Whole(0, 2) ? 5 : 7200);
        // The pause must not use up his playing time, and a guest seen walking before it would
        // seem to have walked for 7200 seconds, far over longestWalk.
        away_ += pause;
        walkingSince_.clear();
        play_.Pause(pause.Seconds());
    } else if (!isStaying_)
        Leave(/*isKilled=*/dice % 2 == 0);
}

/*  One in five taps is a double one.  */
void Monkey::TapOneOf(const std::vector<const SceneObject*>& objects) {
    // The same object can be drawn twice. After 30 draws without one in reach he gives up, and the
    // move passes without a note.
    for (int tries = 0; tries < 30 && !objects.empty(); ++tries) {
        const SceneObject& object = *AnyOf(objects);
        const std::optional<Vector2> pixel = Spot(object).TryReach();
        if (!pixel) continue;
        const bool isDouble = random_.Whole(0, 5) == 0;
        Note((isDouble ? "two taps on " : "a tap on ") + object.Path());
        play_.Tap(*pixel);
        if (isDouble) play_.Tap(*pixel);
        return;
    }
}

const SceneObject* Monkey::AnyOf(const std::vector<const SceneObject*>& objects) {
    return objects.empty() ? nullptr : objects[size_t(random_.Whole(0, int(objects.size())))];
}

template <class Thing, class Goal> bool Monkey::Carry() {
    const SceneObject* const thing = AnyOf(ObjectsWith<Thing>());
    const std::optional<Vector2> from = thing ? Spot(*thing).TryReach() : std::nullopt;
    // Nothing has been touched yet, so Move can go on to its next choice. From here on the finger
    // is down and has to be lifted before the return.
    if (!from) return false;
    play_.PutFinger(*from);
    play_.MoveFinger(*from + Vector2(40, 40), 0.05);
    // Goals are looked up after the first short step, so one that appears only during a drag
    // counts too. In one case of four, or if there is no goal, the thing goes to any pixel.
    const SceneObject* const goal = random_.Whole(0, 4) > 0 ? AnyOf(ObjectsWith<Goal>()) : nullptr;
    play_.MoveFinger(goal ? Spot(*goal).Pixel() : AnyPixel(), 0.1);
    if (random_.Whole(0, 8) == 0) play_.PressBack();
    play_.LiftFinger();
    return true;
}

void Monkey::CarryAPiece() {
    const SceneObject* const piece = AnyOf(ObjectsWith<EquipmentActor>());
    const std::optional<Vector2> pixel = piece ? Spot(*piece).TryReach() : std::nullopt;
    if (!pixel) return;
    play_.PutFinger(*pixel);
    play_.Wait(1.1);
    // Goes 0.4 of the way to a random pixel: from x = 100 towards 600 it ends at 300.
    play_.MoveFinger(glm::mix(*pixel, AnyPixel(), 0.4f), 0.2);
    play_.LiftFinger();
}

void Monkey::TurnWheel() {
    PointerInput::Current().MoveMouse(AnyPixel());
    for (int notches = random_.Whole(1, 6); notches > 0; --notches) {
        PointerInput::Current().TurnWheel(random_.Between(-2.0f, 2.0f));
        play_.Frames(2);
    }
}

void Monkey::WalkAway() {
    if (IsAway(play_) || GUIRoot::Windows().TopWindow()) return;
    if (random_.Whole(0, 3) == 0) {
        const auto friends = World::FindFirst<FriendsHudButton>();
        if (friends && TapIfInReach(play_, &friends->GetObject())) TapIfInReach(play_, play_.Find("Visit"));
        return;
    }
    std::vector<Vector3> places;
    for (const SceneObject* const house : World::Find("City/Places")->Children())
        places.push_back(house->transform.Position());
    for (const RoomType room : {RoomType::Club, RoomType::JuiceBar, RoomType::SportClub})
        places.push_back(play_.Gym().Get<IRoomManager>().GetView(room)->HomeFocusPosition());
    // The three rooms are in the list whatever the city holds, so there is always a place to draw.
    Regular(play_).PanTo(places[size_t(random_.Whole(0, int(places.size())))]);
}

void Monkey::Leave(bool isKilled) {
    Note(isKilled ? "being killed" : "quitting");
    // In another gym his own level is not at hand; with 0 the comparison below lets any level
    // pass.
    const int level = IsAway(play_) ? 0 : play_.Level();
    const TimeSpan away = TimeSpan::FromHours(random_.Whole(0, 2) ? 0.01 : 30);
    away_ += away;
    walkingSince_.clear();
    if (isKilled) play_.Kill();
    Restart(away);
    // Being killed may cost him one level, quitting none: from level 12 he may come back at 11
    // after a kill, but must be at 12 after a quit.
    if (play_.IsMessageUp() || play_.Level() < level - isKilled) throw std::runtime_error("the save has not come back");
}

/*  He presses Back, and where that does not help, any button.  */
void Monkey::FindWayOut() {
    Note("looking for the way out");
    constexpr int mostTries = 300; // two a second: a lesson may hold him for a minute, and again after each step
    for (int tries = 0; !IsInGym(); ++tries) {
        // IsInGym is asked before this, so a last try that succeeds still counts. With half a
        // second after each, 300 tries take at least 150 seconds.
        if (tries == mostTries) throw std::runtime_error("there is no way out of this screen");
        if (play_.Reads("QuitGameMessage"))
            play_.Tap("idNo");
        else if (play_.GetGame().isInMiniGame)
            play_.Tap(Screen::Current().Size() / 2.0f), play_.PressBack(), play_.Wait(4); // a race ends by itself
        else
            tries % 3 == 2 ? TapOneOf(ObjectsWith<Control>()) : play_.PressBack();
        play_.Wait(0.5);
        play_.WaitForGym(patience);
    }
}

Monkey::Holdings Monkey::Measure() {
    if (beforeMeasuring) beforeMeasuring();
    constexpr ptrdiff_t keptLines = 100; /* the log is the playthrough's memory, not the game's */
    // A new vector is built from the last lines because erasing the old ones would keep the
    // capacity, and with it the bytes that are about to be counted.
    for (std::vector<std::string>* lines : {&play_.log, &play_.warnings})
        *lines = std::vector(lines->end() - std::min(keptLines, std::ssize(*lines)), lines->end());
    // With the game closed only bytes are measured; objects and coroutines stay 0 and so never
    // exceed an allowance of 0.
    if (!play_.IsRunning()) return {CountHeldBytes()};
    // A template stays loaded once it has been needed; with all of them the first measure is like the last.
    for (const char* const folder : {"windows", "hud", "icons", "kit", "parts"})
        Resources::LoadAll<SceneObject>(folder);
    return {CountHeldBytes(), World::CountObjects(), Waits::CountCoroutines()};
}

void Monkey::Holdings::ExpectWithin(const Holdings& before, const Holdings& allowance, std::string_view when) const {
    if (bytes > before.bytes + allowance.bytes || objects > before.objects + allowance.objects ||
        coroutines > before.coroutines + allowance.coroutines)
        throw std::runtime_error(
            Format("memory has grown {0}: from {1} to {2} bytes, {3} to {4} objects, {5} to {6} coroutines", when,
                   before.bytes, bytes, before.objects, objects, before.coroutines, coroutines));
}

/*  Whatever stays between two runs of the game must not grow from one to the next.  */
void Monkey::Restart(TimeSpan away) {
    if (play_.IsRunning()) play_.Quit();
    play_.StayAway(away);
    const Holdings left = Measure();
    // The measure is held against the first run and not the one before, so small leaks add up: 0.3
    // megabytes more at each restart go over the allowance at the fourth after the first.
    if (!leftByFirstRun_) leftByFirstRun_ = left;
    left.ExpectWithin(*leftByFirstRun_, {.bytes = megabyte}, "from run to run");
    play_.Start();
    play_.WaitForGym(patience);
}

/*  A game that has been played for long may hold more than a fresh one with the same save: the rows of its own windows,
    which wait for the next time (some 2,400 objects), and models. But they are only so many.  */
void Monkey::CompareWithFreshStart() {
    FindWayOut();
    if (IsAway(play_)) return; // a fresh start is at home
    // Taken before the restart, which ends this game; the fresh one is then measured in the same
    // state, running and in the gym.
    const Holdings played = Measure();
    Restart({});
    played.ExpectWithin(Measure(), {.bytes = 8 * megabyte, .objects = 3000, .coroutines = 60}, "in play");
}

bool Monkey::IsInGym() const {
    return !play_.GetGame().isInMiniGame && !play_.IsMessageUp() && !GUIRoot::Windows().TopWindow() &&
           !PiecesOf(play_).IsInEditMode();
}

void Monkey::WatchGuests() {
    std::map<int, DateTime> walking;
    for (const PersonState state : {PersonState::Entering, PersonState::WorkoutPending, PersonState::Leaving})
        for (const Handle<PersonVisitor>& guest : GuestsOf(play_, state)) {
            // try_emplace leaves the time of a known guest alone, so it is when he was first seen
            // walking, even if his state has changed since. Who is not walking now is missing from
            // the new map, and his next walk counts from zero.
            const DateTime since = walkingSince_.try_emplace(guest->Id(), play_.Now()).first->second;
            walking.emplace(guest->Id(), since);
            if ((play_.Now() - since).Seconds() > longestWalk)
                throw std::runtime_error(Format("{0} is stuck, {1}", guest->Name(), NameOf(state)));
        }
    walkingSince_ = std::move(walking);
}

Vector2 Monkey::AnyPixel() {
    // Two declarators draw x first and then y; as arguments of one call their order would be open,
    // and the same seed could give another pixel.
    const float x = random_.Between(0.0f, 1.0f), y = random_.Between(0.0f, 1.0f);
    return Screen::Current().Size() * Vector2(x, y);
}

void Monkey::Note(std::string move) {
    // The newest move is in front, so the message of Play tells them backwards, and the oldest
    // beyond twelve drop off the end.
    lastMoves_.push_front(std::move(move));
    lastMoves_.resize(std::min<size_t>(lastMoves_.size(), 12));
}

}
