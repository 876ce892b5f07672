/*
 * Holds the push token as text and turns it into bytes only when asked, so a malformed token is
 * accepted by SetDeviceToken and throws in GetDeviceToken.
 */
#include "game/services/notifications/DeviceId.h"

#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void DeviceId::SetDeviceToken(std::string token) {
    if (!deviceToken_.empty()) return Debug::LogWarning("DeviceToken is already set and cannot be changed.");
    deviceToken_ = std::move(token);
}

std::optional<Bytes> DeviceId::GetDeviceToken() const {
    return deviceToken_.empty() ? std::nullopt : std::optional(ToByteArray(deviceToken_));
}

Bytes DeviceId::ToByteArray(std::string token) {
    // Blanks go first so that the length counts digits only: "0A 1F" becomes four digits, thus two
    // bytes.
    std::erase(token, ' ');
    if (token.size() % 2 != 0) throw std::invalid_argument("Invalid device token string length.");
    const std::optional<Bytes> bytes = FromHex(token);
    if (!bytes) throw std::invalid_argument("A device token is made of hexadecimal digits.");
    return *bytes;
}

}
