/*
 * Shows the grade, name and portrait of a selected character who is a sportsman, driven by the
 * selection events that Init subscribes to.
 */
#include "game/features/sport/view/SportsmanPanel.h"

#include "game/features/sport/view/SportsmanTile.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/view/ICharacterActor.h"

namespace Quillfen::Liftora {

void SportsmanPanel::Init(ICharacterInteractionProvider& provider) {
    provider.onCharacterSelected.Add(this, &SportsmanPanel::OnCharacterSelected);
    provider.onCharacterDeselected.Add(this, [this](IPersonInfo&) { Hide(); });
    Hide();
}

void SportsmanPanel::OnCharacterSelected(IPersonInfo& person, bool) {
    const auto* const sportsman = dynamic_cast<const IPersonSportsmanInfo*>(&person);
    // Anybody else leaves the panel as it is; hiding is the business of the deselection event.
    if (!sportsman) return;
    GetObject().SetActive(true);
    ShowGrade(*GenericView(), sportsman->CurrentOrNextSportsmanType());
    GenericView()->SetText("txtName", person.Name());
    if (CharacterPortrait* const himself = person.GetActor() ? person.GetActor()->GetPortrait() : nullptr)
        portrait_.Show(himself, *GenericView()->GetGameObject("icon"));
}

void SportsmanPanel::Hide() {
    // The portrait is given up before the card is switched off, so a hidden card keeps nobody's.
    portrait_.Show(nullptr, *GenericView()->GetGameObject("icon"));
    GetObject().SetActive(false);
}

}
