/*  The save file: the document as BSON, compressed in chunks (ChunkStream), encrypted with AES (Cipher). Unpack also
    reads the plain form, JSON text in UTF-16, in which the demo friend's gym arrives.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/core/saves/format/ISavePacker.h"

namespace Quillfen::Liftora {

class SavePacker : public Object, public ISavePacker {
public:
    /*  Derives the key from the resources under "Keys/". Without them it logs an error, and no packed save can be read
        or written.  */
    SavePacker();
    explicit SavePacker(Bytes key)
        : key_(std::move(key)) {}

    Bytes Pack(const Json& document) const override;
    Json Unpack(ByteView raw) const override;

private:
    Json UnpackEncrypted(ByteView raw) const;

    Bytes key_;
};

}
