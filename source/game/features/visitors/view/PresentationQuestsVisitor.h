/*  Keeps three views in step with the visitors' quests: their list, their number on the HUD, and the card of the one
    who is selected. While a piece is selected too, his reward is shown as it would be on that piece.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/quests/IQuestViews.h"
#include "game/features/visitors/view/VisitorHud.h"

namespace Quillfen::Liftora {

class ICoroutineProvider;
class IEquipmentInteractionProvider;
class IEquipmentManager;
class ITrainers;
class IPlayerProfileManager;
class PersonVisitor;
class RoomCapacity;
class VisitorQuestsManager;
class VisitorQuestsView;
class VisitorQuestsViewItem;
namespace Signals {
class StyleUpdated;
}

class PresentationQuestsVisitor : public Object, public INestedQuestPresenter, public IUpdatableView {
public:
    void Attach(IQuestsPresenter& parent) override;
    void OnDestroy() override { view_ = nullptr; }
    /*  One update in the next frame, however often it is asked for.  */
    void ScheduleUpdateView() override;

private:
    void OnSelectionChanged();
    void UpdateView();
    void UpdateRows();
    void ShowVisitor(VisitorQuestsViewItem& row, const VisitorQuestLogic& quest);
    void UpdateTimers();
    void OnItemSelected(VisitorQuestsViewItem* row);
    int NextVisitorStyle() const;

    const PersonVisitor* SelectedVisitor() const;
    void UpdateVisitorInfo();
    HUDVisitorPanel::Buttons ButtonsFor(const PersonVisitor& visitor) const;
    QuestRewards ShownReward(const VisitorQuestLogic& quest) const;
    void KickSelectedVisitor();
    /*  Does what a tap on the best machine for that wish does; the shop offers one that the gym lacks.  */
    void ShowMachineFor(size_t wish);

    Inject<VisitorQuestsManager> logic{this};
    Inject<ILogicPersonManager> persons{this};
    Inject<IEquipmentManager> equipmentManager{this};
    InjectLate<IEquipmentInteractionProvider> equipment{this};
    Inject<ITrainers> logicTrainers{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<RoomCapacity> roomCapacity{this};
    Inject<Game> game{this};
    Inject<ICoroutineProvider> coroutiner{this};
    Inject<Signals::VisitorQuestsUpdated> visitorQuestsUpdated{this};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    Inject<Signals::StyleUpdated> styleUpdated{this};
    Inject<Signals::LevelUpSignal> levelUp{this};

    Handle<IQuestsPresenter> parent_;
    Handle<VisitorQuestsView> view_;
    /*  The quest of each row; none in a row that shows something else.  */
    std::vector<Handle<VisitorQuestLogic>> rowQuests_;
    bool isUpdatePending_ = false;
};

}
