/*  A quest with a timer asks the hub to tick it every frame, and to stop that again.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IBaseQuestLogicTime {
public:
    virtual ~IBaseQuestLogicTime() = default;
    virtual void UpdateTime() = 0;
};

class SubscribeTimeUpdate : public StaticEvent<SubscribeTimeUpdate, Handle<IBaseQuestLogicTime>> {};
class UnSubscribeTimeUpdate : public StaticEvent<UnSubscribeTimeUpdate, Handle<IBaseQuestLogicTime>> {};

}
