#include "harness/Album.h"

#include <cairo.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/core/Format.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "harness/Game.h"

namespace {

constexpr int kGap = 12;
constexpr int kCaption = 44;
constexpr uint32_t kPaper = 0xFFE8E8E8;

}  // namespace

Album::Album(const std::string& folder) : folder("build/pictures/" + folder + "/") {
  std::filesystem::remove_all(this->folder);
  std::filesystem::create_directories(this->folder);
}

void Album::Add(Game& game, const std::string& name) {
  Add(game, name, engine::Rect::FromCorners(glm::vec2(0.0f), glm::vec2(engine::Screen::size())));
}

void Album::Add(Game& game, const std::string& name, const engine::Rect& part) {
  const std::string title = engine::Format("{0:000} {1}", ++numPictures, name);
  const Picture picture = HalfOf(game, part);
  Save(picture, title);
  Place(picture, title);
}

// Halves the size of the picture: each of its pixels is the mean of four on the screen.
Album::Picture Album::HalfOf(Game& game, const engine::Rect& part) {
  const auto screen = game.Picture();
  const uint8_t* const bytes = screen->pixels().data();
  const int x0 = std::max(0, static_cast<int>(part.x)), y0 = std::max(0, static_cast<int>(part.y));
  const int x1 = std::min(screen->width(), static_cast<int>(part.xMax()));
  const int y1 = std::min(screen->height(), static_cast<int>(part.yMax()));
  Picture half{(x1 - x0) / 2, (y1 - y0) / 2, {}};
  half.pixels.reserve(static_cast<size_t>(half.width) * half.height);
  const size_t row = static_cast<size_t>(screen->width()) * 4;
  for (int y = half.height - 1; y >= 0; --y) {
    const uint8_t* pixel = bytes + (y0 + 2 * y) * row + static_cast<size_t>(x0) * 4;
    for (int x = 0; x < half.width; ++x, pixel += 8) {
      const auto mean = [&](int i) -> uint32_t {
        return (pixel[i] + pixel[i + 4] + pixel[i + row] + pixel[i + row + 4]) / 4;
      };
      half.pixels.push_back(0xFF000000 | mean(0) << 16 | mean(1) << 8 | mean(2));
    }
  }
  return half;
}

void Album::Place(const Picture& picture, const std::string& name) {
  const glm::ivec2 screen = glm::ivec2(engine::Screen::size()) / 2;
  const bool isUpright = screen.x < screen.y;
  const int columns = isUpright ? 4 : 2, rows = isUpright ? 2 : 4;
  const glm::ivec2 size(columns * (screen.x + kGap) + kGap, rows * (screen.y + kCaption) + kGap);
  if (left + picture.width + kGap > sheet.width) {
    left = kGap;
    top = bottom;
  }
  if (top + picture.height + kCaption > sheet.height || size != glm::ivec2(sheet.width, sheet.height)) {
    FinishSheet();
    sheet = {size.x, size.y, std::vector<uint32_t>(static_cast<size_t>(size.x) * size.y, kPaper)};
    left = top = bottom = kGap;
  }
  for (int y = 0; y < picture.height; ++y) {
    std::copy_n(picture.pixels.data() + static_cast<size_t>(y) * picture.width, picture.width,
                sheet.pixels.data() + static_cast<size_t>(top + y) * sheet.width + left);
  }
  cairo_surface_t* const surface = cairo_image_surface_create_for_data(
      reinterpret_cast<uint8_t*>(sheet.pixels.data()), CAIRO_FORMAT_RGB24, sheet.width, sheet.height, sheet.width * 4);
  cairo_t* const pen = cairo_create(surface);
  cairo_select_font_face(pen, "sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
  constexpr double kLetters = 26.0;
  cairo_set_font_size(pen, kLetters);
  cairo_text_extents_t room;
  cairo_text_extents(pen, name.c_str(), &room);
  cairo_set_font_size(pen, kLetters * std::min(1.0, picture.width / std::max(1.0, room.width)));
  cairo_move_to(pen, left, top + picture.height + kCaption - 14);
  cairo_show_text(pen, name.c_str());
  cairo_destroy(pen);
  cairo_surface_destroy(surface);
  left += picture.width + kGap;
  bottom = std::max(bottom, top + picture.height + kCaption);
}

void Album::FinishSheet() {
  if (!sheet.pixels.empty()) Save(sheet, engine::Format("sheet {0:00}", ++numSheets));
  sheet = {};
}

void Album::Save(const Picture& picture, const std::string& name) const {
  const auto texture = engine::Texture::Create(picture.width, picture.height);
  uint8_t* bytes = texture->pixels().data();
  for (int y = picture.height - 1; y >= 0; --y) {
    for (int x = 0; x < picture.width; ++x) {
      const uint32_t pixel = picture.pixels[static_cast<size_t>(y) * picture.width + x];
      for (const int shift : {16, 8, 0, 24}) *bytes++ = static_cast<uint8_t>(pixel >> shift);
    }
  }
  std::ofstream(folder + name + ".jpg", std::ios::binary) << texture->EncodeToJpeg();
}
