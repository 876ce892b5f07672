/*
 * Turns PNG data into pixels and back with libpng's simplified interface, and shrinks pictures.
 * Failure shows in the result: no image, no bytes, or false from writing a file, which relies on
 * the writing to memory.
 */
#include "engine/drawing/Image.h"

#include <png.h>

#include <array>
#include <fstream>

namespace engine {

namespace {
constexpr uint32_t longestSide = 8192;

png_image Head() {
    png_image head{};
    head.version = PNG_IMAGE_VERSION;
    return head;
}
}

std::optional<Image> Image::Read(ByteView png) {
    png_image head = Head();
    if (!png_image_begin_read_from_memory(&head, png.data(), png.size())) return std::nullopt;
    head.format = PNG_FORMAT_RGBA;
    std::optional<Image> image;
    // The size is known from the header, so a huge picture is refused before memory is taken for
    // it.
    if (head.width <= longestSide && head.height <= longestSide) {
        image.emplace(static_cast<int>(head.width), static_cast<int>(head.height));
        if (!png_image_finish_read(&head, nullptr, image->pixels.data(), 0, nullptr)) image.reset();
    }
    png_image_free(&head);
    return image;
}

Bytes Image::Write() const {
    png_image head = Head();
    head.width = static_cast<uint32_t>(width);
    head.height = static_cast<uint32_t>(height);
    head.format = PNG_FORMAT_RGBA;
    // An upper bound; writing replaces it with the true size, to which the buffer is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(head);
    Bytes png(size);
    const bool written = png_image_write_to_memory(&head, png.data(), &size, 0, pixels.data(), 0, nullptr);
    png.resize(written ? size : 0);
    return png;
}

bool Image::Write(const std::filesystem::path& file) const {
    const Bytes png = Write();
    std::ofstream stream(file, std::ios::binary);
    stream << TextOf(png);
    return !png.empty() && stream.good();
}

Image Image::Smaller(int factor) const {
    Image small(width / factor, height / factor);
    const auto count = static_cast<uint32_t>(factor * factor);
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x) {
            std::array<uint32_t, 4> sum{};
            for (int row = 0; row < factor; ++row)
                for (int column = 0; column < factor; ++column)
                    for (int part = 0; part < 4; ++part)
                        sum[part] += At(x * factor + column, y * factor + row) >> (8 * part) & 0xFF;
            // Adding half the count rounds to the nearest: with factor 2, a sum of 6 gives (6 + 2)
            // / 4 = 2. The pixel starts at zero, so the parts can be joined with or.
            for (int part = 0; part < 4; ++part) small.At(x, y) |= (sum[part] + count / 2) / count << (8 * part);
        }
    return small;
}

}
