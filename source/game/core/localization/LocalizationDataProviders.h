#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"
#include "game/core/localization/ILocalizationDataProvider.h"

namespace Quillfen::Liftora {

/*  Stands in the first scene, so the loading screen has its words before anything else is read.  */
class InitialLocalizationDataProvider : public Component, public ILocalizationDataProvider {
public:
    static constexpr std::string_view Name = "Initial";

    Setting<std::string> languagesData{this, "languagesData"}; /* paths of resources */
    Setting<std::string> localizationData{this, "localizationData"};

    std::string LanguagesData() const override;
    std::string LocalizationData() const override;
};

class DataTablesLocalizationDataProvider : public Object, public ILocalizationDataProvider {
public:
    static constexpr std::string_view Name = "DataTables";

    std::string LanguagesData() const override;
    std::string LocalizationData() const override;
};

}
