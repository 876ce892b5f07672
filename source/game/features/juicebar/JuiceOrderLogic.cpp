/*
 * Ranks an order in the bar's queue by the time it has left, and leaves the skipping of it to the
 * bar.
 */
#include "game/features/juicebar/JuiceOrderLogic.h"

#include "game/core/util/ClampedSum.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/player/skip/SkipSettings.h"

namespace Quillfen::Liftora {

// Without the special case a finished order, at 0 seconds, would come first.
int JuiceOrderLogic::SortValue() const { return IsReady() ? std::numeric_limits<int>::max() : HoldWhole(TimeLeft()); }

SharedSkipSettings JuiceOrderLogic::UsualSkipSettings() const {
    return logicJuiceBar->IsLessonRunning() ? FreeSkipSettings::Instance() : logicJuiceBar->JuicerOrderSkipSettings();
}

Task<SkipResult> JuiceOrderLogic::TrySkipAsync(SharedSkipSettings customSettings) {
    // The task is the bar's, because it outlives the order.
    return logicJuiceBar->SkipOrder(this, customSettings ? customSettings : SkipSettings());
}

}
