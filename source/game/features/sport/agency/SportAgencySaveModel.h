/*  The two boards of the sport agency, as they are saved.  */
#pragma once

#include "game/core/framework/Constants.h"
#include "game/core/util/TimerFloat.h"
#include "game/features/sport/SportTables.h"

namespace Quillfen::Liftora {

/*  Locked → Empty → Sell with somebody placed → with a timer → complete → Empty.  */
struct SportAgencySellSlot {
    enum class State { Empty, Locked, Sell };

    int sportsmanId = Constants::InvalidId;
    State state = State::Locked;
    SportsmanType sportsmanType{};
    std::string name;
    std::optional<TimerFloat> timer; /* of the running sale */
    bool complete = false;           /* its coins wait to be collected */
    static void Describe(RecordType& record);

    /*  Somebody stands in it, and is still the player's.  */
    bool IsPlaced() const { return state == State::Sell && !timer && !complete; }
    bool IsFree() const { return state == State::Empty || IsPlaced(); }
    void Empty() { *this = {.state = State::Empty}; }
};

struct SportAgencyBuySlot {
    SportsmanType type{};
    std::string name;
    PersonAppearance::Gender gender{};
    Cost cost;
    bool isSold = false;
    static void Describe(RecordType& record);

    bool operator==(const SportAgencyBuySlot&) const = default;
};

struct SportAgencySaveModel {
    static constexpr std::string_view SaveComponent = "SportAgencyData";

    std::vector<SportAgencySellSlot> slotsSell;
    std::vector<SportAgencyBuySlot> slotsBuy;
    TimerFloat timerBuySlots; /* until the offers are drawn anew */
    static void Describe(RecordType& record);
};

}
