#include "game/player/rewards/VisualRewarder.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/World.h"
#include "engine/values/Rounding.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/util/ClampedSum.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/RewardGoal.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
int CountIcons(ParticlesCountType rule, int amount) {
    const auto size = static_cast<float>(std::max(amount, 1));
    switch (rule) {
    case ParticlesCountType::OneToOne: return amount;
    case ParticlesCountType::Logarithmic: return Truncate(std::log(size) / std::log(1.3f));
    case ParticlesCountType::Pow: return Truncate(std::pow(size, 0.3f) * 1.7f);
    case ParticlesCountType::DivideByTwo: return amount / 2;
    case ParticlesCountType::ConstantTen: return 10;
    }
    return 0;
}

VisualRewarderView* FindRewarderView() { return World::FindFirst<VisualRewarderView>(); }
}

void RewardOptionsItem::Describe(RecordType& record) {
    record.Field("Type", &RewardOptionsItem::type);
    record.Field("Currency", &RewardOptionsItem::currency);
    record.Field("Icon", &RewardOptionsItem::icon);
    record.Field("ParticlesCountType", &RewardOptionsItem::particlesCountType);
    record.Field("MaxExplosionWhen", &RewardOptionsItem::maxExplosionWhen);
    record.Field("Particles", &RewardOptionsItem::particles);
}

void VisualRewarderView::OnStart() {
    for (RewardGoal* const goal : GetObject().Root().GetAllBelow<RewardGoal>(Among::All)) goals_.emplace_back(goal);
}

RewardVisualOptions VisualRewarderView::PrepareVisualOptionsFor(const Reward& reward) const {
    const auto* const money = dynamic_cast<const CurrencyReward*>(&reward);
    const auto* const things = dynamic_cast<const CommodityReward*>(&reward);
    RewardVisualOptions look;
    look.amountText = std::string(reward.RewardPrefix()) + PrintHelper::FormatCurrencyAmount(reward.Amount());
    const auto entry = std::ranges::find_if(rewards_(), [&](const RewardOptionsItem& each) {
        return each.type == reward.Type() && (!money || each.currency == money->currency.type);
    });
    if (entry == rewards_().end()) return look;

    const auto fullStrength = static_cast<float>(std::max(entry->maxExplosionWhen, 1));
    look.normalizedAmount = std::clamp(static_cast<float>(reward.Amount()) / fullStrength, 0.f, 1.f);
    look.particlesCount = std::max(CountIcons(entry->particlesCountType, reward.Amount()), 1);
    look.icon = money ? money->currency.GetIcon() : things ? things->commodityType.GetIcon() : entry->icon;
    look.particles = entry->particles;
    return look;
}

RewardGoal* VisualRewarderView::FindGoal(const Reward& reward) const {
    const UIBaseView* const window = GUIRoot::Windows().CurrentWindow();
    const bool isHudShaded = window && window->isModal();
    for (const bool hidden : {isHudShaded, !isHudShaded}) {
        const auto goal = std::ranges::find_if(goals_, [&](const Handle<RewardGoal>& each) {
            return each && each->IsHidden() == hidden && each->CanAccept(reward) &&
                   (hidden || each->GetObject().IsActiveInScene());
        });
        if (goal != goals_.end()) return goal->Get();
    }
    return nullptr;
}

void VisualRewarderView::GiveRewardWithParticles(const RewardOptions& options, std::function<void()> onCompleted,
                                                 float particlesForce) {
    const Handle<RewardGoal> goal = FindGoal(*options.reward);
    if (!goal) return onCompleted();
    goal->OnAnimationStart();

    const RewardVisualOptions look = PrepareVisualOptionsFor(*options.reward);
    const int wanted = Truncate(static_cast<float>(look.particlesCount) * particlesForce);
    const int count = std::clamp(wanted, 1, std::max(mostIcons_() - startedIcons_, 1));
    startedIcons_ += count;
    const Vector2 start = CanvasPoint(Vector2(options.particles.position)), end = CanvasPoint(goal->GoalPosition());
    for (int n = 0; n < count; ++n) {
        const auto onArrived = [goal, onLanded = n == 0 ? onCompleted : nullptr] {
            if (onLanded) onLanded();
            if (goal) goal->Punch();
        };
        Spawn<FlyingRewardItem>(flyingItem_).Go(look.icon, n, start, end, onArrived);
    }
}

