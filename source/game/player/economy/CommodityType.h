/*  The kinds of things in the storage: what rooms, machines, athletes and juices need.

        storage->GetCommodityCount(CommodityType::Wrench)
        const auto fruit = CommodityType::AsStorableType("Fruit_01");       // as tables and saves name them
        fruit.Name()                                                        // as the player does  */
#pragma once

#include "engine/records/Convert.h"
#include "game/Common.h"

#include <string>
#include <string_view>

namespace Quillfen::Liftora {

class CommodityType {
public:
    enum Kind : uint8_t {
        None,
        Unknown, /* an id that this version does not know */
        Wrench,
        Brick,
        Cement,
        Ruler,
        Drill,
        Saw,
        ProductionHelmet,
        Ink,
        Hammer,
        BottleOfWater,
        CyclingHelmet,
        ProtectiveJacket,
        BoxingGloves,
        Kimono,
        FightingHelmet,
        PingPongRocket,
        TennisRocket,
        Pelota,
        GymnasticsBall,
        Hulahoop,
        JugglingClub,
        Apple,
        Banana,
        Orange,
        Coconut,
        Grapefruit,
        Pineapple,
        AppleJuice,
        BananaJuice,
        OrangeJuice,
        SkinnyBlast,
        BeautyBlast,
        SleepySeeds,
        FoundationOfYouth,
        HormoneHelper,
    };

    constexpr CommodityType(Kind kind = None)
        : kind_(kind) {}
    constexpr operator Kind() const { return kind_; }
    size_t Hash() const { return kind_; }

    /*  Unknown for an id or name that there is not.  */
    static CommodityType AsStorableType(std::string_view id);
    static CommodityType GetUsingName(std::string_view name); /* "Wrench" */

    std::string_view Id() const;
    /*  Whether it is a thing that one can have.  */
    constexpr bool IsActive() const { return kind_ > Unknown; }
    /*  Untranslated it is the English name without blanks, for reports.  */
    std::string Name(bool translationRequired = true) const;
    std::string NameWithoutSpaces(bool translationRequired = true) const;
    std::string Description() const;
    std::string GetIcon() const;

    /*  Writes a kind as its id.  */
    struct AsJson {
        static void Read(const Json& from, CommodityType& into, Reading&);
        static Json Write(CommodityType value, Writing&);
    };

private:
    Kind kind_;
};

struct Commodity {
    CommodityType type;
    int amount = 0;
    static void Describe(RecordType& record);
    bool operator==(const Commodity&) const = default;
};

}
