/*  Passes the people's events on to their presenter, and reports the exercises, for as long as it lives.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/gym/persons/IPresentationCharacterManager.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class CharacterEventsBridge : public Object {
public:
    explicit CharacterEventsBridge(IPresentationCharacterManager& presenter)
        : presenter_(&presenter) {}

private:
    void OnInjected() override;
    void ForwardChanges();
    void ForwardMovement();
    void ForwardExercises();

    Inject<IAnalytics> analytics{this};
    Handle<IPresentationCharacterManager> presenter_;
};

}
