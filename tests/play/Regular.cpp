/*
 * Plays the game through two lists of moves, each of which tells whether there was something to
 * do. PlayUntil goes down the main list from the top until one move answers yes, waits as long as
 * his hands need, and starts again at the top, so a move waits while one above it finds work. The
 * errands are a list of their own behind one of those moves, and their place in the round is kept
 * between calls. Everything passes through Make, which keeps the time and the tally and forgives a
 * tap that a window got in the way of.
 */
#include "play/Regular.h"

#include "engine/interface/Screen.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Athletes.h"
#include "play/Choices.h"
#include "play/Chores.h"
#include "play/Club.h"
#include "play/Goals.h"
#include "play/Guests.h"
#include "play/Neighbours.h"
#include "play/Pieces.h"
#include "play/Programs.h"
#include "play/Riches.h"
#include "play/SportMoves.h"
#include "play/Staff.h"
#include "play/StoreMoves.h"
#include "play/Talents.h"
#include "play/Treats.h"
#include "play/Windfalls.h"

namespace Quillfen::Liftora {

namespace {
/*  An errand for once a day, after which he looks again at what he saw before.  */
std::function<bool()> Daily(Playthrough& play, bool (*errand)(Playthrough&)) {
    // The time of the next try lives inside the function that is returned, so two errands made by
    // Daily never share it. The playthrough is held by reference and has to outlive it.
    return [&play, errand, next = DateTime()]() mutable {
        if (play.Now() < next) return false;
        const CameraMovement view = ViewNow();
        const bool isDone = errand(play);
        // Only success starts the pause; an errand that found nothing is tried again in the next
        // round. Done at 9:00, it is due again at 5:00 the next morning.
        if (isDone) next = play.Now() + TimeSpan::FromHours(20);
        // The view is put back after a failed errand too, since the errand may have moved the
        // camera while it looked.
        GoBackTo(play, view);
        return isDone;
    };
}
}

// The order of both lists is their priority. The functions hold this, so a copy of a Regular would
// still make the moves of the first one.
Regular::Regular(Playthrough& play, const Hands& hands)
    : play_(play)
    , hands_(hands)
    , pupil_(play)
    , investor_(play)
    , moves_{
          {"lesson", [this] { return FollowLesson(); }},
          {"going home", [this] { return GoHome(play_, !Pupil::Step().empty()); }},
          {"window", [this] { return CloseWindow(); }},
          {"errands", [this] { return RunErrands(); }},
          {"return", [this] { return ReturnToGym(); }},
          {"pay", [this] { return Collect(); }},
          {"care", [this] { return CareForPiece(); }},
          {"purchase", [this] { return investor_.Invest(); }},
          {"promotion", [this] { return PromoteTrainers(play_); }},
          {"client", [this] { return HandOverGuest(play_); }},
          {"exercise", [this] { return SendGuest(); }},
      }
    , errands_{
          {"daily bonus", [this] { return CollectDailyBonus(play_); }},
          {"wheel", [this] { return SpinForFree(play_); }},
          {"daily quests", [this] { return CollectDailyQuests(play_); }},
          {"achievements", [this] { return CollectAchievements(play_); }},
          {"growth fund", [this] { return CollectGrowthFund(play_); }},
          {"piggy bank", [this] { return TendPiggy(play_); }},
          {"daily gift", [this] { return TakeDailyGift(play_); }},
          {"letters", [this] { return ReadLetters(play_); }},
          {"storage", [this] { return TendStorage(play_); }},
          {"talent", [this] { return TendCareer(play_); }},
          {"talent's exercise", Daily(play_, TrainTalent)},
          {"screen", Daily(play_, WatchScreen)},
          {"delivery", Daily(play_, SkipWaitForPiece<EquipmentState::Assembling>)},
          {"repair", Daily(play_, SkipWaitForPiece<EquipmentState::Repairing>)},
          {"guest's exercise", Daily(play_, SkipLongestExercise)},
          {"all guests", Daily(play_, FinishEverybody)},
          {"floor", Daily(play_, TryNewFloor)},
          {"juice bar", [this] { return RunJuiceBar(); }},
          {"sport club", [this] { return CareForSportClub(play_); }},
          {"bench", Daily(play_, LengthenBench)},
          {"athlete", Daily(play_, BuyAthlete)},
      } {
    pupil_.secondsToReadHint = hands.toReadHint;
}

TimeSpan Regular::PlayToLevel(int level, TimeSpan longest) {
    return PlayUntil([&] { return play_.Level() >= level; }, longest);
}

TimeSpan Regular::PlayUntil(const std::function<bool()>& isDone, TimeSpan longest) {
    const DateTime begin = play_.Now();
    play_.secondsToReadButton = hands_.toReadButton;
    // While he is away isDone is not even called, so the playing never ends in the middle of a
    // visit.
    while (IsAway(play_) || !isDone()) {
        // The time is checked between moves, so a long move may overrun the limit before he is
        // declared stuck.
        if (play_.Now() - begin > longest) {
            play_.Picture("stuck");
            throw std::runtime_error(Format("he is stuck at level {0}", play_.Level()));
        }
        // none_of stops at the first move that was made. Idle time is counted only when the whole
        // list came to nothing.
        if (std::ranges::none_of(moves_, [this](const Move& move) { return Make(move); }))
            idleSeconds += hands_.betweenMoves;
        else if (++movesSinceLook_ % 9 == 0)
            play_.Wait(hands_.toLookAround);
        play_.Wait(hands_.betweenMoves);
    }
    return play_.Now() - begin;
}

bool Regular::Make(const Move& move) {
    const DateTime begin = play_.Now();
    // A tap that missed keeps this true, so it counts as a move. The list then starts from the
    // top, where the window can be closed before anything else is tried.
    bool isMade = true;
    try {
        isMade = move.make();
    } catch (const std::runtime_error&) {
        // A window may come up between his look and his finger. A lesson must never be in its own way.
        if (!Pupil::Step().empty() || !GUIRoot::Windows().TopWindow()) throw;
        ++movesMade["missed"];
    }
    // Errands pass through here twice, once by their own name and once inside "errands". A spin of
    // three seconds thus adds three to both, and the sums overlap.
    secondsOf[move.name] += (play_.Now() - begin).Seconds();
    if (!isMade) return false;
    ++movesMade[move.name];
    lastMoves.push_back(move.name + (Pupil::Step().empty() ? "" : " " + Pupil::Step()));
    if (lastMoves.size() > 30) lastMoves.pop_front();
    return true;
}

/*  A busy gym would never leave him the time for them, so he makes a round every few minutes.  */
bool Regular::RunErrands() {
    // An errand that goes on finding work would otherwise keep the later ones from their turn for
    // ever.
    constexpr int mostMovesOfEach = 20;
    if (play_.Gym().Get<ILogicTutorial>().IsAnyBlockingTutorialRunning()) return false; // nothing else would answer
    // Standing past the last errand means that the round is over and the pause is running.
    if (errand_ == errands_.size()) {
        if (play_.Now() < nextErrands_) return false;
        errand_ = 0;
    }
    // A made errand returns without stepping on, so the next call tries the same one again. It is
    // left when it finds nothing, or at the 21st call, when the count of 20 is no longer below the
    // limit.
    for (; errand_ < errands_.size(); ++errand_, movesOfErrand_ = 0)
        if (movesOfErrand_++ < mostMovesOfEach && Make(errands_[errand_])) return true;
    nextErrands_ = play_.Now() + TimeSpan::FromMinutes(3);
    return false;
}

// The moves below this one run only when it returns false, that is, with the club open. One pan
// need not bring him there; then the next round pans again.
bool Regular::ReturnToGym() {
    if (ClubView(play_).IsActivated()) return false;
    if (play_.Gym().Get<GlobalViewData>().IsGlobalViewEnabled())
        GoByMap(play_, "Gym");
    else
        PanTo(ClubView(play_).HomeFocusPosition());
    return true;
}

// When the aim of the lesson is out of sight he pulls the ground first. Under a blocking tutorial
// he leaves that out and goes straight to the pupil.
bool Regular::FollowLesson() {
    const std::optional<Vector2> way = Pupil::WayBackToAim();
    if (!way || play_.Gym().Get<ILogicTutorial>().IsAnyBlockingTutorialRunning()) return pupil_.Follow();
    Pan(*way);
    return true;
}

bool Regular::CloseWindow() {
    if (play_.IsMessageUp()) return play_.Tap("idNo"), true; // he has pressed Back once too often
    if (!GUIRoot::Windows().TopWindow()) return false;
    play_.Wait(hands_.toReadWindow);
    play_.Sees("LevelUp/Reward") ? play_.Tap("idCollect") : play_.PressBack();
    return true;
}

bool Regular::Collect() {
    // Asked once, which is enough because the method returns after its first tap.
    const bool hasRoomOnBench = BenchOf(play_).AcceptsTransfers();
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_, PersonState::ExerciseComplete)) {
        // A guest who would become a sportsman stays where he is while the bench is full, and the
        // guests after him still get their turn.
        if (!hasRoomOnBench && guest->GetVisitorQuestData()->shouldBecomeSportsman) continue;
        if (BringIntoReach(*guest)) return TapGuest(play_, *guest), true;
    }
    return false;
}

