/*  Runs the tests' game server by hand, for two players on this machine. Start it in the project's folder; see
    docs/server.md.  */
#include "engine/time/Clock.h"
#include "game/core/saves/SaveFiles.h"
#include "server/TestServer.h"

#include <cstdio>

#include <unistd.h>

namespace Quillfen::Liftora {
namespace {

/*  A new player begins with a copy of Zida's club, in which all is open and one machine is broken. He has had his
    lessons; those that she needs none of are added here.  */
void Furnish(const FilePath& folder) {
    if (exists(folder / "savegame.dat")) return;
    Json save = Json::ReadFile("content/Saves/savegame_demo.json");
    save.Find("header")->Set("saveDate", DeviceTime().Utc().Text());
    for (Json& piece : save.Find("Equipment")->Find("equipmentData")->Elements())
        if (piece["state"].Text() == "BrokenHelpRequested")
            piece.Set("state", "Broken"); // no server knows that request
    for (const char* const lesson :
         {"CareeristFirstComeTutorial", "CareerTrainingTutorial", "CustomTrainingTutorial", "CareerMiniGameTutorial",
          "TutorSequenceNewTrainer", "TutorSequenceGrowthFund", "TutorSequenceLaneQuests", "TutorBuyDecorQuest",
          "TutorSequenceExpandDynamicBank", "SkipDeliveryDynamicBankTutorialSequence", "ZidaGymTutorialSequence"})
        save.Find("TutorialSave")->Find("finishedTutorials")->Add(lesson);
    WriteSafely(folder / "savegame.dat", PackSave(save));
}

}
}

int main(int count, char** arguments) {
    using namespace Quillfen::Liftora;
    try {
        const FilePath folder = count > 1 ? arguments[1] : "build/players";
        TestServer server(ShippedSaveKey());
        std::printf("Listening on %s until Ctrl+C. In two other terminals:\n", server.Address().c_str());
        for (const auto& [id, name] : {std::pair("ada", "Ada"), std::pair("ben", "Ben")}) {
            server.SetUser(id, name);
            server.WriteSettings(folder / id / "settings", id);
            Furnish(folder / id);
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
