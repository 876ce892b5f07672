/*  The pieces of a friend's gym. The visitor can select only those for which the friend has asked for help, and repair
    them through the game server.  */
#pragma once

#include "game/gym/equipment/EquipmentManagerBase.h"

namespace Quillfen::Liftora {

class IServerApi;
class Messaging;

class EquipmentManagerDemo : public EquipmentManagerBase {
public:
    int SelectedEquipmentId() const override { return selected_ ? selected_->Id() : -1; }
    bool SelectEquipmentRequest(int id) override;
    Task<bool> ProvideHelp(std::string friendId, int id) override;

private:
    Inject<IServerApi> serverApi{this};
    Inject<Messaging> messaging{this};

    Handle<Equipment> selected_;
};

}
