/*
 * Narrows the templates to a band of unlock levels set by the player's level, and takes the lowest
 * one in it.
 */
#include "game/shop/proteinbank/ProteinBankOfferTemplateFactory.h"

namespace Quillfen::Liftora {

std::optional<std::string> ProteinBankOfferTemplateFactory::GetCurrentTemplate(
    const ProteinBankOfferConfig& config, const Map<std::string, DateTime>& cooldowns, int level, DateTime now) {
    std::vector<int> eligibleLevels;
    for (const auto& [id, offer] : config.templates)
        if (cooldowns.Get(id, now) <= now) eligibleLevels.push_back(offer.unlockLevel);
    if (eligibleLevels.empty()) return std::nullopt;

    const auto [lowestLvl, highestLvl] = std::ranges::minmax(eligibleLevels);
    // With levels 5, 10 and 20, level 12 gives the band 12 to 20 and so the template of 20; level
    // 30 gives 20 to 20, and level 3 gives 5 to 5.
    const int least = std::clamp(level, lowestLvl, highestLvl);
    const int most = level <= lowestLvl ? lowestLvl : highestLvl;
    std::optional<std::string> chosen;
    for (const auto& [id, offer] : config.templates) {
        // Even an elapsed cooldown bars its template here, though its level has helped to set the
        // band.
        if (cooldowns.Has(id) || offer.unlockLevel < least || offer.unlockLevel > most) continue;
        if (!chosen || offer.unlockLevel < config.templates[*chosen].unlockLevel) chosen = id;
    }
    return chosen;
}

}
