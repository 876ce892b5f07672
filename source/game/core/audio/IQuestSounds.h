/*  The sounds that the logic of quests plays.  */
#pragma once

namespace Quillfen::Liftora {

class IQuestSounds {
public:
    virtual ~IQuestSounds() = default;
    virtual void Claim(float volumeScale = 1) = 0;
};

}
