/*  Records that turn a state into the look of an overhead icon. The numbers of the states are those of their
    pictures in look/interface/icons.csv.  */
#pragma once

#include <string>

namespace Quillfen::Liftora {

class ActionIcon;
class EquipmentPlacementIcon;

struct OverheadUIDataBuildings {
    // clang-format off
    enum class State {
        RoomClubAvailable, RoomClubIsUnlocking, RoomClubIsReady, SportLaneQuestBoard, SportShop, SportAgency,
        RoomStorage, TimeQuestAgent, SportLaneQuestBoardCooldown,
    };
    // clang-format on
    State state{};

    void ApplyData(ActionIcon& icon) const;
};

struct OverheadUIDataCharacter {
    // clang-format off
    enum class State {
        Gold, Busy, Question, Happy, Angry, Subscription, Complete, TrainerLevelup, MemberReturn, Energy, Bucks,
        Torso, Cardio, Arms, Legs, BecameSportsmen, TimequestNew, TimequestActive, Desire, EnergyMember, Timer, Idle,
        TrainerWorkMax, Bored,
    };
    // clang-format on
    State state{};
    int actionIcon = 0, level = 0;    /* of the exercise that he desires */
    int statRemaining = 0;            /* the label of the four stats and of energy */
    int equipmentUpgradeRequired = 0; /* stars that the desired machine must have */

    void ApplyData(ActionIcon& icon) const;
};

struct OverheadUIDataEquipment {
    // clang-format off
    enum class State {
        Gold, Dirty, Broken, Complete, Mastering, GoldHappy, GoldCashRegister, VideoAd, Busy, HelpRequested,
        HelpReceived, SkipIts, SkipItsWithRavurora,
    };
    // clang-format on
    State state{};

    void ApplyData(ActionIcon& icon, std::string text = {}) const;
};

struct OverheadUIDataEquipmentPlacement {
    enum class Mode {
        InitialPlacement,
        MovementSellAllowed,
        MovementStoreAllowed,
        MovementNoSellOrStore,
        ConfirmCancelOnly
    };
    Mode mode{};
    bool allowRotate = false, allowConfirm = false;

    void ApplyData(EquipmentPlacementIcon& icon) const;
};

}
