/*  Where the game may write: what must last (saves, preferences), and what can be made again. The folders are made with
    the first file that is safely written there.  */
#pragma once

#include "engine/files/Files.h"

#include <string_view>

namespace engine {

class Folders {
public:
    /*  Keeps everything below one folder, as "--folder" says.  */
    static void Use(const FilePath& folder);
    /*  Uses the system's standard folders for a program of this name.  */
    static void UseOwn(std::string_view program);
    /*  Undoes Use and UseOwn; for tests.  */
    static void Forget();
    /*  Whether Use or UseOwn has been called. Until then nothing is written anywhere.  */
    static bool AreKnown();

    static const FilePath& Persistent();
    static const FilePath& Cache();
};

}
