/*  Whatever the player has selected, it ends in the same ways.  */
#include "game/gym/persons/Selections.h"
#include "game/gym/camera/IGameCamera.h"
#include "play/Bar.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Riches.h"
#include "play/Talents.h"
#include "play/Trainers.h"

namespace Quillfen::Liftora {
namespace {

// Selects guests, a talent, machines and a tree by touch and checks that the selection, with the
// panels that belong to it, ends by whichever way the player leaves it. One test crosses each
// thing with each way out; the other compares the back key with a second tap on the same thing.
// Both start from a gym with money, a bar and a talent, and move the camera to the right room
// before they tap.
class SelectionsTest : public PlayTest {
protected:
    void Enter(int level = 18) {
        play.EnterAt(level);
        SetMoney(play, Coins(5000));
        SetMoney(play, RavUrora(100));
        BuildBar(play);
        AddTalent(play);
    }
    /*  Gets there from the map too.  */
    void GoTo(RoomType room) {
        // The zoom is given as well as the place, since the camera may stand at the map's zoom of
        // 0. The wait lets the movement end before anything is tapped.
        const Vector3 middle = play.Gym().Get<IRoomManager>().GetView(room)->HomeFocusPosition();
        IGameCamera::Instance()->Animate({.position = middle, .zoom = 0.7f});
        play.Wait(1.5);
    }
    bool HasAny() { return play.Gym().Get<Selections>().HasAny(); }
    void TapPiece(int kind) { play.Tap(ActorOf(play, PieceOf(play, kind)).GameObject()); }
};

TEST_F(SelectionsTest, EndWithTheBackKeyOnTheMapInAnotherRoomAndWhileAPieceIsPlaced) {
    Enter();
    using enum RoomType;
    const struct {
        const char* what;
        RoomType room;
        std::function<void()> select;
    } things[] = {{"a guest", Club, [this] { TapGuest(play, WaitForGuest(play)); }},
                  {"a talent", Club, [this] { TapTalent(play); }},
                  {"a machine", Club, [this] { TapPiece(Kinds::treadmill); }},
                  {"a tree", JuiceBar, [this] { play.Tap(TreeActor(0)); }}};
    // Each way is given the room of the selected thing, but only "another room" needs it, to
    // choose the opposite one. The bench is moved because it is not among the things selected.
    const std::pair<const char*, std::function<void(RoomType)>> ways[] = {
        {"the back key", [this](RoomType) { play.PressBack(); }},
        {"the map", [](RoomType) { IGameCamera::Instance()->Animate({.zoom = 0}); }},
        {"another room", [this](RoomType room) { GoTo(room == Club ? JuiceBar : Club); }},
        {"buying a piece", [this](RoomType) { PickInShop(play, Kinds::palm); }},
        {"moving a piece",
         [this](RoomType) { PiecesOf(play).EditEquipmentRequest(PieceOf(play, Kinds::bench).Id()); }}};
    for (const auto& [what, room, select] : things) {
        for (const auto& [way, go] : ways) {
            SCOPED_TRACE(Format("{0}, {1}", what, way));
            // Needed in each round, for the map and the other room leave the camera elsewhere.
            GoTo(room);
            select();
            play.Wait(0.3);
            EXPECT_TRUE(HasAny());
            go(room);
            play.Wait(1);
            EXPECT_FALSE(HasAny());
            EXPECT_FALSE(play.Sees("Skip/SkipBtn") || play.Sees("Talent/Energy") ||
                         play.Sees("ExerciseSelector/Exercise1"));
            // Buying or moving may leave a piece in hand, and the next round must not begin in
            // that mode.
            if (PiecesOf(play).IsInEditMode()) play.PressBack();
        }
    }
}

TEST_F(SelectionsTest, TheBackKeyLeavesNothingThatTheNextTapWouldHaveToEnd) {
    Enter(10);
    PersonVisitor& trainee = WaitForGuest(play);
    Equipment& machine = SendToTrain(play, trainee);
    WaitForState(play, trainee, PersonState::Workout);
    // An hour, so that the machine is still in use when its turn comes as the last case.
    trainee.ChangeExerciseDuration(TimeSpan::FromHours(1));
    // A tree has something to wait for only after its fruits are taken.
    BarOf(play).CollectFruitsFromTree(TreeActor(0).Id());
    GoTo(RoomType::JuiceBar);
    BarOf(play).Spawn(EntranceMode::ImmediateEntrance);
    PersonJuicer& drinker = *JuicersOf(play).at(0);
    // For a guest at the bar this state means that he has sat down to wait for his juice, as the
    // first case expects.
    WaitForState(play, drinker, PersonState::Workout);
    // Hands him exactly what he ordered, then presses back so that the next tap starts with
    // nothing selected.
    const auto serve = [&] {
        const Cost order = drinker.JuiceQuest()->GetOrder();
        Give(play, *order.GetCommodityType(), order.GetAllAmount());
        TapGuest(play, drinker);
        play.Wait(0.5);
        DragToGuest(play, drinker);
        play.PressBack();
        play.Wait(0.5);
    };

    using enum RoomType;
    // The order matters: the first two cases share one guest, and `serve` turns him from waiting
    // to drinking for good.
    const struct {
        const char* what;
        RoomType room;
        Spot spot;
        bool hasWait = true;
        std::function<void()> prepare = [] {};
    } cases[] = {{"a guest who waits for his juice", JuiceBar, drinker.GetActor()->GameObject(), false},
                 {"one who drinks", JuiceBar, drinker.GetActor()->GameObject(), true, serve},
                 {"a tree that grows", JuiceBar, TreeActor(0)},
                 {"a machine in use", Club, ActorOf(play, machine).Look()}};
    for (const auto& [what, room, spot, hasWait, prepare] : cases) {
        GoTo(room);
        prepare();
        // The back key comes first. If it left anything selected, the tap that opens the second
        // round would end that instead of selecting, and `HasAny` would be false.
        for (const bool byBackKey : {true, false}) {
            SCOPED_TRACE(Format("{0}, {1}", what, byBackKey));
            play.Tap(spot);
            play.Wait(0.5);
            EXPECT_TRUE(HasAny());
            EXPECT_EQ(play.Sees("Skip/SkipBtn"), hasWait);
            byBackKey ? play.PressBack() : play.Tap(spot);
            play.Wait(0.5);
            EXPECT_FALSE(HasAny() || play.Sees("Skip/SkipBtn"));
        }
    }

    SetMoney(play, RavUrora(0)); // a skip that fails ends it too
    GoTo(JuiceBar);
    play.Tap(TreeActor(0));
    // With no money left, the skip leads to a question that is then cancelled. The selection must
    // not outlive it.
    for (const std::string_view step : {"Skip/SkipBtn", "idCancel"}) {
        play.Wait(0.5);
        play.Tap(step);
    }
    play.Wait(0.5);
    EXPECT_FALSE(HasAny() || play.Sees("Skip/SkipBtn"));
}

}
}
