/*  What the regular does with his coins, by touch. He saves for the first of these that he cannot pay yet, and spends a
    little on the rest meanwhile: the juice bar and the sport club, machines that he does not have, blocks, trainers;
    upgrades that guests wait for, decor, further copies of busy machines, all other upgrades. On a full floor the
    cheapest spare copy makes way.

        Investor investor(play);
        while (investor.Invest()) play.Wait(1);  */
#pragma once

#include "play/Playthrough.h"

#include <map>

namespace Quillfen::Liftora {

class Equipment;
class EstateShopItem;
class EstateType;
class UnblockableCell;

class Investor {
public:
    explicit Investor(Playthrough& play)
        : play_(play) {}

    /*  Makes one purchase. False if there is nothing to buy now.  */
    bool Invest();

private:
    struct Wish {
        std::string name;
        int coins;
        std::function<bool()> fulfil; /* false if it has failed, and is not to be tried again soon */
    };
    enum class Buying { Done, NoRoom, Failed };

    int CoinsBesidesRooms() const;
    std::vector<Wish> Wishes();
    void AddNewThings(std::vector<Wish>& wishes, const std::map<int, int>& waiting);
    void AddUpgrades(std::vector<Wish>& wishes, bool wantedOnly);
    void AddDecor(std::vector<Wish>& wishes);
    void AddCopies(std::vector<Wish>& wishes, const std::map<int, int>& waiting);
    /*  Counts for each kind of machine how many guests wait for one because there is none or all are busy.  */
    std::map<int, int> WaitingGuests() const;

    bool IsFree();
    /*  Closes windows and ends whatever he has begun with a piece.  */
    void LeaveAll();
    bool BuyMachine(const EstateShopItem& item);
    bool BuyIfItFits(const EstateShopItem& item);
    Buying BuyInShop(const EstateShopItem& item);
    bool SellSpareCopy();
    bool Approach(const SceneObject& piece);
    bool Sell(const Equipment& piece);
    bool Upgrade(const Equipment& piece);
    bool BuyBlock();
    bool ClearWallOf(const UnblockableCell& sign);

    Playthrough& play_;
    DateTime nextLook_;
    std::map<std::string, DateTime> givenUpUntil_; /* by the wish's name */
    int fullAtSize_ = 0;                           /* the club's cells when nothing more found room */
};

}
