/*  The piggy bank on the HUD: its button, and the small icons that fly into it whenever an action counts.  */
#pragma once

#include "engine/interface/MotionStyle.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/shop/offers/SpecialOfferInfo.h"
#include "game/shop/proteinbank/ProteinBankSignals.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/SpritesList.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ProteinBankOffer;

/*  The icons of the actions, by a template's "ActionIconId".  */
std::string GetActionIconFor(const SpritesList& actionIcons, int actionId);

class ProteinBankOfferHudButton : public HudWindowOpener {
public:
    WindowType GetWindowType() const override { return WindowTypes::SpecialOffersWt(); }
    /*  Something has fallen into it.  */
    void Nod();

private:
    void OnWake() override;
    void OnUpdate() override { CheckTimer(); }
    bool CanBeEnabled() override;
    void Init();
    void ChangeButtonIcon();
    void CheckTimer();

    Setting<Handle<SceneObject>> warningBadge{this, "warningBadge"}, readyToCollectBadge{this, "readyToCollectBadge"};
    Setting<Handle<Text>> timer{this, "timer"};
    Setting<Handle<Icon>> mainIcon{this, "mainIcon"};
    Setting<SpritesList> hudIcons{this, "hudIcons"};
    Setting<OfferType> offerType{this, "OfferType"};
    Inject<ProteinBankOffer> offer{this};
    Inject<Signals::ForceEnableOffer> forceEnableOffer{this};
    Inject<Signals::ForceDisableOffer> forceDisableOffer{this};
    Inject<Signals::DisableWarningBadge> disableWarningBadge{this};
    Inject<Signals::RewardIsReadyForCollection> rewardIsReadyForCollection{this};

    bool isOfferActive_ = false;
    std::optional<int> shownSeconds_;
};

class ProteinBankOfferFlyingReward : public Component {
public:
    Setting<float> delay{this, "delay"}; /* seconds before it starts, and between two of a stream */

    /*  It ends when it has arrived.  */
    void StartFlyingRewardEffect(ProteinBankOfferHudButton& target);

private:
    Setting<EaseName> moveCurve{this, "moveCurve"}, alphaCurve{this, "alphaCurve"};
    Setting<float> time{this, "time", 0.3f}, scale{this, "scale", 1};
    Setting<Vector2> deviationRange{this, "deviationRange", Vector2(0)}; /* of its detour, in units of the HUD */
};

class VisualRewardGiver : public MediatedView {
public:
    static int IconCountFor(int rewardAmount);

private:
    void OnWake() override;
    Routine Go(int rewardAmount);

    Setting<SpritesList> actionIcons{this, "actionIcons"};
    Setting<Handle<SceneObject>> flyingReward{this, "FlyingReward"};
    Inject<ProteinBankOffer> offer{this};
    Inject<Signals::OnEventProgress> onEventProgress{this};
};

}
