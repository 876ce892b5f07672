/*
 * Connects the card to the selection and to the talents' signals. The view reacts to a selection
 * by filling the view model and then showing the object; the view model refreshes itself when its
 * talent changes, and opens the window or drops the selection on request.
 */
#include "game/features/career/view/CareeristCard.h"

#include "game/features/career/ICareerCenter.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/view/CareeristWindow.h"
#include "game/gym/persons/Selections.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void CareeristCardViewModel::OnWake() {
    statsChanged->AddListener(this, &CareeristCardViewModel::TryUpdate);
    careeristUpdate->AddListener(this, &CareeristCardViewModel::TryUpdate);
}

void CareeristCardViewModel::TryUpdate(Handle<Careerist> who) {
    // The signals come for any talent, and the card has to redraw only for the one it shows.
    if (who == careerist()->model()) careerist()->Refresh();
}

void CareeristCardViewModel::OpenDetails() {
    const auto options = std::make_shared<CareeristWindowOptions>();
    options->careerist = careerist()->model();
    windowWithOptionsRequest->Dispatch(WindowTypes::CareeristWindowType(), options);
}

void CareeristCardViewModel::Close() { selector->Deselect<PersonaSelectionType>(); }

void CareeristCardView::OnStart() {
    selectableSelectionChanged->AddListener(this, &CareeristCardView::OnSelectionChanged);
    // Hidden until a talent is selected. The listener is added first, as it is what shows the card
    // again.
    GetObject().SetActive(false);
}

void CareeristCardView::OnSelectionChanged(Handle<ISelectable> selectable, bool isSelected) {
    const auto* const persona = dynamic_cast<Persona*>(selectable.Get());
    auto* const careerist = persona ? dynamic_cast<Careerist*>(&persona->CurrentType()) : nullptr;
    // Anything that is not a talent leaves the card as it is, whether selected or deselected. So
    // does a talent while the career is closed.
    if (!careerist || !careerCenter->IsCareerAvailable()) return;
    if (isSelected) GetObject().Get<CareeristCardViewModel>()->careerist()->UpdateViewWith(*careerist, *personaManager);
    GetObject().SetActive(isSelected);
}

}
