/*  Where the game may write: what must last (saves, preferences), and what can be made again. The folders are made with
    the first file that is safely written there.  */
#pragma once

#include "engine/files/Files.h"

#include <string_view>

namespace engine {

class Folders {
public:
    /*  Everything below one folder, as "--folder" says.  */
    static void Use(const FilePath& folder);
    /*  The places that the system has for a program of this name.  */
    static void UseOwn(std::string_view program);
    /*  As before either; for tests.  */
    static void Forget();
    /*  Whether one of the two was said. Until then nothing is written anywhere.  */
    static bool AreKnown();

    static const FilePath& Persistent();
    static const FilePath& Cache();
};

}
