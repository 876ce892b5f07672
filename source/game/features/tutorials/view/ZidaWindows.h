/*  The three windows in which the mentor Zida speaks: her greeting, a bubble in a corner, and a note with a button.
    Their options bring the keys of the texts.  */
#pragma once

#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"
#include "game/ui/windows/WindowViewModel.h"

namespace Quillfen::Liftora {

/* All flags start as false, so a caller who sets only the key gets a window without a close button
   and leaves the HUD's mode alone. */
struct FullZidaWindowOptions : IWindowOptions {
    std::string textLocId;
    bool isWelcomeWindow = false, showCloseButton = false, showBackground = false;
};

/* The dots are the message until ParseOptions sets the text. There is no property for
   showBackground, since that flag goes to the HUD and not to the window. */
class FullZidaViewModel : public WindowViewModel {
public:
    Property<std::string> message{this, "Message", "..."};
    Property<bool> isWelcomeWindow{this, "IsWelcomeWindow"};
    Property<bool> closeButtonVisible{this, "CloseButtonVisible"};
};

class FullZidaWindow : public WindowOf<FullZidaViewModel, FullZidaWindowOptions> {
    WindowType GetWindowType() const override { return WindowTypes::Welcome(); }
    bool IsPopUp() const override { return true; }
    void ParseOptions(const FullZidaWindowOptions& options) override;
};

/* Unlike the options of the other two windows, these cannot ask for modal mode. */
struct ZidaHintWindowOptions : IWindowOptions {
    std::string locId;
    bool rightAlignment = false;
};

class ZidaHintViewModel : public WindowViewModel {
public:
    Property<std::string> message{this, "Message", "..."};
    Property<bool> rightAlignment{this, "RightAlignment"};
};

class ZidaHintTutorialWindow : public WindowOf<ZidaHintViewModel, ZidaHintWindowOptions> {
    WindowType GetWindowType() const override { return WindowTypes::ZidaHint(); }
    bool IsPopUp() const override { return true; }
    /* Replaces the base class's choice, which the other two windows keep. */
    std::optional<Ease> TweenType() const override { return Ease::None; }
    void ParseOptions(const ZidaHintWindowOptions& options) override;
};

/* The two flags are independent: modal mode does not bring the OK button along, so a caller who
   wants both has to set both. */
struct ZidaModalHintWindowOptions : IWindowOptions {
    std::string headerLocId, messageLocId;
    bool modalMode = false, showOkButton = false;
};

class ZidaModalHintViewModel : public WindowViewModel {
public:
    Property<std::string> header{this, "Header", "..."};
    Property<std::string> message{this, "Message", "..."};
    Property<bool> showOkButton{this, "ShowOkButton"};
};

class ZidaModalHintWindow : public WindowOf<ZidaModalHintViewModel, ZidaModalHintWindowOptions> {
    WindowType GetWindowType() const override { return WindowTypes::ZidaModalHint(); }
    bool IsPopUp() const override { return true; }
    void ParseOptions(const ZidaModalHintWindowOptions& options) override;
};

}
