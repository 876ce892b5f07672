/*  Reads a save that is handed over as Base64 text, as the server does when a social account has one. The text is the
    key.  */
#pragma once

#include "game/core/saves/storage/ISaveIoWorker.h"

namespace Quillfen::Liftora {

class StringSaveReader : public Object, public ISaveIoReader {
public:
    Task<std::optional<Bytes>> Read(std::string base64) override {
        std::optional<Bytes> bytes = FromBase64(base64);
        if (!bytes || bytes->empty()) throw std::invalid_argument("the save is missing or no Base64 text");
        co_return bytes;
    }
};

}
