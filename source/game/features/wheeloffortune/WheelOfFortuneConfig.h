/*  The prizes of the wheel of fortune.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/records/RecordType.h"
#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/config/IConfigurable.h"
#include "game/player/economy/Currency.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

enum class WheelItemType { Currency, Juice, Fruit, SportResource, Expand, Storage, Repair };

struct WheelItemConfig {
    WheelItemType type{};
    std::string subtype; /* which currency, where it is one */
    int value = 0;
    float levelCoefficient = 0; /* more for each level of the player */
    int dispersion = 0;         /* percent of the amount, half up and half down */
    int weight = 0;
    static void Describe(RecordType& record);
};

struct GeneralWoFConfig {
    std::vector<WheelItemConfig> items;
    static void Describe(RecordType& record);
};

class WheelOfFortuneConfig : public Object, public IConfigurable {
public:
    GeneralWoFConfig general;
    void Configure(ConfigTypeFiller& config) override;
};

}
