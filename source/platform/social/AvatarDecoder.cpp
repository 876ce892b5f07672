/*
 * Turns untrusted bytes into a small picture. The leading bytes choose the decoder, each decoder
 * refuses too large a size before it decodes pixels, and the result is then reduced to the kept
 * side.
 */
#include "platform/social/AvatarDecoder.h"

#include <algorithm>
#include <memory>

#include <turbojpeg.h>

namespace platform {

namespace {
constexpr int largestSide = 1024, keptSide = 256;

/*  The size is looked at first, because a few bytes can claim a picture of gigabytes.  */
std::optional<Image> DecodePng(ByteView file) {
    constexpr size_t widthAt = 16, heightAt = 20;
    // The size is stored with its highest byte first: 0, 0, 4, 0 is 1024 and passes, 0, 0, 4, 1 is
    // 1025 and does not.
    const auto isSmall = [file](size_t at) {
        return file[at] == 0 && file[at + 1] == 0 && file[at + 2] * 256 + file[at + 3] <= largestSide;
    };
    // The length is tested first, because substr throws beyond the end and isSmall reads up to
    // byte 23.
    if (file.size() < heightAt + 4 || TextOf(file).substr(widthAt - 4, 4) != "IHDR") return std::nullopt;
    return isSmall(widthAt) && isSmall(heightAt) ? Image::Read(file) : std::nullopt;
}

std::optional<Image> DecodeJpeg(ByteView file) {
    const std::unique_ptr<void, decltype(&tjDestroy)> decoder(tjInitDecompress(), tjDestroy);
    int width = 0, height = 0, sampling = 0, colors = 0;
    if (!decoder || tjDecompressHeader3(decoder.get(), file.data(), file.size(), &width, &height, &sampling, &colors))
        return std::nullopt;
    if (std::min(width, height) < 1 || std::max(width, height) > largestSide) return std::nullopt;

    Image image(width, height);
    // A pitch of 0 means rows without gaps. The flags make damaged data an error and bound the
    // work a progressive file can demand.
    if (tjDecompress2(decoder.get(), file.data(), file.size(), reinterpret_cast<uint8_t*>(image.pixels.data()), width,
                      /*pitch=*/0, height, TJPF_RGBA, TJFLAG_LIMITSCANS | TJFLAG_STOPONWARNING))
        return std::nullopt;
    return image;
}
}

std::optional<Image> DecodeAvatar(ByteView file) {
    std::optional<Image> image;
    if (TextOf(file).starts_with("\x89PNG")) image = DecodePng(file);
    if (TextOf(file).starts_with("\xFF\xD8")) image = DecodeJpeg(file);
    if (!image) return std::nullopt;
    // Rounded up: a side of 300 gives (300 + 255) / 256 = 2, and 256 gives 1.
    Image small = image->Smaller((std::max(image->width, image->height) + keptSide - 1) / keptSide);
    return small.pixels.empty() ? std::nullopt : std::optional(std::move(small));
}

}
