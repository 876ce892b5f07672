/*  Turns a save's document into a SaveModel and back. The document is a map: "header", then one member a component.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/core/saves/format/ISavePacker.h"

namespace Quillfen::Liftora {

class SaveParser : public Object, public ISaveParser {
public:
    SaveModel FromJson(Json document) const override;
    Json ToJson(const SaveModel& model) const override;
    Serializer CreateSerializer() const override;

private:
    void CheckComponents(const Json& components) const;
};

}
