/*  What the player or a test asks for when the game is started.  */
#pragma once

#include <optional>
#include <span>
#include <stdexcept>
#include <string>

namespace Quillfen::Liftora {

/*  Says what is right in place of what was written.  */
class OptionError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct Options {
    bool isHeadless = false;
    std::optional<double> seconds; /* of game time; then it ends */
    std::string folder;            /* for saves and preferences */
    std::string settings;          /* folder whose settings files go before the shipped ones */
    std::string picture;           /* file into which the last frame goes */
    std::string window;            /* template to draw in place of the game */
    std::string scene;             /* to show in place of the game */
    std::string language;          /* a code; empty for the player's own choice */
    int width = 1280, height = 720;
    bool hasSize = false;  /* somebody has asked for it */
    bool showsLog = false; /* on the console, all of it */
    bool asksForHelp = false;

    static const char* const help;
    static Options Read(std::span<const std::string> words);
    /*  A run that nobody sees always has an end.  */
    void GoHeadless();
};

}
