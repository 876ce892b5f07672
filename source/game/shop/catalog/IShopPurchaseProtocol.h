/*  Takes delivery of one kind of shop item.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

template <class Item> class IShopPurchaseProtocol {};

}
