/*  The program as its options ask for it: the game in a window or headless, or one picture.  */
#pragma once

#include "engine/files/LogFile.h"
#include "game/Common.h"
#include "game/app/Options.h"

#include <memory>

namespace engine {
class FolderLock;
}
namespace platform {
class Display;
}

namespace Quillfen::Liftora {

class Application;

class Program {
public:
    explicit Program(Options options)
        : options_(std::move(options)) {}

    /*  Throws where it cannot do what was asked; the error's text tells the player what to do.  */
    void Run();

private:
    bool IsSeen() const { return !options_.isHeadless && options_.picture.empty(); }
    void UseFolder(std::optional<FolderLock>& lock) const;
    void ChangeLanguage() const;
    std::unique_ptr<Display> OpenDisplay(Application& application) const;
    void Play(Application& application) const;
    void DrawWindow(const FilePath& home) const;

    Options options_;
    std::optional<LogFile> log_;
};

}
