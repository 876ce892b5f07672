/*
 * Defines two messages about a broken piece and registers them by name with the JSON converter.
 * Each reads the id of its piece, listens to state changes from its arrival on, and removes itself
 * once the piece makes the change that settles the matter. IsOutdated answers the same question
 * from the present state alone, for a message that did not see the change happen. The message
 * about help given also hands the repair to the equipment manager when it arrives.
 */
#include "game/gym/equipment/EquipmentMessages.h"

#include "game/core/state/Game.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/services/network/NetworkRecords.h"
#include "game/services/server/EquipmentFixedMessage.h"
#include "game/services/server/Message.h"

namespace Quillfen::Liftora {

namespace {
/*  The owner's own call for help, which lies in his mailbox for as long as it is open.  */
class EquipmentBrokenMessage : public Message {
    void Read(const Json& written) override { ReadMember(written, "equipment_id", equipmentId_); }

    void OnMessageArrived() override {
        EquipmentStateChangedEvent::Event.Add(this, &EquipmentBrokenMessage::OnEquipmentStateChanged);
    }

    /*  He has paid for the repair, so his friends need not come any more.  */
    void OnEquipmentStateChanged(Equipment& piece, EquipmentState before, EquipmentState now) {
        // Going from BrokenHelpRequested to BrokenHelpReceived is a friend's help and not a
        // calling off, so it does not remove the message here; IsOutdated answers true from then
        // on.
        const bool isCalledOff =
            before == EquipmentState::BrokenHelpRequested && now != EquipmentState::BrokenHelpReceived;
        // A change seen outside the main mode leaves the message and its subscription as they are.
        if (piece.Id() != equipmentId_ || !isCalledOff || !game->IsInMainMode()) return;
        // Unsubscribes first, so that no later change of the piece can lead to a second Remove.
        EquipmentStateChangedEvent::Event.Remove(this, &EquipmentBrokenMessage::OnEquipmentStateChanged);
        Remove();
    }

    bool IsOutdated() const override {
        const Equipment* const piece = equipmentManager->FindEquipmentById(equipmentId_);
        // A piece that is no longer found also ends the call.
        return !piece || piece->State() != EquipmentState::BrokenHelpRequested;
    }

    Inject<Game> game{this};
    Inject<IEquipmentManager> equipmentManager{this};
    int equipmentId_ = -1;
};

/*  A friend has helped. It lies in the mailbox until the owner has accepted the repair.  */
class HelpProvidedMessage : public Message {
    void Read(const Json& written) override {
        ReadMember(written, "equipment_id", fix_.equipmentId);
        ReadMember(written, "helper_social_id", fix_.socialId);
        ReadMember(written, "helper_network", fix_.socialNetworkType);
        ReadMember(written, "profile_id", fix_.profileId);
        // The one member that is not taken over as written: the name passes through CleanName
        // first.
        fix_.name = CleanName(written["helper_name"].Text());
    }

    void OnMessageArrived() override {
        EquipmentStateChangedEvent::Event.Add(this, &HelpProvidedMessage::OnEquipmentStateChanged);
        // Comes after the subscription, so that a state change which this call sets off at once is
        // not missed.
        equipmentManager->OnEquipmentFixedByFriend(fix_);
    }

    bool IsOutdated() const override {
        const Equipment* const piece = equipmentManager->FindEquipmentById(fix_.equipmentId);
        // BrokenHelpRequested still counts as current, because the manager hears of the help only
        // when this message arrives.
        return !piece || (piece->State() != EquipmentState::BrokenHelpReceived &&
                          piece->State() != EquipmentState::BrokenHelpRequested);
    }

    void OnEquipmentStateChanged(Equipment& piece, EquipmentState before, EquipmentState now) {
        // The step from BrokenHelpRequested to BrokenHelpReceived does not match, so the message
        // outlives the news it brings and goes only when the piece turns from BrokenHelpReceived
        // to Idle.
        const bool isAccepted = before == EquipmentState::BrokenHelpReceived && now == EquipmentState::Idle;
        if (piece.Id() != fix_.equipmentId || !isAccepted) return;
        EquipmentStateChangedEvent::Event.Remove(this, &HelpProvidedMessage::OnEquipmentStateChanged);
        Remove();
    }

    Inject<IEquipmentManager> equipmentManager{this};
    EquipmentFixedMessage fix_;
};
}

void RegisterEquipmentMessages() {
    // These names, not those of the classes, tie written messages to their types;
    // HelpProvidedMessage goes by "EquipmentFixed". Changing one cuts off messages written under
    // it.
    MessageJsonConverter::Register<EquipmentBrokenMessage>("EquipmentBroken");
    MessageJsonConverter::Register<HelpProvidedMessage>("EquipmentFixed");
}

}
