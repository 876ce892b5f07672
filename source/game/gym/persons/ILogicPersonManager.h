/*  The people of the gym, as their presenter and the selection see them.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  The kind under which personas, such as talents, are selected: see Selector.  */
class PersonaSelectionType {};

class ILogicPersonManager {
public:
    virtual ~ILogicPersonManager() = default;

    /*  Constants::InvalidId selects nobody.  */
    virtual bool SelectCharacterRequest(int id) = 0;

    /*  Who, whether he is selected now, and whether the camera goes to him.  */
    Event<int, bool, bool> characterSelectionEvent;
};

}
