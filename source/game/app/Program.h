/*  The program from its first line to its last: finds the game's data, opens the window if there is one, and runs
    frames until somebody has had enough.  */
#pragma once

#include "engine/files/Files.h"
#include "game/app/Options.h"

namespace Quillfen::Liftora {

class Application;

class Program {
public:
    explicit Program(Options options)
        : options_(std::move(options)) {}
    /*  Gives what the program answers to whoever started it.  */
    int Run();

private:
    int Play(Application& application, bool isSeen);
    int DrawWindow(const engine::FilePath& home) const;

    Options options_;
};

}
