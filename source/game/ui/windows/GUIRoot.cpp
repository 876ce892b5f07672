#include "game/ui/windows/GUIRoot.h"

#include "game/core/framework/Debug.h"
#include "game/ui/windows/UnbuiltWindow.h"
#include "game/ui/windows/WindowTypeNames.h"

namespace Quillfen::Liftora {

namespace {
Handle<GUIRoot> awakeRoot;
}

Handle<GUIRoot> GUIRoot::Instance() { return awakeRoot; }

void GUIRoot::OnWake() {
    Debug::Log("[GUIRoot] Awake");
    awakeRoot = this;
    Window().OnShow_WndManager = {this, [this] { MakeCurrent(Window().GetWindowType()); }};
    Window().OnHide_WndManager = {this, &GUIRoot::OnShowDefault};
}

void GUIRoot::OnStart() {
    Debug::Log("[GUIRoot] Start");
    if (windowRequest) windowRequest->AddListener(this, &GUIRoot::ShowWindow);
    if (windowWithOptionsRequest) windowWithOptionsRequest->AddListener(this, &GUIRoot::ShowWindowWithOptions);
    if (windowHideRequest) windowHideRequest->AddListener(this, &GUIRoot::OnShowDefault);
}

UnbuiltWindow& GUIRoot::Window() const { return *Handle(unbuiltWindow()->Get<UnbuiltWindow>()); }

void GUIRoot::ShowWindow(WindowType type) { ShowWindowWithOptions(type, nullptr); }

void GUIRoot::ShowWindowWithOptions(WindowType type, std::shared_ptr<const IWindowOptions>) {
    if (!WindowTypeNamed(type.Name()))
        throw NoSuchWindowFoundException(Format("Cannot find any window widh type {0}", type.Name()));
    Debug::Log("[GUIRoot] The window {0} is not built yet, \"coming soon\" stands in for it", ShortName(type.Name()));
    Window().standsFor = type;
    Window().Show(true);
}

void GUIRoot::HideWindows() {
    if (awakeRoot) awakeRoot->OnShowDefault();
}

void GUIRoot::MakeCurrent(WindowType type) {
    const WindowType previous = std::exchange(curType_, type);
    const bool isOpen = type.IsNot<WindowTypes::NoWindow>();
    Window().ShowHideInternal(isOpen);
    modalBackground()->SetActive(isOpen);
    if (isOpen) windowOpened->Dispatch(type);
    if (previous.IsNot<WindowTypes::NoWindow>()) windowClosed->Dispatch(previous);
}

}
