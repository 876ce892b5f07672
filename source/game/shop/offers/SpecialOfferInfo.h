/*  A bundle that is sold for a while: a row of the tables "offers…". Saves hold the row of each offer,
    with the progress of its triggers.  */
#pragma once

#include "game/player/economy/ItemPrice.h"
#include "game/shop/offers/OfferSignals.h"
#include "game/shop/offers/Triggers.h"

#include <optional>
#include <string>
#include <vector>

namespace Quillfen::Liftora {

enum class OfferType {
    Generic,
    Promo,
    Season,
    PlacementPromo,
    Remote,
    CrossPromo,
    OfferWall,
    GrowthFund,
    PiggyBank,
    None,
};

struct SpecialOfferContent {
    int coins = 0, bucks = 0;
    Map<CommodityType, int> resources;
    static void Describe(RecordType& record);
};

struct SpecialOfferInfo {
    std::string id;
    OfferType type = OfferType::Generic;
    std::string viewId; /* the window that shows it */
    int priority = 0;
    std::vector<Shared<Trigger>> conditions;                     /* all of them, and it is shown */
    Shared<TimeTrigger> limit = std::make_shared<TimeTrigger>(); /* how long */
    Shared<TimeTrigger> cooldown;                                /* its rest before it comes back, if any */
    bool repeatOfferOnTimeLimit = false;
    std::string minVersion, maxVersion; /* of the game */
    std::string localisationHeaderKey;
    std::string oldPriceId;            /* the product whose price is crossed out */
    std::vector<std::string> inAppIds; /* its products in the store, and below what each of them gives */
    std::vector<SpecialOfferContent> contents;
    std::optional<ItemPrice> priceConfig; /* in the game's money; none: it is sold for real money */
    std::string multiOfferId;             /* of another one that is shown with it */
    std::string placement;
    static void Describe(RecordType& record);

private:
    void TakeSingleOnes();

    /*  Short forms for one product.  */
    std::optional<std::string> inAppId_;
    std::optional<SpecialOfferContent> content_ = SpecialOfferContent();
};

struct SpecialOfferSaveData {
    SpecialOfferInfo offerInfo;
    SpecialOfferState state = SpecialOfferState::Waiting;
    bool pendingIap = false; /* the store has been asked for it */
    static void Describe(RecordType& record);
};

/*  Windows of offers that could be downloaded; none are.  */
struct RemoteSpecialOfferStorage {
    std::string offerId, windowName;
    std::string remoteStorageLinkIos, remoteStorageLinkAndroid;
    uint32_t offerIosVersion = 0, offerAndroidVersion = 0;
    static void Describe(RecordType& record);
};

/*  A place from which players may go to an outside service that pays for what they do there.  */
struct OfferWallConfig {
    std::string placement;
    bool enabled = false;
    std::vector<Shared<Trigger>> conditions;
    static void Describe(RecordType& record);
};

}
