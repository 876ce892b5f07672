/*  A switch with which the player signs in to one network. Once he has, it stays on and shows his name there. It hides
    where the network is not offered.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/Toggle.h"
#include "engine/objects/Setting.h"
#include "game/services/social/SocialNetwork.h"

namespace Quillfen::Liftora {

class ISocialManager;

class SocialNetworkIndicator : public MediatedView {
    void OnStart() override;
    void OnToggleValueChanged(bool isOn);
    Task<> Connect();
    /*  Waits until a sign-in that is under way has ended.  */
    Task<> ShowState();

    Setting<SocialNetworkType> socialNetworkType{this, "socialNetworkType"};
    Setting<Handle<Toggle>> toggle{this, "toggle"};
    Setting<Handle<Text>> text{this, "text"};
    Setting<std::string> localeIdForConnectButton{this, "LocaleIdForConnectButton", "idConnect"};
    Inject<ISocialManager> socialManager{this};
    Inject<IUserLegal> userLegal{this};
    Handle<SocialNetwork> network_;
    bool isListeningToToggle_ = false;
};

}
