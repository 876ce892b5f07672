/*  The base of every tutorial. The class says when it is needed; its file (content/machines/format.md) has the steps,
    and says what it blocks:

        class ThirdLevelExercisesTutorialSequence : public TutorialSequence {
            std::string Id() const override { return "ThirdLevelExercisesTutorial"; }
            bool IsNeeded() const override { return Level() == 3; }
        };

    Register it under the name that the file gives as its "class".  */
#pragma once

#include "engine/objects/Setting.h"
#include "game/core/util/Priority.h"
#include "game/features/tutorials/Scenario.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
enum class GameMode;

enum class TutorMode { None, MainGame, DemoLevel, All };

class TutorialSequence : public Scenario {
public:
    /*  Called once for each gym, on the template. False leaves the tutorial out of this gym.  */
    virtual bool Init() { return true; }
    /*  Called on the template when its copy has ended, learned or not.  */
    virtual void OnEnded() {}
    /*  Saves may also name it so; empty if it has one id only.  */
    virtual std::string_view OtherId() const { return {}; }
    bool IsCalled(std::string_view id) const { return id == Id() || (!id.empty() && id == OtherId()); }
    /*  Asked whenever the next tutorial is chosen.  */
    virtual bool IsNeeded() const = 0;

    bool CanBlockSaves() const override { return true; }
    bool IsAvailableOn(GameMode gameMode) const;
    virtual Priority GetPriority() const { return Priority(priority()); }
    bool BlockHud() const { return blockHud(); }
    bool NeedBlockGameSave() const { return blockSave(); }
    /*  It keeps other tutorials and the pop-ups of other features away.  */
    bool IsBlocking() const { return isBlocking(); }

protected:
    int Level() const;

private:
    Setting<bool> blockHud{this, "blockHud", true}, blockSave{this, "blockSave", true};
    Setting<bool> isBlocking{this, "isBlocking", true};
    Setting<TutorMode> mode{this, "Mode"};
    Setting<int> priority{this, "priority", static_cast<int>(Priority::Simple)};
    Inject<IPlayerProfileManager> playerProfile{this};
};

}
