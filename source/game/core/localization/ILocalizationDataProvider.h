/*  Where the tables of languages and of texts come from. Bound by name: "Initial" is that of the first scene,
    "DataTables" the one that serves when the player chooses another language.  */
#pragma once

#include <string>

namespace Quillfen::Liftora {

class ILocalizationDataProvider {
public:
    virtual ~ILocalizationDataProvider() = default;

    /*  Both throw when there is no such table.  */
    virtual std::string LanguagesData() const = 0;
    virtual std::string LocalizationData() const = 0;
};

}
