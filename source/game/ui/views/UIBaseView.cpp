/*
 * Carries a window through opening and closing. Show passes the wish to the manager's delegate and
 * starts the zoom; ShowHideInternal is what switches the object and runs the show or hide
 * callbacks. The close buttons, a tap beside the window and the back key meet in
 * OnBackgroundClick, which ends in Show(false). The time of the last change, kept by NoteChange,
 * lets IsTapMeant turn down a tap begun too early. The rest helps windows with lists to find, copy
 * and scroll to their items.
 */
#include "game/ui/views/UIBaseView.h"

#include "engine/interface/Alias.h"
#include "engine/interface/AwaitedPictures.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/objects/World.h"
#include "engine/pointer/PointerSystem.h"
#include "engine/time/Clock.h"
#include "game/core/framework/Debug.h"
#include "game/ui/views/ButtonInputHandler.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace {
/*  A window that grows from nothing begins when its pictures are drawn, so that it opens with no empty card.  */
Routine WaitForPictures(UIBaseView& window, Handle<SceneObject> zoomed, Tween zoom) {
    constexpr double longest = 1;    // seconds
    constexpr int framesToAskIn = 3; // after which its lists have their cards
    const double end = Clock::Current().RealTime() + longest;
    for (int frame = 0; frame < framesToAskIn || AwaitedPictures::count > 0; ++frame) {
        // The wait ends when no picture is awaited, when the zoom is over, or after one second of
        // real time, so a picture that does not arrive cannot keep the window at scale zero.
        if (!AwaitedPictures::count || zoom.HasEnded() || Clock::Current().RealTime() > end) break;
        zoom.Pause();
        zoomed->transform.SetLocalScale(0);
        // The window cannot be seen yet, so the time that taps are judged against moves on with
        // every frame of waiting.
        window.NoteChange();
        co_await NextFrame();
    }
    zoom.Resume();
}
}

void UIBaseView::BeforeWake() {
    MediatedView::BeforeWake();
    if (autoBindCloseButton()) BindCloseButton();
}

void UIBaseView::BeforeStart() {
    MediatedView::BeforeStart();
    if (const auto keys = GetObject().Get<ButtonInputHandler>()) keys->onButtonUp.Add(this, &UIBaseView::OnButtonUp);
}

// A close button is found by its object name or by its alias. The alias comes second because
// SetButtonCallback clears earlier listeners: a button that has both is left with one handler, and
// a single press does not close twice.
void UIBaseView::BindCloseButton() {
    for (Button* const button : GetObject().GetAllBelow<Button>(Among::All))
        if (button->GetObject().Name() == "BtnClose") button->press.Add(this, &UIBaseView::OnBackgroundClick);
    const Handle<UIGenericView> view = GenericView();
    if (view && view->GetGameObject("btnClose", true))
        view->SetButtonCallback("btnClose", this, &UIBaseView::OnBackgroundClick);
}

// ------------------------------------------------------------------------------------------------- showing and hiding

void UIBaseView::Show(bool show) {
    if (const Delegate<void()>& tellManager = show ? OnShow_WndManager : OnHide_WndManager; tellManager) tellManager();
    if (show) ZoomIn();
}

Task<> UIBaseView::Show() {
    Show(true);
    co_return;
}

void UIBaseView::ZoomIn() {
    NoteChange();
    Ease ease = windowOpeningType;
    // A provider that returns no value keeps the ease chosen so far, so the last one that does
    // return a value decides.
    GetObject().Each<IWindowTweenTypeProvider>([&](const auto& each) { ease = each.TweenType().value_or(ease); });
    const bool isAtOnce = ease == Ease::None || windowOpenStyleType() == WindowOpenStyleType::FullScreenImmediate;
    // The window may be shown again while it still zooms; the old tween has to stop before the
    // scale is set, or it would go on changing it.
    zoom_.Stop();
    GetTransform().SetLocalScale(1);
    if (isAtOnce) return;
    SceneObject& zoomed = zoomedPart() ? *zoomedPart() : GetObject();
    zoomed.transform.SetLocalScale(0);
    zoom_ = ScaleTo(zoomed, 1, windowOpeningTime).With(ease).InRealTime();
    StartRoutine(WaitForPictures(*this, &zoomed, zoom_));
}

void UIBaseView::ShowHideInternal(bool show) {
    // Asking for the state that the window is already in does nothing, so the callbacks run once
    // for each real change.
    if (IsVisible() == show) return;
    GetObject().SetActive(show);
    if (show)
        OnShow();
    else
        OnHide();
}

