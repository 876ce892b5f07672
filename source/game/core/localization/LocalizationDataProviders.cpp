/*
 * Loads the tables of languages and texts as strings from resources, for one provider by the paths
 * set on its component, for the other by fixed paths.
 */
#include "game/core/localization/LocalizationDataProviders.h"

#include "engine/files/Resources.h"

namespace Quillfen::Liftora {

namespace {
// Makes an exception of a missing resource, as the interface demands; Loc::Init turns it into a
// log line.
std::string LoadTable(std::string_view path) {
    if (const auto table = Resources::Load<std::string>(path)) return *table;
    throw std::runtime_error(Format("Cannot load resource: '{0}'.", path));
}
}

std::string InitialLocalizationDataProvider::LanguagesData() const { return LoadTable(languagesData()); }
std::string InitialLocalizationDataProvider::LocalizationData() const { return LoadTable(localizationData()); }

std::string DataTablesLocalizationDataProvider::LanguagesData() const {
    return LoadTable("BalanceTables/LocalizationLanguages");
}
std::string DataTablesLocalizationDataProvider::LocalizationData() const {
    return LoadTable("BalanceTables/Localization");
}

}
