/*  Where the templates of tutorials and cut scenes come from. They belong to their provider.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

class CutScene;
class TutorialSequence;

class ITutorialsProvider {
public:
    virtual ~ITutorialsProvider() = default;
    /*  They come folder after folder, and by name within each.  */
    virtual std::vector<Handle<TutorialSequence>> GetTutorialSequences() = 0;
    virtual void RegisterFolderToSearchForTutorials(std::string folder) = 0;
};

class ICutScenesProvider {
public:
    virtual ~ICutScenesProvider() = default;
    virtual std::vector<Handle<CutScene>> GetCutScenes() = 0;
};

}
