/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"

namespace Quillfen::Liftora {

class OfferWallRewarder : public Object {};
class PresentationAdvertisements : public BasePresenter {};

}
