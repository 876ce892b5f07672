#include "game/core/config/ConfigTrial.h"

#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "engine/records/Cipher.h"

namespace Quillfen::Liftora {

namespace {
constexpr std::string_view refusedKey = "configuration::refused";

std::string FingerprintOf(const ConfigTrial::Texts& texts) {
    Json document = Json::Map();
    for (const auto& [key, text] : texts) document.Set(key, text);
    return ToBase64(Cipher::Md5(BytesOf(document.Write())));
}
}

bool ConfigTrial::HasRefused() const { return Preferences::Shared().Has(refusedKey); }

bool ConfigTrial::Begin(const Texts& texts) {
    if (texts.IsEmpty() || isUnderway_) return true;
    Preferences& preferences = Preferences::Shared();
    const std::string fingerprint = FingerprintOf(texts);
    if (preferences.Text(refusedKey) == fingerprint) return false;
    preferences.Set(refusedKey, fingerprint);
    preferences.Write(); // before anything can go wrong
    isUnderway_ = true;
    Engine::Current().quitting.Add(this, &ConfigTrial::Pass);
    return true;
}

void ConfigTrial::Pass() {
    if (!std::exchange(isUnderway_, false)) return;
    Preferences::Shared().Remove(refusedKey);
    Preferences::Shared().WriteInBackground();
}

}
