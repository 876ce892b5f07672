/*  An overhead icon over something that a video or a skip ticket pays for.  */
#pragma once

#include "game/player/skip/SkipIcon.h"
#include "game/ui/overhead/GenericOverheadIcon.h"

namespace Quillfen::Liftora {

class RewardedOverheadIcon : public GenericOverheadIcon {
public:
    using Holder = OverheadIconInstanceHolder<RewardedOverheadIcon>;

    /*  Shows or hides the tag with the video or the ticket.  */
    void SetAdState(bool isAdAvailable) { skipItsCounter()->GetObject().SetActive(isAdAvailable); }

private:
    Setting<Handle<SkipItsCounter>> skipItsCounter{this, "skipItsCounter"};
};

}
