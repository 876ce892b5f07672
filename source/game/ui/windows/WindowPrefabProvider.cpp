/*
 * Picks one template out of those that carry a window of the requested kind. GetWindowById() reads
 * the variants once and keeps them, TemplatesOf() gathers the ordinary templates and then the
 * matching variants, and the test's key, or else the default mark, decides among them. With no
 * candidate it throws; with candidates but no match it warns and still returns one.
 */
#include "game/ui/windows/WindowPrefabProvider.h"

#include "engine/files/Resources.h"
#include "game/core/config/IAbTester.h"
#include "game/core/framework/Debug.h"
#include "game/ui/windows/Window.h"

namespace Quillfen::Liftora {

namespace {
const Window* LoadWindow(std::string_view name) {
    const Shared<SceneObject> prefab = Resources::Load<SceneObject>(name);
    return prefab ? prefab->Get<Window>() : nullptr;
}

std::vector<const Window*> TemplatesOf(WindowType id, const std::vector<Shared<SceneObject>>& variants) {
    std::vector<const Window*> found;
    const auto add = [&](const Window* window) {
        if (window && window->GetWindowType() == id) found.push_back(window);
    };
    for (const ClassType* type : Classes::Deriving<Window>()) {
        if (static_cast<const Window*>(type->Sample())->GetWindowType() != id) continue;
        // The kind's own short name is tried only if nothing with a Window lies under the class's
        // name. A template found there that is of another kind is dropped by add(), without a
        // second try.
        const Window* const namedLikeClass = LoadWindow(type->Short());
        add(namedLikeClass ? namedLikeClass : LoadWindow(ShortName(id.Name())));
    }
    for (const Shared<SceneObject>& variant : variants) add(variant->Get<Window>());
    return found;
}

const AbTestingVariant* VariantOf(const Window* window) { return window->GetObject().Get<AbTestingVariant>(); }
}

const Window& WindowPrefabProvider::GetWindowById(WindowType id) {
    if (!variants_) {
        variants_.emplace();
        for (const auto& variant : Resources::LoadAll<SceneObject>("variants")) variants_->push_back(variant.asset);
    }
    const std::vector<const Window*> templates = TemplatesOf(id, *variants_);
    if (templates.empty()) throw NoSuchWindowFoundException(Format("Cannot find any window widh type {0}", id.Name()));

    if (abTester->IsWindowTesting(id)) {
        const std::string key = abTester->GetWindowKey(id);
        for (const Window* window : templates)
            if (VariantOf(window) && VariantOf(window)->Key() == key) return *window;
        Debug::LogWarning("Can not find {0} window with key {1}, returning default", id.Name(), key);
    }
    // A template without an AbTestingVariant counts as the default. Ordinary templates stand first
    // in the list, so one of them wins over a variant marked isDefault.
    for (const Window* window : templates)
        if (!VariantOf(window) || VariantOf(window)->isDefault()) return *window;
    Debug::LogWarning("Can not find default variant for window {0}, result is undeterminated", id.Name());
    return *templates.front();
}

}
