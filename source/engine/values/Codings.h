/*  Encodings: UTF-16, Base64, hexadecimal, percent. Decoding gives none for malformed input.  */
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using Bytes = std::vector<uint8_t>;
using ByteView = std::span<const uint8_t>;

inline ByteView BytesOf(std::string_view text) { return {reinterpret_cast<const uint8_t*>(text.data()), text.size()}; }
inline std::string_view TextOf(ByteView bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

/*  Little-endian and without a byte order mark. Reading needs an even number of bytes; lone
    surrogates become U+FFFD.  */
Bytes ToUtf16(std::string_view text);
std::optional<std::string> FromUtf16(ByteView bytes);

/*  The standard letters with padding, or "-" and "_" without it, as addresses and identities need them. Reading takes
    both, padded or not.  */
enum class Base64 { Standard, Address };
std::string ToBase64(ByteView bytes, Base64 form = Base64::Standard);
std::optional<Bytes> FromBase64(std::string_view text);

std::string ToHex(ByteView bytes); /* small letters */
std::optional<Bytes> FromHex(std::string_view text);

/*  Encodes a part of a web address: everything but letters, digits and "-._~" becomes "%20" and the like.  */
std::string ToPercent(std::string_view text);
std::string FromPercent(std::string_view text); /* what is no code stays as it is */

}
