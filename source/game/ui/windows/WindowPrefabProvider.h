/*  Finds the template of a kind of window. A window's class says which kind it is, and its template is named like that
    kind or like the class. Templates are read when their window is first asked for, not at the start.

    Other forms of a window that an A/B test tries out lie in a folder "variants", each with an AbTestingVariant.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Setting.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class IAbTester;
class Window;

/*  A kind was asked for that has no window.  */
class NoSuchWindowFoundException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class IWindowPrefabProvider {
public:
    virtual ~IWindowPrefabProvider() = default;
    /*  The window's component on its template. Throws NoSuchWindowFoundException for a kind that has none.  */
    virtual const Window& GetWindowById(WindowType id) = 0;
};

/*  Marks a template as one of the forms of its window. Nothing shipped uses it yet.  */
class AbTestingVariant : public Component {
public:
    Setting<bool> isDefault{this, "isDefault"};
    Setting<std::string> key{this, "key"};

    std::string Key() const { return isDefault() ? "default" : key(); }
};

class WindowPrefabProvider : public Object, public IWindowPrefabProvider {
public:
    const Window& GetWindowById(WindowType id) override;

private:
    Inject<IAbTester> abTester{this};
    std::optional<std::vector<Shared<SceneObject>>> variants_; /* looked for at the first request */
};

}
