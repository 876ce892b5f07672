/*  The service that asks the player yes or no, see IModalDialog. Each question has a window of its own.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class ModalDialog : public Object, public IModalDialog {
public:
    Task<bool> AskUser(DialogRequest request) override;
    Task<bool> ProposeToBuyItem(Paint kind, std::string picture, ItemPrice price, const Vector2& painted) override;
    Task<bool> ProposeToBuyWithBucks(std::vector<Currency> shortage, int price) override;
    Task<bool> ProposeToBuyEquipForTrainer(const EstateType& equipment) override;
    Task<bool> WarningAboutPersonalDataConsentRevoke() override;
    Task<bool> AskAsGymPerson(std::string_view messageId, Handle<Object> person) override;
    Task<bool> AskForEnergyRestore(int energyAmount, ItemPrice price) override;

private:
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

}
