/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/gym/map/ZoneProviders.h"

namespace Quillfen::Liftora {

/* Gives only a title and a window; Picture stays empty, so the window keeps its own. */
class SportAgencyZoneInfoProvider : public ComingSoonZoneInfoProvider<WindowTypes::SportAgencyLocked> {
    const char* ZoneNameKey() const override { return "sportAgencyHeader"; }
};

}
