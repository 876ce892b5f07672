/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

class INetworkStatusChecker {};
class XNetworkCore : public Object, public INetworkStatusChecker {};
class PresentationCheckConnection : public BasePresenter {};

}
