/*
 * Counts starts in the preferences by a fingerprint of the remote texts. Begin records the start
 * as failed in advance, Pass erases the record and Fail raises it to the limit, so a crash needs
 * no code to be noticed.
 */
#include "game/core/config/ConfigTrial.h"

#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "engine/records/Cipher.h"

namespace Quillfen::Liftora {

namespace {
constexpr std::string_view triedKey = "configuration::tried", failuresKey = "configuration::failures";
constexpr int failuresToRefuse = 2;

std::string FingerprintOf(const ConfigTrial::Texts& texts) {
    Json document = Json::Map();
    for (const auto& [key, text] : texts) document.Set(key, text);
    return ToBase64(Cipher::Md5(BytesOf(document.Write())));
}

void SetFailures(int count) {
    Preferences::Shared().Set(failuresKey, count);
    Preferences::Shared().Write(); // before anything can go wrong
}
}

bool ConfigTrial::HasFailed() const { return Preferences::Shared().Has(triedKey); }

bool ConfigTrial::Begin(const Texts& texts) {
    if (texts.IsEmpty() || isUnderway_) return true;
    Preferences& preferences = Preferences::Shared();
    const std::string fingerprint = FingerprintOf(texts);
    // Other texts have another fingerprint and begin at 0. The same ones are stored as 1, then 2
    // if no start passes, and the third start refuses them.
    const int failures = preferences.Text(triedKey) == fingerprint ? preferences.Whole(failuresKey) : 0;
    if (failures >= failuresToRefuse) return false;
    preferences.Set(triedKey, fingerprint);
    SetFailures(failures + 1); // unless it passes
    isUnderway_ = true;
    // Quitting in the ordinary way counts as passing.
    Engine::Current().quitting.Add(this, &ConfigTrial::Pass);
    return true;
}

void ConfigTrial::Pass() {
    if (!std::exchange(isUnderway_, false)) return;
    Preferences::Shared().Remove(triedKey);
    Preferences::Shared().Remove(failuresKey);
    Preferences::Shared().WriteInBackground();
}

bool ConfigTrial::Fail() {
    if (!std::exchange(isUnderway_, false)) return false;
    // Goes straight to the limit, so the next start refuses these texts without a second try.
    SetFailures(failuresToRefuse);
    return true;
}

}
