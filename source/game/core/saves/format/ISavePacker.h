/*  From a save to the bytes in which it is stored, and back: bytes, document, document of this version, model. All of
    it throws for what it cannot read.  */
#pragma once

#include "engine/records/Serializer.h"
#include "engine/values/Codings.h"
#include "game/core/saves/SaveData.h"

namespace Quillfen::Liftora {

class ISavePacker {
public:
    virtual ~ISavePacker() = default;

    virtual Bytes Pack(const Json& document) const = 0;
    virtual Json Unpack(ByteView raw) const = 0;
};

class ISaveConverter {
public:
    virtual ~ISaveConverter() = default;

    virtual Json ConvertToLatest(Json document) const = 0;
    /*  Stops at that version.  */
    virtual Json ConvertTo(int version, Json document) const = 0;
};

class ISaveParser {
public:
    virtual ~ISaveParser() = default;

    /*  Also throws if a registered model cannot read its component.  */
    virtual SaveModel FromJson(Json document) const = 0;
    virtual Json ToJson(const SaveModel& model) const = 0;
    /*  The serializer of save models; it looks exercises and kinds of equipment up in the balance tables.  */
    virtual Serializer CreateSerializer() const = 0;
};

}
