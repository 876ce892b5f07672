/*  The pictures that many windows share, as the names that icons of the interface take. What they look like stands in
    look/interface/icons.csv.

        view->SetSprite("StatIcon", Icons::Stats::GetStatIcon(exercise.type));  */
#pragma once

#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

enum class CurrencyType;
enum class ExerciseType;
enum class RewardType;
enum class SportsmanType;

namespace Icons {

struct Currencies {
    static std::string IconByType(CurrencyType type) {
        return ResourcesProvider::GetIcon("currency", static_cast<int>(type));
    }
};

struct Reward {
    static std::string IconByType(RewardType type) {
        return ResourcesProvider::GetIcon("reward", static_cast<int>(type));
    }
};

struct Stats {
    /*  It is drawn in whatever size its widget has.  */
    static std::string GetStatIcon(ExerciseType type) {
        return ResourcesProvider::GetIcon("stats", static_cast<int>(type));
    }
};

struct General {
    static constexpr const char* DefaultAvatar = "general/DefaultAvatar";
    static constexpr const char* DailyBonus = "general/DailyBonus";
    static constexpr const char* AnyExercise = "general/AnyExercise";
    static constexpr const char* AnyEquipment = "general/AnyEquipment";
    static constexpr const char* UnknownPiece = "model:delivery_small";
    static constexpr const char* AdIcon = "general/AdIcon";
    static constexpr const char* Visitor = "general/Visitor";
    static constexpr const char* SpecialOffer = "general/SpecialOffer";
    static constexpr const char* OfferWall = "general/OfferWall";
    static constexpr const char* NullSprite = "general/NullSprite";
    static constexpr const char* LoadingFloor = "general/LoadingFloor";
    static constexpr const char* Warning = "general/Warning";
    static constexpr const char* Energy = "general/Energy";
};

/*  Icons on the signs of the zoomed-out estate.  */
struct GlobalView {
    static constexpr const char* CoinsRewardAvailable = "global view/CoinsRewardAvailable";
    static constexpr const char* GotAchievements = "global view/GotAchievements";
    static constexpr const char* MailBox = "global view/MailBox";
    static constexpr const char* LaneQuestsAvailable = "global view/LaneQuestsAvailable";
    static constexpr const char* BoxingRoomIcon = "global view/BoxingRoomIcon";
    static constexpr const char* TennisRoomIcon = "global view/TennisRoomIcon";
    static constexpr const char* NewClient = "global view/NewClient";
    static constexpr const char* AthletRewardAvailable = "global view/AthletRewardAvailable";
    static constexpr const char* TrainerWorkComplete = "global view/TrainerWorkComplete";
    static constexpr const char* BrokenEquipment = "global view/BrokenEquipment";
};

}

class GUICollections {
public:
    /*  The number of an exercise type's picture in the set "exercise state"; 0 for one that has none.  */
    static int GetIconIdxForExerciseType(ExerciseType type);
    static std::string GetExerciseIcon(ExerciseType type) {
        return ResourcesProvider::GetIcon("exercise state", GetIconIdxForExerciseType(type));
    }
    /*  The portrait of one who wears the dress of that grade.  */
    static std::string GetSportsmanIcon(SportsmanType type) {
        return ResourcesProvider::GetIcon("sportsman", static_cast<int>(type));
    }
    static std::string GetSpriteFitPoints() { return "common/fit points"; }
    static std::string GetSpriteCoins() { return "common/coins"; }
    static std::string GetSpriteExp() { return "common/experience"; }
    static std::string GetSpriteBucks() { return "common/hard currency"; }
};

}
