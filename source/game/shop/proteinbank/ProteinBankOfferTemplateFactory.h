/*  Chooses the template of the next piggy bank.  */
#pragma once

#include "game/shop/proteinbank/ProteinBankOfferConfig.h"

#include <optional>

namespace Quillfen::Liftora {

struct ProteinBankOfferTemplateFactory {
    /*  The id of the one for the player's level, else of the next one above it, else of the highest. Templates whose
        cooldown runs are left out. One that is never to run again is not chosen, and no lower one takes its place.  */
    static std::optional<std::string> GetCurrentTemplate(const ProteinBankOfferConfig& config,
                                                         const Map<std::string, DateTime>& cooldowns, int level,
                                                         DateTime now);
};

}
