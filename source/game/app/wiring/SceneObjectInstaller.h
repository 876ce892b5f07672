/*  What an add-on places in the gym's scene, from its file below "Installers/":

        {"objects": [{"Path": "_GUIRoot/Hud", "GameObject": "HudPiggyBank"}]}  */
#pragma once

#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct SceneObjectInstaller {
    struct ObjectPlacement {
        std::string path;       /* of the parent */
        std::string gameObject; /* the template */
        static void Describe(RecordType& record);
    };
    std::vector<ObjectPlacement> objects;
    static void Describe(RecordType& record);

    /*  What has no parent or no template is left out, with a line in the log.  */
    void Install() const;
};

}
