/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/player/rewards/IRewarder.h"

namespace Quillfen::Liftora {

class Rewarder : public LogicComponent, public IRewarder {};
class IRewardDataFactory {};
class RewardDataFactory : public Object, public IRewardDataFactory {};
class IVisualRewarder {};
class VisualRewarder : public Object, public IVisualRewarder {};
class ILootboxGenerator {};
class LootboxGenerator : public Object, public ILootboxGenerator {};

}
