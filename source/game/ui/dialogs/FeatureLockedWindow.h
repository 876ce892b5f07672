/*  Windows that say that a place is locked or is coming soon.  */
#pragma once

#include "engine/interface/widgets/Text.h"
#include "game/ui/windows/Window.h"

namespace Quillfen::Liftora {

struct FeatureLockedWindowOptions : IWindowOptions {
    FeatureLockedWindowOptions() = default;
    /*  In the player's language.  */
    explicit FeatureLockedWindowOptions(std::string description)
        : isComingSoon(false)
        , description(std::move(description)) {}

    bool isComingSoon = true;
    std::string description;
};

class FeatureLockedWindow : public WindowOf<EmptyWinowViewModel, FeatureLockedWindowOptions> {
public:
    Setting<Handle<Text>> description{this, "description"};

    /*  Shows it with "coming soon".  */
    void ManualShow() { ShowWithOptions(nullptr); }

protected:
    bool ViewModelRequired() const override { return false; }
    void ParseOptions(const FeatureLockedWindowOptions& options) override {
        description()->text.Set(options.isComingSoon ? Words::Key("idComingSoon") : Words::Plain(options.description));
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
