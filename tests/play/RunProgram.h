/*  The shipped program in a process of its own, on a machine without a display.  */
#pragma once

#include "engine/files/Files.h"
#include "game/Common.h"

#include <cstdio>

namespace Quillfen::Liftora {

struct Ending {
    int status;
    std::string said;
};

/*  Its saves lie in "saves" below that folder unless the options name another place.  */
inline Ending RunProgram(const FilePath& folder, std::string_view options) {
    const FilePath program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "liftora";
    const std::string command =
        Format("cd {0} && env -u DISPLAY -u WAYLAND_DISPLAY -u SDL_VIDEODRIVER {1} --folder saves {2} 2>&1",
               folder.string(), program.string(), options);
    FILE* const output = popen(command.c_str(), "r");
    std::string said;
    for (int letter; (letter = std::fgetc(output)) != EOF;) said += static_cast<char>(letter);
    return {WEXITSTATUS(pclose(output)), said};
}

}
