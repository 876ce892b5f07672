/*  Stand-ins for the sport club and the agency, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class LogicSportAgency : public Object {};
class LogicSportsmen : public Object {};
class SportLaneQuestLogic : public Object {};
class SportsmanTrainingLogic : public Object {};
class ISportShopOpener {};
class OpenSportShopWhenEquipmentSelected : public Object, public ISportShopOpener {};
class NonFunctionalSportShopOpener : public Object, public ISportShopOpener {};

}
