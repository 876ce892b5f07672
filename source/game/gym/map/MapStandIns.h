/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ZoneInfoProvider : public Object {};
class GymZoneInfoProvider : public ZoneInfoProvider {};
class JuiceBarZoneInfoProvider : public ZoneInfoProvider {};
class SportClubZoneInfoProvider : public ZoneInfoProvider {};
class HqZoneInfoProvider : public ZoneInfoProvider {};
class StorageZoneInfoProvider : public ZoneInfoProvider {};
class SportAgencyZoneInfoProvider : public ZoneInfoProvider {};
class FootballStadiumZoneInfoProvider : public ZoneInfoProvider {};
class TennisStadiumZoneInfoProvider : public ZoneInfoProvider {};
class BeachVolleyballZoneInfoProvider : public ZoneInfoProvider {};
class MailBoxZoneInfoProvider : public ZoneInfoProvider {};

}
