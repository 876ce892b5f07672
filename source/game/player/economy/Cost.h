/*  A price as saves and the rules of the game write it: one value and some resources. Whoever wants to pay it asks for
    its ItemPrice.

        Cost cost(Cost::ResourcesAndCoins, 500);
        cost.AddResource(CommodityType::Brick, 3);
        playerProfile->SpendMoney(cost.ToItemPrice(), info);  */
#pragma once

#include "engine/records/Unread.h"
#include "game/player/economy/ItemPrice.h"

namespace Quillfen::Liftora {

struct Cost {
    enum CostType : uint8_t {
        None,
        CoinsOnly,
        BucksOnly,
        ResourcesOnly, /* its value means nothing */
        ResourcesAndCoins,
    };

    CostType type = None;
    int value = 0;
    int level = 0; /* the player's, from which on it is sold */
    Map<CommodityType, int> resources;
    Unread unread; /* things that only another version of the game knows */

    Cost() = default;
    explicit Cost(CostType type, int value = 0, int level = 0)
        : type(type)
        , value(value)
        , level(level) {}
    Cost(CommodityType kind, int count)
        : type(ResourcesOnly)
        , value(count)
        , resources{{kind, count}} {}
    /*  "Coins" or "Bucks"; any other kind is an error in the log, and free.  */
    Cost(std::string_view kind, int value, int level);
    static void Describe(RecordType& record);

    void AddResource(CommodityType kind, int count);
    int ResourceCount() const;
    /*  Everything counted together.  */
    int GetAllAmount() const;
    bool IsFree() const;
    ItemPrice ToItemPrice() const;
    /*  The coins' icon for CoinsOnly, else that of RavUrora.  */
    std::string GetIcon() const { return type == CoinsOnly ? Coins().GetIcon() : RavUrora().GetIcon(); }
    /*  The picture of what it mainly asks for. Empty, with an error in the log, for a mixed price or none.  */
    std::string GetSprite() const;
    /*  The first of its resources; none if it has none.  */
    std::optional<CommodityType> GetCommodityType() const;
    /*  Its value, with the digits in groups as the player's language has them.  */
    std::string ToString() const;
    bool operator==(const Cost&) const = default;

private:
    bool HasValue() const { return type != None && type != ResourcesOnly; }
    bool HasResources() const { return type == ResourcesOnly || type == ResourcesAndCoins; }
};
/*  Tables may say "Coins" and "Bucks".  */
inline void Describe(Enumeration& names, Cost::CostType) {
    names.Alias("Coins", Cost::CoinsOnly);
    names.Alias("Bucks", Cost::BucksOnly);
}

}
