#include "game/features/juicebar/JuiceOrderLogic.h"

#include "game/core/util/ClampedSum.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/player/skip/ISkipStrategy.h"
#include "game/player/skip/SkipSettings.h"

namespace Quillfen::Liftora {

int JuiceOrderLogic::SortValue() const { return IsReady() ? std::numeric_limits<int>::max() : HoldWhole(TimeLeft()); }

SharedSkipSettings JuiceOrderLogic::SkipSettings() const {
    if (customSkipSettings_) return customSkipSettings_;
    return logicJuiceBar->IsLessonRunning() ? FreeSkipSettings::Instance() : logicJuiceBar->JuicerOrderSkipSettings();
}

SkipMode JuiceOrderLogic::GetSkipMode() const { return skipStrategy->GetSkipMode(*SkipSettings(), TimeLeft()); }

std::optional<ItemPrice> JuiceOrderLogic::SkipCost() const {
    return skipStrategy->GetSkipCost(*SkipSettings(), TimeLeft());
}

Task<SkipResult> JuiceOrderLogic::TrySkipAsync(SharedSkipSettings customSettings) {
    // The task is the bar's, because it outlives the order.
    return logicJuiceBar->SkipOrder(this, customSettings ? customSettings : SkipSettings());
}

}
