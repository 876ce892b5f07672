/*
 * Draws the tutorial's shade with a hole over its target, and keeps the mentor's hint where it
 * hides least. A Show call stores a function that computes the target's area, and each late update
 * runs it again, so the hole follows a moving target. The hint is placed after that, because the
 * hole counts among its obstacles. All areas are in the overlay's own units, measured from its
 * lower left corner. Taps on the gym and raised badges belong to the current target and are reset
 * whenever it changes.
 */
#include "game/features/tutorials/view/TutorialMsgView.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Motions.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Group.h"
#include "engine/pointer/Raycaster.h"
#include "game/core/framework/Debug.h"
#include "game/features/tutorials/steps/SceneLookups.h"
#include "game/features/tutorials/view/LessonArrow.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/persons/view/HUDPersonPanel.h"
#include "game/ui/hud/HudElement.h"
#include "game/ui/hud/HudPanels.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
float SharedSurface(const Area& a, const Area& b) {
    // Areas from (0, 0) to (4, 3) and from (2, 1) to (6, 5) share 2 by 2, so 4. The clamp to 0
    // matters for areas apart on both axes, where two negative sides would multiply to a positive
    // surface.
    const Vector2 size = glm::max(Vector2(0), glm::min(a.most, b.most) - glm::max(a.least, b.least));
    return size.x * size.y;
}

/*  Somebody who trains and his machine answer for each other.  */
bool AnswersFor(const SceneObject& touched, const SceneObject& actor) {
    const auto leadsTo = [](const SceneObject& from, const SceneObject& to) {
        const auto redirecting = from.GetAbove<IWorldActor>();
        return redirecting && redirecting->eventRedirectionTarget && to.IsBelow(*redirecting->eventRedirectionTarget);
    };
    // The redirection is tried both ways, since either of the two may be the one that redirects
    // its events to the other.
    return touched.IsBelow(actor) || leadsTo(touched, actor) || leadsTo(actor, touched);
}

/*  Taps are those of the gym's camera, also while a cut scene shows another one.  */
void FilterTaps(std::function<bool(const SceneObject&)> filter) {
    if (const Handle camera = CameraController::Instance())
        camera->GetObject().Get<Raycaster>()->filter = std::move(filter);
}
}

void TutorialMsgView::OnLateUpdate() {
    // Must come before PlaceHint, which reads hole_ as an obstacle. It may also end the shade if
    // the target has gone.
    if (targeter_) UpdateShadowRect();
    if (!hint_) return;
    hint_->SetActive(!IsLessonBehindAWindow());
    if (hint_->IsActive()) PlaceHint();
}

/*  The player has opened a window before all that the lesson points at, or reached a level, of which none speaks.  */
bool TutorialMsgView::IsLessonBehindAWindow() const {
    if (GUIRoot::Windows().GetCurrentType() == WindowTypes::LevelUp()) return true;
    std::vector<const SceneObject*> targets;
    if (targeter_ && targetLayer_) targets.push_back(targetLayer_.Get());
    for (const LessonArrow* const arrow : World::FindAll<LessonArrow>()) targets.push_back(&arrow->GetObject());
    // Without targets, all_of would be true and hide a hint that points at nothing, hence the test
    // for empty. One target still in view is enough to keep the hint.
    return !targets.empty() && std::ranges::all_of(targets, [](const auto* each) { return IsBehindAWindow(*each); });
}

Vector2 TutorialMsgView::Size() const { return GetObject().GetRectangle()->Size(); }

Area TutorialMsgView::AreaOf(const SceneObject& element) const {
    const std::array<Vector3, 4> corners = element.GetRectangle()->Corners();
    const Vector2 origin = GetObject().GetRectangle()->Bounds().least;
    // Corners 0 and 2 lie opposite each other. Taking the least and most of them keeps the area
    // valid when the element is turned or mirrored.
    const Vector2 a = Vector2(GetTransform().PointToLocal(corners[0])) - origin;
    const Vector2 b = Vector2(GetTransform().PointToLocal(corners[2])) - origin;
    return {glm::min(a, b), glm::max(a, b)};
}

/*  Where it is once it has popped in.  */
Area TutorialMsgView::AreaAtRest(const SceneObject& element) const {
    // Takes the element's own bounds, which its scale does not change, and adds only its current
    // position. AreaOf would measure the smaller picture in the middle of the pop-in.
    const Area bounds = element.GetRectangle()->Bounds();
    const Vector2 pivot =
        Vector2(GetTransform().PointToLocal(element.transform.Position())) - GetObject().GetRectangle()->Bounds().least;
    return {pivot + bounds.least, pivot + bounds.most};
}

// ------------------------------------------------------------------------------------------------------------ the hint

