/*
 * Keeps the selections held by the equipment manager, the person manager and the Selector from
 * contradicting each other. OnInjected subscribes to the events that end a selection, and each
 * handler clears the holders it concerns. EndAll clears all three, while EndLast goes back one
 * step at a time.
 */
#include "game/gym/persons/Selections.h"

#include "game/core/framework/Constants.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/rooms/RoomEvents.h"
#include "game/player/skip/SkipEvents.h"
#include "game/ui/input/Selector.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void Selections::OnInjected() {
    personManager->characterSelectionEvent.Add(this, [this](int, bool isSelected, bool) {
        if (isSelected) selector->DeselectAll();
    });
    // Only a new selection counts in this handler and in the one above. Deselecting arrives with
    // isSelected false and is ignored, so the two can clear each other's holder without calling
    // back and forth.
    selectableSelectionChanged->AddListener(this, [this](const Handle<ISelectable>& selectable, bool isSelected) {
        if (selectable && isSelected) personManager->SelectCharacterRequest(Constants::InvalidId);
    });
    switchGlobalView->AddListener(this, [this](bool isGlobalView) {
        if (isGlobalView) EndAll();
    });
    RoomDeactivatedEvent::Event.Add(this, &Selections::OnRoomDeactivated);
    SkipFailedEvent::Event.Add(this, &Selections::EndAll); // the next tap shows the panel again
    // The piece itself and a guest are let go of before.
    EquipmentEditModeEvent::Event.Add(this, [this](Equipment* edited, bool) {
        if (edited) selector->DeselectAll();
    });
    EquipmentPreviewModeChangedEvent::Event.Add(this, [this](Equipment* shown) {
        if (shown) selector->DeselectAll();
    });
}

bool Selections::HasAny() const {
    return equipmentManager->HasSelection() || personManager->HasSelection() || selector->HasAnythingSelected();
}

void Selections::EndAll() {
    equipmentManager->DeselectEquipment(); // the choice of exercises goes with it
    personManager->DeselectCharacterIfSelectedRequest();
    selector->DeselectAll();
}

bool Selections::EndLast() {
    if (!HasAny()) return false;
    // With a machine and a person selected, the first call gives up the machine, the second gives
    // up the person through EndAll, and the third returns false.
    if (equipmentManager->HasSelection())
        equipmentManager->DeselectEquipment();
    else
        EndAll();
    return true;
}

/*  It ends only what is in that room: the camera may be on its way to somebody elsewhere, to whom a quest led.  */
void Selections::OnRoomDeactivated(RoomType room) {
    // Nothing is selected where a lookup gives null, and the room is then not compared.
    const Equipment* const piece = equipmentManager->FindEquipmentById(equipmentManager->SelectedEquipmentId());
    if (piece && piece->RoomName() == room) equipmentManager->DeselectEquipment();
    const IPersonInfo* const person = personManager->GetPersonById(personManager->SelectedCharacterId());
    if (person && person->GetRoomType() == room) personManager->DeselectCharacterIfSelectedRequest();
    // What the Selector holds is not asked for its room here, so its kinds are tied to rooms by
    // hand: personas to the club, fruit trees to the juice bar.
    if (room == RoomType::Club) selector->Deselect<PersonaSelectionType>();
    if (room == RoomType::JuiceBar) selector->Deselect<FruitTreeSelectionType>();
}

}
