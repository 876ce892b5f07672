/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/services/network/INetworkStatusChecker.h"

namespace Quillfen::Liftora {

/* Reports OK without asking anything, so IsNetworkUp returns true for it and dispatches no report. */
class XNetworkCore : public Object, public INetworkStatusChecker {
public:
    GenericNetworkStatus CurrentStatus() override { return CachedStatus(); }
    GenericNetworkStatus CachedStatus() const override { return GenericNetworkStatus::OK; }
};

}