bool Regular::CareForPiece() {
    for (const auto& [id, piece] : PiecesOf(play_).Equipments()) {
        const bool hasWrench = PiecesOf(play_).RepairResourcesAvailable() > 0 || GemsOf(play_) > 0; // which buys one
        const bool canRepair = piece->State() == EquipmentState::Broken && hasWrench;
        if (!canRepair && piece->State() != EquipmentState::AssemblyComplete) continue;
        const EquipmentActor& actor = ActorOf(play_, *piece);
        const Handle icon = actor.GetOverheadUIIcon();
        if (!icon || !BringIntoReach([&]() -> Spot { return *icon; }, actor.Position())) continue;
        // With the panel already open for a repair, the icon is not tapped a second time.
        const bool isPanelOpen = canRepair && play_.Reads("RepairPanel.Buy");
        if (!isPanelOpen) play_.Tap(*icon);
        play_.Wait(hands_.toChooseExercise);
        if (canRepair) TapIfInReach(play_, play_.Find("Repair/Repair")); // it may have gone with another selection
        return true;
    }
    return false;
}

bool Regular::SendGuest() {
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_, PersonState::Idle)) {
        if (!guest || !guest->IsPlayerControllable()) continue;
        const auto [piece, tier] = BestTraining(play_, *guest);
        if (!piece || !BringIntoReach(*guest)) continue;
        if (!guest->IsSelected()) TapGuest(play_, *guest);
        play_.Wait(hands_.toFindMachine);
        // The guest is asked again because he may have lost the selection during the wait. His
        // machine may lie off the screen, so this can pan once more.
        if (!guest->IsSelected() || !BringIntoReach(ActorOf(play_, *piece))) continue;
        play_.Tap(ActorOf(play_, *piece).Look());
        play_.Wait(hands_.toChooseExercise);
        const SceneObject* const exercise = play_.Find(Format("ExerciseSelector/Exercise{0}", tier));
        // An exercise out of reach is passed over, yet the call counts as a move, since the
        // machine has been tapped.
        if (exercise && Spot(*exercise).TryReach()) play_.Tap(*exercise);
        return true;
    }
    return false;
}

// The spot comes as a function because a pan changes its pixel; it is worked out anew after the
// pan.
bool Regular::BringIntoReach(const std::function<Spot()>& spot, const Vector3& place) {
    if (spot().TryReach()) return true;
    PanTo(place);
    return bool(spot().TryReach());
}

bool Regular::BringIntoReach(const Person& guest) {
    return BringIntoReach([&] { return SpotOf(guest); }, guest.GetActor()->Position());
}

bool Regular::BringIntoReach(const EquipmentActor& piece) {
    return BringIntoReach([&]() -> Spot { return piece.Look(); }, piece.Position());
}

void Regular::Pan(Vector2 way) {
    const Vector2 middle = Screen::Current().Size() / 2.0f;
    // The stroke lies evenly about the middle of the screen, so the clamp keeps both of its ends
    // inside. On a screen 1000 wide, a way of 800 is cut to 350 and runs from 325 to 675.
    way = glm::clamp(way, -middle * 0.7f, middle * 0.7f);
    play_.PutFinger(middle - way / 2.0f);
    play_.MoveFinger(middle + way / 2.0f, 0.3);
    play_.Wait(0.2);
    play_.LiftFinger();
}

}