void UIBaseView::OnShow() {
    // The content is brought up to date before the owner and the template's listeners hear that
    // the window is shown.
    if (OnUpdateContentOnShow_Callback) OnUpdateContentOnShow_Callback();
    if (OnShow_Callback) OnShow_Callback();
    onShowHandler();
}

void UIBaseView::OnHide() {
    if (OnHide_Callback) OnHide_Callback();
    onHideHandler();
}

void UIBaseView::OnBackgroundClick() {
    Debug::Log("Background click!");
    // The owner learns that the player closed the window before the hiding starts. Hide and
    // OnCancel skip this callback, which is how the owner can tell the cases apart.
    if (OnClosedByUserClick_Callback) OnClosedByUserClick_Callback();
    Show(false);
}

void UIBaseView::OnTapBeside() {
    if (IsTapMeant()) OnBackgroundClick();
}

bool UIBaseView::IsTapMeant() const { return !PointerSystem::Current().IsHastySince(changedAt_); }
void UIBaseView::NoteChange() { changedAt_ = Clock::Current().SeenTime(); }

void UIBaseView::OnCancel() {
    Debug::Log("OnCancel");
    Show(false);
}

void UIBaseView::OnButtonUp() {
    // With the flag off the key is not claimed, so ButtonInputHandler can still pass a released
    // back key on to the whole game.
    if (!enableProcessButtonHandles) return;
    GetObject().Get<ButtonInputHandler>()->Claim();
    OnBackgroundClick();
}

// --------------------------------------------------------------------------------------------------------------- lists

SceneObject* UIBaseView::DefaultItemsRoot() const {
    const Handle<UIGenericView> view = GenericView();
    SceneObject* const named = view ? view->GetGameObject("items", true) : nullptr;
    return named ? named : GetObject().Child("Items/Scroll View/Viewport/Content");
}

// Works along one axis, the vertical one if the area scrolls both ways. With content 1000 high, a
// visible part of 400 and an item whose middle lies 700 above the content's lower edge, the way is
// 600 and the result (700 - 200) / 600, about 0.83. An item near an end, say at 100, would give a
// negative part and is clamped to 0.
void UIBaseView::CenterScrollToItem(Handle<SceneObject> item) {
    const auto scroll = GetObject().GetBelow<Scroll>();
    if (!scroll || !scroll->Content()) return;
    Rectangle& content = *scroll->Content()->GetRectangle();
    content.LayOutNow();
    Vector3 middle(item->GetRectangle()->Bounds().Middle(), 0);
    // The way does not lead through the world, because a window that has just begun to open is still scaled to nothing.
    for (const SceneObject* each = item.Get(); each && each != &content.GetObject(); each = each->Parent())
        middle = each->transform.LocalPosition() + each->transform.LocalScale() * middle;
    const Vector2 place = Vector2(middle) - content.Bounds().least;
    const Vector2 seen = content.Parent()->Size();
    const int axis = scroll->Axes().y ? 1 : 0;
    const float way = content.Size()[axis] - seen[axis];
    // Content that fits into the visible part has nowhere to scroll, and a way of zero would be
    // divided by below.
    if (way <= 0) return;
    Vector2 part = scroll->Scrolled();
    part[axis] = std::clamp((place[axis] - seen[axis] / 2) / way, 0.0f, 1.0f);
    scroll->SetScrolled(part);
}

SceneObject& UIBaseView::InstantiatePrefab(Handle<SceneObject> prefab, SceneObject& parent, const std::string& name,
                                           float scale) {
    return World::Copy(*prefab, &parent, [&](SceneObject& copy) {
        copy.transform.SetLocalScale(scale);
        copy.SetName(name);
    });
}

SceneObject& UIBaseView::InstantiateWithAlias(Handle<SceneObject> prefab, SceneObject& parent, const std::string& name,
                                              float scale) {
    if (!prefab) Debug::LogError("UIBaseView : can't instantiate prefab '{1}' on parent '{0}'.", parent.Name(), name);
    SceneObject& made = InstantiatePrefab(prefab, parent, name, scale);
    if (const auto names = made.Get<Alias>()) {
        // The root of a view takes the new name even if its view alias was empty, whereas a widget
        // alias is replaced just where the prefab had one.
        if (names->view()) names->view.Set(name);
        if (!names->alias().empty()) names->alias.Set(name);
    }
    return made;
}

void UIBaseView::ShowIfAnyWindowIsOpen() {
    const Handle<GUIRoot> gui = GUIRoot::Instance();
    if (gui && gui->GetCurrentType() != WindowTypes::NoWindow()) Show(true);
}

}
