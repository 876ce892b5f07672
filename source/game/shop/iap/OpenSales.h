/*  The sales for which the player has gone to the store, one for each product, until the store has answered. He gets
    what he was shown then, even if the tables have changed since, no longer name it, or sell something else under its
    product. They are saved with the purchases.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/PurchasesSaveModel.h"

namespace Quillfen::Liftora {

class OpenSales : public Object {
public:
    /*  Takes the place of an earlier sale of the item's product.  */
    void Open(InAppItem& item);
    void Close(const std::string& productId);
    /*  What the player was shown. None if he has not asked for the product.  */
    const OpenSale* Find(const std::string& productId) const;
    /*  What an answer for the product is about: the item of its open sale, or else the first that is on sale under it. An
        item that no shop has any more gets a stand-in. None if there is neither.  */
    Handle<InAppItem> FindItem(const std::string& productId, const std::vector<Handle<InAppItem>>& onSale);

    std::vector<OpenSale> Save() const;
    void Restore(std::vector<OpenSale> saved);

private:
    struct Sale {
        OpenSale shown;
        Handle<InAppItem> item; /* none if the sale began in an earlier gym */
        Handle<InAppItem> standIn;
    };
    Handle<InAppItem> MakeStandIn(const OpenSale& shown);

    Inject<Context> binder{this};

    std::vector<Sale> sales_;
    std::vector<Owned<InAppItem>> standIns_; /* they outlive their sales, for the reports and the thanks */
};

}
