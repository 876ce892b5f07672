/*  Shows rewards being earned. The view is a layer over all of the gym's interface; the service stands for it, also
    while there is none: then rewards arrive at once.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/binding/Property.h"
#include "game/player/rewards/IVisualRewarder.h"
#include "game/player/rewards/RewardEffects.h"

namespace Quillfen::Liftora {

class IStorage;
class RewardGoal;

/*  How many icons fly for an amount.  */
enum class ParticlesCountType { OneToOne, Logarithmic, Pow, DivideByTwo, ConstantTen };

/*  The look of one kind of reward; of money, of one currency.  */
struct RewardOptionsItem {
    RewardType type = RewardType::Currency;
    CurrencyType currency = CurrencyType::None;
    std::string icon; /* money and resources have their own */
    ParticlesCountType particlesCountType = ParticlesCountType::OneToOne;
    int maxExplosionWhen = 1; /* the amount at which the burst is at its strongest */
    std::string particles;
    static void Describe(RecordType& record);
};

class VisualRewarderView : public MediatedView, public IVisualRewarder {
public:
    void ShowParticlesExplosion(const Reward& reward, const Vector3& worldPosition) override;
    void GiveRewardWithParticles(const RewardOptions& options, std::function<void()> onCompleted,
                                 float particlesForce) override;
    void ShowRewardsPopup(const Vector3& screenPosition, const Rewards& rewards) override;
    RewardVisualOptions PrepareVisualOptionsFor(const Reward& reward) const override;

private:
    /*  Everything that is earned at one place in one frame, as when many guests pay at once.  */
    struct Gain {
        struct Row {
            RewardVisualOptions look;
            std::string_view prefix;
            int amount = 0;
        };
        Vector3 screenPosition;
        std::vector<Row> rows;
    };
    void OnStart() override;
    void OnLateUpdate() override;
    RewardGoal* FindGoal(const Reward& reward) const;
    Vector2 CanvasPoint(const Vector2& pixel) const;
    template <class Effect> Effect& Spawn(const Setting<Handle<SceneObject>>& from);
    template <CurrencyType type> int Balance() const;
    int Level() const;
    std::string Stored() const;

    Setting<std::vector<RewardOptionsItem>> rewards_{this, "rewards"};
    Setting<Handle<SceneObject>> flyingItem_{this, "flyingItem"};
    Setting<Handle<SceneObject>> burst_{this, "burst"};
    Setting<Handle<SceneObject>> popUp_{this, "popUp"};
    Setting<int> mostIcons_{this, "mostIcons", 30}; /* so many start in a frame, though each flight has one */

    // What the hidden goals show; they poll it.
    Computed<int> coins_{this, "Coins", &VisualRewarderView::Balance<CurrencyType::Coins>};
    Computed<int> ravUrora_{this, "RavUrora", &VisualRewarderView::Balance<CurrencyType::RavUrora>};
    Computed<int> platinum_{this, "Platinum", &VisualRewarderView::Balance<CurrencyType::Platinum>};
    Computed<int> skipIts_{this, "SkipIts", &VisualRewarderView::Balance<CurrencyType::SkipIts>};
    Computed<int> level_{this, "Level", &VisualRewarderView::Level};
    Computed<std::string> stored_{this, "Stored", &VisualRewarderView::Stored};

    Inject<IWallet> wallet{this};
    Inject<IStorage> storage{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    std::vector<Handle<RewardGoal>> goals_;
    std::vector<Gain> gains_; /* of this frame, as are these icons */
    int startedIcons_ = 0;
};

class VisualRewarder : public Object, public IVisualRewarder {
public:
    void ShowParticlesExplosion(const Reward& reward, const Vector3& worldPosition) override;
    void GiveRewardWithParticles(const RewardOptions& options, std::function<void()> onCompleted,
                                 float particlesForce) override;
    void ShowRewardsPopup(const Vector3& screenPosition, const Rewards& rewards) override;
    RewardVisualOptions PrepareVisualOptionsFor(const Reward& reward) const override;
};

}
