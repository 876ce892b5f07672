/*  From a save to the bytes in which it is stored, and back: bytes, document, document of this version, model. All of
    it throws for what it cannot read.  */
#pragma once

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
};

class ISaveParser {
public:
    virtual ~ISaveParser() = default;

    virtual SaveModel FromJson(Json document) const = 0;
    virtual Json ToJson(const SaveModel& model) const = 0;
};

}
