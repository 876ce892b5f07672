/*  Stands over the loading screen while the start waits for the time of day. Its button asks for that again.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Operation.h"
#include "engine/objects/SceneObject.h"
#include "game/Common.h"
#include "platform/time/ITrustedTime.h"

namespace Quillfen::Liftora {

class NoInternetWindowView : public MediatedView {
    void OnButtonClick() {
        trustedTime->InitTrustedUtcTime();
        GetObject().Destroy();
    }

    Inject<ITrustedTime> trustedTime{this};
    Operation onButtonClick{this, "OnButtonClick", &NoInternetWindowView::OnButtonClick};
};

}
