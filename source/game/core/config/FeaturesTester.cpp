/*
 * Answers from a copy of the features taken on injection, so later changes to the tables do not
 * reach it. Both public questions go through Find and thus agree on the entry.
 */
#include "game/core/config/FeaturesTester.h"

#include "engine/values/Texts.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

void FeaturesTester::OnInjected() { features_ = DataTables::Instance().features; }

const FeatureConfig* FeaturesTester::Find(WindowType id) const {
    if (!id || id == WindowTypes::NoWindow()) return nullptr;
    const std::string name = id.Name();
    // Only entries of the type "window" count, and both names are shortened before they are
    // compared.
    for (const FeatureConfig& feature : features_)
        if (feature.type == "window" && IsSameWithoutCase(ShortName(feature.window), ShortName(name))) return &feature;
    return nullptr;
}

bool FeaturesTester::IsWindowTesting(WindowType id) const { return Find(id) != nullptr; }

std::string FeaturesTester::GetWindowKey(WindowType id) const {
    if (const FeatureConfig* const feature = Find(id)) return LowerCase(feature->key);
    Debug::LogError("Trying to fetch key for window {0} which is not under A/B test now, returning default", id.Name());
    return "default";
}

}
