/*
 * Turns the words of the command line into Options, or throws an OptionError that tells what was
 * expected. Read first takes the words one by one, then checks and fills in what depends on
 * several of them, so their order does not matter. When an option is repeated, the last value
 * counts.
 */
#include "game/app/Options.h"

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

#include <functional>

namespace Quillfen::Liftora {

using engine::Format;

// Nothing ties this page to the code: a change to the options in Read, the limits in ReadSize or
// the minute in GoHeadless must be made here as well.
const char* const Options::help = R"(play [options]
  --headless         without window and sound, as fast as it goes; ends after a minute of game time
  --for SECONDS      ends after so much game time; 0: as soon as the gym can be played
  --picture FILE     saves what the screen shows at the end as a PNG file
  --window NAME      with --picture: draws a part of the interface with its sample, "UnlockWindow"
  --lang CODE        changes the language: "de", "ar"
  --scene NAME       shows a scene of look/scenes in place of the game, "LargeGym"
  --size WxH         size of the window or picture in pixels, 1280x720; otherwise a window is as large as the last time
  --folder DIR       where saves and preferences lie
  --log              prints all that the game notes in "log.txt" beside the saves, not only troubles
  --settings DIR     takes settings files from there first, "ServiceSettings.json"
  --help             this page
)";

namespace {
double ReadSeconds(const std::string& word) {
    // The whole word must be a plain number, so "5s" and "1e3" are refused. Zero is allowed and
    // has a meaning of its own.
    const auto seconds = engine::ParseNumber(word);
    if (!seconds || *seconds < 0)
        throw OptionError(Format("--for takes seconds, such as \"--for 5\", not \"{0}\"", word));
    return *seconds;
}

void ReadSize(const std::string& word, Options& options) {
    const size_t middle = word.find('x');
    const auto width = engine::ParseWhole(word.substr(0, middle));
    // Without an "x", `middle` + 1 would wrap round to 0 and "800" would count as width and height
    // both. "1280x720" splits at 4; in "1280x720x2" the height is "720x2", which is no number.
    const auto height = middle == std::string::npos ? std::nullopt : engine::ParseWhole(word.substr(middle + 1));
    // The smaller side is held against the lower limit and the larger against the upper, which
    // covers both: 64x8192 passes, 63x100 does not. The values are read only once both are known
    // to exist.
    if (!width || !height || std::min(*width, *height) < 64 || std::max(*width, *height) > 8192)
        throw OptionError(
            Format("--size takes width and height from 64 to 8192, such as \"--size 1280x720\", not \"{0}\"", word));
    options.width = static_cast<int>(*width);
    options.height = static_cast<int>(*height);
    options.hasSize = true;
}
}

void Options::GoHeadless() {
    isHeadless = true;
    // Sets an end only where none was chosen, so an earlier choice, even 0, stays.
    seconds = seconds.value_or(60);
}

Options Options::Read(std::span<const std::string> words) {
    Options options;
    for (size_t at = 0; at < words.size(); ++at) {
        const std::string& word = words[at];
        // Moves `at` on to the value, so the loop does not take it for an option. Each option may
        // therefore call this only once. The next word is taken whatever it looks like, even if it
        // begins with "--".
        const auto value = [&]() -> const std::string& {
            if (at + 1 >= words.size()) throw OptionError(Format("{0} needs a value; --help tells which", word));
            return words[++at];
        };
        // Only noted here, since a --for or --picture that decides the length may still follow.
        if (word == "--headless")
            options.isHeadless = true;
        else if (word == "--help" || word == "-h")
            options.asksForHelp = true;
        else if (word == "--log")
            options.showsLog = true;
        else if (word == "--for")
            options.seconds = ReadSeconds(value());
        else if (word == "--size")
            ReadSize(value(), options);
        else if (word == "--folder")
            options.folder = value();
        else if (word == "--settings")
            options.settings = value();
        else if (word == "--picture")
            options.picture = value();
        else if (word == "--window")
            options.window = value();
        else if (word == "--scene")
            options.scene = value();
        else if (word == "--lang")
            options.language = value();
        else
            throw OptionError(Format("There is no option \"{0}\"; --help tells what there is", word));
    }
    // Can be told only after all words are read, as --picture may come after --window.
    if (!options.window.empty() && options.picture.empty())
        throw OptionError("--window needs --picture FILE, into which it is drawn");
    // From here on the more special case goes first, as each step fills `seconds` only while it is
    // unset. With --picture, a scene by itself gets 0.5 and the game 2; --headless alone is left
    // with 60. The tests ask whether there is a value, not whether it is zero, so "--for 0" is
    // kept.
    if (!options.scene.empty() && !options.picture.empty() && !options.seconds) options.seconds = 0.5;
    if (!options.picture.empty() && !options.seconds) options.seconds = 2; // the gym is there, the loading screen gone
    if (options.isHeadless) options.GoHeadless();
    return options;
}

}
