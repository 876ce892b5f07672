/*
 * Once a frame this brings the icons up to date, lets bubbles choose their steps, stacks those
 * that climb, moves the ones that need it and sorts the children by layer and rank. In a crowd
 * under a still camera, icons at rest are updated only on their turn. The lists of placed and
 * moving icons and of bubbles hold bare pointers and are rebuilt in every run that has a camera.
 * The held icon has to be known before the loop, since both placing and ranks depend on it.
 */
#include "game/ui/overhead/OverheadUIManager.h"

#include "engine/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Control.h"
#include "engine/motion/Ease.h"
#include "engine/objects/World.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/PointerSystem.h"
#include "engine/records/RecordType.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void ZoomSettings::Describe(RecordType& record) {
    record.Field("threshold", &ZoomSettings::threshold);
    record.Field("thresholdGap", &ZoomSettings::thresholdGap);
    record.Field("minScale", &ZoomSettings::minScale);
    record.Field("appearScale", &ZoomSettings::appearScale);
    record.Field("appearTime", &ZoomSettings::appearTime);
}

float ZoomSettings::AppearanceScale(float seconds) const {
    // An appearTime of 0 is caught before the division. OutBack runs a little past its end, so the
    // icon overshoots its size and then settles.
    return seconds >= appearTime ? 1 : Mix(appearScale, 1.0f, Eased(Ease::OutBack, seconds / appearTime));
}

Found<OverheadUIManager> OverheadUIManager::Instance() { return World::FindFirst<OverheadUIManager>(); }

void OverheadUIManager::SetCanvasOn(bool on) { GetObject().GetOrAdd<Canvas>().SetEnabled(on); }

bool OverheadUIManager::IsException(SortingLayer layer) const {
    return std::ranges::find(sortingLayerExceptions_, layer) != sortingLayerExceptions_.end();
}

void OverheadUIManager::OnWake() {
    // Only a flag is lowered here, so the list stays as it is while OnLateUpdate walks through it
    // and destroys icons.
    GetObject().childrenChanged.Add(this, [this] { areIconsKnown_ = false; });
}

void OverheadUIManager::FindIcons() {
    if (std::exchange(areIconsKnown_, true)) return;
    icons_.clear();
    for (const SceneObject* child : GetObject().Children())
        if (OverheadUIIcon* const icon = child->Get<OverheadUIIcon>()) icons_.emplace_back(icon);
}

OverheadUIIcon* OverheadUIManager::HeldIcon() {
    const SceneObject* const pressed = PointerSystem::Current().Selected();
    const auto control = pressed ? pressed->Get<Control>() : nullptr;
    return control && control->IsHeld() ? pressed->GetAbove<OverheadUIIcon>() : nullptr;
}

size_t OverheadUIManager::TurnsFor(const Camera& camera) {
    constexpr size_t mostInAFrame = 50;
    const View before = std::exchange(seenFrom_, camera.GetView());
    const Vector2 screen = Screen::Current().Size(), screenBefore = std::exchange(seenOn_, screen);
    const bool isStill = screen == screenBefore && before.place == seenFrom_.place && before.turn == seenFrom_.turn &&
                         before.fieldOfView == seenFrom_.fieldOfView && before.height == seenFrom_.height;
    // The list still holds the last frame's icons here, so this has to run before it is cleared.
    // 120 of them give 120 / 50 + 1 = 3 turns.
    return isStill ? placed_.size() / mostInAFrame + 1 : 1;
}

bool OverheadUIManager::Rests(const OverheadUIIcon& icon) {
    constexpr double secondsToAppear = 1;
    // A new step chosen in Spread ends the rest, so the icon is updated and starts to glide in the
    // next frame.
    return icon.isPlaced_ && icon.givesWay() && icon.bubble_.isAtRest && icon.shownStep_ == icon.bubble_.step &&
           Clock::Current().RealTime() - icon.shownAt_ > secondsToAppear;
}

void OverheadUIManager::OnLateUpdate() {
    const Camera* const camera = Camera::Main();
    if (!camera) return;
    const size_t turns = TurnsFor(*camera);
    turn_ = (turn_ + 1) % turns;
    placed_.clear();
    moving_.clear();
    held_ = HeldIcon();
    FindIcons();
    for (size_t number = 0; number < icons_.size(); ++number) {
        OverheadUIIcon* const icon = icons_[number].Get();
        if (!icon) continue;
        if (number % turns != turn_ && Rests(*icon)) {
            placed_.push_back(icon);
            continue;
        }
        // The flag remembers that there was an owner: an icon that never had one is kept, and one
        // whose owner is gone ends with him.
        if (icon->hasOwner_ && !icon->owner_) {
            icon->GetObject().Destroy();
            continue;
        }
        bool isSeen = false;
        const SortingLayer layer = icon->sortingLayer();
        Guard([icon] { return "[Interface] placing " + icon->GetObject().Path(); },
              [&] {
                  // The held icon keeps its place and scale, but still has to pass the tests of
                  // visibility.
                  isSeen =
                      icon->IsVisible() && CheckSortingLayerVisibility(layer) &&
                      (icon == held_ || icon->UpdatePositionAndScale(*camera, !IsException(layer), zoomSettings()));
              });
        if (!isSeen) {
            icon->Park();
            continue;
        }
        placed_.push_back(icon);
        if (icon != held_) moving_.push_back(icon);
    }
    Spread(*camera);
    Stack();
    const Matrix fromScreen = GetTransform().ToLocal();
    for (OverheadUIIcon* icon : moving_) icon->MoveToPlace(fromScreen);
    if (turn_ == 0) Order();
}

