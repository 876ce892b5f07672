/*
 * Turns the time since the last save into coins for the trainers. When the game starts, the
 * absence is measured, each trainer's share is reckoned from his level and the capped time, and
 * the sum is left with the rewarder as a delayed reward whose id is kept here. That id is the sign
 * that a reward still waits: the plain and the multiplied way of taking it both empty it first,
 * and the multiplied one goes on only if the promise could be removed.
 */
#include "game/features/trainers/LogicIdleTrainer.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/features/trainers/LogicTrainers.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/services/ads/LogicAdvertisements.h"

#include <cmath>

namespace Quillfen::Liftora {

namespace {
constexpr const char* idleSpendingType = "TrainerIdleReward";

Shared<Reward> IdleCoins(int amount) {
    return MakeShared<CurrencyReward>(Coins(amount), SpendingInfo{idleSpendingType, "IdleReward"});
}
}

// An absence below the threshold gives no value rather than 0, and a long one counts only up to
// the hard limit. With a correction of 0.5, a power of 1 and level 3, 61 minutes within the limit
// give 1.5 * 61 = 91.5, rounded up to 92 coins.
std::optional<int> IdleTrainerSavePostProcessor::GetIdleTrainerCoins(const IPersonTrainerInfo& trainer,
                                                                     TimeSpan offlineDuration) const {
    if (offlineDuration.Seconds() < config_.minimumThresholdInSeconds) return std::nullopt;
    const float minutes =
        std::min(static_cast<float>(offlineDuration.Minutes()), config_.hardLimitDurationInSeconds / 60);
    const float factor = config_.coinsAmountCorrectionCoefficient * static_cast<float>(trainer.Level());
    return static_cast<int>(std::ceil(factor * std::pow(minutes, config_.coinsAmountPowerCoefficient)));
}

std::optional<int> IdleTrainerSavePostProcessor::GetIdleTrainerCoins(std::span<PersonTrainer* const> trainers,
                                                                     TimeSpan offlineDuration) const {
    // Stays without a value until some trainer has earned, so having no trainers and being away
    // too briefly look the same to OnGameStarted.
    std::optional<int> sum;
    for (const PersonTrainer* const trainer : trainers)
        if (const std::optional<int> coins = GetIdleTrainerCoins(*trainer, offlineDuration))
            sum = sum.value_or(0) + *coins;
    return sum;
}

const TrainerIdleReward& LogicIdleTrainer::Configs() { return DataTables::Instance().trainerIdleReward; }

std::string LogicIdleTrainer::GetMaxReward(const IPersonTrainerInfo& trainerInfo) {
    // The longest time that counts goes through the same formula as the real payment, so the text
    // and the coins cannot drift apart.
    const TimeSpan longest = TimeSpan::FromSeconds(Configs().hardLimitDurationInSeconds);
    const std::optional<int> coins = IdleTrainerSavePostProcessor(Configs()).GetIdleTrainerCoins(trainerInfo, longest);
    return Format("{0} / {1}", coins ? PrintHelper::FormatCurrencyAmount(*coins) : "",
                  PrintHelper::GetTimeString(longest));
}

void LogicIdleTrainer::OnGameStarted(const GameStartedData& startedData) {
    if (!game->IsInMainMode() || !startedData.lastSaveDate) return;
    offlineDuration_ = dateTime->UtcNow() - *startedData.lastSaveDate;
    rewardCoins_ =
        IdleTrainerSavePostProcessor(Configs()).GetIdleTrainerCoins(logicTrainers->Trainers(), offlineDuration_);
    if (!rewardCoins_)
        return Debug::Log("Idle Trainer, can't give reward, offline duration ='{0}'", offlineDuration_.Text());
    Debug::Log("Idle Trainer,give reward, offline duration ='{0}', reward = '{1}'", offlineDuration_.Text(),
               *rewardCoins_);
    // Until one of the taking methods uses this id, the coins are only promised.
    delayRewardId_ = rewarder->SaveDelayReward(*IdleCoins(*rewardCoins_));
}

void LogicIdleTrainer::GiveReward(bool immediately) {
    rewarder->TryGiveDelayReward(std::exchange(delayRewardId_, {}), immediately);
}

void LogicIdleTrainer::GiveMultiplierReward() {
    // The plain promise has to go before the larger sum is paid, or both could be collected. The
    // id is set only once rewardCoins_ has a value, so that value can be read below.
    if (!rewarder->RemoveDelayReward(std::exchange(delayRewardId_, {}))) return;
    // The fraction is dropped: 5 coins at a coefficient of 1.5 make 7.
    rewarder->GiveReward(
        IdleCoins(static_cast<int>(static_cast<float>(*rewardCoins_) * Configs().multiplyCoefficient)));
}

bool LogicIdleTrainer::MultiplierRewardWithRavUrora() {
    // Asked before the spending, so that nobody pays for a reward already taken.
    if (delayRewardId_.empty()) return false;
    if (!playerProfile->SpendMoney(ItemPrice(RavUrora(Configs().ravUroraCost)),
                                   {idleSpendingType, "MultiplierTrainerIdleReward"}))
        return false;
    GiveMultiplierReward();
    return true;
}

const std::string& LogicIdleTrainer::Placement() {
    return DataTables::Instance().rewardedAdsConfig.placementSettings.idleTrainerReward.placementStr;
}

bool LogicIdleTrainer::IsRewardedVideoAvailable() const {
    return logicAdvertisements->IsRewardedVideoAvailable(Placement(), /*noLimits=*/false);
}

bool LogicIdleTrainer::ShowRewardedVideo(std::function<void(bool)> callback) {
    return logicAdvertisements->ShowRewardedVideo(std::move(callback), Placement());
}

}
