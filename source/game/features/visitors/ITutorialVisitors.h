/*  Makes the guests that a tutorial has scripted.  */
#pragma once

#include "engine/time/Task.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Person;

class ITutorialVisitors {
public:
    /*  Asks for the first exercise of that kind of machine, so many times.  */
    struct Wish {
        int estateTypeId, iterations;
    };

    virtual ~ITutorialVisitors() = default;
    /*  He runs into the club and cannot be sent away. Without wishes his quest is drawn.  */
    virtual Task<Handle<Person>> CreateTutorialVisitor(std::string spawnZoneName, std::vector<Wish> wishes,
                                                       bool haveVisitorCard) = 0;
};

}
