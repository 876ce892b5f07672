/*  One of the objects that show the entries of a list. Its entry is the view model of all that lies in it.
    World::FindAll<Cell> gives all that can be seen now.  */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Value.h"

namespace engine {

class Cell final : public Component {
public:
    static constexpr bool onlyOne = true;

    Value entry;
    size_t place = 0;       /* in the list */
    bool isWritten = false; /* a template gives the entry: its texts are keys of the localisation */

    /*  "Quillfen.Liftora.Shop.CoinItem"; empty for an entry that is no object.  */
    std::string ClassOfEntry() const { return entry.GetObject() ? ClassName(*entry.GetObject()) : std::string(); }
};

}
