/*  What the program and the device say of themselves, for reports, purchases and the first choice of a language. The
    program sets its own facts as it starts; the device's are there from the first use on.  */
#pragma once

#include <string>
#include <string_view>

namespace engine {

struct Facts {
    std::string version = "0.0"; /* up to four numbers */
    std::string product, company;
    bool isDebugBuild = false;

    std::string platform; /* "Linux" */
    std::string system;   /* with its version */
    std::string deviceModel;
    std::string timeZone;
    std::string language; /* the English name: "German", "ChineseSimplified" */

    /*  The ones in force. A test may change them.  */
    static Facts& Current();
    /*  The English name for a code such as "de" or "zh-TW"; "Unknown" for what the table lacks.  */
    static std::string_view LanguageName(std::string_view code);
};

}
