/*  The regular's round at the juice bar: he builds it, plants and picks its trees, makes what its guests want, serves
    them and takes their pay.  */
#include "game/gym/camera/CameraController.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "play/Bar.h"
#include "play/Chores.h"
#include "play/Regular.h"
#include "play/Riches.h"

namespace Quillfen::Liftora {

namespace {
const TimeSpan betweenRounds = TimeSpan::FromMinutes(2);

bool CanAfford(Playthrough& play, const Cost& cost) {
    return play.Gym().Get<IPlayerProfileManager>().CanSpend(cost.ToItemPrice());
}

// Without an icon this is null, and the callers hand it to TapIfInReach as it is.
const SceneObject* IconOf(const IWorldActor& actor) {
    return actor.GetOverheadUIIcon() ? &actor.GetOverheadUIIcon()->GetObject() : nullptr;
}

void TendTrees(Playthrough& play) {
    for (int index = 0; index < static_cast<int>(BarOf(play).FruitTrees().Size()); ++index) {
        const FruitTreeActor& tree = TreeActor(index);
        const FruitTreeInfo& info = tree.Info();
        // The order matters: he taps only what he can pay for, and looks for the confirmation only
        // after the tap went through.
        if (info.canUnlock && CanAfford(play, info.unlockCost) && TapIfInReach(play, IconOf(tree)))
            TapIfInReach(play, play.Find("ConfirmWnd/btnConfirm"));
        // The room left must be greater than a full tree, not equal to it: for a tree of at most 3
        // fruits he wants 4 places free.
        if (info.unlocked && play.Gym().Get<IStorage>().CapacityAvailable() > info.maxFruits)
            TapIfInReach(play, IconOf(tree));
    }
}

void ServeGuests(Playthrough& play) {
    for (const Handle<PersonJuicer>& guest : JuicersOf(play)) {
        const JuiceQuestLogic* const order = guest ? guest->JuiceQuest() : nullptr;
        if (!order || !TapIfInReach(play, IconOf(*guest->GetActor()))) continue;
        const SceneObject* const glasses = play.Find("OrderIcon(Clone)/Items");
        // The glasses show up once the guest is tapped, so they are sought after the tap. He drags
        // only if this guest is the selected one and his order can be filled.
        if (glasses && Spot(*glasses).TryReach() && guest->IsSelected() && order->IsReadyToComplete())
            DragToGuest(play, *guest);
        if (guest->IsSelected()) play.PressBack(); // his order hides the others
        play.Wait(0.5);
    }
}

void MakeWhatIsWanted(Playthrough& play) {
    const LogicJuiceBar& bar = BarOf(play);
    const std::vector<CommodityType> juices = bar.GetAvailableJuices();
    const MakeJuiceView& press = GUIRoot::View<MakeJuiceView>();
    for (size_t at = 0; at < juices.size(); ++at) {
        // Asked anew for each juice, because the one before may have taken the last slot or the
        // money.
        if (!bar.HasFreeSlot() || !bar.IsJuiceNeeded(juices[at]) ||
            !CanAfford(play, LogicJuiceBar::RecipeOf(juices[at])->Price()))
            continue;
        // The press is opened when the first wanted juice turns up, and stays open for the rest.
        if (!press.IsVisible() && !TapIfInReach(play, play.Find("PressIcon(Clone)"))) return;
        WaitForPress(play);
        // The number is the juice's place in the whole list, so juices that are skipped still
        // count.
        DragToPress(play, at);
    }
    if (!press.IsVisible()) return;
    play.PressBack();
    play.Wait(1);
}
}

bool Regular::BuildJuiceBar() {
    Room& room = RoomOf(play_, RoomType::JuiceBar);
    const std::optional<Cost> cost = room.GetExpandCost();
    // A bar under construction is due when its time is up, an unbuilt one when he can pay. Without
    // a cost there is nothing to do.
    const bool isDue = room.Skippable() ? room.TimeLeft() <= 0 : cost && CanAfford(play_, *cost);
    if (!isDue || !TapIfInReach(play_, play_.Find("LeftRail/JuiceBar"))) return false;
    if (play_.Reads("unlockJuiceBarAvailableMessage")) play_.Tap(play_.Get("Unlock"));
    return true;
}

bool Regular::RunJuiceBar() {
    if (!BarOf(play_).GetCanUseMyFeature().CanUse()) return BuildJuiceBar();
    if (play_.Now() < nextBarRound_) return false;
    // Set before the round begins, so a round that is broken off by a missed tap is not started
    // again at once.
    nextBarRound_ = play_.Now() + betweenRounds;

    PanTo(BarView(play_).HomeFocusPosition());
    play_.Wait(1); // until the icons have come in
    if (!play_.Gym().Get<IStorage>().IsFull()) TapIfInReach(play_, play_.Find("JuiceCloud(Clone)"));
    TendTrees(play_);
    ServeGuests(play_);
    MakeWhatIsWanted(play_);
    // The round ends over the club, where the other moves have their work.
    PanTo(ClubView(play_).GetRoomConductor().CellToWorld({10, 10}));
    return true;
}

void Regular::PanTo(const Vector3& point) {
    const Vector2 middle = Screen::Current().Size() / 2.0f;
    // Twelve pans of at most 6 units bound the effort, so he may stop short without a word. A
    // window ends it too, as it would catch the finger.
    for (int pans = 0; pans < 12 && !GUIRoot::Windows().TopWindow(); ++pans) {
        // A point that is far behind the camera has no pixel, so he aims at one on the way there.
        const Vector3 here = CameraController::Instance()->GroundAt(middle).value_or(point);
        // If no ground lies under the middle of the screen, here is the point itself, the distance
        // is 0 and he stops.
        if (glm::distance(here, point) < 1) return;
        // Pulling the ground by this difference brings the aimed point to the middle.
        Pan(middle - Spot(MoveTowards(here, point, 6)).Pixel());
    }
}

}
