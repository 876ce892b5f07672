/*
 * Turns the four signals of the offer's course into analytics events. Subscribe gives each signal
 * a listener that names the event and converts the signal's values, and all of them go through
 * Send. Send puts the player's level and the template's details in front, read at the moment of
 * sending, so a signal must go out while its offer is still the current one.
 */
#include "game/shop/proteinbank/ProteinBankEventRouter.h"

#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/proteinbank/LogicProteinBankOffer.h"

namespace Quillfen::Liftora {

void ProteinBankEventRouter::Subscribe() {
    onEventStarted->AddListener(this, [this] { Send("piggy_bank_event_start", {}); });
    onEventProgress->AddListener(this, [this](int value, int target) {
        Send("piggy_bank_event_progress",
             {{"Action_Value", std::to_string(value)}, {"Target_Value", std::to_string(target)}});
    });
    onEventMilestoneReached->AddListener(this, [this](int number) {
        Send("piggy_bank_milestone_reached", {{"Milestone_Number", std::to_string(number)}});
    });
    onEventFinished->AddListener(this, [this](const std::string& condition, const std::string& result) {
        Send("piggy_bank_event_end", {{"Collection_Condition", condition}, {"Result", result}});
    });
}

void ProteinBankEventRouter::Send(std::string_view name, const GameEventParams& details) {
    std::string actions;
    // Joins the actions with commas and no comma in front; a template without actions gives an
    // empty string.
    for (const std::string& action : logic->Template().interactableOfferActions)
        actions += (actions.empty() ? "" : ",") + action;
    GameEventParams parameters{
        {"Player_level", playerProfile->Level()}, {"Template_Id", logic->TemplateId()}, {"Event_Action", actions}};
    parameters.insert(parameters.end(), details.begin(), details.end());
    analytics->GameEvent(name, parameters);
}

}
