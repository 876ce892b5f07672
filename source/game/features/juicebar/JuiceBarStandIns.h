/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/core/framework/CanUseFeatureResult.h"
#include "game/core/framework/LogicComponent.h"
#include "game/features/juicebar/ILogicJuiceBar.h"

namespace Quillfen::Liftora {

/* Answers like a bar with nothing in it: no juices, fruits or planted trees, no guests and no
   seats. TakeIn() leaves the visitor as he is. Whether the feature counts as usable depends on the
   defaults of CanUseFeatureResult. */
class LogicJuiceBar : public Object, public ILogicJuiceBar {
public:
    CanUseFeatureResult GetCanUseMyFeature() const override { return {}; }
    std::vector<CommodityType> GetAvailableJuices() const override { return {}; }
    std::vector<CommodityType> GetAvailableFruits() const override { return {}; }
    bool IsTreeAvailable(int) const override { return false; }
    int GetCurrentClientsCount() const override { return 0; }
    int GetMaxClientsCount() const override { return 0; }
    void TakeIn(Person&, EntranceMode) override {}
};

/* Start and end do nothing, so it holds nothing to release. */
class JuiceQuestManager : public BaseLogicNested {
    void Start() override {}
    void OnDestroy() override {}
};

class PresentationJuiceBarGame : public BasePresenter {};
class PresentationJuiceBarDemo : public BasePresenter {};

}
