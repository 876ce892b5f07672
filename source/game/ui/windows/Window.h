/*  The bases of windows that are made from a template for each request, and destroyed when they close. The window only
    says what kind it is and hands its options to its view model; the template binds to that. See docs/windows.md.

        class UnlockWindow : public WindowOf<UnlockWindowViewModel, UnlockWindowOptions> {
            WindowType GetWindowType() const override { return WindowTypes::Unlock(); }
            void ParseOptions(const UnlockWindowOptions& options) override { viewModel->SetData(options.data); }
        };  */
#pragma once

#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/WindowType.h"
#include "game/ui/windows/WindowViewModel.h"

namespace Quillfen::Liftora {

class Window : public UIBaseView, public IWindowTweenTypeProvider {
public:
    using AnyOptions = std::shared_ptr<const IWindowOptions>;

    std::optional<Ease> TweenType() const override { return std::nullopt; }
    /*  A pop-up lies over the other windows.  */
    virtual bool IsPopUp() const { return false; }
    /*  It lies over the whole game, not only over the gym's interface.  */
    virtual bool ShowOnGlobalUi() const { return false; }
    /*  No second one is made while one is there.  */
    virtual bool IsUniqueWindow() const { return false; }
    /*  A request for its kind while it is current goes to UpdateWithOptions.  */
    virtual bool SupportsUpdate() const { return false; }

    // For the window manager.
    virtual void ShowWithOptions(const AnyOptions& options);
    virtual void UpdateWithOptions(const AnyOptions& options);
    /*  It is about to be destroyed. Windows that were never shown are not told.  */
    virtual void BeforeClose() {}

protected:
    /*  A frame after the options were applied, when everything has its place and size.  */
    virtual void CheckLayout() {}
    virtual bool ViewModelRequired() const { return true; }

    /*  Lets the view model close the window. Logs an error if there is none although one is required.  */
    void Attach(WindowViewModel* viewModel, std::string_view className);
    /*  Calls CheckLayout in the next frame, and has the view model look at the network.  */
    Routine FinishInit();
    void LogWrongOptions(std::string_view wanted, const IWindowOptions* given) const;

private:
    void OnReadyToClose();

    Handle<WindowViewModel> attached_;
};

template <class TViewModel, class TOptions = void> class WindowOf;

/*  A window with a view model, which is a component of the same object. It takes no options.  */
template <class TViewModel> class WindowOf<TViewModel, void> : public Window {
public:
    void ShowWithOptions(const AnyOptions&) override {
        Show(true);
        if (Acts()) StartRoutine(FinishInit());
    }

protected:
    void BeforeWake() override {
        Window::BeforeWake();
        viewModel = GetObject().template Get<TViewModel>();
        Attach(viewModel.Get(), TypeName<TViewModel>());
    }

    Handle<TViewModel> viewModel;
};

/*  A window with a view model and options. Options of another class are logged, and the window is not shown.  */
template <class TViewModel, class TOptions> class WindowOf : public WindowOf<TViewModel> {
public:
    void ShowWithOptions(const Window::AnyOptions& options) override {
        if (!TakeOptions(options)) return;
        this->Show(true);
        if (this->Acts()) this->StartRoutine(InitWindow());
    }

protected:
    virtual void ParseOptions(const TOptions& options) = 0;
    /*  Serves a request that brings no options.  */
    virtual std::shared_ptr<const TOptions> DefaultOptions() const {
        if constexpr (std::is_default_constructible_v<TOptions>) return std::make_shared<TOptions>();
        return nullptr;
    }
    /*  True puts ParseOptions off by a frame.  */
    virtual bool NeedInitDealy() const { return false; }

    /*  The options of the last request; none until the window is shown.  */
    const std::shared_ptr<const TOptions>& Options() const { return options_; }
    bool TakeOptions(const Window::AnyOptions& options) {
        auto typed = options ? std::dynamic_pointer_cast<const TOptions>(options) : DefaultOptions();
        if (!typed) return this->LogWrongOptions(TypeName<TOptions>(), options.get()), false;
        options_ = std::move(typed);
        return true;
    }

private:
    Routine InitWindow() {
        if (NeedInitDealy()) co_await NextFrame();
        ParseOptions(*options_);
        if (this->Acts()) this->StartRoutine(this->FinishInit());
    }

    std::shared_ptr<const TOptions> options_;
};

/*  A window that a second request changes in place.  */
template <class TViewModel, class TOptions> class UpdateableWindow : public WindowOf<TViewModel, TOptions> {
public:
    bool SupportsUpdate() const override { return true; }
    void UpdateWithOptions(const Window::AnyOptions& options) override {
        if (this->TakeOptions(options)) ParseUpdatedOptions(*this->Options());
    }

protected:
    virtual void ParseUpdatedOptions(const TOptions& options) = 0;
};

}
