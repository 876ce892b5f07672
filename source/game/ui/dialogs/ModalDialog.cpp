/*
 * Turns yes-or-no questions into window requests and hands back the task that carries the answer.
 * Each question is an options object held by a shared pointer: it is sent out with the window
 * type, and the caller waits on the same object. Five of the methods only fill a DialogRequest and
 * go through AskUser, while ProposeToBuyWithBucks sends options of its own to another window.
 */
#include "game/ui/dialogs/ModalDialog.h"

#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationSpecialFormatter.h"
#include "game/gym/equipment/EstateType.h"
#include "game/ui/dialogs/BuyWithBucksWindowOptions.h"
#include "game/ui/dialogs/ModalDialogWindow.h"
#include "game/ui/widgets/Icons.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

// This is not a coroutine, so the window is requested during the call itself, not when the caller
// starts to await the task.
Task<bool> ModalDialog::AskUser(DialogRequest request) {
    const auto question = std::make_shared<ModalDialogOptions>();
    question->request = std::move(request);
    windowWithOptionsRequest->Dispatch(WindowTypes::ModalDialogWt(), question);
    return question->Answered();
}

Task<bool> ModalDialog::ProposeToBuyWithBucks(std::vector<Currency> shortage, int price) {
    const auto question = std::make_shared<BuyWithBucksWindowOptions>();
    question->shortage = std::move(shortage);
    question->ravUroraAmount = price;
    windowWithOptionsRequest->Dispatch(WindowTypes::BuyWithBucks(), question);
    return question->Answered();
}

// The kind switches on one of the two brushes. There is no confirm text because the price is given
// instead, and the painted pixel makes the window move its panel to the other half of the screen.
Task<bool> ModalDialog::ProposeToBuyItem(Paint kind, std::string picture, ItemPrice price, const Vector2& painted) {
    return AskUser({.header = Loc::Get("confirmDoYouLikeColors"),
                    .message = Loc::Get("confirmletsPaintGym"),
                    .showCancel = true,
                    .icon = std::move(picture),
                    .price = std::move(price),
                    .showFloorBrush = kind == Paint::Floor,
                    .showWallBrush = kind == Paint::Wall,
                    .inSight = painted});
}

// Passes no price, so SetRequest switches the price display off and the button relies on its text.
Task<bool> ModalDialog::ProposeToBuyEquipForTrainer(const EstateType& equipment) {
    return AskUser({.header = Loc::Get("msgEquipForTrainHeader"),
                    .message = Loc::Get("msgEquipForTrainMessage"),
                    .showCancel = true,
                    .icon = ResourcesProvider::GetEquipmentIcon(equipment.locNameId),
                    .confirmText = Loc::Get("idOk")});
}

Task<bool> ModalDialog::WarningAboutPersonalDataConsentRevoke() {
    return AskUser({.header = Loc::Get("msgRevokeAccessWarningHeader"),
                    .message = Loc::Get("msgRevokeAccessWarningMessage"),
                    .showCancel = true,
                    .icon = Icons::General::Warning,
                    .confirmText = Loc::Get("idRevoke")});
}

// No cancel button is shown and a tap on the background confirms. ModalDialogWindow treats the
// back key the same way, so each of these ways out answers yes.
Task<bool> ModalDialog::AskAsGymPerson(std::string_view messageId, Handle<Object> person) {
    const std::string id(messageId);
    return AskUser({.header = Loc::Get(id + "Header"),
                    .message = Loc::Get(id + "Message", LocalizationSpecialFormatter::CareerUnlockLevel()),
                    .showIcon = false,
                    .portrait = std::move(person),
                    .backgroundClickAction = BackgroundClickAction::Ok,
                    .confirmText = Loc::Get("idOk")});
}

// The message stays empty, as the amount speaks for itself: 30 is shown as "+30". A tap on the
// background declines, so nothing is bought by accident.
Task<bool> ModalDialog::AskForEnergyRestore(int energyAmount, ItemPrice price) {
    return AskUser({.header = Loc::Get("msgRestoreEnergyHeader"),
                    .showCancel = true,
                    .icon = Icons::General::Energy,
                    .energyValue = energyAmount,
                    .price = std::move(price),
                    .backgroundClickAction = BackgroundClickAction::Cancel});
}

}
