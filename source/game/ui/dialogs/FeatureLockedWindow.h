/*  Windows that say that a place is locked or is coming soon.  */
#pragma once

#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

struct FeatureLockedWindowOptions : IWindowOptions {
    FeatureLockedWindowOptions() = default;
    /*  The description is in the player's language.  */
    explicit FeatureLockedWindowOptions(std::string description)
        : isComingSoon(false)
        , description(std::move(description)) {}
    static std::shared_ptr<const FeatureLockedWindowOptions> ComingSoon(std::string picture) {
        const auto options = std::make_shared<FeatureLockedWindowOptions>();
        options->picture = std::move(picture);
        return options;
    }

    bool isComingSoon = true;
    std::string description;
    std::string picture; /* the place, for a window that serves several; without it the window's own */
};

class FeatureLockedWindow : public WindowOf<EmptyWinowViewModel, FeatureLockedWindowOptions> {
public:
    Setting<Handle<Text>> description{this, "description"};
    Setting<Handle<Icon>> picture{this, "picture"};

    /*  Shows it with "coming soon".  */
    void ManualShow() { ShowWithOptions(nullptr); } /* Nothing shipped uses it yet. */

protected:
    bool ViewModelRequired() const override { return false; }
    void ParseOptions(const FeatureLockedWindowOptions& options) override {
        description()->text.Set(options.isComingSoon ? Words::Key("idComingSoon") : Words::Plain(options.description));
        if (!options.picture.empty()) picture()->SetIcon(options.picture);
    }
};

template <class Kind> class FeatureLockedWindowOf : public FeatureLockedWindow {
public:
    WindowType GetWindowType() const override { return Kind(); }
};

class BeachLockedWindow : public FeatureLockedWindowOf<WindowTypes::BeachLocked> {};
class JuiceBarLockedWindow : public FeatureLockedWindowOf<WindowTypes::JuiceBarLocked> {};
class StadiumLockedWindow : public FeatureLockedWindowOf<WindowTypes::StadiumLocked> {};

}
