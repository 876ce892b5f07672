/*  Whether a certain tutorial runs. It is named by its class, or by an interface that marks it:

        if (tutorials->IsTutorialRunning<ITutorialThatModifiesAvailableJuices>()) …  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ITutorialRunningProvider {
public:
    using Filter = bool (*)(const Object& tutorial);

    virtual ~ITutorialRunningProvider() = default;

    template <class T> bool IsTutorialRunning() const { return IsAnyRunning(&IsA<T>); }
    /*  True for one that cannot run in this gym at all; one that has just been
        completed counts from the next gym on.  */
    template <class T> bool IsTutorialFinished() const { return AreAllFinished(&IsA<T>); }

    virtual bool IsAnyRunning(Filter filter) const = 0;
    virtual bool AreAllFinished(Filter filter) const = 0;

private:
    template <class T> static bool IsA(const Object& tutorial) { return dynamic_cast<const T*>(&tutorial); }
};

}
