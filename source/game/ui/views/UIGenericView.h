/*  How code reaches the widgets of a panel: by the aliases that its template gives them, never by their places in the
    tree.

        view->SetText("header", Loc::Get("storageHeader"));
        view->SetButtonCallback("btnConfirm", this, &StorageWindow::OnConfirm);
        view->GetSubView("needResources")->SetActive("res0", false);

    A view inside another keeps its widgets to itself. Of two widgets with one alias the first counts. What is added to
    the panel later is not seen until Init. A wrong alias, or one without the widget that is needed, is logged and does
    nothing.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/interface/widgets/Words.h"
#include "game/Common.h"

#include <map>

namespace Quillfen::Liftora {

class UIGenericView final : public Component {
public:
    /*  The view whose root an object is; none when its template does not make it one.  */
    static Handle<UIGenericView> Of(SceneObject& root);
    /*  Looks through the panel anew.  */
    void Init();

    // Widgets. A callback takes the place of all that listened before; one that is a task is not waited for.
    template <class T, class Call> void SetButtonCallback(std::string_view alias, T* listener, Call call) {
        if (Button* const button = ClearedButton(alias))
            button->press.Add(listener, [listener, call] { static_cast<void>(std::invoke(call, listener)); });
    }
    void ResetButtonCallback(std::string_view alias) { ClearedButton(alias); } /* Nothing shipped uses it yet. */
    /*  Nothing shipped uses it yet.  */
    template <class T> void SetToggleCallback(std::string_view alias, T* listener, void (T::*call)(bool isOn)) {
        if (Toggle* const toggle = ClearedToggle(alias)) toggle->change.Add(listener, call);
    }
    void ResetToggleCallback(std::string_view alias) { ClearedToggle(alias); } /* Nothing shipped uses it yet. */
    void SetToggelOn(std::string_view alias, bool isOn);
    void SetSliderValue(std::string_view alias, float value); /* of a bar, too */
    void SetSprite(std::string_view alias, std::string icon);
    void SetText(std::string_view alias, std::string text) { SetText(alias, Words::Plain(std::move(text))); }
    void SetText(std::string_view alias, Words words);
    void ShowAnimated(std::string_view alias, bool show);       /* Nothing shipped uses it yet. */
    void SetActiveParent(std::string_view alias, bool value);   /* Nothing shipped uses it yet. */
    void SetActiveChildren(std::string_view alias, bool value); /* Nothing shipped uses it yet. */

    // Widgets, or else views inside.
    Found<SceneObject> GetGameObject(std::string_view alias, bool noLogError = false) const;
    /*  Finds those whose aliases end in 1, 2, … count. Nothing shipped uses it yet.  */
    std::vector<SceneObject*> GetGameObjects(std::string_view alias, int count) const;
    template <class T> Found<T> GetComponent(std::string_view alias) const {
        const auto element = GetGameObject(alias);
        return element ? element->Get<T>() : Found<T>(nullptr, &GetObject());
    }
    template <class T>
    Found<T> GetComponentInChildren(std::string_view alias) const { /* Nothing shipped uses it yet. */
        const auto element = GetGameObject(alias);
        return element ? element->GetBelow<T>() : Found<T>(nullptr, &GetObject());
    }
    void SetActive(std::string_view alias, bool value);
    bool GetActive(std::string_view alias) const;
    void HideChildren(std::string_view alias);
    /*  Given no alias, it destroys the children of the panel itself.  */
    void DestroyChildren(std::string_view alias = {}); /* Nothing shipped uses it yet. */
    void HideItems();

    // Views inside.
    Handle<UIGenericView> GetSubView(std::string_view alias) const;
    /*  Shows this one alone.  */
    Handle<UIGenericView> IsolateSubView(std::string_view alias);
    void HideSubViews();

private:
    struct Elements {
        std::vector<Handle<SceneObject>> all; /* also those that no alias leads to */
        std::map<std::string, Handle<SceneObject>, std::less<>> byAlias;
    };

    void Collect(const SceneObject& parent);
    void AddItem(SceneObject& object);
    void AddSubView(SceneObject& root, const std::string& alias);
    static SceneObject* Find(const Elements& among, std::string_view alias);
    template <class T> T* FindWidget(std::string_view alias, std::string_view kind) const;
    Button* ClearedButton(std::string_view alias);
    Toggle* ClearedToggle(std::string_view alias);
    std::string PathOf(const SceneObject& element) const;

    Elements items_, subViews_;
    bool isBuilt_ = false;
};

}