void TutorialMsgView::ShowTextHint(std::string message, bool anchoredAtLeftSide, std::string customAvatar) {
    UIGenericView& view = *GenericView();
    const bool isOther = std::exchange(message_, message) != message;
    // The exchange stands first so that the wanted side is stored in any case. It is compared with
    // the side asked for and not the one in use: PlaceHint may have switched sides, and repeating
    // the same call must not switch back.
    const bool isNew = std::exchange(isWantedAtLeft_, anchoredAtLeftSide) != anchoredAtLeftSide || isOther || !hint_;
    // Both panels get the text and avatar, because PlaceHint can change to the other side later
    // without having them at hand.
    for (const std::string side : {"Left", "Right"}) {
        view.SetText("descriptionText" + side, message);
        view.SetSprite("customAvatar" + side, customAvatar);
        view.SetActive("customAvatar" + side, !customAvatar.empty());
        view.SetActive("defaultAvatar" + side, customAvatar.empty());
    }
    if (isNew) PutHint(anchoredAtLeftSide);
}

void TutorialMsgView::PutHint(bool isAtLeft) {
    UIGenericView& view = *GenericView();
    view.SetActive("messagePanelLeft", isAtLeft);
    view.SetActive("messagePanelRight", !isAtLeft);
    hint_ = view.GetGameObject(isAtLeft ? "messagePanelLeft" : "messagePanelRight");
    // Without a height, the next PlaceHint lays the panel out anew and takes the best place at
    // once.
    hintHeight_.reset();
    hintShownAt_ = Clock::Current().RealTime();
    if (const auto popIn = hint_->GetBelow<Motions>()) popIn->Play(0);
}

void TutorialMsgView::HideTextHint() {
    if (hint_) hint_->SetActive(false);
    // Clearing the handle also makes the next ShowTextHint count as new, even with the same text
    // and side.
    hint_ = nullptr;
}

std::vector<TutorialMsgView::Obstacle> TutorialMsgView::Obstacles() const {
    std::vector<Obstacle> obstacles;
    const auto add = [&](const auto& components, bool isTarget = false) {
        for (const Component* each : components)
            if (isTarget || !IsBehindAWindow(each->GetObject()))
                obstacles.push_back({AreaOf(each->GetObject()), isTarget});
    };
    // HideRect leaves hole_ as it was, so only the targeter tells whether the hole is still in
    // use.
    if (targeter_ && hole_) obstacles.push_back({*hole_, /*isTarget=*/true});
    add(World::FindAll<HintObstacle>(), /*isTarget=*/true);
    add(World::FindAll<SlidingPanel>());
    add(World::FindAll<HudPanel>());
    add(World::FindAll<HudElement>());
    add(World::FindAll<HUDCharacterPanelBase>());
    for (const WindowBesideGym* const window : World::FindAll<WindowBesideGym>())
        obstacles.push_back({AreaOf(*window->GetObject().Child("Panel")), /*isTarget=*/false});
    return obstacles;
}

/*  The search for the height at which the hint hides least. A height is a share of the room that it has to move up.  */
class TutorialMsgView::HintSearch {
public:
    /*  How much a place hides, in square units; what the lesson points at counts before the panels.  */
    struct Hidden {
        float targets = 0, panels = 0;
        // The default comparison goes by member order, so targets decide and panels only break a
        // tie. Swapping the two fields would change which place is best.
        auto operator<=>(const Hidden&) const = default;
        bool IsMuchLessThan(const Hidden& other) const {
            // Less than half is required. Targets of 60 against 100 are not enough, however few
            // panels are hidden; with equal targets, panels must drop from 100 to below 50.
            return targets < other.targets / 2 || (targets == other.targets && panels < other.panels / 2);
        }
    };

    // With a view 1000 high, margins of 50 and 100 and a hint of 250, room_ is 600, so a height of
    // 0.5 puts the foot at 50 + 300 = 350. hint_ must stay declared before room_, which uses it.
    // The heights are held by reference and must outlast the search.
    explicit HintSearch(const TutorialMsgView& view)
        : heights_(view.hintHeights())
        , hint_(view.AreaOf(*view.hint_))
        , lowestFoot_(view.hintMargins().x)
        , room_(view.Size().y - view.hintMargins().x - view.hintMargins().y - hint_.Size().y)
        , obstacles_(view.Obstacles()) {
        for (const SceneObject* const part : view.hint_->Child("Hint")->Children())
            parts_.push_back(view.AreaAtRest(*part));
    }

    /*  The same at the other side of the screen.  */
    HintSearch Mirrored(float screenWidth) const {
        HintSearch mirrored = *this;
        // In a width of 1000, a part from 20 to 320 goes to 680 to 980. Least and most swap roles
        // so that the area stays in order.
        for (Area& part : mirrored.parts_)
            part = {{screenWidth - part.most.x, part.least.y}, {screenWidth - part.least.x, part.most.y}};
        return mirrored;
    }

