/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/gym/map/ZoneProviders.h"

namespace Quillfen::Liftora {

class JuiceBarZoneInfoProvider : public ComingSoonZoneInfoProvider<WindowTypes::JuiceBarLocked> {
    const char* ZoneNameKey() const override { return "unlockJuiceBarHeader"; }
};
class SportAgencyZoneInfoProvider : public ComingSoonZoneInfoProvider<WindowTypes::SportAgencyLocked> {
    const char* ZoneNameKey() const override { return "sportAgencyHeader"; }
};

}
