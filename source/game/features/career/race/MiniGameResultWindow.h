/*  The finish of a race: the table of four, the talent's experience, and a backpack for the first three places. Any
    way of leaving it collects, once.  */
#pragma once

#include "game/features/career/view/CareeristViewModel.h"
#include "game/player/rewards/LootboxView.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IRewarder;

/* One row of the table. Offer makes four of them, with places 1 to 4, and sets isMy on just one. */
struct MiniGameResultRecord {
    int place = 0;
    std::string name;
    bool isMy = false;
    static void Describe(RecordType& record);
    bool operator==(const MiniGameResultRecord&) const = default;
};

struct MiniGameWindowOptions : IWindowOptions {
    /* Without a talent the window still opens, but pays nothing and does not call
       afterCollectRewardAction. */
    Handle<Careerist> careerist;
    std::vector<MiniGameResultRecord> results; /* by their places */
    Shared<Lootbox> lootbox;                   /* may be none */
    /* Shown with a plus sign, so 25 reads "+25", and added to the talent's experience on
       collecting. */
    int xpReward = 0;
    /* Called at most once, after the experience is added and the lootbox promised. MiniGameRewards
       uses it to mark the race as paid. */
    Delegate<void()> afterCollectRewardAction;
};

class MiniGameResultViewModel : public WindowViewModel {
public:
    void InitWith(const MiniGameWindowOptions& options);
    void RefreshCareerist() { careerist()->Refresh(); }
    /* Close sends this before it reports that the window is ready to close. */
    void FireMiniGameCompleteWithoutRewards() { completeWithoutRewards->Dispatch(); }

private:
    Property<Shared<CareeristViewModel>> careerist{this, "Careerist", MakeShared<CareeristViewModel>()};
    Property<std::string> xpReward{this, "XpReward"};
    /* The reverse of having a lootbox in the options. */
    Property<bool> noLootbox{this, "NoLootbox"};
    ListProperty<MiniGameResultRecord> results{this, "Results"};
    Inject<IPersonaManager> personaManager{this};
    Inject<Signals::MiniGameCompleteWithoutRewards> completeWithoutRewards{this};
};

class MiniGameResultWindow : public WindowOf<MiniGameResultViewModel, MiniGameWindowOptions> {
    WindowType GetWindowType() const override { return WindowTypes::MiniGameResultWindowType(); }
    void ParseOptions(const MiniGameWindowOptions& options) override;
    void OnUpdate() override;
    void OnBackgroundClick() override;
    /* Reached from two places, the lootbox view and the background click, so it must bear being
       called twice. */
    void XPRewardCollector();
    void Close();

    Setting<Handle<LootboxView>> lootboxView{this, "lootboxView"};
    Inject<IRewarder> rewarder{this};
    /* Not reset here, so one window object pays for one race only. */
    bool hasPaid_ = false;
};

}
