/*
 * Plays a lesson as a player would, by finding the shown arrow, looking for something to tap ahead
 * of its tip, and tapping it. Follow makes one move: it notes a new step or hint, then handles the
 * windows and steps that need something other than the arrow, and only then asks Aim for a pixel.
 * FinishLesson and FollowUpTo repeat it through FollowWhile until the step is as wanted or time
 * runs out. Between moves, seen, lastHint_ and lastTap_ tell what is new and how long ago he
 * tapped.
 */
#include "play/Pupil.h"

#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Screen.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Control.h"
#include "engine/interface/widgets/Text.h"
#include "engine/pointer/Picking.h"
#include "engine/statemachine/StateMachine.h"
#include "game/features/juicebar/view/JuiceWidgets.h"
#include "game/features/tutorials/TutorialSequence.h"
#include "game/features/tutorials/view/LessonArrow.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/world/FeatureOpener.h"
#include "game/gym/world/IActor.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Talents.h"

namespace Quillfen::Liftora {

namespace {
// Hidden arrows may exist beside the shown one, so null means that none is shown, not that none
// exists.
const LessonArrow* ShownArrow() {
    for (const LessonArrow* arrow : World::FindAll<LessonArrow>())
        if (arrow->IsShown()) return arrow;
    return nullptr;
}

// The tip is the middle of the box's lower edge. The distance is subtracted before ToScreen, so it
// counts in the units of the box and not in pixels: with bounds from (-50, -60) to (50, 60), 20
// ahead is (0, -80).
Vector2 PixelBefore(const SceneObject& arrow, float ahead) {
    const Rectangle& box = *arrow.GetRectangle();
    const Vector2 tip(box.Bounds().Middle().x, box.Bounds().least.y);
    return Vector2(box.ToScreen(tip - Vector2(0, ahead), nullptr));
}

/*  The one thing that he is told and not shown. False while no juice is in reach.  */
bool CarryJuice(Playthrough& play) {
    const auto juice = World::FindFirst<JuiceDragHandler>();
    const std::optional<Vector2> from = juice ? Spot(*juice).TryReach() : std::nullopt;
    if (!from || !(play.Reads("makeAppleJuiceMessage") || play.Reads("dragJuiceMessage"))) return false;
    play.Wait(0.5);
    play.PutFinger(*juice);
    play.MoveFinger(*from + Vector2(0, 30), 0.1);
    play.MoveFinger(Spot(*Handle(World::FindFirst<JuiceDropHandler>())).Pixel());
    play.LiftFinger();
    return true;
}

/*  What the career's lessons tell him in words.  */
bool FollowTheCareer(Playthrough& play, const std::string& step) {
    // The comma taps first and then reports a move. Without that button the step falls through to
    // false, and Follow goes on to the arrow.
    if (step == "NewCareerist/Talk" && play.Reads("idOk")) return play.Tap("idOk"), true;
    if (step == "CareeristTrainingSequence/Tap") return TapTalent(play), true; // he may stand before a machine
    if (step == "TrainingProgram/Fill") return DragIntoProgram(play, 0, 0), true;
    if (step != "CareeristRun/Run") return false;
    // The first case that applies wins. True comes back even if none does, so in this step Follow
    // does not get as far as the arrow.
    if (play.Reads("Race.Tutorial")) {
        play.Tap("idOk");
        RunRace(play);
    } else if (play.Sees("Nothing/Collect")) {
        play.Tap("Nothing/Collect");
    } else if (play.Sees("Prize/Backpack")) {
        play.Tap(Spot(play.Get("Prize/Backpack")).Pixel()); // also when the open backpack lies over it
    }
    return true;
}

/*  Before it has arrived, arrows and hints are on their way too.  */
bool IsCameraMoving(Playthrough& play) {
    // Two frames pass in here; a count that has not changed over them means that the camera rests.
    const int steps = CameraController::Instance()->AutoMoveSteps();
    play.Frames(2);
    return CameraController::Instance()->AutoMoveSteps() != steps;
}

/*  The part of its box that a text fills with letters, in pixels.  */
Area LettersOf(const Text& text) {
    // The text is laid out again at its fitted size to learn its widest line and its height. The
    // box alone would not do, as it may be far larger than the words.
    InterfaceLook& look = *InterfaceLook::Current();
    const TextBlock block = text.Block(look.fonts);
    const Vector2 room = text.GetObject().GetRectangle()->Size();
    TextLayout layout;
    look.texts.Set(block, look.texts.Fit(block, room.x, room.y), room.x, /*align=*/0, layout);
    float width = 0;
    for (const TextLine& line : layout.lines) width = std::max(width, line.width);
    // A text without an alignment of its own is centred, or starts at the side if its style has a
    // line above 0. Right-to-left languages mirror the side.
    Vector2 align = text.align().point.value_or(Vector2(block.style.line > 0 ? 0 : 0.5f, 0.5f));
    if (Texts::IsRightToLeft()) align.x = 1 - align.x;

    const Area box = ScreenBoxOf(text.GetObject());
    // The letters' share of the box is capped at 1, so overflowing text counts as filling it. Text
    // of 100 x 25 in a room of 200 x 50 has a share of one half; centred in a screen box from (0,
    // 0) to (400, 100), it covers (100, 25) to (300, 75).
    const Vector2 share = glm::min(Vector2(width, layout.height) / room, Vector2(1));
    const Vector2 least = box.least + align * box.Size() * (Vector2(1) - share);
    return {least, least + box.Size() * share};
}

/*  Whether an arrow should keep clear of it. What floats over the people in the gym comes and goes.  */
bool IsToBeRead(const Text& text) {
    // The check for an empty rectangle also protects LettersOf, which divides by its size;
    // WordsBelow must therefore ask this first.
    const SceneObject& label = text.GetObject();
    return !text.Shown().empty() && !label.GetRectangle()->IsEmpty() && !label.GetAbove<OverheadUIIcon>() &&
           !IsBehindAWindow(label);
}

/*  The words that an arrow hides; empty if it hides none. Its picture leaves the corners of its box free.  */
std::string WordsBelow(const SceneObject& arrow) {
    const Area box = ScreenBoxOf(arrow);
    // A fifth is cut off each side: of a box 100 pixels wide, 20 to 80 count.
    const Area drawn{box.least + box.Size() / 5.0f, box.most - box.Size() / 5.0f};
    for (const Text* const text : World::FindAll<Text>())
        if (IsToBeRead(*text) && LettersOf(*text).Overlaps(drawn)) return text->Shown();
    return {};
}

// Only the front hit counts. Something lifeless that lies over a button makes the pixel useless,
// since it would get the tap instead.
bool InvitesATap(const Vector2& pixel) {
    const std::vector<PointerHit> hits = Picking::All(pixel);
    if (hits.empty()) return false;
    const SceneObject& top = *hits.front().object;
    return top.GetAbove<Control>() || top.GetAbove<IWorldActor>() || top.GetAbove<UnblockableCell>() ||
           top.GetAbove<FeatureOpener>();
}
}

// The last sequence found counts if there are several. A lesson named "EquipTutorial" in the state
// "Choose" gives "Equip/Choose"; a name without "Tutorial" is kept whole.
std::string Pupil::Step() {
    const std::vector<TutorialSequence*> lessons = World::FindAll<TutorialSequence>();
    if (lessons.empty()) return {};
    const SceneObject& lesson = lessons.back()->GetObject();
    return lesson.Name().substr(0, lesson.Name().find("Tutorial")) + "/" + lesson.Get<StateMachine>()->StateName();
}

std::string Pupil::Hint() const {
    for (const std::string side : {"Left", "Right"})
        if (play_.Sees("messagePanel" + side)) return play_.Read("descriptionText" + side);
    return {};
}

std::optional<Vector2> Pupil::WayBackToAim() {
    const LessonArrow* const arrow = ShownArrow();
    if (!arrow) return std::nullopt;
    const Area screen = Screen::Current().SafeArea();
    // The result is a shift and not a place: with the middle at (500, 900) and the target at
    // (1100, 900) it is (-600, 0).
    if (const std::optional<Vector2> pixel = arrow->PixelBeyondScreen()) return screen.Middle() - *pixel;
    const Vector2 pixel = PixelBefore(arrow->GetObject(), 80);
    return screen.Contains(pixel) ? std::nullopt : std::optional(screen.Middle() - pixel);
}

std::optional<Vector2> Pupil::Aim() const {
    const LessonArrow* const arrow = ShownArrow();
    if (!arrow) return std::nullopt;
    const Area screen = Screen::Current().SafeArea(), drawn = ScreenBoxOf(arrow->GetObject());
    if (!screen.Contains(drawn.least) || !screen.Contains(drawn.most))
        throw std::runtime_error(Format("the arrow of {0} is off the screen", Step()));

    if (const std::string words = WordsBelow(arrow->GetObject()); !words.empty())
        throw std::runtime_error(Format("the arrow of {0} hides '{1}'", Step(), words));
    // Looks at 20, 30 and so on up to 150 ahead, and takes the first pixel that invites a tap. The
    // hint is checked for that pixel only, so it may cover what lies further on.
    for (float ahead = 20; ahead < 160; ahead += 10) {
        const Vector2 pixel = PixelBefore(arrow->GetObject(), ahead);
        if (!InvitesATap(pixel)) continue;
        for (const char* const part : {"messagePanelLeft/Portrait", "messagePanelLeft/Bubble",
                                       "messagePanelRight/Portrait", "messagePanelRight/Bubble"})
            if (play_.Sees(part) &&
                (ScreenBoxOf(play_.Get(part)).Contains(pixel) || ScreenBoxOf(play_.Get(part)).Overlaps(drawn)))
                throw std::runtime_error(Format("the hint of {0} is in the way", Step()));
        return pixel;
    }
    throw std::runtime_error(Format("the arrow of {0} points at nothing", Step()));
}

bool Pupil::Follow() {
    const std::string step = Step();
    if (step.empty()) return false;
    const std::string hint = Hint();
    const bool isNewStep = seen.empty() || seen.back() != step;
    // The exchange stores the hint even when it is empty, so a hint that vanishes and comes back
    // counts as new.
    const bool isNewHint = std::exchange(lastHint_, hint) != hint && !hint.empty();
    if (isNewStep || isNewHint) {
        play_.Wait(secondsToReadHint); // meanwhile things come in
        // The lesson moved on during the wait. The step is not noted, so the next call meets the
        // new one afresh.
        if (Step() != step) return true;
        if (isNewStep) seen.push_back(step);
        play_.Picture(step);
        // Forgets the last tap, so that patience does not delay the first tap of a new step.
        lastTap_ = {};
    }

    constexpr double patience = 3; /* seconds until he taps the same thing again */
    if (play_.Sees("FullZidaWindow/BtnClose")) return play_.Tap("FullZidaWindow/BtnClose"), true;
    if (play_.Sees("PlacementIcon(Clone)/Confirm")) return play_.Tap("PlacementIcon(Clone)/Confirm"), true;
    // At the bar, an arrow without a hint only shows who is coming.
    if (step == "JuiceBar/Lesson" && (Hint().empty() || CarryJuice(play_))) return true;
    if (step == "SportClub/Lesson" && Hint().empty() && play_.Sees("rectRoot")) return true; // so does this one
    if (FollowTheCareer(play_, step)) return true;
    // Without an arrow, he is held back only while this is seen; otherwise there is nothing to do.
    if (!ShownArrow()) return play_.Sees("rectRoot");
    if ((play_.Now() - lastTap_).Seconds() < patience) return true;
    // Asked last, because it costs two frames. Aim would otherwise judge an arrow that is still on
    // its way.
    if (IsCameraMoving(play_)) return true;
    lastTap_ = play_.Now();
    play_.Tap(*Aim());
    if (play_.Sees("ExerciseSelector/SelectClientMessage"))
        throw std::runtime_error(Format("the arrow of {0} points at a pale card", step));
    return true;
}

void Pupil::FinishLesson(double seconds) {
    play_.WaitUntil("a lesson", [] { return !Step().empty(); });
    // The slash stays in the prefix, so "Equip/" does not match a lesson whose name merely begins
    // with "Equip". The lesson is over when none runs or another has taken its place.
    const std::string lesson = Step().substr(0, Step().find('/') + 1);
    FollowWhile([&] { return Step().starts_with(lesson); }, seconds);
}

// Stops on reaching the step, without making its move; if the step is there already, nothing is
// done.
void Pupil::FollowUpTo(const std::string& step, double seconds) {
    FollowWhile([&] { return Step() != step; }, seconds);
}

// The condition is asked before each move. What Follow returns is ignored, since a lesson may
// pause with nothing to do; a real standstill ends at the time limit.
void Pupil::FollowWhile(const std::function<bool()>& goesOn, double seconds) {
    for (const DateTime begin = play_.Now(); goesOn(); play_.Wait(0.2)) {
        if ((play_.Now() - begin).Seconds() > seconds) throw std::runtime_error("he is stuck at " + Step());
        Follow();
    }
}

}
