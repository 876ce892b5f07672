/*  Migrates the document of an older save to the current version, one version after another. It works on the JSON tree
    alone, so the steps stay valid however the models change. Of a newer build's document only the header is left.

    To change the form of a save: raise Serialization::CurrentVersion, and add a step to the table in the .cpp file.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/core/saves/format/ISavePacker.h"

namespace Quillfen::Liftora {

class SaveConverter : public Object, public ISaveConverter {
public:
    Json ConvertToLatest(Json document) const override;
    Json ConvertTo(int version, Json document) const override;
};

}
