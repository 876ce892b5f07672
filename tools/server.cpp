/*  Runs the tests' game server by hand, for two players on this machine. Start it in the project's folder; see
    docs/server.md.  */
#include "game/core/saves/SaveFiles.h"
#include "server/TestServer.h"

#include <cstdio>

#include <unistd.h>

int main(int count, char** arguments) {
    using namespace Quillfen::Liftora;
    try {
        const FilePath folder = count > 1 ? arguments[1] : "build/players";
        TestServer server(ShippedSaveKey());
        std::printf("Listening on %s until Ctrl+C. In two other terminals:\n", server.Address().c_str());
        for (const auto& [id, name] : {std::pair("ada", "Ada"), std::pair("ben", "Ben")}) {
            server.SetUser(id, name);
            server.WriteSettings(folder / id / "settings", id);
            std::printf("  ./play --folder %s --settings %s\n", (folder / id).c_str(),
                        (folder / id / "settings").c_str());
        }
        std::fflush(stdout);
        pause();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The server does not start; is this the project's folder? %s\n", error.what());
        return 1;
    }
}
