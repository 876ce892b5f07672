/*  Saves as bytes, with the game's own key, whether a game runs or not.  */
#pragma once

#include "engine/files/Files.h"
#include "engine/records/Cipher.h"
#include "game/core/saves/format/SavePacker.h"

namespace Quillfen::Liftora {

inline const Bytes& ShippedSaveKey() {
    static const Bytes key =
        Cipher::Key(ReadBytes("content/Keys/save.bytes").value(), ReadBytes("content/Keys/salt.bytes").value());
    return key;
}

/*  A save that is no map becomes a file that cannot be read.  */
inline Bytes PackSave(const Json& save) {
    return save.IsMap() ? SavePacker(ShippedSaveKey()).Pack(save) : ToUtf16(save.Write());
}

inline Json UnpackSave(ByteView bytes) { return SavePacker(ShippedSaveKey()).Unpack(bytes); }

/*  The least date for what is no save.  */
inline DateTime SavedAt(const Json& save) {
    const Json& date = save["header"]["saveDate"];
    return date.IsDate() ? date.Date() : DateTime();
}

}
