/*
 * Starts the process, reads the command line and runs the game or prints its help. The exit code
 * tells the outcome: 0 after a normal end or help, 2 for bad options, 1 for another exception.
 */
#include "engine/Engine.h"
#include "engine/Facts.h"
#include "engine/Log.h"
#include "game/app/Program.h"
#include "platform/system/Heap.h"

#include <cstdio>
#include <optional>
#include <string>
#include <vector>

int main(int count, char** words) {
    using namespace Quillfen::Liftora;
    platform::BeginHeapWithLargePages();
    engine::Engine::QuitOnEndSignals();
    engine::Facts::Current().product = "Liftora";
    engine::Facts::Current().company = "Quillfen";
    engine::Facts::Current().version = GAME_VERSION;
    // Declared outside the try block, so a Program that throws while running still exists when the
    // handler below logs the error.
    std::optional<Program> program; // keeps its log open until its last word
    try {
        const Options options = Options::Read(std::vector<std::string>(words + 1, words + count));
        if (options.asksForHelp)
            std::fputs(Options::help, stdout);
        else
            program.emplace(options).Run();
        return 0;
    } catch (const OptionError& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 2;
    } catch (const std::exception& error) {
        engine::Log::Error("The game cannot go on: {0}", error.what());
        return 1;
    }
}
