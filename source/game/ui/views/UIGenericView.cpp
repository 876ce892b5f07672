/*
 * Builds two indexes over a panel, one of its widgets and one of the views nested in it, and
 * serves the other calls from them. Of creates the component on demand and has Init fill the
 * indexes by walking the tree. Calls that need a certain widget go through FindWidget; those that
 * work on a whole object go through GetGameObject, which also considers nested views. Failed
 * lookups end in a log entry and a null, which the callers test before acting.
 */
#include "game/ui/views/UIGenericView.h"

#include "engine/interface/Alias.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/core/framework/Debug.h"
#include "game/ui/views/UIAnimator.h"

namespace Quillfen::Liftora {

namespace {
/*  Takes a copy: who is switched may change the list.  */
template <class Objects> void SwitchAll(const Objects& objects, bool value) {
    for (const Handle<SceneObject> object : objects)
        if (object) object->SetActive(value);
}
}

Handle<UIGenericView> UIGenericView::Of(SceneObject& root) {
    const auto names = root.Get<Alias>();
    if (!names || !names->view()) return nullptr;
    auto& view = root.GetOrAdd<UIGenericView>();
    // The walk is put off until somebody asks for the view, and is repeated here if AddSubView has
    // marked the view as out of date.
    if (!view.isBuilt_) view.Init();
    return &view;
}

void UIGenericView::Init() {
    isBuilt_ = true;
    items_ = subViews_ = {};
    Collect(GetObject());
    // The root comes last, so a widget inside the panel that shares its alias is found in its
    // place.
    AddItem(GetObject());
}

void UIGenericView::Collect(const SceneObject& parent) {
    for (SceneObject* const child : parent.Children()) {
        if (const auto names = child->Get<Alias>(); names && names->view()) {
            AddSubView(*child, *names->view());
            // Not going below the root of a nested view is what keeps its widgets out of this
            // index; they can have the same aliases as widgets out here.
            continue;
        }
        AddItem(*child);
        Collect(*child);
    }
}

void UIGenericView::AddItem(SceneObject& object) {
    const auto names = object.Get<Alias>();
    if (!names || names->alias().empty()) return;
    // Of two widgets with one alias both enter this list, though the map keeps the first, so
    // HideItems reaches the second one too.
    items_.all.emplace_back(&object);
    items_.byAlias.emplace(names->alias(), &object);
}

void UIGenericView::AddSubView(SceneObject& root, const std::string& alias) {
    subViews_.all.emplace_back(&root);
    // A nested view without an alias cannot be looked up, but it is already in the list and so
    // HideSubViews still switches it off.
    if (alias.empty()) return;
    const auto [first, isNew] = subViews_.byAlias.emplace(alias, &root);
    if (!isNew)
        return Debug::LogError("duplicate alias {0} \n {1} \n {2}", alias, PathOf(root), PathOf(*first->second));
    // A nested view that was built earlier may have changed since; it is walked again when Of is
    // next called for it.
    if (const auto known = root.Get<UIGenericView>()) known->isBuilt_ = false;
}

SceneObject* UIGenericView::Find(const Elements& among, std::string_view alias) {
    const auto found = among.byAlias.find(alias);
    if (found != among.byAlias.end()) return found->second.Get();
    Debug::LogError("Wrong alias: '{0}'.", alias);
    return nullptr;
}

template <class T> T* UIGenericView::FindWidget(std::string_view alias, std::string_view kind) const {
    const SceneObject* const item = Find(items_, alias);
    T* const widget = item ? item->Get<T>() : nullptr;
    // An unknown alias has already been logged by Find, so this reports just the other case: the
    // object exists but lacks the widget.
    if (item && !widget) Debug::LogError("No {0} available: {1}, {2}", kind, alias, PathOf(*item));
    return widget;
}

std::string UIGenericView::PathOf(const SceneObject& element) const {
    const std::string whole = element.Path();
    // Cuts the panel's own path and the separator after it. With the panel at Root/Storage, 12
    // characters, Root/Storage/Header/Text becomes Header/Text. For the panel itself 13 would lie
    // past the end, so the minimum gives an empty string.
    return whole.substr(std::min(whole.size(), GetObject().Path().size() + 1));
}

// ------------------------------------------------------------------------------------------------------------- widgets

Button* UIGenericView::ClearedButton(std::string_view alias) {
    auto* const button = FindWidget<Button>(alias, "button");
    // Clearing first means that setting a callback again, as when a panel is refilled, does not
    // make one press run it twice.
    if (button) button->press.Clear();
    return button;
}

Toggle* UIGenericView::ClearedToggle(std::string_view alias) {
    auto* const toggle = FindWidget<Toggle>(alias, "toggle");
    if (toggle) toggle->change.Clear();
    return toggle;
}

void UIGenericView::SetToggelOn(std::string_view alias, bool isOn) {
    if (auto* const toggle = FindWidget<Toggle>(alias, "toggle")) toggle->SetOn(isOn);
}

void UIGenericView::SetSliderValue(std::string_view alias, float value) {
    if (auto* const gauge = FindWidget<Gauge>(alias, "slider")) gauge->SetValue(value);
}

void UIGenericView::SetSprite(std::string_view alias, std::string icon) {
    if (auto* const image = FindWidget<Icon>(alias, "image")) image->SetIcon(std::move(icon));
}

void UIGenericView::SetText(std::string_view alias, Words words) {
    if (auto* const label = FindWidget<Text>(alias, "text")) label->text.Set(std::move(words));
}

void UIGenericView::ShowAnimated(std::string_view alias, bool show) {
    if (auto* const animator = FindWidget<UIAnimator>(alias, "animation")) animator->Show(show);
}

void UIGenericView::SetActiveParent(std::string_view alias, bool value) {
    if (const SceneObject* const item = Find(items_, alias); item && item->Parent()) item->Parent()->SetActive(value);
}

void UIGenericView::SetActiveChildren(std::string_view alias, bool value) {
    if (const SceneObject* const item = Find(items_, alias)) SwitchAll(item->Children(), value);
}

// ------------------------------------------------------------------------------------------------- widgets, then views

Found<SceneObject> UIGenericView::GetGameObject(std::string_view alias, bool noLogError) const {
    // A widget wins over a nested view of the same alias. An alias that is in neither index falls
    // to the nested views, where Find logs it unless the caller asked for silence.
    const Elements& among = items_.byAlias.contains(alias) ? items_ : subViews_;
    return Found(noLogError && !among.byAlias.contains(alias) ? nullptr : Find(among, alias), &GetObject());
}

std::vector<SceneObject*> UIGenericView::GetGameObjects(std::string_view alias, int count) const {
    std::vector<SceneObject*> found;
    // Numbers start at 1, so "res" with a count of 3 looks for res1, res2 and res3. A missing one
    // is logged and keeps its slot as a null, so positions still match the numbers.
    for (int number = 1; number <= count; ++number) found.push_back(GetGameObject(Format("{0}{1}", alias, number)));
    return found;
}

void UIGenericView::SetActive(std::string_view alias, bool value) {
    if (SceneObject* const element = GetGameObject(alias)) element->SetActive(value);
}

bool UIGenericView::GetActive(std::string_view alias) const {
    const auto element = GetGameObject(alias);
    // A wrong alias counts as not active.
    return element && element->IsActive();
}

void UIGenericView::HideChildren(std::string_view alias) {
    if (const SceneObject* const element = GetGameObject(alias)) SwitchAll(element->Children(), false);
}

void UIGenericView::DestroyChildren(std::string_view alias) {
    // The lookup is silent because the next line writes its own message, and one mistake should
    // not be logged twice.
    const auto element = alias.empty() ? &GetObject() : GetGameObject(alias, true);
    if (!element) return Debug::LogError("DestroyChildren Wrong alias {0}", alias);
    for (SceneObject* const child : element->Children()) child->Destroy();
}

void UIGenericView::HideItems() { SwitchAll(std::vector(items_.all), false); }

// -------------------------------------------------------------------------------------------------------- views inside

Handle<UIGenericView> UIGenericView::GetSubView(std::string_view alias) const {
    SceneObject* const root = Find(subViews_, alias);
    return root ? Of(*root) : nullptr;
}

Handle<UIGenericView> UIGenericView::IsolateSubView(std::string_view alias) {
    // Hiding comes before the lookup, so after a wrong alias no nested view is left showing.
    HideSubViews();
    const Handle<UIGenericView> view = GetSubView(alias);
    if (view) view->GetObject().SetActive(true);
    return view;
}

void UIGenericView::HideSubViews() { SwitchAll(std::vector(subViews_.all), false); }

}