void VisualRewarderView::ShowParticlesExplosion(const Reward& reward, const Vector3& worldPosition) {
    const Camera* const camera = Camera::Main();
    if (!camera) return;
    const Vector3 pixel = camera->ToScreen(worldPosition);
    if (pixel.z > 0) Spawn<RewardBurst>(burst_).Go(PrepareVisualOptionsFor(reward), CanvasPoint(Vector2(pixel)));
}

void VisualRewarderView::ShowRewardsPopup(const Vector3& screenPosition, const Rewards& rewards) {
    auto gain = std::ranges::find(gains_, screenPosition, &Gain::screenPosition);
    if (gain == gains_.end()) gain = gains_.insert(gain, {screenPosition, {}});
    for (const Shared<Reward>& reward : rewards) {
        const RewardVisualOptions look = PrepareVisualOptionsFor(*reward);
        auto row = std::ranges::find(gain->rows, look.icon, [](const Gain::Row& each) { return each.look.icon; });
        if (row == gain->rows.end()) row = gain->rows.insert(row, {look, reward->RewardPrefix()});
        row->amount = ClampedSum(row->amount, reward->Amount());
    }
}

void VisualRewarderView::OnLateUpdate() {
    startedIcons_ = 0;
    for (const Gain& gain : std::exchange(gains_, {})) {
        std::vector<RewardVisualOptions> looks;
        for (const Gain::Row& row : gain.rows) {
            looks.push_back(row.look);
            looks.back().amountText = std::string(row.prefix) + PrintHelper::FormatCurrencyAmount(row.amount);
        }
        if (!looks.empty()) Spawn<RewardsPopUp>(popUp_).Go(looks, CanvasPoint(Vector2(gain.screenPosition)));
    }
}

Vector2 VisualRewarderView::CanvasPoint(const Vector2& pixel) const {
    return GetObject().GetRectangle()->PointUnder(pixel, nullptr).value_or(Vector2(0));
}

template <class Effect> Effect& VisualRewarderView::Spawn(const Setting<Handle<SceneObject>>& from) {
    return *World::Copy(*from(), &GetObject()).template Get<Effect>();
}

template <CurrencyType type> int VisualRewarderView::Balance() const { return wallet->GetAmountOf(type); }
template int VisualRewarderView::Balance<CurrencyType::Coins>() const;
template int VisualRewarderView::Balance<CurrencyType::RavUrora>() const;
template int VisualRewarderView::Balance<CurrencyType::Platinum>() const;
template int VisualRewarderView::Balance<CurrencyType::SkipIts>() const;

int VisualRewarderView::Level() const { return playerProfile->Level(); }

std::string VisualRewarderView::Stored() const {
    return PrintHelper::OutOf(storage->CountTotal(), storage->Capacity());
}

void VisualRewarder::ShowParticlesExplosion(const Reward& reward, const Vector3& worldPosition) {
    if (VisualRewarderView* const view = FindRewarderView()) view->ShowParticlesExplosion(reward, worldPosition);
}

void VisualRewarder::GiveRewardWithParticles(const RewardOptions& options, std::function<void()> onCompleted,
                                             float particlesForce) {
    VisualRewarderView* const view = FindRewarderView();
    if (!view) return onCompleted();
    view->GiveRewardWithParticles(options, std::move(onCompleted), particlesForce);
}

void VisualRewarder::ShowRewardsPopup(const Vector3& screenPosition, const Rewards& rewards) {
    if (VisualRewarderView* const view = FindRewarderView()) view->ShowRewardsPopup(screenPosition, rewards);
}

RewardVisualOptions VisualRewarder::PrepareVisualOptionsFor(const Reward& reward) const {
    const VisualRewarderView* const view = FindRewarderView();
    return view ? view->PrepareVisualOptionsFor(reward) : RewardVisualOptions();
}

}
