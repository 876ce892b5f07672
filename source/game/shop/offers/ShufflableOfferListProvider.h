/*  The list of shufflable offers, and the commands by which features change it.  */
#pragma once

#include "engine/container/Command.h"
#include "game/shop/offers/IShufflableOffer.h"
#include "game/shop/offers/OfferSignals.h"

namespace Quillfen::Liftora {

/* Holds the offers by handle and does not own them, so a listed offer may go away before it is
   removed. */
class ShufflableOfferListProvider : public Object, public IShufflableOfferListProvider {
public:
    void AddShufflable(Handle<IShufflableOffer> offer) override;
    void RemoveShufflable(std::string_view viewId) override;
    std::vector<Handle<IShufflableOffer>> GetShufflableOfferList() const override;

private:
    Inject<Signals::ShufflableListChangedSignal> shufflableListChanged{this};
    /* May hold empty handles between two additions; read it through GetShufflableOfferList, which
       leaves them out. */
    std::vector<Handle<IShufflableOffer>> shufflableOffers_;
};

/* Passes the signal's payload to the interface, so another provider needs only a new binding. */
class InjectShufflableCommand : public Command {
    Payload<Handle<IShufflableOffer>> shufflableOffer{this};
    Inject<IShufflableOfferListProvider> shufflableOfferList{this};
    void Execute() override { shufflableOfferList->AddShufflable(shufflableOffer()); }
};

/* Names the offer by its view id, so the sender needs no handle to it. */
class RemoveShufflableCommand : public Command {
    Payload<std::string> viewId{this};
    Inject<IShufflableOfferListProvider> shufflableOfferList{this};
    void Execute() override { shufflableOfferList->RemoveShufflable(viewId()); }
};

}
