/*  Asks the player yes or no, in a dialog over whatever else is open:

        if (!co_await modalDialog->ProposeToBuyWithBucks(shortage, price)) co_return false;

    The answer is no if the dialog goes without one, also with the gym. Much may have changed while it was open.  */
#pragma once

#include "engine/time/Task.h"
#include "game/player/economy/ItemPrice.h"

#include <optional>

namespace Quillfen::Liftora {

class EstateType;

enum class BackgroundClickAction { ClickThrough, Block, Ok, Cancel };

/*  Its texts are in the player's language already.  */
struct DialogRequest {
    std::string header = {}, message = {};
    bool showCancel = false;
    std::string icon = {};
    bool showIcon = true;
    int energyValue = 0;
    Handle<Object> portrait = {}; /* the person who speaks, as an icon takes him */
    std::optional<ItemPrice> price = {};
    bool showFloorBrush = false, showWallBrush = false;
    BackgroundClickAction backgroundClickAction = BackgroundClickAction::ClickThrough;
    std::string confirmText = {};
    std::optional<Vector2> inSight = {}; /* a pixel of the gym beside which the dialog stands, else in the middle */
};

class IModalDialog {
public:
    enum class Paint { Floor, Wall };

    virtual ~IModalDialog() = default;

    virtual Task<bool> AskUser(DialogRequest request) = 0;
    /*  A paint of the shop, by its picture. What is painted with it at that pixel stays in sight.  */
    virtual Task<bool> ProposeToBuyItem(Paint kind, std::string picture, ItemPrice price, const Vector2& painted) = 0;
    virtual Task<bool> ProposeToBuyWithBucks(std::vector<Currency> shortage, int price) = 0;
    virtual Task<bool> ProposeToBuyEquipForTrainer(const EstateType& equipment) = 0;
    virtual Task<bool> WarningAboutPersonalDataConsentRevoke() = 0;
    /*  The person says the texts `messageId` + "Header" and + "Message". There is no way to refuse.  */
    virtual Task<bool> AskAsGymPerson(std::string_view messageId, Handle<Object> person) = 0;
    virtual Task<bool> AskForEnergyRestore(int energyAmount, ItemPrice price) = 0;
};

}
