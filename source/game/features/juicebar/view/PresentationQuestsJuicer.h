/*  Shows what the seated guests of the bar want of the player: an icon over each, the order of the selected
    one, and the wait for his drink.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/juicebar/IJuiceBarViews.h"
#include "game/features/juicebar/view/JuicerOrderIcon.h"
#include "game/features/quests/IQuestViews.h"

namespace Quillfen::Liftora {

class ConfirmWithBucks;
class ICharacterInteractionProvider;
class ICoroutineProvider;
class ILogicTutorial;
class IPersonManager;
class IPlayerProfileManager;
class JuiceQuestManager;
class PersonJuicer;

/*  The templates of the icons. It stands with the gym's presenters.  */
class JuicerIcons : public Component {
public:
    Setting<OverheadIconPrefab> guestIcon{this, "guestIcon"}, serveIcon{this, "serveIcon"};
    Setting<OverheadIconPrefab> juicerOrderIcon{this, "juicerOrderIcon"};
};

/*  Offers fruit or juices that are missing for RavUrora. Null if nothing is missing.  */
ConfirmWithBucks* OfferShortage(const IPlayerProfileManager& playerProfile, const IStorage& storage,
                                const Cost& needed);

class PresentationQuestsJuicer : public Object, public INestedQuestPresenter, public IPresentationQuestsJuicer {
public:
    void Attach(IQuestsPresenter& parent) override;
    void OnDestroy() override { icons_ = nullptr; }
    void UpdateOrder(const JuiceQuestLogic&) override { ScheduleUpdate(); }
    void BuyShortageOfJuices(const JuiceQuestLogic& quest) override;

private:
    enum class Wish { None, Unknown, Order, CanBeServed, Pay };
    struct ShownWish {
        Wish wish = Wish::None;
        Handle<OverheadUIIcon> icon;
    };

    /*  One update in the next frame, however often it is asked for.  */
    void ScheduleUpdate();
    void Update();
    static Wish WishOf(const PersonJuicer& juicer);
    void UpdateOverheadUi(const PersonJuicer& juicer);
    void HangIcon(const PersonJuicer& juicer, Wish wish);
    void ShowDrinkPanel(PersonJuicer& juicer) const;
    void OnIconClick(int id);
    void KickSelectedJuicer();
    ICharacterInteractionProvider& People() const;

    Inject<JuiceQuestManager> logic{this};
    Inject<IPersonManager> personManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<IStorage> storage{this};
    Inject<ICoroutineProvider> coroutiner{this};

    Handle<JuicerIcons> icons_;
    JuicerOrderIcon::Holder orderView_;
    Map<int, ShownWish> shown_; /* by the guest's id */
    int panelOwnerId_ = -1;
    bool isUpdatePending_ = false;
};

}
