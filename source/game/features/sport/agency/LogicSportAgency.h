/*  The market for sportsmen. One board offers four of them for coins and is drawn anew every four hours. On the other
    the player finds teams for his own: one leaves at once, and after a while his price can be collected.

    A request that does not fit its slot does nothing, so the second half of a double tap is harmless.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"
#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/sport/ISportPresenters.h"
#include "game/features/sport/agency/SportAgencySaveModel.h"

namespace Quillfen::Liftora {

class Game;
class IPersonManager;
class IPlayerProfileManager;
class IRewarder;
class LogicSportsmen;

class LogicSportAgency : public LogicComponentOf<IPresentationSportAgency, LogicSportAgency>,
                         public IPersistentOf<SportAgencySaveModel> {
public:
    CanUseFeatureResult GetCanUseMyFeature() const;

    // Selling.
    const std::vector<SportAgencySellSlot>& SlotsSell() const { return data_.slotsSell; }
    /*  How many the board shows: up to the first that is locked.  */
    int SlotsSellAvailable() const;
    static Cost UnlockSlotCost();
    void UnlockSell_Click(int idx);
    /*  Puts a resting sportsman of that grade into the first free slot. He stays in the club until his sale starts.  */
    bool SendSportsmanToSlot(SportsmanType type);
    /*  Takes back whoever is only placed.  */
    void CleanUpSellSlots();
    void Sell_Click(int idx);
    void SellClaim_Click(int idx);
    /*  The price is in coins.  */
    static int SportsmanPrice(SportsmanType type);

    // Buying.
    const std::vector<SportAgencyBuySlot>& SlotsBuy() const { return data_.slotsBuy; }
    const TimerFloat& TimerBuySlots() const { return data_.timerBuySlots; }
    /*  Beginners, and every grade that the player could train at his level.  */
    Map<SportsmanType, SportsmanData> GetAvailableToBuySportsmans() const;
    /*  The one of look/people/looks.json whose face stands on an offer, and who comes when it is taken. The beginners
        have four, since several stand side by side.  */
    static std::string FaceOf(const SportAgencyBuySlot& offer, int idx);
    void RefreshBuySlots();
    /*  Missing coins are offered for RavUrora.  */
    void Buy_Click(int idx);

    SportAgencySaveModel Serialize() override { return data_; }
    bool Deserialize(SportAgencySaveModel save) override;
    void InitDefaultData() override { Deserialize({}); }
    Task<> OnPostLoad(TimeSpan timePassedSinceSave, DateTime loadTimeUtc) override;

private:
    void Update() override;
    void SellTimeOut(SportAgencySellSlot& slot);
    /*  The cheaper a grade, the more often it is offered.  */
    WeightedMap<SportsmanType> GradeOdds() const;
    SportAgencyBuySlot DrawOffer(SportsmanType type) const;
    void OfferMissingCoins(int idx, const ItemPrice& shortage);
    void OnChanged();

    Inject<Game> game{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IPersonManager> personManager{this};
    Inject<IRewarder> rewarder{this};
    Inject<LogicSportsmen> logicSportsmen{this};
    SportAgencySaveModel data_;
};

}
