/*  What the analytics services have been told in a playthrough.  */
#pragma once

#include "platform/analytics/Journal.h"
#include "play/Playthrough.h"

#include <sstream>

namespace Quillfen::Liftora {

/*  The entries since the last call, as 'analytics: tutorial_step step=3'. It empties the file.  */
inline std::vector<std::string> TakeJournal(Playthrough& play) {
    play.App().Get<Journal>().Flush();
    play.Frames(1);
    const FilePath file = play.folder / Journal::fileName;
    std::istringstream text(ReadText(file).value_or(""));
    remove(file);

    std::vector<std::string> entries;
    for (std::string line; std::getline(text, line);) {
        const Json entry = Json::Parse(line);
        entries.push_back(entry["service"].Text() + ": " + entry["name"].Text());
        for (const Json& each : entry["parameters"].Elements())
            entries.back() += " " + each[0].Text() + "=" + each[1].Write();
    }
    return entries;
}

}