    float BestHeight() const {
        // Among equal heights the first in the list wins, so their order is a preference. The list
        // must not be empty.
        return *std::ranges::min_element(heights_, {}, [this](float height) { return HiddenAt(height); });
    }
    Hidden HiddenAt(float height) const {
        const Vector2 way(0, WayTo(height));
        Hidden hidden;
        for (const Area& part : parts_)
            for (const auto& [area, isTarget] : obstacles_)
                (isTarget ? hidden.targets : hidden.panels) += SharedSurface({part.least + way, part.most + way}, area);
        return hidden;
    }
    /*  From where it is now, upwards.  */
    float WayTo(float height) const { return lowestFoot_ + height * room_ - hint_.least.y; }
    float Surface() const {
        float surface = 0;
        for (const Area& part : parts_) surface += SharedSurface(part, part);
        return surface;
    }

private:
    const std::vector<float>& heights_;
    Area hint_;
    float lowestFoot_, room_;
    std::vector<Area> parts_; /* the bubble is lower than the portrait, so that there is room over it */
    std::vector<Obstacle> obstacles_;
};

void TutorialMsgView::PlaceHint() {
    Rectangle& panel = *hint_->GetRectangle();
    // The text may just have been set, so the panel's size is brought up to date before the search
    // measures it.
    if (!hintHeight_) panel.LayOutNow();
    const HintSearch search(*this);
    const float best = search.BestHeight();
    const HintSearch::Hidden hidden = search.HiddenAt(best);

    // A list that is as high as the screen leaves no room at its side.
    if (hidden.panels > search.Surface() / 2) {
        // The other side is tried at its own best height. Because it must be much better, the hint
        // does not swing between two sides that are about equal. After PutHint, placing waits for
        // the next late update.
        const HintSearch opposite = search.Mirrored(Size().x);
        if (opposite.HiddenAt(opposite.BestHeight()).IsMuchLessThan(hidden))
            return PutHint(hint_ != GenericView()->GetGameObject("messagePanelLeft"));
    }
    // A text that is being read moves only to a place that is much better. Until then, the window that it speaks of
    // may still be opening.
    const bool isRead = hintHeight_ && Clock::Current().RealTime() - hintShownAt_ > windowOpeningTime;
    // Short-circuiting protects the dereference: with no height yet, isRead is false and the right
    // side is not evaluated.
    if (!isRead || hidden.IsMuchLessThan(search.HiddenAt(*hintHeight_))) hintHeight_ = best;
    // Moves of half a unit or less are skipped, so rounding does not make the text tremble.
    if (const float way = search.WayTo(*hintHeight_); std::abs(way) > 0.5f)
        panel.SetPosition(panel.Position() + Vector2(0, way));
}

// ----------------------------------------------------------------------------------------------------------- the shade

void TutorialMsgView::ShowRectAround(const SceneObject& actor, Vector2 rectTargetSize, Vector2 rectTargetOffset,
                                     bool isShadowVisible) {
    IWorldPositionProvider& point = *Found(FindIconPoint(actor));
    // The handle is followed anew at each update. If the point has gone, this ends in the
    // GoneError that UpdateShadowRect catches.
    const auto targeter = [=, this, target = Handle(&point)] {
        const Vector2 shares(Camera::Main()->ToShares(target->GetWorldPosition()));
        const Vector2 middle = shares * Size() + rectTargetOffset;
        // The size reaches out to both sides of the middle, so it is half of the hole: (50, 40)
        // around (300, 200) gives 250 to 350 by 160 to 240.
        return Area{middle - rectTargetSize, middle + rectTargetSize};
    };
    SetTarget(targeter, &GetObject(), isShadowVisible);
    // Must follow SetTarget, which clears the filter. Once the actor has gone, no touched object
    // passes.
    FilterTaps(
        [target = Handle(&actor)](const SceneObject& touched) { return target && AnswersFor(touched, *target); });
}

void TutorialMsgView::ShowRectAt(const SceneObject& element, Vector2 offset, bool isShadowVisible) {
    const auto targeter = [this, offset, target = Handle(&element)] {
        const Area area = AreaOf(*target);
        return Area{area.least + offset, area.most + offset};
    };
    SetTarget(targeter, &element, isShadowVisible);
}

void TutorialMsgView::ShowBlockRect(bool isShadowVisible) {
    // An empty hole at the origin makes the right part cover the whole view. With no layer, the
    // shade does not wait for windows either.
    SetTarget([] { return Area{}; }, nullptr, isShadowVisible);
}

