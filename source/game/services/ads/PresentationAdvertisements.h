/*  Offers the videos to the other presenters, and shows the message of a fixed reward.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/services/ads/IAdsInteractionProvider.h"
#include "game/services/ads/LogicAdvertisements.h"

namespace Quillfen::Liftora {

class PresentationAdvertisements : public BasePresenterOf<IAdsInteractionProvider, LogicAdvertisements>,
                                   public IAdsInteractionProvider {
public:
    bool IsRewardedVideoAvailable(const std::string& placement) const override;
    bool ShowRewardedVideo(std::function<void(bool)> callback, const std::string& placement) override;
    void ConfirmAdReward(const Cost& reward) override;

private:
    void Subscribe(LogicAdvertisements&) override;
    void AnnounceChange() { onRewardedVideosChanged(); }
};

}
