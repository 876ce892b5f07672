/*  Whether the server can be reached.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

enum class GenericNetworkStatus;

}

namespace Quillfen::Liftora::Signals {

class NetworkStatusChanged : public Signal<GenericNetworkStatus> {};
/*  The player is to be told why something that needs the server has not worked.  */
class ReportNetworkStatus : public Signal<GenericNetworkStatus> {};

}
