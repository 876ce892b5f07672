#include "game/player/skip/DefaultSkipStrategy.h"

#include "engine/values/Rounding.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/ads/LogicAdvertisements.h"

namespace Quillfen::Liftora {

namespace {
bool IsFreeSkip(const ISkipSettings& settings, float timeLeft) {
    return timeLeft <= 0 || timeLeft <= settings.FreeSkipThreshold();
}
}

SkipMode DefaultSkipStrategy::GetSkipMode(const ISkipSettings& settings, float timeLeft) const {
    if (timeLeft <= 0 || settings.SkipRatio() <= 0) return SkipMode::Disabled;
    return !IsFreeSkip(settings, timeLeft) && CanVideoPay(settings, timeLeft) ? SkipMode::Advertisement
                                                                              : SkipMode::CostOrFree;
}

std::optional<ItemPrice> DefaultSkipStrategy::GetSkipCost(const ISkipSettings& settings, float timeLeft) const {
    if (settings.SkipRatio() <= 0 || IsFreeSkip(settings, timeLeft)) return std::nullopt;
    const float skippedSeconds = timeLeft * settings.SkipRatio();
    return settings.CalculateCostForTime(static_cast<float>(RoundHalfEven(skippedSeconds)));
}

Task<SkipResult> DefaultSkipStrategy::TrySkipAsync(SharedSkipSettings settings, float timeLeft,
                                                   std::string contextTag) {
    if (settings->SkipRatio() <= 0) co_return SkipResult::Failed;
    if (IsFreeSkip(*settings, timeLeft)) co_return SkipResult::Skipped;

    if (!settings->forBucksOnly && CanVideoPay(*settings, timeLeft)) {
        if (!co_await WatchVideo(settings)) co_return SkipResult::Failed;
    } else if (const auto price = GetSkipCost(*settings, timeLeft); price && !price->IsFree()) {
        if (!playerProfile->SpendMoney(*price, {"Skip", contextTag})) co_return SkipResult::Failed;
    }
    co_return settings->SkipRatio() < 1 ? SkipResult::TimeReduced : SkipResult::Skipped;
}

bool DefaultSkipStrategy::CanVideoPay(const ISkipSettings& settings, float timeLeft) const {
    return settings.AllowSkipForAdvertisement() && (!settings.allowAdsPredicate || settings.allowAdsPredicate()) &&
           playerProfile->Level() >= settings.MinLevelForAdSkip() &&
           timeLeft <= settings.AdvertisementSkipThreshold() &&
           logicAdvertisements->IsRewardedVideoAvailable(settings.AdvertisementPlacement(), /*noLimits=*/false);
}

Task<bool> DefaultSkipStrategy::WatchVideo(SharedSkipSettings settings) {
    Completion<bool> ended;
    const auto onEnded = [ended](bool isWatched) mutable { ended.TryComplete(isWatched); };
    if (!logicAdvertisements->ShowRewardedVideo(onEnded, settings->AdvertisementPlacement())) co_return false;
    const bool isWatched = co_await ended;
    if (settings->skipForAdCallback) settings->skipForAdCallback();
    co_return isWatched;
}

}
