/*  The base of every window. It does not switch itself: Show and Hide ask whoever manages it, who answers with
    ShowHideInternal; so a view that nobody manages does not hide. It zooms in, and closes by every "BtnClose" in it, by
    a tap beside it and by the back key. See docs/windows.md.  */
#pragma once

#include "engine/motion/Ease.h"
#include "engine/objects/Operation.h"
#include "engine/time/Task.h"
#include "game/core/framework/IPresenterView.h"
#include "game/ui/views/UIGenericBehaviour.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class IWindowTypeProvider {
public:
    virtual ~IWindowTypeProvider() = default;
    virtual WindowType GetWindowType() const = 0;
};

/*  A component of a window that wants it to zoom in another way; Ease::None is at once.  */
class IWindowTweenTypeProvider {
public:
    virtual ~IWindowTweenTypeProvider() = default;
    virtual std::optional<Ease> TweenType() const = 0;
};

enum class WindowOpenStyleType { ZoomOut, FullScreenImmediate };

class UIBaseView : public UIGenericBehaviourView, public ICancel, public IWindowTypeProvider, public IPresenterView {
public:
    static constexpr float windowOpeningTime = 0.35f;
    static constexpr Ease windowOpeningType = Ease::OutBack;

    Setting<WindowOpenStyleType> windowOpenStyleType{this, "windowOpenStyleType"};
    Setting<bool> autoBindCloseButton{this, "autoBindCloseButton", true};
    Setting<bool> isModal{this, "isModal"};                      /* the gym is shaded behind it */
    Setting<bool> hideOverhead{this, "hideOverhead"};            /* the icons over the gym go */
    Setting<Handle<SceneObject>> zoomedPart{this, "zoomedPart"}; /* without one, the whole window zooms in */
    bool enableProcessButtonHandles = true;

    // For its manager, its owner, and templates.
    Delegate<void()> OnShow_WndManager, OnHide_WndManager;
    Delegate<void()> OnUpdateContentOnShow_Callback, OnShow_Callback, OnHide_Callback, OnClosedByUserClick_Callback;
    NamedEvent<> onShowHandler{this, "OnShowHandler"};
    NamedEvent<> onHideHandler{this, "OnHideHandler"};
    Event<> onShowByCityClick;

    virtual bool CloseAllOnShow() const { return true; }
    virtual bool CloseAllOnHide() const { return true; }
    bool IsVisible() const { return GetObject().IsActive(); }

    virtual void Show(bool show);
    /*  An error stays in the task.  */
    Task<> Show();
    void Hide() { Show(false); }
    /*  The player wants it closed.  */
    virtual void OnBackgroundClick();
    /*  The same, if the tap was meant.  */
    void OnTapBeside();
    /*  Whether the last tap was meant for what it shows: a hasty hand began before that was there.  */
    bool IsTapMeant() const;
    /*  It shows something new.  */
    void NoteChange();
    /*  Called when the back key is pressed.  */
    virtual void OnCancelPressed() { OnBackgroundClick(); }
    void OnCancel() override;
    void ShowHideInternal(bool show);
    void ShowByCityClick() { onShowByCityClick(); }

    /*  Where a window with a list keeps the items.  */
    SceneObject* DefaultItemsRoot() const;
    /*  Brings an item as near to the middle of the window's first scroll area as that can go.  */
    void CenterScrollToItem(Handle<SceneObject> item);

    static SceneObject& InstantiatePrefab(Handle<SceneObject> prefab, SceneObject& parent, const std::string& name,
                                          float scale = 1);
    /*  The name is its alias, too.  */
    template <class T>
    static T* InstantiatePrefab(Handle<SceneObject> prefab, SceneObject& parent, const std::string& name,
                                float scale = 1) {
        return InstantiateWithAlias(prefab, parent, name, scale).template Get<T>();
    }

protected:
    void BeforeWake() override;
    void BeforeStart() override;
    virtual void OnShow();
    virtual void OnHide();
    void BindCloseButton();

private:
    static SceneObject& InstantiateWithAlias(Handle<SceneObject> prefab, SceneObject& parent, const std::string& name,
                                             float scale);
    NamedEvent<>& HideEvent() override { return onHideHandler; }
    void ShowIfAnyWindowIsOpen() override;
    void ZoomIn();
    void OnButtonUp();

    Operation hide_{this, "Hide", &UIBaseView::Hide};
    Operation onBackgroundClick_{this, "OnBackgroundClick", &UIBaseView::OnBackgroundClick};
    Operation onTapBeside_{this, "OnTapBeside", &UIBaseView::OnTapBeside};
    Operation showByCityClick_{this, "ShowByCityClick", &UIBaseView::ShowByCityClick};
    Tween zoom_;
    double changedAt_ = 0;
};

}
