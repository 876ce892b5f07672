/*  The game's log. Every line also says when it was written, and a text that comes again and again is reported once:

        Debug::Log("[Saves] {0} components in {1:F3} s", count, seconds);

    Without values the text is taken as it is; with values it is a pattern. Never hand over a text that was put together
    before, because patterns are what is counted. Callable from any thread. Errors that were caught go straight to
    Log::Exception.  */
#pragma once

#include "engine/Log.h"
#include "game/Common.h"

#include <array>
#include <span>
#include <string_view>

namespace Quillfen::Liftora {

class Debug {
public:
    template <class... Arguments> static void Log(std::string_view pattern, const Arguments&... arguments) {
        Write(Level::Info, pattern, std::array<Argument, sizeof...(arguments)>{Argument(arguments)...});
    }
    template <class... Arguments> static void LogWarning(std::string_view pattern, const Arguments&... arguments) {
        Write(Level::Warning, pattern, std::array<Argument, sizeof...(arguments)>{Argument(arguments)...});
    }
    template <class... Arguments> static void LogError(std::string_view pattern, const Arguments&... arguments) {
        Write(Level::Error, pattern, std::array<Argument, sizeof...(arguments)>{Argument(arguments)...});
    }
    static void LogMethodStart(bool error, std::string_view methodName) { /* Nothing shipped uses it yet. */
        error ? LogError("{0}() start", methodName) : Log("{0}() start", methodName);
    }

    /*  Seconds count from now on, what was counted is forgotten, and lines of the main thread name their frames, which
        they don't until the first start.  */
    static void Start();

private:
    using Level = engine::Log::Level;
    static void Write(Level level, std::string_view pattern, std::span<const Argument> values);
};

}
