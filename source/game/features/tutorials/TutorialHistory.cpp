/*
 * Puts each new entry at the front of a text kept in the preferences, and has it written in the
 * background.
 */
#include "game/features/tutorials/TutorialHistory.h"

#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"

namespace Quillfen::Liftora {

std::string NoteInTutorialHistory(std::string_view entry) {
    constexpr std::string_view key = "_tutorial_history";
    constexpr size_t mostCharacters = 10'000;
    Preferences& preferences = Preferences::Shared();
    std::string history = Format("{0} {1}\r\n", Clock::Current().Utc().Binary(), entry) + preferences.Text(key);
    // Cuts after a line end, so that no broken line stays; without one in range nothing is left.
    if (history.size() > mostCharacters) history.resize(history.rfind('\n', mostCharacters) + 1);
    preferences.Set(key, history);
    preferences.WriteInBackground();
    return history;
}

}
