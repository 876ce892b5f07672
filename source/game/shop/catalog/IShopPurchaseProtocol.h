/*  A purchase in two steps: the player sees what he will get and accepts it or not, then
    the buyer confirms or cancels.  */
#pragma once

#include "engine/time/Task.h"
#include "game/Common.h"

#include <functional>

namespace Quillfen::Liftora {

template <class Item> class IShopPurchaseProtocol {
public:
    using OnFinishedPreview = std::function<void(bool accepted)>;
    virtual ~IShopPurchaseProtocol() = default;

    /*  None while nothing is being bought.  */
    virtual Handle<Item> ItemToBuy() const { return nullptr; }
    /*  False if the purchase cannot begin; there is no call back then.  */
    virtual Task<bool> InitPreview(Handle<Item>, OnFinishedPreview) { return Task<bool>::Of(false); }
    /*  Pays and delivers. False if the player cannot pay; the purchase then stays open.  */
    [[nodiscard]] virtual bool ConfirmPurchase() { return false; }
    virtual void CancelPurchase() {}
    virtual void RestoreOwnedItem(Item&) {} /* Nothing shipped uses it yet. */
};

}
