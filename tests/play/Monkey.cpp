#include "play/Monkey.h"

#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Control.h"
#include "engine/objects/World.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Guests.h"
#include "play/Pieces.h"

namespace Quillfen::Liftora {

namespace {
constexpr double longestWalk = 120; /* seconds */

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
            try {
                moves % 150 == 0 ? FindWayOut() : Move();
                play_.Wait(random_.Between(0.0f, 0.8f));
            } catch (const std::runtime_error&) {
                if (play_.IsRunning()) throw;
            }
            if (!play_.IsRunning()) play_.Restart(); // he has said yes to quitting
            play_.WaitForGym(30);
            if (!play_.errors.empty()) throw std::runtime_error(play_.errors.front());
            WatchGuests();
        }
    } catch (const std::runtime_error& error) {
        std::string told = error.what();
        for (const std::string& move : lastMoves_) told += "\n  after " + move;
        throw std::runtime_error(told);
    }
}

void Monkey::Move() {
    const int dice = random_.Whole(0, 1000);
    const auto is = [&](int below, const char* move) { return dice < below && (Note(move), true); };
    if (dice < 520)
        TapOneOf(ObjectsWith<Control>());
    else if (dice < 700)
        TapOneOf(ObjectsWith<Collider>());
    else if (is(760, "a tap anywhere"))
        play_.Tap(AnyPixel());
    else if (is(820, "a drag"))
        play_.Drag(AnyPixel(), AnyPixel(), random_.Between(0.05f, 0.4f));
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
        away_ += pause;
        walkingSince_.clear();
        play_.Pause(pause.Seconds());
    } else
        Leave(/*isKilled=*/dice % 2 == 0);
}

/*  One in five taps is a double one.  */
void Monkey::TapOneOf(const std::vector<const SceneObject*>& objects) {
    for (int tries = 0; tries < 30 && !objects.empty(); ++tries) {
        const SceneObject& object = *objects[size_t(random_.Whole(0, int(objects.size())))];
        const std::optional<Vector2> pixel = Spot(object).TryReach();
        if (!pixel) continue;
        const bool isDouble = random_.Whole(0, 5) == 0;
        Note((isDouble ? "two taps on " : "a tap on ") + object.Path());
        play_.Tap(*pixel);
        if (isDouble) play_.Tap(*pixel);
        return;
    }
}

void Monkey::CarryAPiece() {
    const std::vector<EquipmentActor*> pieces = World::FindAll<EquipmentActor>();
    if (pieces.empty()) return;
    const std::optional<Vector2> pixel = Spot(*pieces[size_t(random_.Whole(0, int(pieces.size())))]).TryReach();
    if (!pixel) return;
    play_.PutFinger(*pixel);
    play_.Wait(1.1);
    play_.MoveFinger(glm::mix(*pixel, AnyPixel(), 0.4f), 0.2);
    play_.LiftFinger();
}

void Monkey::Leave(bool isKilled) {
    Note(isKilled ? "being killed" : "quitting");
    const int level = play_.Level();
    const TimeSpan away = TimeSpan::FromHours(random_.Whole(0, 2) ? 0.01 : 30);
    away_ += away;
    walkingSince_.clear();
    if (isKilled) play_.Kill();
    play_.Restart(away);
    if (play_.IsMessageUp() || play_.Level() < level - isKilled) throw std::runtime_error("the save has not come back");
}

/*  By Back, and where that does not help by any button.  */
void Monkey::FindWayOut() {
    Note("looking for the way out");
    for (int tries = 0; !IsInGym(); ++tries) {
        if (tries == 40) throw std::runtime_error("there is no way out of this screen");
        tries % 3 == 2 ? TapOneOf(ObjectsWith<Control>()) : play_.PressBack();
        play_.Wait(0.5);
        play_.WaitForGym(30);
    }
}

bool Monkey::IsInGym() const {
    return !play_.IsMessageUp() && !GUIRoot::Windows().TopWindow() && !PiecesOf(play_).IsInEditMode();
}

void Monkey::WatchGuests() {
    std::map<int, DateTime> walking;
    for (const PersonState state : {PersonState::Entering, PersonState::WorkoutPending, PersonState::Leaving})
        for (const Handle<PersonVisitor>& guest : GuestsOf(play_, state)) {
            const DateTime since = walkingSince_.try_emplace(guest->Id(), play_.Now()).first->second;
            walking.emplace(guest->Id(), since);
            if ((play_.Now() - since).Seconds() > longestWalk)
                throw std::runtime_error(Format("{0} is stuck, {1}", guest->Name(), NameOf(state)));
        }
    walkingSince_ = std::move(walking);
}

Vector2 Monkey::AnyPixel() {
    const float x = random_.Between(0.0f, 1.0f), y = random_.Between(0.0f, 1.0f);
    return Screen::Current().Size() * Vector2(x, y);
}

void Monkey::Note(std::string move) {
    lastMoves_.push_front(std::move(move));
    lastMoves_.resize(std::min<size_t>(lastMoves_.size(), 12));
}

}
