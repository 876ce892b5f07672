/*  Answers by the configuration "features" as it was when the tester was made, so that no window changes its form in
    the middle of a game. An entry names its window by the class of its kind, "XShop", in any case; the first entry
    counts.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/core/config/FeatureConfigs.h"
#include "game/core/config/IAbTester.h"

#include <vector>

namespace Quillfen::Liftora {

class FeaturesTester : public Object, public IAbTester {
public:
    bool IsWindowTesting(WindowType id) const override;
    std::string GetWindowKey(WindowType id) const override;

private:
    void OnInjected() override;
    const FeatureConfig* Find(WindowType id) const;

    std::vector<FeatureConfig> features_;
};

}
