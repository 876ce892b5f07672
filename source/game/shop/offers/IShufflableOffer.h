/*  What the window of offers turns through: the special offers, and after them those that other features add to a list.
    The view model of such a feature's template is its own entry:
        injectShufflableSignal->Dispatch(Resources::Load<SceneObject>("GrowthFundWindow")->Get<IShufflableOffer>());
        removeShufflableSignal->Dispatch("GrowthFund");
    A template never wakes and has no services; only ViewId and OpenWindow are asked of it.
    The rest is asked of the copy.  */
#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

class IOffer {
public:
    virtual ~IOffer() = default;
    /*  Chooses its view, and its thumbnail in the set "offer" of the icons. A request for an
        OfferType of this name shows it first.  */
    virtual std::string ViewId() const = 0;
};

class IShufflableOffer : public IOffer {
public:
    /*  Makes its view, in which a component may be an IShufflableOffer again, for the timer.  */
    virtual SceneObject& OpenWindow(SceneObject& parent) const = 0;
    virtual bool IsUsingTimer() const = 0;
    virtual TimeSpan TimeLeft() const = 0;
};

/*  It lasts as long as the program, over reloads and visits.  */
class IShufflableOfferListProvider {
public:
    virtual ~IShufflableOfferListProvider() = default;
    /*  One that is there already stays where it is. A new one is announced by ShufflableListChangedSignal.  */
    virtual void AddShufflable(Handle<IShufflableOffer> offer) = 0;
    /*  The first of that id.  */
    virtual void RemoveShufflable(std::string_view viewId) = 0;
    /*  They stand in the order in which they came, without those that have ended.  */
    virtual std::vector<Handle<IShufflableOffer>> GetShufflableOfferList() const = 0;
};

}