void TutorialMsgView::SetTarget(TutorialShadowTargeter targeter, const SceneObject* layer, bool isShadowVisible) {
    targeter_ = std::move(targeter);
    targetLayer_ = layer;
    // Forgetting the old hole forces UpdateShadowRect to lay out the parts, even if the new hole
    // is equal.
    hole_.reset();
    LowerBadges();
    FilterTaps(nullptr);
    SetShadowVisibility(isShadowVisible);
    UpdateShadowRect();
}

void TutorialMsgView::HideRect() {
    targeter_ = nullptr;
    LowerBadges();
    FilterTaps(nullptr);
    GenericView()->SetActive("rectRoot", false);
}

/*  The hole fits the target closely, and a badge that sits on the target's edge lies over the shade as a whole.  */
void TutorialMsgView::RaiseBadges(const SceneObject& target) {
    const Area own = AreaOf(target);
    for (SceneObject* const child : target.Children()) {
        // This runs at every update while the shade is shown. A badge raised earlier now has a
        // Canvas and is skipped here, so it is not raised twice.
        if (!child->IsActive() || !child->GetRectangle() || child->Get<Canvas>()) continue;
        const Area part = AreaOf(*child);
        const float inside = SharedSurface(own, part) / SharedSurface(part, part);
        // A badge of 20 by 20 with a quarter outside has 300 / 400 = 0.75 inside and is raised.
        // One wholly inside gives 1 and shows through the hole anyway. A child without surface
        // gives no number, fails both tests and is left alone.
        const bool isOnEdge = inside > 0.5f && inside < 0.99f;
        if (!isOnEdge) continue;
        const auto [layer, order] = GetObject().GetAbove<Canvas>()->DrawingOrder();
        Canvas& badge = child->Add<Canvas>();
        badge.sorting.Set(layer);
        badge.order.Set(order + 1);
        raisedBadges_.emplace_back(&badge);
    }
}

void TutorialMsgView::LowerBadges() {
    // The list is emptied by the exchange, so a second call does nothing. A badge may have gone
    // together with its element, hence the test of the handle.
    for (const Handle<Canvas>& badge : std::exchange(raisedBadges_, {}))
        if (badge) badge->Destroy();
}

void TutorialMsgView::SetShadowVisibility(bool isShadowVisible) {
    // Only the opacity changes; rectRoot stays active, so an invisible shade keeps its parts and
    // its hole in place.
    GenericView()->GetGameObject("rectRoot")->GetOrAdd<Group>().opacity.Set(isShadowVisible ? 1 : 0);
}

void TutorialMsgView::UpdateShadowRect() {
    Area hole;
    try {
        hole = targeter_();
    } catch (const GoneError&) {
        Debug::Log("[Tutorial] The thing that the shade was to show has gone, so the shade goes too");
        return HideRect();
    }
    // An edge in the middle of a pixel would show as a seam between the parts.
    const Vector2 pixelsPerUnit = Screen::Current().Size() / Size();
    // At 1.5 pixels per unit, an edge at 100.5 is at pixel 150.75, is rounded to 151 and goes back
    // to about 100.67 units.
    for (Vector2* const corner : {&hole.least, &hole.most})
        *corner = glm::round(*corner * pixelsPerUnit) / pixelsPerUnit;
    // A window that has come in between must be closed first, so the shade waits.
    const bool isShown = !targetLayer_ || !IsBehindAWindow(*targetLayer_);
    GenericView()->SetActive("rectRoot", isShown);
    if (!isShown)
        LowerBadges();
    else if (targetLayer_)
        RaiseBadges(*targetLayer_);
    // Placed after the visibility and the badges, because those can change while the hole stays
    // the same.
    if (hole_ && hole_->least == hole.least && hole_->most == hole.most) return;
    hole_ = hole;

    const Vector2 size = Size();
    // The parts meet without overlapping, so the shade is nowhere twice as dark. In a view of 1000
    // by 600 with a hole from (300, 200) to (500, 250), left and right are 300 and 500 wide at
    // full height, while bottom and top fill the 200 between them, 200 and 350 high.
    const std::pair<std::string_view, Area> parts[] = {
        {"leftShadowPart", {{0, 0}, {hole.least.x, size.y}}},
        {"rightShadowPart", {{hole.most.x, 0}, size}},
        {"bottomShadowPart", {{hole.least.x, 0}, {hole.most.x, hole.least.y}}},
        {"topShadowPart", {{hole.least.x, hole.most.y}, {hole.most.x, size.y}}},
        {"centerShadowPart", hole},
    };
    for (const auto& [alias, area] : parts) {
        Rectangle& part = *GenericView()->GetGameObject(alias)->GetRectangle();
        part.SetPosition(area.least);
        part.SetSize(area.Size());
    }
}

}
