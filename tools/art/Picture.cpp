/*
 * Draws SVG into premultiplied pixels and writes such pixels to image files. Draw lets librsvg
 * render on a cairo surface, finer than asked for if the picture is small, and averages blocks of
 * samples into pixels. Save turns the pixels back into straight colours, as image files expect
 * them, and takes colours for transparent pixels from their neighbours. Pictures without
 * transparency are saved without an alpha channel.
 */
#include "Picture.h"

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <librsvg/rsvg.h>
#include <png.h>

#include <algorithm>
#include <array>
#include <stdexcept>

namespace {

// The parts are ints because Bled also adds up to nine colours in one.
struct Colour {
  int red = 0, green = 0, blue = 0, alpha = 0;
};

// Divides the alpha out again, with rounding: red 64 at alpha 128 gives (64 * 255 + 64) / 128 =
// 128. The limit of 255 catches parts that are larger than their alpha.
Colour Straight(uint32_t pixel) {
  const int alpha = int(pixel >> 24);
  if (alpha == 0) return {};
  auto part = [&](int shift) { return std::min(255, (int(pixel >> shift & 255) * 255 + alpha / 2) / alpha); };
  return {part(16), part(8), part(0), alpha};
}

// The colour for a transparent pixel: the mean of its neighbours. PNG files store a colour even for transparent pixels,
// and black would show at blended edges.
Colour Bled(const Picture& picture, int x, int y) {
  Colour sum;
  int count = 0;
  for (int ny = std::max(0, y - 1); ny <= std::min(picture.size().height - 1, y + 1); ny++) {
    for (int nx = std::max(0, x - 1); nx <= std::min(picture.size().width - 1, x + 1); nx++) {
      const Colour near = Straight(picture.at(nx, ny));
      // Transparent neighbours have no colour and would pull the mean towards black. This also
      // skips the pixel itself.
      if (near.alpha == 0) continue;
      sum = {sum.red + near.red, sum.green + near.green, sum.blue + near.blue, 0};
      count++;
    }
  }
  // The alpha stays 0, so the pixel remains invisible. Without a visible neighbour it stays black.
  return count == 0 ? Colour{} : Colour{sum.red / count, sum.green / count, sum.blue / count, 0};
}

}  // namespace

Picture Picture::Draw(const std::string& svg, Size size) {
  GError* error = nullptr;
  RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
  if (!handle) throw std::runtime_error(std::string("broken drawing: ") + error->message);

  // Small pictures are drawn up to four times finer and then averaged. For large pictures this would take too long.
  const int finer = size.width * size.height > 3'000'000 ? 1 : size.width * size.height > 500'000 ? 2 : 4;
  // A picture of 188 x 280 is drawn at 752 x 1120, one of 1024 x 1024 at twice its size, and one
  // of 2048 x 2048 as it is.
  const Size fine{size.width * finer, size.height * finer};
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, fine.width, fine.height);
  cairo_t* context = cairo_create(surface);
  const RsvgRectangle viewport{0, 0, double(fine.width), double(fine.height)};
  const bool drawn = rsvg_handle_render_document(handle, context, &viewport, &error);
  if (!drawn) throw std::runtime_error(std::string("drawing failed: ") + error->message);
  // Cairo may hold back drawing until the flush, and the pixels are read directly below.
  cairo_surface_flush(surface);

  Picture picture(size);
  // Cairo gives the stride in bytes and may pad rows, so it can't be replaced by the width.
  const int stride = cairo_image_surface_get_stride(surface) / 4;
  const auto* source = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface));
  for (int y = 0; y < size.height; y++) {
    for (int x = 0; x < size.width; x++) {
      std::array<int, 4> sum{};
      for (int row = 0; row < finer; row++) {
        const uint32_t* from = source + size_t(y * finer + row) * stride + x * finer;
        for (int column = 0; column < finer; column++) {
          // Premultiplied parts can be averaged one by one, since transparent samples add no
          // colour.
          for (int part = 0; part < 4; part++) sum[part] += int(from[column] >> (8 * part) & 255);
        }
      }
      uint32_t& pixel = picture.at(x, y);
      const int samples = finer * finer;
      // New pixels are 0, so the parts can be put in with "or". If 8 of 16 samples are opaque, the
      // alpha is (2040 + 8) / 16 = 128.
      for (int part = 0; part < 4; part++) pixel |= uint32_t((sum[part] + samples / 2) / samples) << (8 * part);
    }
  }
  cairo_destroy(context);
  cairo_surface_destroy(surface);
  g_object_unref(handle);
  return picture;
}

void Picture::Save(const std::filesystem::path& file) const {
  const bool opaque = std::all_of(_pixels.begin(), _pixels.end(), [](uint32_t pixel) { return pixel >> 24 == 255; });
  std::vector<png_byte> bytes;
  bytes.reserve(_pixels.size() * 4);
  for (int y = 0; y < _size.height; y++) {
    for (int x = 0; x < _size.width; x++) {
      const Colour colour = at(x, y) >> 24 ? Straight(at(x, y)) : Bled(*this, x, y);
      for (int part : {colour.red, colour.green, colour.blue}) bytes.push_back(png_byte(part));
      if (!opaque) bytes.push_back(png_byte(colour.alpha));
    }
  }

  std::filesystem::create_directories(file.parent_path());
  if (file.extension() == ".jpg") {
    // The image uses "bytes" without copying or freeing them, so they must outlive it. Rows follow
    // each other without padding.
    GdkPixbuf* image = gdk_pixbuf_new_from_data(bytes.data(), GDK_COLORSPACE_RGB, !opaque, 8, _size.width, _size.height,
                                                _size.width * (opaque ? 3 : 4), nullptr, nullptr);
    GError* error = nullptr;
    if (!gdk_pixbuf_save(image, file.c_str(), "jpeg", &error, "quality", "95", nullptr)) {
      throw std::runtime_error(file.string() + ": " + error->message);
    }
    g_object_unref(image);
    return;
  }

  png_image image{};
  // Libpng refuses an image whose version isn't set.
  image.version = PNG_IMAGE_VERSION;
  image.width = png_uint_32(_size.width);
  image.height = png_uint_32(_size.height);
  image.format = opaque ? PNG_FORMAT_RGB : PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  // A row stride of 0 stands for rows without gaps, which is how "bytes" was filled.
  if (!png_image_write_to_file(&image, file.c_str(), 0, bytes.data(), 0, nullptr)) {
    throw std::runtime_error(file.string() + ": " + image.message);
  }
}
