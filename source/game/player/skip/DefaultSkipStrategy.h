/*  The one way in which waits are skipped: free when nearly over, else for a video where one is allowed
    and at hand, else for RavUrora.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/player/skip/ISkipStrategy.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class LogicAdvertisements;

class DefaultSkipStrategy : public Object, public ISkipStrategy {
public:
    SkipMode GetSkipMode(const ISkipSettings& settings, float timeLeft) const override;
    std::optional<ItemPrice> GetSkipCost(const ISkipSettings& settings, float timeLeft) const override;
    Task<SkipResult> TrySkipAsync(SharedSkipSettings settings, float timeLeft, std::string contextTag) override;

private:
    bool CanVideoPay(const ISkipSettings& settings, float timeLeft) const;
    /*  True if it was watched to its end.  */
    Task<bool> WatchVideo(SharedSkipSettings settings);

    Inject<LogicAdvertisements> logicAdvertisements{this};
    Inject<IPlayerProfileManager> playerProfile{this};
};

}
