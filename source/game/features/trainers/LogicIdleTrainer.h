/*  The coins that trainers earn while the game is closed. They are reckoned when the player's own gym starts, and stand
    in the save as a promised reward until he takes them, plain or multiplied; so they
    are neither lost nor paid twice.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/features/trainers/TrainerTables.h"

#include <span>

namespace Quillfen::Liftora {

class Game;
class IDateTime;
class IPersonTrainerInfo;
class IPlayerProfileManager;
class IRewarder;
class LogicAdvertisements;
class LogicTrainers;
class PersonTrainer;

/*  Nothing is earned in a short absence, and none by nobody.  */
class IdleTrainerSavePostProcessor {
public:
    explicit IdleTrainerSavePostProcessor(TrainerIdleReward trainerIdleReward)
        : config_(trainerIdleReward) {}

    std::optional<int> GetIdleTrainerCoins(const IPersonTrainerInfo& trainer, TimeSpan offlineDuration) const;
    std::optional<int> GetIdleTrainerCoins(std::span<PersonTrainer* const> trainers, TimeSpan offlineDuration) const;

private:
    TrainerIdleReward config_;
};

class LogicIdleTrainer : public LogicComponent {
public:
    void OnGameStarted(const GameStartedData& startedData) override;

    static const TrainerIdleReward& Configs();
    /*  The most that a trainer earns, and in what time: "288 / 8 h".  */
    static std::string GetMaxReward(const IPersonTrainerInfo& trainerInfo);

    /*  Those of this start, also after they have been paid.  */
    std::optional<int> RewardCoins() const { return rewardCoins_; }
    TimeSpan OfflineDuration() const { return offlineDuration_; }

    bool HasReward() const { return !delayRewardId_.empty(); }
    // Taking it. Only the first of these pays.
    void GiveReward(bool immediately);
    void GiveMultiplierReward();
    /*  False if nothing was spent.  */
    [[nodiscard]] bool MultiplierRewardWithRavUrora();

    bool IsRewardedVideoAvailable() const;
    bool ShowRewardedVideo(std::function<void(bool)> callback);

private:
    static const std::string& Placement();

    Inject<IDateTime> dateTime{this};
    Inject<LogicTrainers> logicTrainers{this};
    Inject<Game> game{this};
    Inject<IRewarder> rewarder{this};
    Inject<LogicAdvertisements> logicAdvertisements{this};
    Inject<IPlayerProfileManager> playerProfile{this};

    std::optional<int> rewardCoins_;
    TimeSpan offlineDuration_;
    std::string delayRewardId_; /* empty unless it waits */
};

}
