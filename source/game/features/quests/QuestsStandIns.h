/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

class LogicQuests : public Object {};
/* Empty, yet a distinct type for each Quest, so several can be bound side by side. */
template <class Quest> class RewardModifiersFactory : public Object {};
class PresentationQuests : public BasePresenter {};

}