/*  New bubbles and those whose owners walk choose their places at once. The others take turns, fewer the
    more bubbles each has to look at.  */
void OverheadUIManager::Spread(const Camera& camera) {
    constexpr size_t mostTurns = 3, mostLooks = 300; // in a frame
    keptAreas_.clear();
    for (const Handle<const Collider>& thing : keptInSight_)
        if (thing) keptAreas_.push_back(MiddleOnScreen(thing->Bounds(), camera));

    const std::vector<Area>& hud = GUIRoot::Hud().Covered();
    avoidedAreas_ = keptAreas_;
    avoidedAreas_.insert(avoidedAreas_.end(), hud.begin(), hud.end());

    bubbles_.clear();
    for (OverheadUIIcon* icon : placed_)
        if (icon->givesWay()) {
            icon->bubble_.rank = RankOf(*icon);
            bubbles_.push_back(&icon->bubble_);
        }
    const size_t count = bubbles_.size();
    // The product limits the work: 100 bubbles allow three turns, 200 two and 400 one, as the
    // first passes at any count. Without bubbles the loop does not run, so the remainder below is
    // never taken by zero.
    for (size_t turn = 0; turn < std::min(mostTurns, count) && turn * count <= mostLooks; ++turn) {
        OverheadBubble& bubble = *bubbles_[nextBubble_++ % count];
        bubble.ChooseStep(bubbles_, avoidedAreas_);
        bubble.LookWhetherCrowdedOut(bubbles_);
    }

    const Area screen{Vector2(0), Screen::Current().Size()};
    for (OverheadUIIcon* icon : placed_) {
        if (!icon->givesWay()) continue;
        OverheadBubble& bubble = icon->bubble_;
        if (!icon->shownStep_ || !bubble.isAtRest) bubble.ChooseStep(bubbles_, avoidedAreas_);
        // Fading the held icon would let touches through it under the finger.
        if (icon == held_) continue;
        const bool isHidden = bubble.isCrowdedOut || (!icon->keepToScreen() && bubble.IsCovered(hud, screen));
        icon->SetOpacity(isHidden ? 0 : bubble.Hides(keptAreas_) ? dimmedOpacity() : 1);
    }
}

/*  Two who speak at the same spot can both be read.  */
void OverheadUIManager::Stack() const {
    for (OverheadUIIcon* icon : moving_) {
        if (!icon->climbs()) continue;
        std::vector<const OverheadBubble*> earlier;
        // Icons that came at the same moment count as earlier for each other. Pointers are passed,
        // so the one handled second already sees the first at its new step.
        for (const OverheadUIIcon* other : moving_)
            if (other != icon && other->climbs() && other->shownAt_ <= icon->shownAt_)
                earlier.push_back(&other->bubble_);
        icon->bubble_.ClimbOver(earlier);
    }
}

float OverheadUIManager::RankOf(const OverheadUIIcon& icon) const {
    constexpr float farthest = 1000; // metres
    // Bands of 1000 keep the groups apart while depths stay below that: a plain icon 5 metres away
    // gets -5, a paying one at 30 metres 970, a front one at 40 metres 1960. Within a group the
    // nearer one ranks higher.
    return (icon.frontIcon || &icon == held_ ? 2 : 0) * farthest + (icon.bubble_.pays ? farthest : 0) - icon.depth_;
}

/*  An insertion sort of the children: from one frame to the next hardly any of them changes its place.  */
void OverheadUIManager::Order() {
    const auto rank = [this](const OverheadUIIcon* icon) { return std::pair(icon->sortingLayer(), RankOf(*icon)); };
    for (auto icon = placed_.begin(); icon != placed_.end(); ++icon) {
        if (icon == placed_.begin() || rank(*(icon - 1)) <= rank(*icon)) continue;
        // Everything before this icon is already sorted, as the search needs. With ranks -9, -5,
        // -3, -7 in one layer the last takes the place of -5, and the rotation makes the list
        // follow the children.
        const auto behind = std::ranges::upper_bound(placed_.begin(), icon, rank(*icon), {}, rank);
        (*icon)->GetObject().SetSiblingPlace((*behind)->GetObject().SiblingPlace());
        std::rotate(behind, icon, icon + 1);
    }
}

}
