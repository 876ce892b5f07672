/*  The card in the HUD that shows the selected talent.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/features/career/view/CareeristViewModel.h"

namespace Quillfen::Liftora {

namespace Signals {
class WindowWithOptionsRequest;
}

/* Holds the data of the card and what its buttons do. The CareeristCardView on the same object
   decides when the talent is replaced. */
class CareeristCardViewModel : public MediatedView {
public:
    /* Made together with the card, so it can be used before any talent is selected; its model is
       empty until then. */
    Property<Shared<CareeristViewModel>> careerist{this, "Careerist", MakeShared<CareeristViewModel>()};

    void Close();

private:
    void OnWake() override;
    /* Runs in each update because energy changes without a signal; the costlier full refresh waits
       for statsChanged or careeristUpdate. */
    void OnUpdate() override { careerist()->RefreshEnergy(); }
    void TryUpdate(Handle<Careerist> who);
    void OpenDetails();

    /* Binds the method to a name for the interface, so the method itself can stay private. */
    Operation openDetails_{this, "OpenDetails", &CareeristCardViewModel::OpenDetails};
    Operation close_{this, "Close", &CareeristCardViewModel::Close};
    Inject<Selector> selector{this};
    Inject<Signals::CareeristStatsChanged> statsChanged{this};
    Inject<Signals::CareeristUpdate> careeristUpdate{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

/*  Shows and hides it.  */
class CareeristCardView : public MediatedView {
    void OnStart() override;
    /* Fills the card before showing it, and hides it when the talent is deselected. */
    void OnSelectionChanged(Handle<ISelectable> selectable, bool isSelected);

    Inject<IPersonaManager> personaManager{this};
    Inject<ICareerCenter> careerCenter{this};
    Inject<Signals::SelectableSelectionChanged> selectableSelectionChanged{this};
};

}
