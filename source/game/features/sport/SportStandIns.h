/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/core/framework/StandInCommand.h"
#include "game/features/sport/ISportClub.h"

namespace Quillfen::Liftora {

class LogicSportAgency : public Object {};

/* A club without places: it has capacity 0, nothing being unlocked, and takes nobody in. */
class LogicSportsmen : public Object, public ISportClub {
public:
    CanUseFeatureResult GetCanUseMyFeature() const override { return {}; }
    const ITimedProcess* Unlocking() const override { return nullptr; }
    int GetSportsmenCapacity() const override { return 0; }
    bool AcceptsTransfers() const override { return false; }
    /* The person is left untouched; a caller that asks AcceptsTransfers first doesn't get here. */
    void TakeIn(Person&) override {}
};

class SportLaneQuestLogic : public Object {};
/* SportsmanTrainingLogic.h defines a class of this name too, and SportShopOpener.h the three shop
   openers below, so no source file can include this header together with either. */
class SportsmanTrainingLogic : public Object {};
class ISportShopOpener {};
class OpenSportShopWhenEquipmentSelected : public Object, public ISportShopOpener {};
class NonFunctionalSportShopOpener : public Object, public ISportShopOpener {};
class PresentationSportAgency : public BasePresenter {};
class PresentationSportsmen : public BasePresenter {};
class SportLaneQuestPresenter : public BasePresenter {};
class SportsmanTrainingPresenter : public BasePresenter {};

}
