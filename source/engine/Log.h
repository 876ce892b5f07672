/*  What the program has to say. Lines name their area and what to do next: Log::Warning("[Saves] {0} is damaged, …",
    name). Callable from any thread; the lines keep their order.  */
#pragma once

#include "engine/values/Format.h"

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

class Log {
public:
    enum class Level { Info, Warning, Error };
    using Sink = std::function<void(Level, const std::string&)>;

    template <class... Arguments> static void Info(std::string_view pattern, const Arguments&... arguments) {
        Write(Level::Info, Line(pattern, arguments...));
    }
    template <class... Arguments> static void Warning(std::string_view pattern, const Arguments&... arguments) {
        Write(Level::Warning, Line(pattern, arguments...));
    }
    template <class... Arguments> static void Error(std::string_view pattern, const Arguments&... arguments) {
        Write(Level::Error, Line(pattern, arguments...));
    }
    /*  An error that was caught, with the place where it was: "[Frame] HudView.OnUpdate failed: …".  */
    static void Exception(std::string_view place, const std::exception_ptr& error);

    static void Write(Level level, const std::string& line);
    /*  Where lines go from now on; gives back where they went before. Without a sink they go to the console.  */
    static Sink SetSink(Sink sink);

private:
    /*  Without values the text is taken as it is, braces and all.  */
    template <class... Arguments> static std::string Line(std::string_view pattern, const Arguments&... arguments) {
        if constexpr (sizeof...(arguments) == 0)
            return std::string(pattern);
        else
            return Filled(pattern, std::array<Argument, sizeof...(arguments)>{Argument(arguments)...});
    }
    static std::string Filled(std::string_view pattern, std::span<const Argument> arguments);
};

/*  What an error says of itself.  */
std::string Describe(const std::exception_ptr& error);

/*  Runs a call into the game. An error in it is logged with its place, and the frame goes on.  */
template <class Place, class Call> void Guard(const Place& place, Call&& call) noexcept {
    try {
        call();
    } catch (...) {
        const auto error = std::current_exception();
        try {
            if constexpr (std::is_invocable_v<const Place&>)
                Log::Exception(place(), error);
            else
                Log::Exception(place, error);
        } catch (...) {}
    }
}

}
