#include "engine/text/TextAtlas.h"

#include <algorithm>
#include <utility>

#include "engine/core/PerGame.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

constexpr int kPageWidth = 2048;
constexpr int kPageHeight = 1024;
constexpr int kShelfStep = 8;

// A page is cut into shelves as they are needed; each holds texts of about its height, side by side.
struct Shelf {
  struct Gap {
    int x, width;
  };
  int y, height;
  std::vector<Gap> gaps{{0, kPageWidth}};  // from left to right

  int Take(int width) {
    for (Gap& gap : gaps) {
      if (gap.width < width) continue;
      const int x = gap.x;
      gap.x += width;
      gap.width -= width;
      return x;
    }
    return -1;
  }

  void GiveBack(int x, int width) {
    const auto after = std::find_if(gaps.begin(), gaps.end(), [x](const Gap& gap) { return gap.x >= x; });
    const auto made = gaps.insert(after, {x, width});
    size_t i = made == gaps.begin() ? 0 : static_cast<size_t>(made - gaps.begin()) - 1;
    while (i + 1 < gaps.size()) {
      if (gaps[i].x + gaps[i].width == gaps[i + 1].x) {
        gaps[i].width += gaps[i + 1].width;
        gaps.erase(gaps.begin() + static_cast<std::ptrdiff_t>(i) + 1);
      } else {
        ++i;
      }
    }
  }

  bool isEmpty() const { return gaps.size() == 1 && gaps[0].width == kPageWidth; }
};

struct Page {
  bool hasColors;
  std::shared_ptr<Texture> texture;
  std::vector<Shelf> shelves;  // from the first row on

  int usedHeight() const { return shelves.empty() ? 0 : shelves.back().y + shelves.back().height; }
};

struct Pages {
  std::vector<Page> all;
};
PerGame<Pages> ThePages;

std::shared_ptr<Texture> MakeTexture(int width, int height, bool hasColors) {
  const auto texture =
      Texture::Create(width, height, {.format = hasColors ? TextureFormat::BGRA8 : TextureFormat::Alpha8});
  texture->Apply(Pixels::Drop);  // texts go straight to the graphics device
  return texture;
}

}  // namespace

void TextPixels::Start(int atLeastWide, int high, bool colors) {
  width = (atLeastWide + 3) / 4 * 4;
  height = high;
  hasColors = colors;
  bytes.assign(static_cast<size_t>(stride()) * static_cast<size_t>(height), 0);
}

TextAtlas::Room& TextAtlas::Room::operator=(Room&& other) noexcept {
  if (this == &other) return *this;
  Free();
  _texture = std::move(other._texture);
  _page = std::exchange(other._page, -1);
  _x = other._x;
  _y = other._y;
  _width = other._width;
  _height = other._height;
  return *this;
}

Rect TextAtlas::Room::uvRect() const {
  const glm::vec2 size = _texture->size();
  return {static_cast<float>(_x + kEdge) / size.x, static_cast<float>(_y + _height - kEdge) / size.y,
          static_cast<float>(_width - 2 * kEdge) / size.x, -static_cast<float>(_height - 2 * kEdge) / size.y};
}

void TextAtlas::Room::Free() {
  const std::shared_ptr<Texture> texture = std::exchange(_texture, nullptr);
  const int page = std::exchange(_page, -1);
  // After the game has closed its pages are gone.
  if (page < 0 || page >= static_cast<int>(ThePages->all.size())) return;
  Page& home = ThePages->all[static_cast<size_t>(page)];
  if (home.texture != texture) return;
  for (Shelf& shelf : home.shelves) {
    if (shelf.y == _y) shelf.GiveBack(_x, _width);
  }
  while (!home.shelves.empty() && home.shelves.back().isEmpty()) home.shelves.pop_back();
  // Others are known by their numbers, so only the last one can go. One stays for the next text.
  std::vector<Page>& pages = ThePages->all;
  const auto isSpare = [&pages](size_t fromEnd) { return pages[pages.size() - fromEnd].shelves.empty(); };
  while (pages.size() >= 2 && isSpare(1) && isSpare(2)) pages.pop_back();
}

TextAtlas::Room TextAtlas::Add(const TextPixels& pixels) {
  const int width = pixels.width, height = pixels.height;
  Room room;
  room._width = width;
  room._height = height;
  if (width > kPageWidth || height > kPageHeight / 4) {
    room._texture = MakeTexture(width, height, pixels.hasColors);
    room._texture->Upload(0, 0, width, height, pixels.bytes.data());
    return room;
  }
  const int shelfHeight = (height + kShelfStep - 1) / kShelfStep * kShelfStep;
  std::vector<Page>& pages = ThePages->all;
  for (size_t page = 0; room._page < 0; ++page) {
    if (page == pages.size()) {
      pages.push_back({pixels.hasColors, MakeTexture(kPageWidth, kPageHeight, pixels.hasColors), {}});
    }
    Page& home = pages[page];
    if (home.hasColors != pixels.hasColors) continue;
    const auto take = [&](Shelf& shelf) {
      const int x = shelf.Take(width);
      if (x < 0) return false;
      room._texture = home.texture;
      room._page = static_cast<int>(page);
      room._x = x;
      room._y = shelf.y;
      return true;
    };
    const auto fits = [&](Shelf& shelf) {
      return shelf.height >= shelfHeight && shelf.height <= shelfHeight * 3 / 2 && take(shelf);
    };
    if (std::any_of(home.shelves.begin(), home.shelves.end(), fits)) break;
    if (home.usedHeight() + shelfHeight <= kPageHeight) {
      home.shelves.push_back({home.usedHeight(), shelfHeight});
      take(home.shelves.back());
    }
  }
  room._texture->Upload(room._x, room._y, width, height, pixels.bytes.data());
  return room;
}

}  // namespace engine
